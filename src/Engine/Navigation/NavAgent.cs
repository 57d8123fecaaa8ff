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
    /// <summary>An agent that wants to arrive exactly is content with this.</summary>
    private const float NearEnough = 0.01f;

    /// <summary>Below this speed a body drifts and does not turn.</summary>
    private const float SlowestToTurn = 0.1f;

    /// <summary>When the speed is lowered, the share of what is too much that is lost in a second, however weak the acceleration.</summary>
    private const float SlowingRate = 6;

    /// <summary>A turn comes to its full speed, and goes over into the new heading, in the inverse of this many seconds.</summary>
    private const float TurnEase = 10;

    /// <summary>Seconds.</summary>
    private const float Patience = 1;

    private const ulong Everywhere = uint.MaxValue;

    private readonly NavRoute route = new();
    private NavMesh? mesh;
    private Vector2 place;
    private Vector3 written;
    private Vector3 velocity;
    private Vector3 destination;
    private float baseOffset;
    private float stoppingDistance;
    private float turning;
    private float heldUp;
    private float slipping;
    private bool hasArrived;
    private bool isCareful;
    private bool isLost;
    private bool isWarpedOnLink;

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
            if (value < stoppingDistance) { hasArrived = false; }
            stoppingDistance = value;
        }
    }

    /// <summary>Slows down in time for the end of the path, instead of running up to it.</summary>
    public bool AutoBraking { get; set; } = true;

    /// <summary>Room that others leave it, to be multiplied by the object's scale.</summary>
    public float Radius { get; set; } = 0.5f;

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

    /// <summary>Whether the agent goes over links by itself. If not, the game moves the object and calls <see cref="CompleteLink"/>.</summary>
    public bool CrossesLinks { get; set; } = true;

    /// <summary>Brings the agent to rest; it keeps its path. No new path makes it go on, only this does.</summary>
    public bool IsStopped { get; set; }

    /// <summary>How the agent moves over the ground, without its ups and downs. What is written here is what the next move begins with.</summary>
    public Vector3 Velocity
    {
        get => velocity;
        set => velocity = new Vector3(value.X, 0, value.Z);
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
    public float RemainingDistance
    {
        get
        {
            if (IsPathPending) { return float.PositiveInfinity; }
            return HasPath && !hasArrived ? route.Measure(mesh!, place) : 0;
        }
    }

    public bool IsOnMesh => mesh is not null && !IsOnLink;

    /// <summary>The agent has come to a link and is not yet on its far side.</summary>
    public bool IsOnLink { get; private set; }

    public NavLinkData LinkData { get; private set; }

    internal bool IsInQueue { get; set; }

    /// <summary>Others have kept it from going on for so long that it insists on going first.</summary>
    internal bool Insists => heldUp > Patience;

    /// <summary>Insisting did not help, so for a while it swims past the others as if they were not there.</summary>
    internal bool SlipsPast => slipping > 0;

    internal Vector2 Place => place;

    /// <summary>What the agent's body takes up on the ground.</summary>
    internal float ScaledRadius
    {
        get
        {
            var scale = Transform.Scale;
            return Radius * MathF.Max(MathF.Abs(scale.X), MathF.Abs(scale.Z));
        }
    }

    /// <summary>It goes somewhere of its own will, so it can make way for others as well.</summary>
    internal bool IsUnderWay => HasPath && !hasArrived && !IsStopped;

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
        BeginRoute();
        return HasPath;
    }

    public void ResetPath()
    {
        route.Path.Clear();
        IsPathPending = false;
        isLost = false;
        hasArrived = false;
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
        Warp(Transform.Position);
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

    /// <summary>Finds the path that the agent waits for.</summary>
    internal void FindPath()
    {
        bool isAsked = IsPathPending;
        if (!IsOnMesh || !(isAsked || isLost)) { return; }
        isLost = false;
        IsPathPending = false;

        // Whoever lost sight of the way looks for its end again, which brings no destination into reach.
        bool wasPartial = route.Path.Status == PathStatus.Partial;
        Navigation.FindPath(mesh!.ToWorld(place), isAsked ? destination : route.Path.End, AreaMask, route.Path);
        if (!isAsked && wasPartial && HasPath) { route.Path.Status = PathStatus.Partial; }
        BeginRoute();
    }

    /// <summary>The first half of a move: takes note of what the game did to the object, and tells where the agent would go if it were alone.</summary>
    /// <param name="looks">Whether it is this agent's turn to look far ahead.</param>
    internal Vector2 Plan(NavMesh ground, float seconds, bool looks)
    {
        if (mesh != ground && !Warp(Transform.Position))
        {
            mesh = null;
            return default;
        }
        if (IsOnLink)
        {
            if (CrossesLinks) { GoOverLink(seconds); }
            return default;
        }

        var position = Transform.Position;
        var moved = new Vector2(position.X - written.X, position.Z - written.Z);
        if (moved.LengthSquared() > 1e-6f) { TryPlace(ground, position); }
        var wish = IsUnderWay ? FollowRoute(seconds, looks) : default;
        NoteProgress(wish, seconds);
        return wish;
    }

    /// <summary>The second half: changes the velocity towards the wished one and moves, also by what others push.</summary>
    internal void Move(Vector2 wish, Vector2 push, float seconds)
    {
        DesiredVelocity = new Vector3(wish.X, 0, wish.Y);
        var change = DesiredVelocity - velocity;
        float most = Acceleration * seconds;
        velocity = change.Length() <= most ? DesiredVelocity : velocity + (Vector3.Normalize(change) * most);
        float fast = velocity.Length();
        if (fast > Speed) { velocity *= (Speed + ((fast - Speed) * MathF.Exp(-SlowingRate * seconds))) / fast; }

        var ground = mesh!;
        var step = new Vector2(velocity.X, velocity.Z) * seconds / ground.CellSize;
        push /= ground.CellSize;
        if (!ground.Grid.IsOpen(place, Everywhere)) { LeaveObstacle(ground, seconds); }
        else if (step != default || push != default)
        {
            var reached = ground.Grid.Slide(place, step, Everywhere);
            if (reached != place + step)
            {
                // What a wall took away is gone.
                var real = (reached - place) * ground.CellSize / seconds;
                velocity = new Vector3(real.X, 0, real.Y);
            }
            place = push == default ? reached : ground.Grid.Slide(reached, push, Everywhere);
        }
        Write(TurnsObject ? Turn(seconds) : Transform.Rotation);
    }

    private void NoteProgress(Vector2 wish, float seconds)
    {
        slipping -= seconds;
        bool isHeldUp = Vector2.Dot(wish, new Vector2(velocity.X, velocity.Z)) < wish.LengthSquared() / 4;
        heldUp = MathF.Max(0, heldUp + (isHeldUp ? seconds : -seconds));
        if (heldUp < Patience * 3) { return; }

        heldUp = 0;
        // Where many crowd around one place, the last have to be content with what is near it.
        if (RemainingDistance < StoppingDistance + (ScaledRadius * 10)) { hasArrived = true; }
        else { slipping = Patience * 3; }
    }

    private void BeginRoute()
    {
        hasArrived = false;
        isCareful = false;
        if (HasPath) { route.Begin(mesh!, place); }
    }

    private Vector2 FollowRoute(float seconds, bool looks)
    {
        var way = WayToCorner();
        if (looks || way.Length() < Speed * seconds * 4)
        {
            LookAhead();
            way = WayToCorner();
        }

        float distance = way.Length();
        if (route.LinkAhead is { } link && distance < MathF.Max(ScaledRadius, Speed * seconds))
        {
            IsOnLink = true;
            isWarpedOnLink = false;
            LinkData = new NavLinkData(link, route.Corner, route.Path.Corners[route.Next + 1]);
            return default;
        }

        float remaining = distance + route.Beyond;
        bool isPast = distance < ScaledRadius / 2 && Vector2.Dot(way, new Vector2(velocity.X, velocity.Z)) < 0;
        if (remaining < MathF.Max(StoppingDistance, NearEnough) || (isPast && route.IsLastLeg))
        {
            // Coming past the end closely will do: turning back for it would look foolish.
            hasArrived = true;
            return default;
        }

        float speed = Speed;
        if (AutoBraking) { speed = MathF.Min(speed, BrakingSpeed(remaining - (StoppingDistance * 0.8f))); }
        // A corner in a narrow place that was missed in full swing is taken slowly.
        isCareful |= isPast;
        if (isCareful) { speed = MathF.Min(speed, BrakingSpeed(distance)); }
        if (isCareful || route.IsLastLeg) { speed = MathF.Min(speed, distance / seconds); }
        return way * (speed / distance);
    }

    private Vector2 WayToCorner() => (mesh!.ToGrid(route.Corner) - place) * mesh.CellSize;

    /// <summary>The speed from which the agent can come to rest within a distance, with a little to spare.</summary>
    private float BrakingSpeed(float distance) => MathF.Sqrt(1.6f * Acceleration * distance);

    /// <summary>Leaves out corners that are no longer in the way, and sees whether the next one has gone out of sight.</summary>
    private void LookAhead()
    {
        var areas = NavMesh.Areas(AreaMask);
        if (route.PassCorners(mesh!, place, areas)) { isCareful = false; }
        if (mesh!.Grid.IsClear(place, mesh.ToGrid(route.Corner), areas)) { return; }
        isLost = true;
        Navigation.Crowd.AskForPath(this);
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
        velocity = new Vector3(way.X, 0, way.Z);
        Transform.SetPose(Transform.Position + (way * seconds), TurnsObject ? Turn(seconds) : Transform.Rotation);
    }

    /// <summary>Turns the body to where it goes. It begins and ends a turn gently, so that no small swerve shows as a twitch.</summary>
    private Quaternion Turn(float seconds)
    {
        if (velocity.LengthSquared() < SlowestToTurn * SlowestToTurn)
        {
            turning = 0;
            return Transform.Rotation;
        }
        var forward = Transform.Forward;
        float yaw = MathF.Atan2(forward.X, forward.Z) * Angles.ToDegrees;
        float rest = Angles.Delta(yaw, MathF.Atan2(velocity.X, velocity.Z) * Angles.ToDegrees);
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
