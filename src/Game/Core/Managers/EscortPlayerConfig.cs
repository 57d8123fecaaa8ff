/// <summary>How the family keeps up with the player.</summary>
public sealed class EscortPlayerConfig
{
    public float acceleration = 4;

    public float followAngularAcceleration = 6;

    /// <summary>Degrees per second.</summary>
    public float rotationSpeed = 230;

    /// <summary>By how much who has fallen behind may be faster than the others, in metres per second.</summary>
    public float hurrySpeed;

    /// <summary>Who is farther from its place than this appears behind the player.</summary>
    public float teleportDistance = 30;

    /// <summary>How far behind.</summary>
    public float teleportBackOffset = 3;
}
