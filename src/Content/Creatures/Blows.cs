namespace Shoalkin.Content;

/// <summary>
/// How the wild kinds strike when they do not just bite. One comes after the other as the player gains levels. Its trigger is
/// also the name of its movement in <see cref="Movements"/>, and of the hint that says how to escape it.
/// </summary>
internal static class Blows
{
    /// <summary>It whirls round and hits all that is near: one gets farther away than from a bite.</summary>
    public static readonly Blow Whirl = new("Whirl", Level: 8) { Strength = 1.2f, Sweep = 2.2f };

    /// <summary>Arms that wind up like springs, and lash out all round.</summary>
    public static readonly Blow Lash = new("Lash", Level: 8) { Strength = 1.2f, Sweep = 2.6f };

    /// <summary>It shoots at who keeps away, straight on: one makes way to the side.</summary>
    public static readonly Blow Rush = new("Rush", Level: 11) { Strength = 1.3f, Rush = 14 };

    /// <summary>It strikes down one side of the way before it, and then the other: one slips past the blade, and back.</summary>
    public static readonly Blow Saw = new("Saw", Level: 13) { Strength = 1.1f, Aside = -0.5f, Next = new("SawBack") { Strength = 1.1f, Aside = 0.5f } };

    /// <summary>Clapping jaws, a bite, and two more for whoever is not gone: one stays away until the red light is out.</summary>
    public static readonly Blow Flurry = new("Gnash", Level: 5) { Next = new("Snap") { Strength = 0.6f, Next = new("Snap") { Strength = 0.6f } } };
}
