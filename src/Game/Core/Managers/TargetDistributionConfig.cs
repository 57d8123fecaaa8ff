/// <summary>How the fighters of both sides are matched.</summary>
public sealed class TargetDistributionConfig
{
    public float targetDistributionRadius = 10;

    /// <summary>Whom the player gets first when nobody bears it a grudge.</summary>
    public TargetDistributor.StartPlayerOpponent startPlayerOpponent = TargetDistributor.StartPlayerOpponent.Closest;

    public float playerWeight = 2;

    /// <summary>Weight of any creature.</summary>
    public float simpleWeight = 1;

    /// <summary>Aggro between two that are matched, in hits.</summary>
    public int motive = 2;

    /// <summary>Aggro for each hit of the player.</summary>
    public float playerToSimpleAggroMult = 1;

    /// <summary>With more health than this, percent, the player's hits draw creatures away from weaker victims.</summary>
    public float playerHpToDistract = 30;
}
