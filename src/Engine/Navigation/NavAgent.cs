namespace Shoalkin.Engine;

public enum AvoidanceQuality
{
    /// <summary>Goes straight on. Others still go around it.</summary>
    None,
    Medium,
    High,
}

/// <summary>The link that an agent has come to, in the direction of its way.</summary>
public readonly record struct NavLinkData(NavLink Link, Vector3 Start, Vector3 End);

/// <summary>
/// Carries its object over the navigation mesh: along a path, around others, never off the mesh. Lengths are metres,
/// speeds are for a second, angles are degrees. Agents move after all updates and before late updates.
/// </summary>
public sealed class NavAgent : Component
{
    /// <summary>Below this speed a body drifts and does not turn.</summary>
    private const float SlowestToTurn = 0.1f;

    /// <summary>When the speed is lowered, what is too much fades at this rate a second, however weak the acceleration.</summary>
    private const float SlowingRate = 6;

    /// <summary>A turn gets going, and goes over into the new heading, in the inverse of this many seconds.</summary>
    private const float TurnEase = 10;

    /// <summary>The share of its speed that remains to one that goes forward while its goal lies behind it.</summary>
    private const float TurningShare = 0.15f;

    /// <summary>How quickly such a one comes out of a sideways drift, in the inverse of seconds.</summary>
    private const float Grip = 8;

    private const ulong Everywhere = uint.MaxValue;

    private readonly NavRoute route;
    private NavMesh? mesh;
    private Vector2 place;
    private Vector3 written;
    private Vector3 destination;
    private Vector2 velocity;
    private float baseOffset;
    private float stoppingDistance;
    private float turning;
    private bool isWarpedOnLink;

    public NavAgent() => route = new NavRoute(this);

    public float Speed { get; set; } = 3.5f;

    /// <summary>How much the velocity may change in a second, be it in length or in direction.</summary>
    public float Acceleration { get; set; } = 8;

    /// <summary>How fast the object turns to where it goes.</summary>
    public float AngularSpeed { get; set; } = 120;

    /// <summary>Closer than this to the end of its path the agent comes to rest.</summary>
    public float StoppingDistance
    {
        get => stoppingDistance;
        set
        {
            if (value < stoppingDistance) { route.HasArrived = false; }
            stoppingDistance = value;
        }
    }

    /// <summary>Slows down in time for the end of the path, instead of running up to it.</summary>
    public bool AutoBraking { get; set; } = true;

    /// <summary>Room that others leave it, to be multiplied by the object's scale.</summary>
    public float Radius { get; set; } = 0.5f;

    /// <summary>How tall the body is, for whoever asks. The mesh is made for one height.</summary>
    public float Height { get; set; } = 2;

    /// <summary>How high the object rides above the mesh, to be multiplied by its scale. Setting it moves the object at once.</summary>
    public float BaseOffset
    {
        get => baseOffset;
        set
        {
            float rise = value - baseOffset;
            baseOffset = value;
            if (IsOnMesh && rise != 0) { Transform.Position += new Vector3(0, rise * Transform.Scale.Y, 0); }
        }
    }

    /// <summary>The areas that its paths may lead through.</summary>
    public int AreaMask { get; set; } = NavAreas.All;

    public AvoidanceQuality Avoidance { get; set; } = AvoidanceQuality.High;

    /// <summary>Agents of a higher number make way for those of a lower one.</summary>
    public int AvoidancePriority { get; set; } = 50;

    /// <summary>Whether the agent turns its object to where it goes.</summary>
    public bool TurnsObject { get; set; } = true;

    /// <summary>
    /// Goes where its object looks, as a fish does: it turns first, slowly on its way meanwhile, rounds every corner, and
    /// brakes hard when it is stopped. Otherwise it goes in any direction at once, and its object turns after it.
    /// </summary>
    public bool GoesForward { get; set; }

    /// <summary>Whether the agent goes over links by itself. If not, the game moves the object and calls <see cref="CompleteLink"/>.</summary>
    public bool CrossesLinks { get; set; } = true;

    /// <summary>Brings the agent to rest; it keeps its path. No new path makes it go on, only this does.</summary>
    public bool IsStopped { get; set; }

    /// <summary>How the agent moves over the ground, without its ups and downs. What is written here is what the next move begins with.</summary>
    public Vector3 Velocity
    {
        get => new(velocity.X, 0, velocity.Y);
        set => velocity = new Vector2(value.X, value.Z);
    }

    /// <summary>How the agent would like to move, with regard to the others around it.</summary>
    public Vector3 DesiredVelocity { get; private set; }

    /// <summary>The place last asked for, or the agent's own while it goes nowhere.</summary>
    public Vector3 Destination
    {
        get => HasPath || IsPathPending ? destination : Transform.Position;
        set => SetDestination(value);
    }

    /// <summary>A destination was set and the path to it is yet to be found.</summary>
    public bool IsPathPending { get; private set; }

    public bool HasPath => route.Path.Status != PathStatus.Invalid;

    public PathStatus PathStatus => route.Path.Status;

    /// <summary>Where the path ends, which is not the destination if that cannot be reached.</summary>
    public Vector3 PathEnd => route.Path.End;

    /// <summary>The length of the way ahead: endless while the path is pending, 0 without one and after arrival.</summary>
    public float RemainingDistance =>
        IsPathPending ? float.PositiveInfinity : HasPath ? route.Measure(mesh!, place) : 0;

    public bool IsOnMesh => mesh is not null && !IsOnLink;

    /// <summary>The agent has come to a link and is not yet on its far side.</summary>
    public bool IsOnLink { get; private set; }

    public NavLinkData LinkData { get; private set; }

    internal bool IsInQueue { get; set; }

    /// <summary>What the agent's body takes up on the ground.</summary>
    internal float ScaledRadius
    {
        get
        {
            var scale = Transform.Scale;
            return Radius * MathF.Max(MathF.Abs(scale.X), MathF.Abs(scale.Z));
        }
    }

    private bool IsUnderWay => HasPath && !route.HasArrived && !IsStopped;

    /// <summary>Asks for a path, which is found in this frame or one of the next. Until then the agent follows the old one.</summary>
    /// <returns>False if the agent is not on the mesh.</returns>
    public bool SetDestination(Vector3 target)
    {
        if (!IsOnMesh) { return false; }
        destination = target;
        IsPathPending = true;
        Navigation.Crowd.AskForPath(this);
        return true;
    }

    /// <summary>Follows a path, from the place on it that is nearest. The agent keeps a copy.</summary>
    public bool SetPath(NavPath path)
    {
        if (!IsOnMesh) { return false; }
        route.Path.Copy(path);
        IsPathPending = false;
        destination = path.End;
        if (HasPath) { route.Begin(mesh!, place); }
        return HasPath;
    }

    public void ResetPath()
    {
        route.Clear();
        IsPathPending = false;
    }

    /// <summary>
    /// Puts the agent on the mesh at a point, or as near to it as there is room. It comes to rest without a path, unless it
    /// is on a link.
    /// </summary>
    /// <returns>False if there is no mesh near.</returns>
    public bool Warp(Vector3 position)
    {
        if (Navigation.Mesh is not { } ground || !TryPlace(ground, position)) { return false; }
        mesh = ground;
        if (IsOnLink) { isWarpedOnLink = true; }
        else
        {
            ResetPath();
            velocity = default;
        }
        Write(Transform.Rotation);
        return true;
    }

    /// <summary>The link is behind the agent. It goes on from the far end, or from where it was warped to.</summary>
    public void CompleteLink()
    {
        if (!IsOnLink) { return; }
        IsOnLink = false;
        if (!isWarpedOnLink) { TryPlace(mesh!, LinkData.End); }
        if (HasPath) { route.PassLink(); }
        Write(Transform.Rotation);
    }

    protected override void OnEnable()
    {
        Settle();
        Navigation.Crowd.Add(this);
    }

    protected override void OnDisable()
    {
        Navigation.Crowd.Remove(this);
        ResetPath();
        mesh = null;
        IsOnLink = false;
        IsStopped = false;
        velocity = default;
        DesiredVelocity = default;
    }

    /// <summary>Begins anew on the mesh that there is now.</summary>
    internal void Settle()
    {
        mesh = null;
        IsOnLink = false;
        Warp(Transform.Position);
    }

    /// <summary>Finds the path that the agent waits for.</summary>
    internal void FindPath()
    {
        bool isAsked = IsPathPending;
        if (!IsOnMesh || !(isAsked || (HasPath && route.IsLost))) { return; }
        IsPathPending = false;

        // An agent that lost its way looks for the end of its path again. A destination that was out of reach stays so.
        bool wasPartial = PathStatus == PathStatus.Partial;
        Navigation.FindPath(mesh!.ToWorld(place), isAsked ? destination : PathEnd, AreaMask, route.Path);
        if (!isAsked && wasPartial && HasPath) { route.Path.Status = PathStatus.Partial; }
        if (HasPath) { route.Begin(mesh!, place); }
    }

    /// <summary>The first half of a move: takes note of what the game did to the object, and tells where the agent would go if it were alone.</summary>
    /// <param name="looks">Whether it is this agent's turn to look far ahead.</param>
    internal Vector2 Plan(NavMesh ground, float seconds, bool looks)
    {
        if (mesh is null && !Warp(Transform.Position)) { return default; }
        if (IsOnLink)
        {
            if (CrossesLinks) { GoOverLink(seconds); }
            return default;
        }

        var position = Transform.Position;
        if (new Vector2(position.X - written.X, position.Z - written.Z).LengthSquared() > 1e-6f) { TryPlace(ground, position); }
        if (!IsUnderWay) { return default; }

        var wish = route.Follow(ground, place, velocity, seconds, looks);
        if (route.IsLost) { Navigation.Crowd.AskForPath(this); }
        if (route.LinkAhead is { } link && route.WayToCorner(ground, place).Length() < MathF.Max(ScaledRadius, Speed * seconds))
        {
            IsOnLink = true;
            isWarpedOnLink = false;
            LinkData = new NavLinkData(link, route.Corner, route.FarEndOfLink);
        }
        return wish;
    }

    /// <summary>What the others have to know of the agent.</summary>
    internal NavBody Show(int number) => new()
    {
        Position = place * mesh!.CellSize,
        Velocity = velocity,
        Radius = ScaledRadius,
        Priority = AvoidancePriority,
        Rank = route.Insists ? number + 1 : 0,
        SlipsPast = IsUnderWay && route.SlipsPast,
        MakesWay = IsUnderWay && Avoidance != AvoidanceQuality.None,
    };

    /// <summary>The second half: changes the velocity towards the wished one and moves, also by what others push.</summary>
    internal void Move(Vector2 wish, Vector2 push, float seconds)
    {
        DesiredVelocity = new Vector3(wish.X, 0, wish.Y);
        // Nobody turns around for the last inches.
        bool turns = TurnsObject && IsUnderWay && !route.Drifts(mesh!, place);
        var rotation = Transform.Rotation;
        if (GoesForward && turns)
        {
            rotation = Turn(wish, seconds);
            GoForward(wish, Vector3.Transform(Vector3.UnitZ, rotation), seconds);
        }
        else { ChangeVelocity(wish, seconds); }
        LimitPace(seconds);
        if (!mesh!.Grid.IsOpen(place, Everywhere)) { LeaveObstacle(mesh, seconds); }
        else if (velocity != default || push != default)
        {
            // Nobody is pushed where it would not go. Whoever was put there gets out again.
            ulong areas = NavMesh.Areas(AreaMask);
            if (!mesh.Grid.IsOpen(place, areas)) { areas = Everywhere; }
            var step = velocity * seconds / mesh.CellSize;
            var reached = mesh.Grid.Slide(place, step, areas);
            // What a wall took away is gone.
            if (reached != place + step) { velocity = (reached - place) * mesh.CellSize / seconds; }
            place = push == default ? reached : mesh.Grid.Slide(reached, push / mesh.CellSize, areas);
        }
        if (!turns) { turning = 0; }
        else if (!GoesForward) { rotation = Turn(velocity, seconds); }
        Write(rotation);
    }

    private void ChangeVelocity(Vector2 wish, float seconds)
    {
        var change = wish - velocity;
        float most = Acceleration * seconds;
        velocity = change.Length() <= most ? wish : velocity + (Vector2.Normalize(change) * most);
    }

    private void GoForward(Vector2 wish, Vector3 forward, float seconds)
    {
        var ahead = new Vector2(forward.X, forward.Z);
        float pace = Vector2.Dot(velocity, ahead);
        var drift = velocity - (ahead * pace);
        float wanted = MathF.Max(Vector2.Dot(wish, ahead), wish.Length() * TurningShare);
        float most = Acceleration * seconds;
        velocity = (ahead * (pace + Math.Clamp(wanted - pace, -most, most))) + (drift * MathF.Exp(-Grip * seconds));
    }

    private void LimitPace(float seconds)
    {
        float pace = velocity.Length();
        float limit = GoesForward && IsStopped ? 0 : Speed;
        if (pace > limit) { velocity *= (limit + ((pace - limit) * MathF.Exp(-SlowingRate * seconds))) / pace; }
    }

    /// <summary>An obstacle came down on the agent: it goes out by the shortest way.</summary>
    private void LeaveObstacle(NavMesh ground, float seconds)
    {
        if (!ground.FindNearest(place, NavMesh.TileSize, Everywhere, out var outside)) { return; }
        float distance = Vector2.Distance(place, outside) * ground.CellSize;
        float step = MathF.Max(Speed, 1) * seconds;
        place = distance <= step ? outside : Vector2.Lerp(place, outside, step / distance);
    }

    private void GoOverLink(float seconds)
    {
        var way = LinkData.End + new Vector3(0, baseOffset * Transform.Scale.Y, 0) - Transform.Position;
        float distance = way.Length();
        if (distance <= Speed * seconds)
        {
            CompleteLink();
            return;
        }
        way *= Speed / distance;
        velocity = new Vector2(way.X, way.Z);
        Transform.SetPose(Transform.Position + (way * seconds), Turn(velocity, seconds));
    }

    /// <summary>Turns the body to where it goes. It begins and ends a turn gently, so that no small swerve shows as a twitch.</summary>
    private Quaternion Turn(Vector2 course, float seconds)
    {
        if (course.LengthSquared() <= SlowestToTurn * SlowestToTurn)
        {
            turning = 0;
            return Transform.Rotation;
        }
        var forward = Transform.Forward;
        float yaw = Angles.HeadingOf(forward);
        float rest = Angles.Delta(yaw, MathF.Atan2(course.X, course.Y) * Angles.ToDegrees);
        float wanted = Math.Clamp(rest * TurnEase, -AngularSpeed, AngularSpeed);
        float change = AngularSpeed * TurnEase * seconds;
        turning += Math.Clamp(wanted - turning, -change, change);
        return Angles.FromEuler(0, yaw + (turning * seconds));
    }

    private bool TryPlace(NavMesh ground, Vector3 position)
    {
        if (!ground.FindNearest(ground.ToGrid(position), Navigation.EndReach / ground.CellSize, Everywhere, out var found)) { return false; }
        place = found;
        return true;
    }

    private void Write(Quaternion rotation)
    {
        var position = mesh!.ToWorld(place) + new Vector3(0, baseOffset * Transform.Scale.Y, 0);
        if (Vector3.DistanceSquared(position, Transform.Position) < 1e-10f && rotation == Transform.Rotation) { return; }
        Transform.SetPose(position, rotation);
        written = Transform.Position;
    }
}
