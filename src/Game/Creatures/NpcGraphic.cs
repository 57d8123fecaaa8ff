using Shoalkin.Engine.Graphics;

/// <summary>
/// Takes a creature's visible body along: its heading follows softly, it noses up and down as it rises, sinks or strikes,
/// and it has the size that suits its rank or its age.
/// </summary>
public sealed class NpcGraphic : Component, IInitializable, ISpawnable
{
    /// <summary>Degrees by which the heads of the dead hang down: nobody alive rests like that.</summary>
    public const float Droop = 28;

    /// <summary>How quickly the body comes to its heading.</summary>
    private const float yawRate = 10;

    /// <summary>A slower body that rises or sinks stays nearly level, metres per second.</summary>
    private const float levelSpeed = 2;

    /// <summary>How quickly a body that has made way for others comes back.</summary>
    private const float returnRate = 0.8f;

    /// <summary>How quickly one of the family gets out of the player's sight of itself.</summary>
    private const float courtesy = 5;

    private DualStickControlManager controls = null!;
    private CombatEntityRegistry combatEntityRegistry = null!;
    private PlayerMovementModel playerMovement = null!;
    private PlayerMovementConfig playerMovementConfig = null!;
    private FamilyManager familyManager = null!;
    private NpcRegistry npcRegistry = null!;
    private Npc npc = null!;
    private Vector3? baseScale;
    private float prevHeight;
    private float yaw;
    private float elevation;

    /// <summary>By so much the body is beside its place, metres.</summary>
    private Vector3 aside;

    /// <summary>Degrees by which the body is raised when it swims straight down (min) and straight up (max).</summary>
    public FloatRange XAngleRange { get; init; } = new(-60, 60);

    /// <summary>How much larger the creature is than its template, or than the player if it is of the family.</summary>
    public float TargetScaleMult
    {
        get
        {
            if (npc.FamilyMember is not { } member) { return npc.ScaleMult; }
            if (member.scheme == FamilyMemberScheme.Spouse) { return familyManager.spouseScale; }
            var range = familyManager.childScaleRange;
            return range.min + ((range.max - range.min) * Math.Clamp(member.xp / familyManager.childXpMaximum, 0, 1));
        }
    }

    private Transform Graphic => npc.GraphicGo.Transform;

    public void Construct(
        DualStickControlManager controls,
        CombatEntityRegistry combatEntityRegistry,
        PlayerMovementModel playerMovement,
        PlayerMovementConfig playerMovementConfig,
        FamilyManager familyManager,
        NpcRegistry npcRegistry)
    {
        this.controls = controls;
        this.combatEntityRegistry = combatEntityRegistry;
        this.playerMovement = playerMovement;
        this.playerMovementConfig = playerMovementConfig;
        this.familyManager = familyManager;
        this.npcRegistry = npcRegistry;
    }

    public void Initialize() => npc = SceneObject.Get<Npc>();

    public void Spawn()
    {
        baseScale ??= npc.FamilyMember is null ? Transform.LocalScale : playerMovement.scale;
        UpdateScale();
        prevHeight = Transform.Position.Y;
        yaw = Transform.Yaw;
        elevation = 0;
        Graphic.LocalPosition = aside = Vector3.Zero;
        Graphic.Rotation = Angles.FromEuler(0, yaw);
    }

    public void Despawn() { }

    protected override void OnLateUpdate()
    {
        if (Time.Delta > 0)
        {
            UpdateRotation(Time.Delta);
            UpdateScale();
            MakeWay(Time.Delta);
            prevHeight = Transform.Position.Y;
        }
        var body = npc.MeshRenderer;
        bool isDead = !npc.NpcModel.combat.damageTaker.IsAlive;
        CloseUp.KeepClear(body, isHarmless: npc.FamilyMember is not null || isDead);
        // What drifts before the living is hardly more than a shadow.
        if (isDead) { body.Opacity *= body.Opacity; }
    }

    private void UpdateRotation(float deltaTime)
    {
        float wanted = npc.NpcModel.combat.damageTaker.IsAlive ? Limit(FindElevation(deltaTime)) : FindElevationOfDead();
        elevation = MathUtils.LerpByExpDecay(elevation, wanted, controls.PlayerGraphicLerpSpeed.Y, deltaTime);

        float rest = Angles.Delta(yaw, Transform.Yaw);
        float reach = npc.NavAgent.AngularSpeed * deltaTime;
        yaw += Math.Clamp(MathUtils.LerpByExpDecay(0, rest, yawRate, deltaTime), -reach, reach);
        Graphic.Rotation = Angles.FromEuler(-elevation, yaw);
    }

    /// <summary>Ways lead past each other closely, but nobody wants to see one body stick out of another.</summary>
    private void MakeWay(float deltaTime)
    {
        bool isSeen = Camera.Main is { } eye && (Transform.Position - eye.Transform.Position).IsShorter(BodyShape.Sight);
        if (!isSeen && aside == Vector3.Zero) { return; }
        aside *= 1 - MathF.Min(returnRate * deltaTime, 1);
        if (isSeen) { aside += FindWayOut() * MathF.Min(BodyShape.PushRate * deltaTime, 1); }
        if (isSeen && npc.FamilyMember is not null) { aside += FindWayOutOfSight() * MathF.Min(courtesy * deltaTime, 1); }
        // Nobody is pushed into the sand.
        float room = MathF.Max(npc.NavAgent.CurGroundOffset - npc.MeshRenderer.LocalBounds.Extents.Y, 0) * Transform.Scale.Y;
        aside.Y = MathF.Max(aside.Y, -room);
        if (!aside.IsLonger(0.001f)) { aside = Vector3.Zero; }
        Graphic.Position = Transform.Position + aside;
    }

    /// <summary>None where a rock is near: it would be in that.</summary>
    private Vector3 FindWayOutOfSight()
    {
        var body = npc.MeshRenderer;
        var way = CloseUp.FindWayOutOfSight(body);
        bool isNarrow = way != Vector3.Zero && Physics.AnyInSphere(body.WorldBounds.Center + way, body.LocalBounds.Extents.Z * body.Transform.Scale.Z, playerMovementConfig.colliderLayerMask);
        return isNarrow ? Vector3.Zero : way;
    }

    private Vector3 FindWayOut()
    {
        var body = new BodyShape(npc.MeshRenderer);
        var way = npcRegistry.FindWayOut(body, Transform.Position, npc);
        if (PlayerSpawner.Player.OrNull()?.MeshRenderer is not { } skin) { return way; }
        var player = new BodyShape(skin);
        return way + (body.WayOutOf(player) * (npc.FamilyMember is null ? body.ShareAgainst(player) : 1));
    }

    /// <summary>How steeply the way leads up that the body should look along, in degrees.</summary>
    private float FindElevation(float deltaTime)
    {
        var velocity = npc.NavAgent.Velocity;
        if (FindTarget(isResting: velocity.IsShorter(1e-5f)) is { } target)
        {
            var way = target.Center - npc.NpcModel.movement.Center;
            return Steepness(way.Y, new Vector2(way.X, way.Z).Length());
        }
        float rise = (Transform.Position.Y - prevHeight) / deltaTime;
        return Steepness(rise, MathF.Max(velocity.Length(), levelSpeed));
    }

    /// <summary>They look at nobody any more. The nearer the ground, the less their heads hang down: a shark's would be in the sand.</summary>
    private float FindElevationOfDead()
    {
        float room = npc.NavAgent.CurGroundOffset / npc.MeshRenderer.LocalBounds.Extents.Z;
        return Droop * Math.Clamp(2 - (2 * room), 0, 1);
    }

    /// <summary>Whom the creature strikes, or watches while it rests.</summary>
    private IMovementModel? FindTarget(bool isResting)
    {
        var target = npc.DamageDealer.DelayedHitInfo?.damageTaker ?? (isResting ? npc.NpcModel.combat.combatTarget : null);
        return target is null ? null : combatEntityRegistry.DamageTakerToMovementModel.GetValueOrDefault(target);
    }

    private static float Steepness(float up, float ahead) => MathF.Atan2(up, ahead) * Angles.ToDegrees;

    /// <summary>No body stands quite upright.</summary>
    private float Limit(float degrees)
    {
        float most = MathF.Abs(XAngleRange.min + ((XAngleRange.max - XAngleRange.min) * (degrees + 90) / 180));
        return Math.Clamp(degrees, -most, most);
    }

    private void UpdateScale()
    {
        var scale = baseScale!.Value * TargetScaleMult;
        if (Transform.LocalScale != scale) { Transform.LocalScale = scale; }
    }
}
