/// <summary>How creatures swim. Speeds are multiplied by the kind's own factor.</summary>
public sealed class NpcMoveConfig
{
    public float speedMinimum = 5;

    public FloatPBI speedMaximum = new(14, 21);

    /// <summary>Degrees per second in peace.</summary>
    public float rotationSpeed = 230;

    /// <summary>Degrees per second in a fight.</summary>
    public float rotationSpeedFight = 300;

    /// <summary>Metres from head to tail above which a creature turns more slowly, one of twice the length half as fast.</summary>
    public float nimbleLength = float.PositiveInfinity;

    public FloatPBI acceleration = new(13, 19);

    /// <summary>The most by which a fighting creature rises or sinks per second.</summary>
    public float groundingSpeedInCombat = 0.2f;
}
