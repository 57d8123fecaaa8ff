/// <summary>Where the player is and how it moves, written by its movement component every frame.</summary>
public sealed class PlayerMovementModel(PlayerMovementStateProvider movementStateProvider) : IMovementModel, IGroundOffsetModel
{
    public readonly PlayerMovementStateProvider movementStateProvider = movementStateProvider;

    /// <summary>Where the follow camera looks.</summary>
    public Vector3 cameraForward = Vector3.UnitZ;

    /// <summary>The player holds its height above the ground, so its rising and sinking count for nothing.</summary>
    public bool isVerticalSpeedNegligible;

    public Vector3 scale;

    /// <summary>The way made by the last move.</summary>
    public Vector3 moveDelta;

    private Vector3 _curVelocity;
    private Vector3 _targetVelocity;
    private Vector3 _maxVelocity;
    private float _curSpeed;
    private float _curVerticalSpeed;
    private float _curForwardMoveSpeed;

    public Vector3 Position { get; set; }

    public Vector3 Center { get; set; }

    public Quaternion Rotation { get; set; } = Quaternion.Identity;

    public Vector3 Forward => Vector3.Transform(Vector3.UnitZ, Rotation);

    public Vector3 CurVelocity
    {
        get => _curVelocity;
        set
        {
            _curVelocity = value;
            _curSpeed = value.Length();
            _curVerticalSpeed = value.Y;
            _curForwardMoveSpeed = new Vector2(value.X, value.Z).Length();
        }
    }

    /// <summary>The mean velocity over this frame.</summary>
    public Vector3 CurFrameVelocity { get; set; }

    /// <summary>The velocity that the movement heads for.</summary>
    public Vector3 TargetVelocity
    {
        get => _targetVelocity;
        set
        {
            _targetVelocity = value;
            TargetSpeed = value.Length();
        }
    }

    /// <summary>The velocity at the present speed limits.</summary>
    public Vector3 MaxVelocity
    {
        get => _maxVelocity;
        set
        {
            _maxVelocity = value;
            MaxSpeed = value.Length();
        }
    }

    public float CurSpeed => isVerticalSpeedNegligible && _curForwardMoveSpeed == 0 ? 0 : _curSpeed;

    public float CurVerticalSpeed => _curVerticalSpeed;

    /// <summary>Speed over ground, rising and sinking left out.</summary>
    public float CurForwardMoveSpeed => _curForwardMoveSpeed;

    public float TargetSpeed { get; private set; }

    public float MaxSpeed { get; private set; }

    /// <summary>The speed that really came of it, obstacles and all.</summary>
    public float ActualSpeed => Time.Delta == 0 ? 0 : moveDelta.Length() / Time.Delta;

    /// <summary>Speed limit of this frame.</summary>
    public float MovementLimit { get; set; }

    /// <summary>The player sinks by itself.</summary>
    public bool IsAutoDescending { get; set; }

    /// <summary>Height of the body's middle above the ground; the largest float when no ground is within reach.</summary>
    public float CurGroundOffset { get; set; }

    public float TargetGroundOffset { get; set; }

    public void ResetVelocity()
    {
        CurVelocity = Vector3.Zero;
        CurFrameVelocity = Vector3.Zero;
        MaxVelocity = Vector3.Zero;
        TargetVelocity = Vector3.Zero;
    }
}
