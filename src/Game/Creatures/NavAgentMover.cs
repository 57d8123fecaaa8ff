/// <summary>
/// A creature's only way to its path-following agent. It also keeps the creature's height in the water, which the agent
/// itself would change with every bump of the ground.
/// </summary>
public sealed class NavAgentMover : Component, IInitializable, ISpawnable
{
    private const float highestGroundOffset = 15;

    /// <summary>How softly the height comes to the wanted one.</summary>
    private const float groundingRate = 5;

    private readonly NavPath navPath = new();
    private readonly NavPath checkPath = new();
    private NpcPatrolConfig npcPatrolConfig = null!;
    private PlayerMovementConfig playerMovementConfig = null!;
    private NavAgent navAgent = null!;
    private NpcNavLinkTraverser navLinkTraverser = null!;
    private Npc npc = null!;
    private AvoidancePriority avoidancePriority = AvoidancePriority.MediumPriority;
    private float prevY;
    private float curGroundingSpeed;

    /// <summary>Who of two creatures makes way: the one of lower priority.</summary>
    public enum AvoidancePriority
    {
        LowPriority = 0,
        MediumPriority = 1,
        HighPriority = 2,
    }

    public float Speed
    {
        get => navAgent.Speed;
        set => navAgent.Speed = value;
    }

    public float Acceleration
    {
        get => navAgent.Acceleration;
        set => navAgent.Acceleration = value;
    }

    /// <summary>Degrees per second.</summary>
    public float AngularSpeed
    {
        get => navAgent.AngularSpeed;
        set => navAgent.AngularSpeed = value;
    }

    public float StoppingDistance
    {
        get => navAgent.StoppingDistance;
        set => navAgent.StoppingDistance = value;
    }

    public bool AutoBraking
    {
        get => navAgent.AutoBraking;
        set => navAgent.AutoBraking = value;
    }

    public AvoidanceQuality ObstacleAvoidanceType
    {
        get => navAgent.Avoidance;
        set => navAgent.Avoidance = value;
    }

    public AvoidancePriority CurAvoidancePriority
    {
        get => avoidancePriority;
        set
        {
            avoidancePriority = value;
            // Below everything that does not follow the creatures' ranking, which is at 50 too.
            navAgent.AvoidancePriority = 50 - (int)value;
        }
    }

    public float Radius => navAgent.Radius;

    public bool IsPathPending => navAgent.IsPathPending;

    public PathStatus PathStatus => navAgent.PathStatus;

    /// <summary>The length of the way ahead.</summary>
    public float RemainingDistance => navAgent.RemainingDistance;

    /// <summary>Crossing a gap between two pieces of the mesh.</summary>
    public bool IsTraversingNavLink => navAgent.IsOnLink;

    public bool HasArrived => NavMeshAgentUtils.HasReachedDestination(navAgent);

    /// <summary>How the creature moved in this frame, over the ground.</summary>
    public Vector3 Velocity { get; private set; }

    /// <summary>The place last asked for.</summary>
    public Vector3 Destination { get; private set; }

    /// <summary>The areas that paths may lead through.</summary>
    public int NavAreaMask { get; set; } = NavAreas.All;

    /// <summary>The height above the ground, before scaling.</summary>
    public float CurGroundOffset
    {
        get => navAgent.BaseOffset;
        set
        {
            navAgent.BaseOffset = Math.Clamp(value, 0, highestGroundOffset);
            MovementModel.CurGroundOffset = navAgent.BaseOffset;
        }
    }

    /// <summary>The height that the creature is coming to.</summary>
    public float TargetGroundOffset
    {
        get => MovementModel.TargetGroundOffset;
        set => MovementModel.TargetGroundOffset = value;
    }

    /// <summary>The most by which the height changes per second.</summary>
    public float MaxGroundingSpeed { get; set; }

    public FloatRange GroundOffsetRange => npcPatrolConfig.groundOffsetRange;

    private NpcMovementModel MovementModel => npc.NpcModel.movement;

    public void Construct(NpcPatrolConfig npcPatrolConfig, PlayerMovementConfig playerMovementConfig)
    {
        this.npcPatrolConfig = npcPatrolConfig;
        this.playerMovementConfig = playerMovementConfig;
        navAgent = SceneObject.Get<NavAgent>();
    }

    public void Initialize()
    {
        npc = SceneObject.Get<Npc>();
        navLinkTraverser = SceneObject.Get<NpcNavLinkTraverser>();
        Destination = navAgent.Destination;
        CurAvoidancePriority = avoidancePriority;
    }

    public void Spawn()
    {
        navAgent.Enabled = true;
        TargetGroundOffset = CurGroundOffset = GroundOffsetRange.min;
        prevY = Transform.Position.Y;
        curGroundingSpeed = 0;
        MaxGroundingSpeed = Speed;
        Velocity = Vector3.Zero;
    }

    public void Despawn() { }

    /// <param name="destination">Where to go.</param>
    /// <param name="asyncPathCalculation">The path is found in one of the next frames, else at once.</param>
    /// <param name="samplePosition">Go to the nearest point of the mesh instead.</param>
    public void SetDestination(Vector3 destination, bool asyncPathCalculation, bool samplePosition)
    {
        if (samplePosition && NavMeshUtils.SamplePositionIterative(destination, out var hit, areaMask: NavAreaMask)) { destination = hit.Position; }
        if (asyncPathCalculation) { navAgent.SetDestination(destination); }
        else
        {
            Navigation.FindPath(GroundBelow, destination, NavAreaMask, navPath);
            navAgent.SetPath(navPath);
        }
        Destination = destination;
        navAgent.IsStopped = false;
    }

    public void Stop(bool withResetPath)
    {
        if (withResetPath) { navAgent.ResetPath(); }
        navAgent.IsStopped = true;
    }

    /// <summary>For good: nobody pushes the dead about, or up a rock.</summary>
    public void Lie() => navAgent.Enabled = false;

    /// <summary>The point of the mesh nearest to another.</summary>
    public bool SamplePosition(Vector3 sourcePos, out Vector3 navHit)
    {
        bool isFound = NavMeshUtils.SamplePositionIterative(sourcePos, out var hit, 1, 100, 8);
        navHit = hit.Position;
        return isFound;
    }

    /// <summary>Whether a path leads all the way from one point to another, and is no longer than this.</summary>
    public bool CheckHasPath(Vector3 point1, Vector3 point2, float longest = float.PositiveInfinity)
    {
        if (!Navigation.FindPath(point1, point2, NavAreaMask, checkPath) || checkPath.Status != PathStatus.Complete) { return false; }
        float length = 0;
        var corners = checkPath.Corners;
        for (int i = 1; i < corners.Length; i++)
        {
            length += Vector3.Distance(corners[i - 1], corners[i]);
        }
        return length <= longest;
    }

    /// <summary>Accelerates up to the maximum and brakes in time for the destination. To be called every frame.</summary>
    public void UpdateSpeedWithSmoothTurn(float speedMaximum, float acceleration, float deceleration, float deltaTime) =>
        NavMeshAgentUtils.UpdateSpeedCustom(navAgent, speedMaximum, acceleration, deceleration, deltaTime);

    public void Teleport(Vector3 position)
    {
        if (SceneObject.IsActive) { navAgent.Warp(position); }
        else { Transform.Position = position; }
        prevY = Transform.Position.Y;
    }

    /// <summary>Turns the creature on the spot, to be called every frame.</summary>
    public void RotateToward(Vector3 lookTarget, float deltaTime)
    {
        var way = lookTarget - Transform.Position;
        if (way.X == 0 && way.Z == 0) { return; }
        float heading = Transform.Yaw;
        float rest = Angles.Delta(heading, MathF.Atan2(way.X, way.Z) * Angles.ToDegrees);
        float reach = AngularSpeed * deltaTime;
        Transform.Rotation = Angles.FromEuler(0, heading + Math.Clamp(rest, -reach, reach));
    }

    protected override void OnUpdate() =>
        Velocity = navLinkTraverser.IsTraversing ? navLinkTraverser.TraverseVelocity : navAgent.Velocity;

    protected override void OnLateUpdate()
    {
        if (Time.Delta == 0) { return; }
        if (navAgent.IsOnLink) { curGroundingSpeed = 0; }
        else { UpdateGroundOffset(Time.Delta); }
        prevY = Transform.Position.Y;
    }

    /// <summary>The point of the mesh under the creature.</summary>
    private Vector3 GroundBelow => Transform.Position - new Vector3(0, navAgent.BaseOffset * Transform.Scale.Y, 0);

    /// <summary>
    /// How high it can swim here. The mesh has room for whoever patrols, and above that there may be rock: under an overhang
    /// on which the player is, it would rise into the stone.
    /// </summary>
    private float FindRoof(float halfHeight)
    {
        float highest = MathF.Max(TargetGroundOffset, navAgent.BaseOffset), scale = Transform.Scale.Y;
        float free = MathF.Min(GroundOffsetRange.max, highest);
        if (highest <= free) { return highestGroundOffset; }
        var start = GroundBelow + new Vector3(0, free * scale, 0);
        return Physics.CastRay(start, Vector3.UnitY, (highest + halfHeight - free) * scale, playerMovementConfig.colliderLayerMask, out var roof)
            ? free + (roof.Distance / scale) - halfHeight
            : highestGroundOffset;
    }

    private void UpdateGroundOffset(float deltaTime)
    {
        // The ground rose or fell by this. The creature keeps its height, but yields to ground that comes close.
        float offset = navAgent.BaseOffset;
        float groundRise = (Transform.Position.Y - prevY) / Transform.Scale.Y;
        float closest = GroundOffsetRange.min / 2;
        if (groundRise > 0 && offset < GroundOffsetRange.min) { groundRise *= Math.Clamp((offset / closest) - 1, 0, 1); }
        offset -= groundRise;

        // Else a creature that is after something further down the slope would swim with its belly in the sand.
        float halfHeight = npc.MeshRenderer.LocalBounds.Extents.Y;
        float wanted = MathF.Max(MathF.Min(TargetGroundOffset, FindRoof(halfHeight)), halfHeight);
        float left = wanted - offset;
        float stopDistance = curGroundingSpeed * curGroundingSpeed / (2 * Acceleration);
        float wantedSpeed = stopDistance < MathF.Abs(left) ? MaxGroundingSpeed : 0;
        float change = Acceleration * deltaTime;
        curGroundingSpeed += Math.Clamp(wantedSpeed - curGroundingSpeed, -change, change);

        float step = MathUtils.LerpByExpDecay(offset, wanted, groundingRate, deltaTime) - offset;
        float reach = curGroundingSpeed * deltaTime;
        CurGroundOffset = offset + Math.Clamp(step, -reach, reach);
    }
}
