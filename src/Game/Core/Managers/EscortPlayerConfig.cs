/// <summary>How the family keeps up with the player.</summary>
public sealed class EscortPlayerConfig
{
    public float acceleration = 4;

    public float deceleration = 8;

    public float followAngularAcceleration = 6;

    public float commonAngularAcceleration = 6;

    public float stopDecelerationRate = 3;

    /// <summary>Who is farther from its place than this appears behind the player.</summary>
    public float teleportDistance = 30;

    /// <summary>How far behind.</summary>
    public float teleportBackOffset = 3;
}
