using Tovik;

/// <summary>
/// How a squad spends its time in peace: its members go about a part of their habitat, each for itself, and rest here and
/// there. From time to time all go to another part of it together.
/// </summary>
public sealed class Roaming<T>(IRoamer<T> roamer, NpcPatrolConfig config) where T : notnull
{
    /// <summary>Seconds of the rest that some take when they come to a new area.</summary>
    private static readonly FloatRange shortIdleTimeRange = new(3, 4);

    private readonly HashSet<T> movingToNewArea = [];

    public Timer ChangeAreaTimer { get; } = new(config.changePatrolAreaFrequency, Timer.StartState.Expired);

    public Dictionary<T, Timer> MemberToIdleTimer { get; } = [];

    /// <summary>Flat, and turned by <see cref="AreaRotation"/>.</summary>
    public Bounds Area { get; private set; }

    public Quaternion AreaRotation { get; private set; } = Quaternion.Identity;

    public void Add(T member) => MemberToIdleTimer[member] = new Timer(RandomIn(config.idleTimeRange), Timer.StartState.Expired);

    /// <summary>To be called every frame.</summary>
    public void Update(List<NPCPatrolZone> zones, List<T> members, float deltaTime)
    {
        ChangeAreaTimer.Tick(deltaTime);
        if (ChangeAreaTimer.Expired)
        {
            ChangeAreaTimer.Restart();
            ChooseArea(zones);
            foreach (var member in members)
            {
                movingToNewArea.Add(member);
                GoOn(member);
            }
        }
        foreach (var member in members)
        {
            if (roamer.HasArrived(member)) { Rest(member, members.Count > 1, deltaTime); }
        }
    }

    /// <summary>
    /// A square of the wanted size somewhere in one of the zones. Where the zone is too narrow for it, the area is the longer.
    /// </summary>
    public void ChooseArea(List<NPCPatrolZone> zones)
    {
        var zone = zones.Random()!;
        var box = zone.Box;
        float size = config.patrolRectSize;
        // A little smaller than the zone, so that rounding never makes it too large.
        const float gap = 0.01f;
        float width = size < box.Size.X ? size : box.Size.X - gap;
        float depth = size < box.Size.Z ? size : box.Size.Z - gap;
        float narrowSide = Math.Min(box.Size.X, box.Size.Z);
        float extra = (Math.Min(size * size, box.Size.X * box.Size.Z) - (width * depth)) / narrowSide;
        if (box.Size.X.NearlyEqual(narrowSide)) { depth = Math.Min(depth + extra, box.Size.Z) - gap; }
        else { width = Math.Min(width + extra, box.Size.X) - gap; }

        var area = new Bounds(zone.GetRandomPoint() with { Y = box.Center.Y }, new Vector3(width, 0, depth));
        AreaRotation = zone.Transform.Rotation;
        BoundsUtils.BoundByParent(ref area, box, AreaRotation);
        Area = area;
    }

    private void Rest(T member, bool hasCompany, float deltaTime)
    {
        var idleTimer = MemberToIdleTimer[member];
        if (idleTimer.Expired) { StartIdle(member, config.idleTimeRange); }
        else if (movingToNewArea.Contains(member) && roamer.IsStill(member))
        {
            movingToNewArea.Remove(member);
            if (hasCompany && Dice.Float(0, 1) < config.resolvePatrolDirectionChance) { StartIdle(member, shortIdleTimeRange); }
        }
        idleTimer.Tick(deltaTime);
        if (idleTimer.Expired) { GoOn(member); }
    }

    private void StartIdle(T member, FloatRange timeRange)
    {
        roamer.Stop(member);
        MemberToIdleTimer[member].Restart(RandomIn(timeRange));
    }

    /// <summary>Sends a member somewhere within the area; it will rest there.</summary>
    private void GoOn(T member)
    {
        roamer.GoTo(member, BoundsUtils.RandomPoint(Area, AreaRotation));
        MemberToIdleTimer[member].SetToZero();
    }

    private static float RandomIn(FloatRange range) => Dice.Float(range.min, range.max);
}
