namespace Shoalkin.Content;

/// <summary>Finds where the beaten wake if no cave that they know is near: nobody likes to go a long way twice.</summary>
internal abstract class Refuge : Component
{
    /// <summary>Metres to where one fought.</summary>
    public abstract float Farthest { get; }

    /// <param name="fight">Where the player was beaten.</param>
    /// <returns>None if there is none, or if nobody was beaten.</returns>
    public abstract Cave? FindNear(Vector3 fight);
}
