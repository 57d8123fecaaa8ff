/// <summary>Tells the fighters of the older generation whom to fight.</summary>
public sealed class TargetDistributor_Legacy : Component
{
    /// <summary>Who takes on the player when a fight begins.</summary>
    public enum PlayerOpponent
    {
        Strongest = 0,
        Closest = 1,
        Random = 2,
        AttackPriority = 3,
    }
}
