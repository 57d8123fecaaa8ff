/// <summary>
/// Carries a body on its feet: along the ground, through the air after a leap or over an edge, and at the surface of water
/// that is too deep to stand in.
/// </summary>
public sealed class PlayerWalkControl : Component, IPlayerMotion
{
    /// <summary>Metres above the ground within which the feet are on it.</summary>
    private const float contactReach = 0.04f;

    /// <summary>Metres that a resting body keeps from the ground, over whose seams it would stumble.</summary>
    private const float restingGap = 0.01f;

    /// <summary>Metres that come of rounding.</summary>
    private const float slack = 0.001f;

    /// <summary>Metres by which the ground may fall away and the feet still follow it.</summary>
    private const float stepDown = 0.4f;

    /// <summary>Metres above the feet at which the search for the ground begins.</summary>
    private const float searchLift = 0.3f;

    /// <summary>How much narrower than the body the probe for the ground is, so that it does not hit walls.</summary>
    private const float searchMargin = 0.02f;

    /// <summary>Part of its speed below which a falling body has been stopped.</summary>
    private const float leastSlide = 0.3f;

    /// <summary>Seconds after which a body that sticks between steep sides counts as standing.</summary>
    private const float wedgedTime = 0.15f;

    /// <summary>Rate at which water brings the body to its surface.</summary>
    private const float floatRate = 5;

    /// <summary>Metres between the feet and where water carries them that count as none.</summary>
    private const float floatTolerance = 0.005f;

    /// <summary>Metres that the feet sink in while the body walks on water.</summary>
    private const float wetSoles = 0.02f;

    /// <summary>Seconds from one leap to the next that carries the body over a blow, too: whoever hops on end does not look out.</summary>
    private const float stance = 0.8f;

    private readonly Timer leapDelay = new(0, Timer.StartState.Expired);
    private readonly Timer leapWish = new(0, Timer.StartState.Expired);
    private PlayerMovementModel model = null!;
    private PlayerMovementConfig config = null!;
    private Player_Legacy player = null!;
    private Throng throng = null!;
    private Melee melee = null!;
    private Detour detour = null!;
    private Footing footing;

    /// <summary>How the body gets along, without its rise and fall.</summary>
    private Vector3 drift;

    private Vector3 groundNormal = Vector3.UnitY;

    /// <summary>Of the side that it slides down.</summary>
    private Vector3 steepNormal;

    private bool isLeapComing;
    private bool hasLept;
    private int leapsInARow;
    private float stuckTime;
    private float leptUntil = float.NegativeInfinity;
    private bool isHopping;
    private float highestPoint;
    private bool isPlaced;
    private PlayerMovement.LandedArgs? landing;

    private enum Footing
    {
        Ground,
        Air,
        Water,
    }

    /// <summary>How quickly the body changes its way on the ground, metres per second squared.</summary>
    public float GroundGrip { get; init; } = 45;

    /// <summary>The same in air and water.</summary>
    public float LooseGrip { get; init; } = 12;

    /// <summary>The most that the body noses up or down, degrees.</summary>
    public float MaxPitch { get; init; } = 35;

    public float Speed { get; private set; }

    public bool IsAscending => Speed > 0;

    public bool IsDescending => Speed < 0;

    public bool IsHeavy => true;

    public float? Pitch
    {
        get
        {
            float pitch = footing switch
            {
                Footing.Ground => MathF.Atan2(-Vector3.Dot(groundNormal, player.Movement.Forward.Normalized()), groundNormal.Y),
                Footing.Air => MathF.Atan2(Speed, MathF.Max(drift.Length(), config.speedMedium)) / 2,
                _ => 0,
            };
            return Math.Clamp(pitch * Angles.ToDegrees, -MaxPitch, MaxPitch);
        }
    }

    /// <summary>Hunted from behind, the player runs as fast as it can. Water slows it down, the more the deeper it is.</summary>
    public float MaxForwardSpeed
    {
        get
        {
            float speed = player.DamageDealer.IsEscaping ? MathF.Max(Tuning.speedMaximum, config.speedMedium) : config.speedMedium;
            if (!Water.IsInWater || Water.IsWalkingOnWater) { return speed; }
            return Water.IsSwimming ? Tuning.speedSwim : float.Lerp(speed, Tuning.speedInWaterMinimum, Water.NormalizedDepth);
        }
    }

    private static PlayerManager_Legacy Tuning => PlayerManager_Legacy.Required;

    private PlayerWaterFinder Water => player.WaterFinder;

    /// <summary>Where water carries the feet; below everything on land.</summary>
    private float FloatHeight =>
        !Water.IsInWater ? float.MinValue : Water.WaterSurfaceY - (Water.IsWalkingOnWater ? wetSoles : Water.SwimDepth);

    private float JumpHeight => Tuning.jumpPower * Tuning.jumpPower / 2 / Tuning.gravity;

    /// <summary>Up a waterfall it leaps as high as the water above: from the pool it came down just below the edge, and hung there or slid back.</summary>
    private float LeapSpeed
    {
        get
        {
            float riseTime = Tuning.jumpPower / Tuning.gravity;
            float height = Cascade.At(Transform.Position + (drift * riseTime)) is { } fall ? fall.Top - Transform.Position.Y : 0;
            return MathF.Max(Tuning.jumpPower, MathF.Sqrt(2 * Tuning.gravity * MathF.Max(height, 0)));
        }
    }

    private bool CanLeap => footing switch
    {
        Footing.Water => Water.IsWalkingOnWater || Tuning.swimJump > 0.5f,
        Footing.Ground => true,
        // Right behind an edge it is not too late.
        _ => leapsInARow == 0 ? player.Collider.HasJumpColliders : leapsInARow < Tuning.jumpCount,
    };

    public void Construct(PlayerMovementModel model, PlayerMovementConfig config) => (this.model, this.config) = (model, config);

    public void Initialize()
    {
        player = SceneObject.Get<Player_Legacy>();
        (melee, detour) = (new Melee(player), new Detour(player));
        throng = new Throng(player, melee);
    }

    public void Reset()
    {
        (footing, Speed, drift, groundNormal) = (Footing.Ground, 0, Vector3.Zero, Vector3.UnitY);
        (isLeapComing, leapsInARow, isPlaced) = (false, 0, true);
        leapWish.SetToZero();
        model.TargetGroundOffset = 0;
    }

    public void SetInput(float depthInput) { }

    public void BeginPass(float depthInput, float deltaTime)
    {
        leapWish.Tick(deltaTime);
        leapDelay.Tick(deltaTime);
        var push = footing == Footing.Air ? Vector3.Zero : (Cascade.At(Transform.Position)?.PullAt(Transform.Position, drift) ?? Vector3.Zero) * deltaTime;
        var wayOut = melee.MakeRoom(deltaTime);
        if (footing == Footing.Ground && drift == Vector3.Zero && !player.Eater.IsEating) { push += wayOut; }
        if (push != Vector3.Zero)
        {
            player.CharacterController.Move(push);
            model.Position = Transform.Position;
        }
        if (!leapWish.Expired && !isLeapComing && CanLeap)
        {
            leapWish.SetToZero();
            leapDelay.Restart(Tuning.jumpTimeOffset);
            isLeapComing = hasLept = true;
        }
    }

    public void UpdateVerticalSpeed(Vector3 center, float radius, Vector3 forwardVelocity, float deltaTime)
    {
        UpdateFooting();
        if (isLeapComing && leapDelay.Expired)
        {
            isLeapComing = false;
            leapsInARow++;
            // Half of the frame's fall, so that it gets as high at any number of frames a second.
            Speed = LeapSpeed - (Tuning.gravity * deltaTime / 2);
            LoseGround();
        }
        else if (footing == Footing.Air) { Speed = MathF.Max(Speed - (Tuning.gravity * deltaTime), -Tuning.fallSpeedMaximum); }
        else if (footing == Footing.Water) { Float(deltaTime); }
        model.isVerticalSpeedNegligible = Speed == 0;
    }

    public void UpdateVelocity(Vector3 direction, float forwardSpeed, float targetForwardSpeed, float deltaTime)
    {
        float reach = (footing == Footing.Ground ? GroundGrip : LooseGrip) * deltaTime;
        var change = (direction * forwardSpeed) - drift;
        drift = change.IsLonger(reach) ? drift + (change.Normalized() * reach) : direction * forwardSpeed;

        var prevVelocity = model.CurVelocity;
        model.CurVelocity = footing == Footing.Ground ? AlongGround(drift) : OffSteepGround(drift) + new Vector3(0, Speed, 0);
        model.CurFrameVelocity = (prevVelocity + model.CurVelocity) / 2;
        model.MaxVelocity = direction * MaxForwardSpeed;
        model.TargetVelocity = direction * targetForwardSpeed;
    }

    public void Move(CharacterController controller, Vector3 step)
    {
        var start = Transform.Position;
        controller.Move(throng.Restrain(footing == Footing.Ground ? detour.Lead(step) : step));
        if (footing == Footing.Ground)
        {
            detour.Watch();
            if (FindGround() is { } gap) { Settle(gap); }
            return;
        }
        highestPoint = MathF.Max(highestPoint, Transform.Position.Y);
        if (footing == Footing.Water) { return; }
        if (Speed <= 0 && FindGround() <= contactReach) { Land(); }
        else
        {
            // A steep side slows it down by its slope; more than that stops it, as a roof does.
            float actual = (Transform.Position.Y - start.Y) / Time.Delta;
            if (actual / Speed < leastSlide) { Speed = actual; }
        }
        stuckTime = Speed.NearlyEqual(0) ? stuckTime + Time.Delta : 0;
        if (stuckTime > wedgedTime) { leapsInARow = 0; }
    }

    public bool IsGrounded(CharacterController controller) => footing == Footing.Ground || (footing == Footing.Water && Water.IsWalkingOnWater);

    /// <summary>In the air, and not by one hop after another.</summary>
    public bool IsLeapingOver => footing == Footing.Air && !isHopping;

    public void Jump() => leapWish.Restart(Tuning.jumpQueueTime);

    public bool TakeLeap()
    {
        (bool hadLept, hasLept) = (hasLept, false);
        return hadLept;
    }

    public PlayerMovement.LandedArgs? TakeLanding()
    {
        (var landed, landing) = (landing, null);
        return landed;
    }

    private void UpdateFooting()
    {
        float height = Transform.Position.Y;
        switch (footing)
        {
            case Footing.Ground when height < FloatHeight - floatTolerance:
            case Footing.Air when Speed <= 0 && height <= FloatHeight:
                footing = Footing.Water;
                leapsInARow = 0;
                break;
            case Footing.Ground when FindGround() is { } gap:
                isPlaced = false;
                // Whoever stands still on a heap goes down with it.
                if (gap > restingGap + slack) { Settle(gap); }
                break;
            case Footing.Ground:
            case Footing.Water when !Water.IsInWater:
                LoseGround();
                break;
            case Footing.Water when height >= FloatHeight - floatTolerance && FindGround() <= contactReach:
                (footing, Speed) = (Footing.Ground, 0);
                break;
        }
    }

    private void Settle(float gap)
    {
        Transform.Position -= new Vector3(0, gap - restingGap, 0);
        model.Position = Transform.Position;
    }

    private void LoseGround()
    {
        (footing, highestPoint, stuckTime) = (Footing.Air, Transform.Position.Y, 0);
        isHopping = Time.Now - leptUntil < stance;
    }

    private void Land()
    {
        float fall = highestPoint - Transform.Position.Y;
        landing = new PlayerMovement.LandedArgs(-Speed, isPlaced, fall > JumpHeight * 1.05f);
        if (leapsInARow > 0) { leptUntil = Time.Now; }
        (footing, Speed, leapsInARow, isPlaced) = (Footing.Ground, 0, 0, false);
    }

    /// <summary>After a dive the body comes up softly, and rests at the surface.</summary>
    private void Float(float deltaTime)
    {
        float way = FloatHeight - Transform.Position.Y;
        bool isLevel = MathF.Abs(way) < floatTolerance / 2 && MathF.Abs(Speed) < floatTolerance * floatRate;
        float reach = Tuning.waterDrag * deltaTime;
        Speed = isLevel ? 0 : Speed + Math.Clamp((way * floatRate) - Speed, -reach, reach);
    }

    /// <summary>How far the feet are above ground that they can stand on, if there is any near.</summary>
    private float? FindGround()
    {
        steepNormal = Vector3.Zero;
        var movement = player.Movement;
        float radius = movement.CharControllerScaledRadius + movement.CharControllerSkinWidth - searchMargin;
        var start = movement.CharControllerCenter + new Vector3(0, searchLift, 0);
        if (!Physics.CastSphere(start, radius, -Vector3.UnitY, searchLift + searchMargin + stepDown, Tuning.ColliderLayerMask, out var hit)) { return null; }

        // On a slope a narrower body gets farther down.
        float gap = hit.Distance - searchLift - (searchMargin / MathF.Max(hit.Normal.Y, 0.1f));
        bool isWalkable = hit.Normal.Y >= MathF.Cos(player.CharacterController.SlopeLimit * Angles.ToRadians);
        if (isWalkable) { groundNormal = hit.Normal; }
        else if (gap <= contactReach) { steepNormal = hit.Normal; }
        return isWalkable ? gap : null;
    }

    /// <summary>Uphill and downhill the feet go as quickly as on level ground.</summary>
    private Vector3 AlongGround(Vector3 velocity)
    {
        float speed = velocity.Length();
        return speed == 0 ? velocity : (velocity - (groundNormal * Vector3.Dot(velocity, groundNormal))).Normalized() * speed;
    }

    /// <summary>Nobody runs up what it slides down from.</summary>
    private Vector3 OffSteepGround(Vector3 velocity)
    {
        var outwards = (steepNormal with { Y = 0 }).Normalized();
        return velocity - (outwards * MathF.Min(Vector3.Dot(velocity, outwards), 0));
    }
}
