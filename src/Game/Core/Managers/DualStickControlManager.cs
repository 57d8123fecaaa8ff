/// <summary>Tuning of the controls: joystick, camera drag and automatic attack.</summary>
public sealed class DualStickControlManager : ManagerSingleton<DualStickControlManager>
{
    /// <summary>The player attacks by itself.</summary>
    public bool autoAttack = true;

    public PlayerTargetSelectionConfig targetSelectionConfig = new();

    public enum MoveMode
    {
        /// <summary>The camera follows where the creature faces.</summary>
        Joystick = 0,

        /// <summary>The creature swims where the camera looks, and dragging turns the camera.</summary>
        JoystickAndTouch = 1,
    }

    public MoveMode MoveModeProperty { get; set; } = MoveMode.JoystickAndTouch;

    public Vector2 DragSensitivity { get; set; } = new(77, 77);

    /// <summary>How quickly a drag is followed, horizontally and vertically.</summary>
    public Vector2 TouchLerpSpeed { get; set; } = new(9, 9);

    /// <summary>How quickly bodies turn to their heading (x) and to the ground (y); creatures do so too.</summary>
    public Vector2 PlayerGraphicLerpSpeed { get; set; } = new(10, 3);

    /// <summary>Least and greatest pitch of the camera, degrees.</summary>
    public Vector2 CameraXAngleRange { get; set; } = new(9, 9);

    /// <summary>Seconds until the camera's pitch goes back to its standard.</summary>
    public float VertRotResetTime { get; set; } = 15;

    public float VertRotResetLerpSpeed { get; set; } = 1;

    /// <summary>By how much a push of the joystick turns, for each angle in degrees between it and straight ahead.</summary>
    public Curve JoystickTurnCurve { get; set; } = new((0, 1));

    /// <summary>By how much the push counts, for each such angle.</summary>
    public Curve JoystickSpeedCurve { get; set; } = new((0, 1));

    /// <summary>The greatest speed for each such angle.</summary>
    public Curve PlayerSpeedLimitCurve { get; set; } = new((0, 15), (60, 15), (180, 5));

    /// <summary>Degrees per second, or a smoothing speed with <see cref="AutoTurnByLerp"/>.</summary>
    public float AutoTurnSpeed { get; set; } = 300;

    public bool AutoTurnByLerp { get; set; }

    /// <summary>Degrees that are left between player and enemy after an automatic turn.</summary>
    public float AutoTurnResultAngle { get; set; }

    /// <summary>Turn to the target only while the player stands still.</summary>
    public bool AutoTurnOnStop { get; set; } = true;

    /// <summary>Seconds between the last movement and the turn.</summary>
    public float AutoTurnDelay { get; set; } = 0.3f;

    /// <summary>While moving, only who is ahead is chosen as a target, by angle and distance.</summary>
    public bool UsePriorityTargetOnMove { get; set; } = true;

    /// <summary>Degrees of the sector in which the target must be for the attack to begin.</summary>
    public float StartAttackSectorAngle { get; set; } = 60;

    public PlayerTargetSelectionConfig PlayerTargetSelectionConfig => targetSelectionConfig;

    protected override void OnManagerInitialize() { }

    protected override void OnManagerDestroy() { }
}
