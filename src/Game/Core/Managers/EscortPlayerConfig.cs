/// <summary>How the family keeps up with the player.</summary>
public sealed class EscortPlayerConfig
{
    public float acceleration = 4;

    public float followAngularAcceleration = 6;

    /// <summary>Degrees per second.</summary>
    public float rotationSpeed = 230;

    /// <summary>Metres per second by which those who have fallen behind may be faster than the others.</summary>
    public float hurrySpeed;

    /// <summary>Metres from its place beyond which a member is put behind the player.</summary>
    public float teleportDistance = 30;

    /// <summary>How far behind.</summary>
    public float teleportBackOffset = 3;
}
