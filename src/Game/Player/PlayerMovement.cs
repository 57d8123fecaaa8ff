/// <summary>
/// Moves a body that the player steers. Its root moves and never turns; where it faces is in the movement model, and the
/// graphic follows that.
/// </summary>
public sealed class PlayerMovement : Component, IInitializable
{
    private const float groundSearchLength = 100;

    private DualStickControlManager controls = null!;
    private PlayerMovementModel movementModel = null!;
    private PlayerMovementConfig movementConfig = null!;
    private PlayerCharControllerModel charControllerModel = null!;
    private IPlayerMotion? motion;
    private IPlayerBody? body;

    private Vector2 stick;
    private float forwardSpeed;
    private float targetForwardSpeed;
    private Vector3 prevForward;
    private int lastRotationFrame = -1;
    private bool wasGrounded = true;

    /// <summary>Until the first pass after a teleport has been made, the body counts as grounded.</summary>
    private bool isFirstPass = true;

    /// <param name="fallSpeed">Metres per second.</param>
    /// <param name="byTeleport">Put there, not fallen.</param>
    /// <param name="jumpHeightExceded">Fell farther than a jump.</param>
    public readonly record struct LandedArgs(float fallSpeed, bool byTeleport, bool jumpHeightExceded);

    public static event Action? moveIterationStartEvent;

    /// <summary>Told whether the body moved.</summary>
    public static event Action<bool>? moveIterationEndEvent;

    public static event Action? updateGroundedEvent;

    public static event Action? firstPassEndedEvent;

    public static event Action? teleportEvent;

    public static event Action? jumpEvent;

    public static event EventHandler<LandedArgs>? Landed;

    /// <summary>Never raised: nobody here turns upside down.</summary>
    public static event Action? updateUpsideDownEvent { add { } remove { } }

    /// <summary>Runs out when the stick has been at rest for a while with somebody to fight.</summary>
    public Timer AutoTurnDelayTimer { get; private set; } = new(0, Timer.StartState.Full);

    /// <summary>Degrees per second, to the right.</summary>
    public float CurRotationSpeed { get; private set; }

    /// <summary>Negative while swimming backward.</summary>
    public float CurForwardMoveSpeed => forwardSpeed;

    public float CurVerticalSpeed => Motion.Speed;

    public float MovementLimit => MathF.Min(MathF.Abs(movementConfig.movementLimit), MathF.Abs(CurSpeedLimitByCurve));

    public float MaxForwardMoveSpeed => Motion.MaxForwardSpeed;

    public float MaxBackwardMoveSpeed => -MathF.Min(MathF.Abs(movementConfig.maxBackwardSpeed), MovementLimit);

    public float ForwardAcceleration => MathF.Abs(movementConfig.forwardAcceleration);

    public float MaxRotationSpeed => movementConfig.rotationSpeed;

    public Quaternion Rotation
    {
        get => movementModel.Rotation;
        set => movementModel.Rotation = value;
    }

    public Vector3 Up => Vector3.Transform(Vector3.UnitY, Rotation);

    public Vector3 Right => Vector3.Transform(Vector3.UnitX, Rotation);

    /// <summary>Where the body swims: with a stick that goes by the camera, what the stick says; else where it faces.</summary>
    public Vector3 Forward
    {
        get
        {
            if (!IsSteeredByCamera || stick.LengthSquared() < 1e-10f || NeedToStop || !CanMove) { return Vector3.Transform(Vector3.UnitZ, Rotation); }
            return WayOf(stick);
        }
    }

    public Vector3 ForwardVelocity => Forward * forwardSpeed;

    public Vector3 CameraForward =>
        Body.PersonCamera.Exists() ? Vector3.Transform(Vector3.UnitZ, Body.PersonCamera.TargetRotation) : movementModel.cameraForward;

    public bool IsGrounded => Motion.IsGrounded(Controller) || isFirstPass;

    public bool IsFlying => !IsGrounded;

    public bool IsMoving => forwardSpeed != 0;

    public bool HasCollisions => Controller.CollisionFlags != CollisionFlags.None;

    public bool CanMove => Body.CanMove;

    public bool NeedToStop => Body.NeedToStop;

    /// <summary>The stick says where to swim. Else it turns the body and drives it ahead or back.</summary>
    public bool IsSteeredByCamera => controls.MoveModeProperty == DualStickControlManager.MoveMode.JoystickAndTouch;

    /// <summary>By how much the body noses up, in degrees. Unset where it goes by its way.</summary>
    public float? Pitch => Motion.Pitch;

    public float CurSpeed => movementModel.CurSpeed;

    public float CurNormalizedMovementSpeed => movementModel.MaxSpeed == 0 ? 0 : CurSpeed / movementModel.MaxSpeed;

    public float CharControllerScale => Transform.Scale.X;

    public float CharControllerScaledRadius => Controller.Radius * CharControllerScale;

    public float CharControllerSkinWidth => Controller.SkinWidth * CharControllerScale;

    public Vector3 CharControllerCenterOffset => Controller.Center * CharControllerScale;

    public Vector3 CharControllerCenter => Transform.Position + CharControllerCenterOffset;

    private IPlayerBody Body => body ??= SceneObject.Get<IPlayerBody>();

    private CharacterController Controller => Body.CharacterController;

    /// <summary>Whoever has no feet swims.</summary>
    private IPlayerMotion Motion => motion ??= SceneObject.Find<IPlayerMotion>() ?? new PlayerDepthControl(movementModel, movementConfig);

    /// <summary>The greatest speed for where the stick is pushed.</summary>
    private float CurSpeedLimitByCurve
    {
        get
        {
            var pushed = Input.MoveInput;
            float angle = pushed == Vector2.Zero ? 0 : MathF.Atan2(MathF.Abs(pushed.X), pushed.Y) * Angles.ToDegrees;
            return controls.PlayerSpeedLimitCurve.At(angle);
        }
    }

    public void Construct(
        DualStickControlManager controls,
        PlayerMovementModel movementModel,
        PlayerMovementConfig movementConfig,
        PlayerCharControllerModel charControllerModel)
    {
        this.controls = controls;
        this.movementModel = movementModel;
        this.movementConfig = movementConfig;
        this.charControllerModel = charControllerModel;
    }

    public void Initialize()
    {
        movementModel.ResetVelocity();
        AutoTurnDelayTimer = new Timer(controls.AutoTurnDelay, Timer.StartState.Full);
        Motion.Initialize();
        Rotation = Transform.Rotation;
        movementModel.Position = Transform.Position;
        RememberForward();
        movementModel.scale = Transform.LocalScale;
        Input.SmoothTouchDragging += OnSmoothTouchDragging;
    }

    /// <summary>Moves the body for this frame.</summary>
    /// <param name="verticalInput">The stick's forward axis, -1..1.</param>
    /// <param name="horizontalInput">The stick's right axis, -1..1.</param>
    /// <param name="depthInput">Above 0 to rise, below 0 to sink.</param>
    public void ApplyMovement(float verticalInput, float horizontalInput, float depthInput)
    {
        stick = new Vector2(horizontalInput, verticalInput);
        Motion.SetInput(depthInput);
        float deltaTime = Time.Delta;
        if (deltaTime == 0) { return; }
        movementModel.MovementLimit = MovementLimit;

        bool isFree = CanMove && !NeedToStop;
        if (isFree) { ApplyRotation(deltaTime); }
        else
        {
            stick = Vector2.Zero;
            ResetVelocity();
        }
        moveIterationStartEvent?.Invoke();

        Motion.BeginPass(depthInput, deltaTime);
        if (isFree || Motion.IsHeavy)
        {
            UpdateVerticalSpeed(deltaTime);
            UpdateForwardSpeed(deltaTime);
            Motion.UpdateVelocity(Forward.Normalized(), forwardSpeed, targetForwardSpeed, deltaTime);
        }
        if (Motion.TakeLeap()) { jumpEvent?.Invoke(); }
        var moveDelta = ApplyVelocity(deltaTime);
        moveIterationEndEvent?.Invoke(moveDelta.LengthSquared() >= 1e-10f);

        UpdateGrounded();
        EndFirstPass();
    }

    /// <summary>Does nothing for whoever swims through open water.</summary>
    public void Jump()
    {
        if (CanMove && !NeedToStop) { Motion.Jump(); }
    }

    /// <summary>Takes the velocity out of the model. The next pass goes on from the speed that the body had.</summary>
    public void ResetVelocity()
    {
        movementModel.ResetVelocity();
        CurRotationSpeed = 0;
        RememberForward();
    }

    /// <summary>Turns towards a level direction.</summary>
    /// <param name="targetForward">Its height does not matter.</param>
    /// <param name="angleDelta">The greatest turn, degrees.</param>
    /// <param name="deltaTime">Seconds.</param>
    /// <returns>Whether there was anything left to turn.</returns>
    public bool RotateTowardByAngle(Vector3 targetForward, float angleDelta, float deltaTime)
    {
        RememberForwardOnce();
        var turn = QuaternionUtils.GetRotation(Forward, targetForward with { Y = 0 }, angleDelta, Vector3.UnitY);
        Rotation = turn * Rotation;
        UpdateRotationSpeed(deltaTime);
        return MathF.Abs(turn.W) <= 0.999999f;
    }

    /// <param name="targetForward">Its height does not matter.</param>
    /// <param name="deltaTime">Seconds.</param>
    /// <param name="speed">Degrees per second.</param>
    public bool RotateToward(Vector3 targetForward, float deltaTime, float speed) =>
        RotateTowardByAngle(targetForward, deltaTime * speed, deltaTime);

    /// <summary>Takes a step that nobody steered, as far as there is room.</summary>
    public void Step(Vector3 way)
    {
        Motion.Move(Controller, way);
        movementModel.Position = Transform.Position;
    }

    public bool RotateToward(Vector3 lookPosition, float deltaTime) =>
        RotateTowardByAngle(lookPosition - Transform.Position, movementConfig.rotationSpeed * deltaTime, deltaTime);

    /// <summary>How one would push the stick to go some way.</summary>
    public Vector2 PushTowards(Vector3 way)
    {
        var (aside, ahead) = MathF.SinCos((Angles.HeadingOf(way) - Angles.HeadingOf(CameraForward)) * Angles.ToRadians);
        return new Vector2(aside, ahead);
    }

    /// <summary>Where such a push leads, over the ground.</summary>
    public Vector3 WayOf(Vector2 push) => Vector3.Transform(CameraForward with { Y = 0 }, Angles.Look(new Vector3(push.X, 0, push.Y)));

    /// <summary>Puts the body above a point on the ground. Of the rotation only the yaw is taken.</summary>
    public void Teleport(Vector3 position, Quaternion rotation)
    {
        Motion.Reset();
        Controller.Enabled = false;
        float height = CharControllerSkinWidth + CharControllerScaledRadius - CharControllerCenterOffset.Y + movementModel.TargetGroundOffset;
        Transform.Position = position + new Vector3(0, height, 0);
        Controller.Enabled = true;

        ResetVelocity();
        // The ground below is known at once.
        UpdateVerticalSpeed(Time.MaxDelta);
        ApplyVelocity(Time.MaxDelta);

        movementModel.Position = Transform.Position;
        Rotation = Angles.FromEuler(0, Angles.ToEuler(rotation).Y);
        movementModel.Center = CharControllerCenter;
        isFirstPass = true;
        teleportEvent?.Invoke();
    }

    public void TeleportAndGround(Vector3 position, Quaternion rotation)
    {
        if (Physics.CastRay(position, -Vector3.UnitY, groundSearchLength, movementConfig.colliderLayerMask, out var hit)) { Teleport(hit.Point, rotation); }
        else { Log.Error("Can't teleport player because can't find ground"); }
    }

    protected override void OnUpdate()
    {
        charControllerModel.CharControllerScale = CharControllerScale;
        charControllerModel.CharControllerScaledRadius = CharControllerScaledRadius;
        charControllerModel.CharControllerSkinWidth = CharControllerSkinWidth;
        charControllerModel.CharControllerCenterOffset = CharControllerCenterOffset;
        charControllerModel.CharControllerCenter = CharControllerCenter;

        var pushed = Input.MoveInput;
        bool isStickAtRest = pushed.X.NearlyEqual(0) && pushed.Y.NearlyEqual(0);
        if (Body.HasOpponent && isStickAtRest) { AutoTurnDelayTimer.Tick(Time.Delta); }
        else { AutoTurnDelayTimer.Restart(); }
    }

    protected override void OnDestroy() => Input.SmoothTouchDragging -= OnSmoothTouchDragging;

    /// <summary>Who swims turns along with the camera.</summary>
    private void OnSmoothTouchDragging(object? sender, EventArgs args)
    {
        if (!IsSteeredByCamera || forwardSpeed <= 0 || !CanMove || NeedToStop) { return; }
        Rotation = Angles.FromEuler(0, Input.smoothTouchDragDelta.X) * Rotation;
    }

    private void ApplyRotation(float deltaTime)
    {
        RememberForwardOnce();
        if (controls.MoveModeProperty == DualStickControlManager.MoveMode.Joystick)
        {
            Rotation = Angles.FromEuler(0, stick.X * movementConfig.rotationSpeed * deltaTime) * Rotation;
        }
        else if (forwardSpeed > 0 && ForwardVelocity.LengthSquared() >= 1e-10f)
        {
            Rotation = Angles.Look(ForwardVelocity);
        }
        UpdateRotationSpeed(deltaTime);
    }

    private void RememberForwardOnce()
    {
        if (lastRotationFrame < Time.Frame) { RememberForward(); }
    }

    private void RememberForward()
    {
        lastRotationFrame = Time.Frame;
        prevForward = Forward;
    }

    private void UpdateRotationSpeed(float deltaTime)
    {
        var forward = Forward;
        float turned = Angles.Delta(Angles.HeadingOf(prevForward), Angles.HeadingOf(forward));
        CurRotationSpeed = deltaTime == 0 ? 0 : turned / deltaTime;
    }

    private void UpdateVerticalSpeed(float deltaTime) => Motion.UpdateVerticalSpeed(CharControllerCenter, CharControllerScaledRadius, ForwardVelocity, deltaTime);

    private void UpdateForwardSpeed(float deltaTime)
    {
        float axis = Math.Clamp(IsSteeredByCamera ? stick.Length() : stick.Y, -1, 1);
        targetForwardSpeed = axis * (axis > 0 ? MaxForwardMoveSpeed : -MaxBackwardMoveSpeed);

        if (targetForwardSpeed * forwardSpeed < 0) { forwardSpeed = 0; }
        bool isGaining = MathF.Abs(forwardSpeed) < MathF.Abs(targetForwardSpeed);
        float reach = isGaining ? ForwardAcceleration * deltaTime : float.PositiveInfinity;
        forwardSpeed += Math.Clamp(targetForwardSpeed - forwardSpeed, -reach, reach);
        forwardSpeed = Math.Clamp(forwardSpeed, -MovementLimit, MovementLimit);
    }

    private Vector3 ApplyVelocity(float deltaTime)
    {
        if ((!CanMove || NeedToStop) && !Motion.IsHeavy)
        {
            movementModel.moveDelta = Vector3.Zero;
            return Vector3.Zero;
        }

        var start = Transform.Position;
        var step = movementModel.CurVelocity * deltaTime;
        if (step.IsLonger(Controller.MinMoveDistance))
        {
            Motion.Move(Controller, step);
            movementModel.Position = Transform.Position;
            movementModel.Center = CharControllerCenter;
        }
        movementModel.moveDelta = Transform.Position - start;
        return movementModel.moveDelta;
    }

    private void UpdateGrounded()
    {
        if (IsGrounded == wasGrounded) { return; }
        wasGrounded = IsGrounded;
        updateGroundedEvent?.Invoke();
        if (wasGrounded && Motion.TakeLanding() is { } landing) { Landed?.Invoke(this, landing); }
    }

    private void EndFirstPass()
    {
        if (!isFirstPass) { return; }
        isFirstPass = false;
        firstPassEndedEvent?.Invoke();
    }
}
