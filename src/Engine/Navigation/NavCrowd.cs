using static Shoalkin.Engine.NavSteering;

namespace Shoalkin.Engine;

/// <summary>All agents on the mesh: finds their paths, keeps them out of each other's way and moves them.</summary>
internal sealed class NavCrowd
{
    /// <summary>Patches that path searches may look at in one frame before the rest has to wait for the next.</summary>
    private const int EffortInFrame = 1000;

    /// <summary>Agents look far ahead in turns, each once in so many frames.</summary>
    private const int Turns = 8;

    /// <summary>Bodies may overlap a little, so that a place next to somebody can be reached.</summary>
    private const float Closeness = 0.9f;

    /// <summary>The share of an overlap that is undone in a second.</summary>
    private const float PushRate = 5;

    private const int MostNeighbours = 12;

    private readonly List<NavAgent> agents = [];
    private readonly List<NavObstacle> obstacles = [];
    private readonly Queue<NavAgent> pathless = new();
    private readonly List<Vector2> wishes = [];
    private readonly NavNeighbourhood neighbourhood = new();

    public void Add(NavAgent agent) => agents.Add(agent);

    public void Remove(NavAgent agent) => agents.Remove(agent);

    public void Add(NavObstacle obstacle) => obstacles.Add(obstacle);

    public void Remove(NavObstacle obstacle)
    {
        obstacles.Remove(obstacle);
        Navigation.Mesh?.Carve(obstacle, null);
    }

    /// <summary>Puts everybody on a new mesh.</summary>
    public void Settle()
    {
        foreach (var agent in agents)
        {
            agent.Settle();
        }
    }

    public void AskForPath(NavAgent agent)
    {
        if (agent.IsInQueue) { return; }
        agent.IsInQueue = true;
        pathless.Enqueue(agent);
    }

    public void Step(NavMesh mesh, float seconds)
    {
        FindPaths();
        if (seconds == 0) { return; }

        wishes.Clear();
        for (int i = 0; i < agents.Count; i++)
        {
            float step = TimeSlicing.StepOf(agents[i]);
            wishes.Add(step == 0 ? default : agents[i].Plan(mesh, step, LooksAhead(i)));
        }
        Gather(mesh, seconds);
        int body = 0;
        for (int i = 0; i < agents.Count; i++)
        {
            if (!agents[i].IsOnMesh) { continue; }
            int number = body++;
            float step = TimeSlicing.StepOf(agents[i]);
            if (step == 0) { continue; }
            var wish = Avoid(number, agents[i], wishes[i], step, out var push);
            agents[i].Move(wish, push, step);
        }
    }

    private bool LooksAhead(int number) => agents[number].TimeSlice > 0 || (number + Time.Frame) % Turns == 0;

    private void FindPaths()
    {
        long end = Navigation.Finder.Effort + EffortInFrame;
        while (Navigation.Finder.Effort < end && pathless.TryDequeue(out var agent))
        {
            agent.IsInQueue = false;
            agent.FindPath();
        }
    }

    private void Gather(NavMesh mesh, float seconds)
    {
        neighbourhood.Clear();
        for (int i = 0; i < agents.Count; i++)
        {
            if (agents[i].IsOnMesh) { neighbourhood.Add(agents[i].Show(i)); }
        }
        foreach (var obstacle in obstacles)
        {
            if (obstacle.Follow(mesh, seconds, out var body)) { neighbourhood.Add(body); }
        }
        neighbourhood.Sort(new Vector2(mesh.Grid.Columns, mesh.Grid.Rows) * mesh.CellSize);
    }

    /// <summary>Turns the velocity that an agent wishes for into one that respects the others.</summary>
    /// <param name="push">Metres by which those who touch it move it in this frame.</param>
    private Vector2 Avoid(int number, NavAgent agent, Vector2 wish, float seconds, out Vector2 push)
    {
        push = default;
        if (agent.Avoidance == AvoidanceQuality.None) { return wish; }

        Span<int> near = stackalloc int[MostNeighbours];
        int most = agent.Avoidance == AvoidanceQuality.High ? MostNeighbours : MostNeighbours / 2;
        float time = MathF.Max(Navigation.AvoidancePrediction, 0.1f);
        ref readonly var body = ref neighbourhood[number];
        int count = neighbourhood.FindNear(number, wish == default ? 0 : time, near[..most]);

        Span<Limit> limits = stackalloc Limit[MostNeighbours];
        int limited = 0;
        foreach (int neighbour in near[..count])
        {
            ref readonly var other = ref neighbourhood[neighbour];
            if ((body.SlipsPast || other.SlipsPast) && !other.IsObstacle) { continue; }
            float touch = (body.Radius + other.Radius) * Closeness;
            push += Push(body, other, touch, seconds, number < neighbour);
            if (wish == default) { continue; }
            // The important ones shove aside who stands about, so they need but half a gap between two.
            bool shoves = !other.MakesWay && !other.IsObstacle && body.Yields(other) < 0;
            limits[limited++] = Against(body, other, shoves ? touch * 0.45f : touch, Share(body, other), time);
        }
        if (limited == 0) { return wish; }
        var free = Choose(limits[..limited], wish, agent.Speed);
        // Who is blocked stands still instead of treading on the spot.
        return free.LengthSquared() < wish.LengthSquared() / 200 ? default : free;
    }

    /// <summary>How much of the change that keeps two apart falls to the first.</summary>
    private static float Share(in NavBody body, in NavBody other)
    {
        int yields = body.Yields(other);
        if (!other.MakesWay || yields > 0) { return 1; }
        return yields == 0 ? 0.5f : 0.2f;
    }

    /// <param name="isFirst">Tells apart two that are at the very same place.</param>
    private static Vector2 Push(in NavBody body, in NavBody other, float touch, float seconds, bool isFirst)
    {
        var away = body.Position - other.Position;
        float distance = away.Length();
        if (distance >= touch) { return default; }
        int yields = body.Yields(other);
        float share = other.IsObstacle || yields > 0 ? 1 : yields == 0 ? 0.5f : 0;
        var direction = distance > 0 ? away / distance : isFirst ? Vector2.UnitX : -Vector2.UnitX;
        return direction * ((touch - distance) * share * MathF.Min(1, PushRate * seconds));
    }
}
