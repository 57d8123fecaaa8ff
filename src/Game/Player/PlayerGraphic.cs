/// <summary>
/// Takes the visible body along with the movement: its heading follows softly, and it noses up as it rises and down as it
/// sinks.
/// </summary>
public sealed class PlayerGraphic : Component, IInitializable
{
    /// <summary>A slower rise or fall leaves the body level, metres per second.</summary>
    private const float levelSpeed = 0.3f;

    /// <summary>Pressed against a wall the body noses up and down by this part of what it does in the open.</summary>
    private const float leastLean = 0.3f;

    private DualStickControlManager controls = null!;
    private PlayerMovementModel movementModel = null!;
    private IPlayerBody body = null!;
    private Vector3 prevGraphicPosition;
    private float prevDeltaTime;
    private bool isInitialized;

    /// <summary>Degrees by which the body is raised when it swims straight down (min) and straight up (max).</summary>
    public FloatRange XAngleRange { get; set; } = new(-60, 60);

    /// <summary>Degrees per second, to the right.</summary>
    public float CurTurnSpeed { get; private set; }

    public Vector3 DefaultScale { get; private set; }

    /// <summary>Of the worn body, from its middle to its nose, metres.</summary>
    public float HalfLength { get; private set; } = 1;

    /// <summary>Within -1..1, to the right.</summary>
    public float NormalizedTurnSpeed
    {
        get
        {
            float max = body.Movement.MaxRotationSpeed;
            return max == 1 ? 0 : MathF.CopySign(Math.Clamp((MathF.Abs(CurTurnSpeed) - 1) / (max - 1), 0, 1), CurTurnSpeed);
        }
    }

    /// <summary>The way that the body has made since the last frame.</summary>
    public Vector3 MoveDelta => Graphic.Position - prevGraphicPosition;

    /// <summary>How quickly the body follows in heading (x) and elevation (y).</summary>
    public Vector2 RotationLerpSpeed => controls.PlayerGraphicLerpSpeed;

    private Transform Graphic => body.GraphicGo.Transform;

    public void Construct(DualStickControlManager controls, PlayerMovementModel movementModel)
    {
        this.controls = controls;
        this.movementModel = movementModel;
    }

    public void Initialize()
    {
        if (isInitialized) { return; }
        isInitialized = true;
        body = SceneObject.Get<IPlayerBody>();
        prevGraphicPosition = Graphic.Position;
        DefaultScale = Transform.LocalScale;
        HalfLength = MeasureHalfLength();
        Player.SkinConnected += OnSkinConnected;
    }

    /// <summary>For a body that was put somewhere else: it is there at once, and level.</summary>
    public void UpdateTransformInstantly() => UpdateTransform(0, float.PositiveInfinity);

    protected override void OnStart() => Initialize();

    protected override void OnUpdate()
    {
        if (Time.Delta == 0) { return; }
        UpdateTransform(-body.Movement.Pitch ?? SignedAngle(FindAlignedUp(), Vector3.UnitY, -Graphic.Right), Time.Delta);
        prevDeltaTime = Time.Delta;
    }

    protected override void OnDestroy() => Player.SkinConnected -= OnSkinConnected;

    private void OnSkinConnected(object? sender, EventArgs args)
    {
        if (sender == body) { HalfLength = MeasureHalfLength(); }
    }

    /// <summary>The up direction that suits the way just made.</summary>
    private Vector3 FindAlignedUp()
    {
        if (prevDeltaTime == 0 || MathF.Abs(MoveDelta.Y) / prevDeltaTime < levelSpeed) { return Vector3.UnitY; }

        var forward = body.Movement.Forward;
        // Held up by a wall it still swims ahead: it would stand on its head beside a column for each bump in the ground.
        var ahead = (movementModel.CurVelocity with { Y = 0 }) * prevDeltaTime;
        var way = MoveDelta;
        float headway = (way with { Y = 0 }).Length() / MathF.Max(ahead.Length(), 1e-6f);
        if (headway < 1) { way = ahead with { Y = way.Y * MathF.Max(headway, leastLean) }; }
        var direction = way.Normalized();
        float left = MathF.Abs(movementModel.TargetGroundOffset - movementModel.CurGroundOffset);
        bool isUpright = direction.X.NearlyEqual(0) && direction.Z.NearlyEqual(0) && !direction.Y.NearlyEqual(0);
        if (isUpright && left < HalfLength)
        {
            // Coming to its height the body levels out.
            float angle = MathF.Acos(left / HalfLength) * Angles.ToDegrees;
            direction = Vector3.Transform(direction, QuaternionUtils.GetRotation(direction, forward, angle));
        }

        float elevation = SignedAngle(forward, direction, -body.Movement.Right);
        float part = Math.Clamp((elevation + 90) / 180, 0, 1);
        float raised = XAngleRange.min + ((XAngleRange.max - XAngleRange.min) * part);
        return Vector3.Transform(Vector3.UnitY, QuaternionUtils.GetRotation(forward, direction, MathF.Abs(raised)));
    }

    /// <param name="targetPitch">Degrees, nose down is positive.</param>
    /// <param name="deltaTime">Seconds.</param>
    private void UpdateTransform(float targetPitch, float deltaTime)
    {
        var euler = Angles.ToEuler(Graphic.Rotation);
        float targetYaw = EulerUtils.ToLowestAngle(Angles.ToEuler(movementModel.Rotation).Y);

        float pitch = MathUtils.LerpByExpDecay(EulerUtils.ToLowestAngle(euler.X), targetPitch, RotationLerpSpeed.Y, deltaTime);
        float yaw = EulerUtils.ToLowestAngle(euler.Y);
        if (MathF.Abs(targetYaw - yaw) > 180) { yaw = EulerUtils.InvertAngle(yaw); }
        float newYaw = MathUtils.LerpByExpDecay(yaw, targetYaw, RotationLerpSpeed.X, deltaTime);
        CurTurnSpeed = (newYaw - yaw) / deltaTime;

        Graphic.SetPose(Transform.Position, Angles.FromEuler(pitch, newYaw));
        prevGraphicPosition = Graphic.Position;
    }

    /// <summary>Half the length of the worn body, from its mesh at rest.</summary>
    private float MeasureHalfLength()
    {
        if (body.MeshRenderer is not { Mesh: { } mesh } renderer) { return 0; }
        return mesh.Bounds.Size.Z * renderer.Transform.Scale.Z / 2;
    }

    /// <summary>Degrees from one direction to another, positive where the turn goes clockwise as seen along the axis.</summary>
    private static float SignedAngle(Vector3 from, Vector3 to, Vector3 axis)
    {
        var normal = Vector3.Cross(from, to);
        float angle = MathF.Atan2(normal.Length(), Vector3.Dot(from, to)) * Angles.ToDegrees;
        return Vector3.Dot(normal, axis) < 0 ? -angle : angle;
    }
}
