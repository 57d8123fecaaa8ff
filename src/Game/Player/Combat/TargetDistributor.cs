/// <summary>Decides who fights whom.</summary>
public sealed class TargetDistributor
{
    public enum StartPlayerOpponent
    {
        Strongest = 0,
        Closest = 1,
        Random = 2,

        /// <summary>Whom the player would attack first, else the closest.</summary>
        AttackPriority = 3,
    }
}
