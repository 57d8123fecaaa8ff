using Shoalkin.Engine.Graphics;

/// <summary>
/// The camera that follows the player's body, keeps out of the ground and the rocks, and turns by dragging. Its object
/// carries the eye and the ears.
/// </summary>
public sealed class PlayerCamera : Component
{
    public const string MainJointName = "Main_J";

    /// <summary>Degrees. Looking straight down, nobody knows where ahead is.</summary>
    private const float steepestPitch = 75;

    /// <summary>Degrees by which it looks down after a body that it is close to: what is ahead stays in the picture as well.</summary>
    private const float mostTilt = 28;

    /// <summary>Degrees by which the body may sink in the picture before the camera looks down after it.</summary>
    private const float lowerPlace = 5;

    /// <summary>Degrees from the middle of the picture, farther above or below which the body never is.</summary>
    private const float farthestUpOrDown = 25;

    /// <summary>How quickly it looks after the body.</summary>
    private const float adaptRate = 10;

    /// <summary>The part of its way to the body that it comes nearer to one that is absorbed in something, and how quickly.</summary>
    private const float mostInterest = 0.32f, interestRate = 2.5f;

    /// <summary>Of the pace at which it turns to an opponent it takes this part to turn out of a rock.</summary>
    private const float leisure = 0.25f;

    /// <summary>Up so many metres for one ahead it rises with a hill. Up a cliff nobody wants to look down from.</summary>
    private const float steepestHill = 1.2f, cliff = 2.4f;

    /// <summary>Plants make room for this much on either side of the slenderest body, metres.</summary>
    private const float leastReachAside = 0.4f;

    private DualStickControlManager controls = null!;
    private PlayerCharControllerModel charControllerModel = null!;
    private PlayerMovementModel movementModel = null!;
    private Camera eye = null!;
    private AudioListener? ears;
    private Transform mainJoint = null!;
    private Timer verticalResetTimer = null!;
    private float curYAngleOffset;
    private float curXAngleOffset;

    /// <summary>Where the camera looks while it is held, level.</summary>
    private Vector3 fixedOffset = Vector3.UnitZ;

    /// <summary>Comes after the body.</summary>
    private Vector3 followed;

    /// <summary>Degrees by which it looks further down than usual.</summary>
    private float tilt;

    /// <summary>How much nearer it is, see <see cref="mostInterest"/>.</summary>
    private float interest;

    private bool isInitialized;

    public static event Action? initializeEvent;

    /// <summary>How quickly the camera comes along. At the greatest value it never lags behind.</summary>
    public float MoveLerp { get; init; } = 9999999;

    /// <summary>How quickly it turns to where it is to look.</summary>
    public float RotationLerp { get; init; } = 9999999;

    /// <summary>When the body swims aside the camera turns after it by this part, 0..1, and for the rest goes along.</summary>
    public float TurnShare { get; init; } = 1;

    /// <summary>The middle of the body is so high above the place of its object, metres.</summary>
    public float TargetHeight { get; init; }

    /// <summary>So far above the ground it stays, metres. At 0 it does not rise with hills.</summary>
    public float HillClearance { get; init; }

    /// <summary>Layers that it stays below.</summary>
    public LayerMask CeilingMask { get; init; }

    /// <summary>With the plain joystick: how quickly a sideways look ends once the player swims on.</summary>
    public float ResetTouchRotSpeed { get; init; } = 3;

    /// <summary>What it does about rocks.</summary>
    public CameraCutoff Cutoff { get; init; } = new();

    /// <summary>What it does about hills.</summary>
    public CameraSlope Slope { get; init; } = new();

    /// <summary>What it does in a fight.</summary>
    public FightView Fight { get; init; } = new();

    /// <summary>Whom the camera follows.</summary>
    public IPlayerBody? Body { get; set; }

    public bool HasTarget => Body.Exists() && Body.GraphicGo.Exists();

    /// <summary>By this the stick's directions go.</summary>
    public Quaternion TargetRotation => Angles.FromEuler(0, curYAngleOffset) * Transform.Rotation;

    /// <summary>A measure that the older generation shows and hides its creatures by.</summary>
    public float ViewDistance => eye.Far * MathF.Acos(eye.FieldOfView / 2 * Angles.ToRadians);

    private Vector3 PositionOfTarget => Body!.GraphicGo.Transform.Position + new Vector3(0, TargetHeight, 0);

    private Quaternion RotationOfTarget => Body!.GraphicGo.Transform.Rotation;

    private Vector3 Ahead => (Transform.Forward with { Y = 0 }).Normalized();

    private static bool IsPlayerTryingToMove => Input.VertAxis != 0;

    private static bool IsDragged => Input.isTouchActive || Input.smoothTouchDragDelta != Vector2.Zero;

    private bool IsTurnedByCreature => controls.MoveModeProperty == DualStickControlManager.MoveMode.Joystick;

    private static bool ShouldBeActive => SceneChanger.Instance?.CurActiveScene.Id != SceneChanger.SceneId.Menu;

    public void Construct(DualStickControlManager controls, PlayerCharControllerModel charControllerModel, PlayerMovementModel movementModel)
    {
        this.controls = controls;
        this.charControllerModel = charControllerModel;
        this.movementModel = movementModel;
    }

    public void Initialize()
    {
        if (isInitialized) { return; }
        isInitialized = true;
        eye = SceneObject.Get<Camera>();
        ears = SceneObject.Find<AudioListener>();
        mainJoint = Transform.FindChild(MainJointName) ?? throw new InvalidOperationException($"{Name} has no {MainJointName}.");
        verticalResetTimer = new Timer(controls.VertRotResetTime, Timer.StartState.Expired);
        movementModel.cameraForward = Transform.Forward;
        SwitchState(ShouldBeActive);
        UpdateXAngleOffset(0);
        AlignWithTarget();

        SceneChanger.activeSceneChanged += OnActiveSceneChanged;
        Input.touchRotateEvent += OnTouchRotate;
        Input.TouchBegan += OnTouchBegan;
        Input.SmoothTouchDragging += OnSmoothTouchDragging;
        initializeEvent?.Invoke();
    }

    /// <summary>Puts the camera behind the body at once.</summary>
    public void Teleport()
    {
        if (!HasTarget) { return; }
        Cutoff.Reset();
        Slope.Update(PositionOfTarget, (Body!.GraphicGo.Transform.Forward with { Y = 0 }).Normalized(), float.PositiveInfinity);
        AlignWithTarget();
        Follow(float.PositiveInfinity);
        movementModel.cameraForward = Transform.Forward;
    }

    /// <summary>Switches eye and ears with the component.</summary>
    public void SwitchState(bool enabled)
    {
        if (Enabled == enabled) { return; }
        Enabled = enabled;
        eye.Enabled = enabled;
        if (ears.Exists()) { ears.Enabled = enabled; }
    }

    /// <summary>Tilts the camera, as far as its range allows.</summary>
    /// <param name="delta">Degrees, down is positive.</param>
    public void UpdateXAngleOffset(float delta)
    {
        var range = controls.CameraXAngleRange;
        float joint = Angles.ToEuler(mainJoint.LocalRotation).X;
        float total = EulerUtils.ToLowestAngle(curXAngleOffset + delta) + joint;
        curXAngleOffset = Math.Clamp(total, range.X, range.Y) - joint;
    }

    /// <summary>Takes the camera behind the way that the body faces.</summary>
    public void AlignWithTarget()
    {
        if (!HasTarget || IsTurnedByCreature) { return; }
        followed = PositionOfTarget;
        var heading = Angles.FromEuler(FindPitch(), Angles.ToEuler(RotationOfTarget).Y);
        Transform.SetPose(followed + Vector3.Transform(mainJoint.LocalPosition, heading), heading * mainJoint.LocalRotation);
    }

    protected override void OnStart() => Initialize();

    protected override void OnUpdate()
    {
        if (Time.Delta == 0 || !HasTarget) { return; }
        Follow(Time.Delta);
        if (IsPlayerTryingToMove) { curYAngleOffset -= curYAngleOffset * Part(ResetTouchRotSpeed, Time.Delta); }
        ResetPitch();
        movementModel.cameraForward = Transform.Forward;
    }

    protected override void OnDestroy()
    {
        SceneChanger.activeSceneChanged -= OnActiveSceneChanged;
        Input.touchRotateEvent -= OnTouchRotate;
        Input.TouchBegan -= OnTouchBegan;
        Input.SmoothTouchDragging -= OnSmoothTouchDragging;
    }

    private void Follow(float deltaTime)
    {
        var body = PositionOfTarget;
        (eye.Subject, eye.SubjectReach) = (body, MathF.Max(FindReachAside(Body!.MeshRenderer), leastReachAside));
        Fight.OpponentReach = FindReachAside(Body.OpponentSkin);
        Fight.Distance = ((Transform.Position - body) with { Y = 0 }).Length();
        var step = (body - followed) * Part(MoveLerp, deltaTime);
        followed += step;
        var (wanted, rotation) = IsTurnedByCreature ? FindPoseByCreature() : FindPoseByBearing(step, LookAhead(body, deltaTime));
        float distance = ((wanted - body) with { Y = 0 }).Length();
        wanted += Fight.MakeRoom(Ahead, Body!.OpponentPosition - body, eye.SubjectReach, distance, deltaTime);
        interest += ((Body.IsAbsorbed ? mostInterest : 0) - interest) * Part(interestRate, deltaTime);
        wanted = Vector3.Lerp(wanted, body, interest);
        var above = body with { Y = Body.ClosesCamPos.Transform.Position.Y };
        var place = Cutoff.Apply(body, above, KeepInWater(RiseOver(wanted)), charControllerModel.CharControllerScaledRadius, Fight, Body.OpponentPosition - body, deltaTime);
        (eye.CutAway, eye.InRock, eye.IsRockThin) = (Cutoff.CutAway, Cutoff.InRock, Cutoff.IsRockThin);

        // From a hill the body lies further down, and from below the surface further up.
        float pitch = EulerUtils.ToLowestAngle(Angles.ToEuler(rotation).X);
        float height = HeightAngle(place);
        float higher = height - HeightAngle(wanted);
        float wantedTilt = MathF.Min(higher - Math.Clamp(higher, 0, lowerPlace), Math.Clamp(steepestPitch - pitch, 0, mostTilt));
        if (Body.OpponentPosition is { } opponent) { wantedTilt = Fight.ShowBoth(pitch + wantedTilt, height, opponent - place, Ahead) - pitch; }
        tilt += (wantedTilt - tilt) * Part(adaptRate, deltaTime);
        tilt = KeepInPicture(pitch + tilt, FightView.AngleBelow(body - place, Ahead)) - pitch;
        rotation *= Angles.FromEuler(tilt, 0);
        Transform.SetPose(place, Quaternion.Slerp(Transform.Rotation, rotation, Part(RotationLerp, deltaTime)));
    }

    /// <summary>How far a body reaches to either side in the picture.</summary>
    private float FindReachAside(SkinnedMeshRenderer? skin)
    {
        if (skin is null) { return 0; }
        var half = skin.LocalBounds.Extents * skin.Transform.Scale;
        return float.Lerp(half.X, half.Z, MathF.Abs(Vector3.Dot(skin.Transform.Forward, Transform.Right)));
    }

    /// <summary>Nothing turns the view while the player does.</summary>
    /// <returns>Degrees to turn round the body, to the right.</returns>
    private float LookAhead(Vector3 body, float deltaTime)
    {
        if (IsDragged) { Fight.LeaveToHand(); }
        else { Slope.Update(body, Ahead, deltaTime); }
        if (!float.IsFinite(deltaTime)) { return 0; }
        if (Body!.TurnLeft is { } rest and not 0) { return Fight.TurnBy(rest, deltaTime); }
        float push = Body.IsLed ? 0 : Body.TurnLeft is null ? Input.MoveInput.Y : -Input.MoveInput.Y;
        Cutoff.IsBackingOff = push < -FightView.LeastPush;
        // Whoever rests has time to be shown the place from where there is room, and whoever backs into a rock has to be.
        float haste = Cutoff.IsWary || FightView.IsOn(Body.OpponentPosition - body) ? 1 : MathF.Max(Input.MoveInput == Vector2.Zero ? leisure : 0, Cutoff.InRock);
        return Fight.FindTurn(Ahead, Body.OpponentPosition - body, push, Body.IsLed, Cutoff.TurnToOpen * haste, Cutoff.Hurry, deltaTime);
    }

    /// <summary>Degrees by which the camera looks further down than usual, by the player's wish and the ground.</summary>
    private float FindPitch()
    {
        var range = controls.CameraXAngleRange;
        float joint = Angles.ToEuler(mainJoint.LocalRotation).X;
        return Math.Clamp(curXAngleOffset + Slope.Lean + Fight.Lift + joint, range.X, range.Y) - joint;
    }

    /// <summary>Above the hill that rises behind whoever runs down it, and above banks on the way there: their grass would hide the body from the feet up.</summary>
    private Vector3 RiseOver(Vector3 place)
    {
        if (HillClearance == 0 || Terrain.Active.Current is not { } ground) { return place; }
        var feet = Body!.GraphicGo.Transform.Position;
        var way = place - feet;
        float length = new Vector2(way.X, way.Z).Length();
        float rise = 0;
        for (float share = 0.25f; share <= 1; share += 0.25f)
        {
            float slope = (ground.HeightAt(feet + (way * share)) + (HillClearance * share) - feet.Y) / (length * share);
            rise = MathF.Max(rise, ((slope * length) - way.Y) * Math.Clamp((cliff - slope) / (cliff - steepestHill), 0, 1));
        }
        return place with { Y = place.Y + rise };
    }

    /// <summary>Below the surface of the sea.</summary>
    private Vector3 KeepInWater(Vector3 place)
    {
        var body = PositionOfTarget;
        return Physics.CastRay(body, Vector3.UnitY, MathF.Max(place.Y - body.Y, 0), CeilingMask, out var ceiling) ? place with { Y = ceiling.Point.Y } : place;
    }

    /// <summary>By how many degrees to look down not to lose the body, however far above or below it its opponent is.</summary>
    /// <param name="pitch">By so many it would.</param>
    /// <param name="below">The body is seen so many degrees below the horizon.</param>
    private static float KeepInPicture(float pitch, float below) =>
        Math.Clamp(Math.Clamp(pitch, below - farthestUpOrDown, below + farthestUpOrDown), -steepestPitch, steepestPitch);

    /// <summary>Degrees by which a place is above the body, as seen from there.</summary>
    private float HeightAngle(Vector3 place)
    {
        var way = place - PositionOfTarget;
        return MathF.Atan2(way.Y, new Vector2(way.X, way.Z).Length()) * Angles.ToDegrees;
    }

    /// <summary>The camera keeps its bearing and looks at the body.</summary>
    /// <param name="step">What it has come after the body since it last looked at it.</param>
    /// <param name="turn">Degrees by which it turns round the body, to the right.</param>
    private (Vector3 Position, Quaternion Rotation) FindPoseByBearing(Vector3 step, float turn)
    {
        // From its whole distance, however near a wall has brought it: from there the least step would swing it round.
        // It comes round after the body, also along a rock, but not after one that goes for its opponent by itself. Whoever backs
        // off from an opponent wants to see it, and whoever has turned round does so once.
        var fight = Body!.OpponentPosition - followed;
        bool isSteady = Body.IsLed || Body.TurnLeft is not null || (FightView.IsOn(fight) && (Input.MoveInput.X == 0 || !Fight.IsHeadingOn));
        float share = isSteady ? 0 : TurnShare * (1 - Fight.NearnessOf(fight));
        var way = (Ahead * MathF.Abs(mainJoint.LocalPosition.Z)) + (step with { Y = 0 } * share);
        var bearing = Input.isTouchActive ? fixedOffset : way.Rotate(turn, Vector3.UnitY);
        var heading = Angles.Look(bearing) * Angles.FromEuler(FindPitch(), 0);
        return (followed + Vector3.Transform(mainJoint.LocalPosition, heading), heading * mainJoint.LocalRotation);
    }

    /// <summary>The camera looks where the body faces, at a point ahead of it.</summary>
    private (Vector3 Position, Quaternion Rotation) FindPoseByCreature()
    {
        var joint = EulerUtils.ToLowestEuler(Angles.ToEuler(mainJoint.LocalRotation));
        var facing = Angles.ToEuler(RotationOfTarget);
        float pitch = Math.Clamp(EulerUtils.ToLowestAngle(facing.X) + joint.X, controls.CameraXAngleRange.X, controls.CameraXAngleRange.Y);
        float yaw = curYAngleOffset + facing.Y + joint.Y;
        var rotation = Angles.FromEuler(pitch, yaw);
        var position = followed + Vector3.Transform(mainJoint.LocalPosition, rotation * Quaternion.Inverse(mainJoint.LocalRotation));
        if (joint.X == 0) { return (position, rotation); }

        var level = Angles.FromEuler(0, yaw);
        var above = followed + Vector3.Transform(mainJoint.LocalPosition, level);
        float distance = MathF.Abs(mainJoint.LocalPosition.Y) / MathF.Sin(joint.X * Angles.ToRadians);
        var lookPoint = above + Vector3.Transform(new Vector3(0, 0, distance), rotation);
        return (position, Angles.Look(lookPoint - position));
    }

    /// <summary>A while after the last drag the camera goes back to its usual tilt.</summary>
    private void ResetPitch()
    {
        // However slow the drag is.
        if (IsDragged) { verticalResetTimer.Restart(); }
        else { verticalResetTimer.Tick(Time.Delta); }
        if (verticalResetTimer.Expired) { curXAngleOffset = MathUtils.LerpByExpDecay(curXAngleOffset, 0, controls.VertRotResetLerpSpeed, Time.Delta); }
    }

    private void OnActiveSceneChanged(SceneChanger.SceneId sceneId) => SwitchState(ShouldBeActive);

    private void OnTouchRotate(Vector2 touchDelta)
    {
        if (IsTurnedByCreature && !IsPlayerTryingToMove) { curYAngleOffset = EulerUtils.ToLowestAngle(curYAngleOffset + touchDelta.X); }
    }

    private void OnTouchBegan(object? sender, EventArgs args)
    {
        if (HasTarget) { fixedOffset = Ahead; }
    }

    private void OnSmoothTouchDragging(object? sender, EventArgs args)
    {
        if (!HasTarget) { return; }
        var drag = Input.smoothTouchDragDelta;
        fixedOffset = fixedOffset.Rotate(drag.X, Vector3.UnitY);
        Transform.RotateAround(followed, Vector3.UnitY, drag.X);
        UpdateXAngleOffset(-drag.Y);
    }

    private static float Part(float rate, float deltaTime) => Math.Clamp(rate * deltaTime, 0, 1);
}
