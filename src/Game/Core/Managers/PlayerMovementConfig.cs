/// <summary>How the player swims.</summary>
public sealed class PlayerMovementConfig
{
    /// <summary>The most forward.</summary>
    public ModChar speedMedium = new(6);

    public float maxBackwardSpeed = 3;

    public float forwardAcceleration = 10;

    /// <summary>No frame is faster than this.</summary>
    public float movementLimit = 15;

    public ModChar ascendAcceleration = new(10);

    public ModChar maxAscendSpeed = new(6);

    public ModChar descendAcceleration = new(10);

    public ModChar maxDescendSpeed = new(6);

    /// <summary>Height above the ground: where the player begins and sinks to by itself, and above which it is too high.</summary>
    public FloatRange groundOffsetRange = new(1, 3);

    /// <summary>Degrees per second.</summary>
    public float rotationSpeed = 200;

    /// <summary>Layers that are solid ground and obstacles, for creatures and panels too.</summary>
    public LayerMask colliderLayerMask;

    /// <summary>Seconds without depth input until the player sinks by itself.</summary>
    public float autoDescendTimer = 3;

    /// <summary>The same above the greatest height, as beyond a cliff.</summary>
    public float tooHighTimer = 3;

    /// <summary>Layers above which the height is measured.</summary>
    public LayerMask groundOffsetMask;

    /// <summary>Degrees of the sector behind the player in which pursuers are.</summary>
    public float escapeSectorAngle = 150;

    /// <summary>Seconds of its way ahead in which the player looks for rising ground.</summary>
    public float foresight;

    /// <summary>Metres per second squared by which rising and sinking end when the player lets go.</summary>
    public float stopDeceleration = float.PositiveInfinity;
}
