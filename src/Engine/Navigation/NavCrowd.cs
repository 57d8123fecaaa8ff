namespace Shoalkin.Engine;

/// <summary>All agents on the mesh: finds their paths, keeps them out of each other's way and moves them.</summary>
internal sealed class NavCrowd
{
    /// <summary>Patches that path searches may look at in one frame before the rest has to wait for the next.</summary>
    private const int EffortInFrame = 2000;

    /// <summary>Agents look far ahead in turns, each once in so many frames.</summary>
    private const int Turns = 8;

    private readonly List<NavAgent> agents = [];
    private readonly Queue<NavAgent> pathless = new();
    private readonly List<Vector2> wishes = [];

    public void Add(NavAgent agent) => agents.Add(agent);

    public void Remove(NavAgent agent) => agents.Remove(agent);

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
            wishes.Add(agents[i].Plan(mesh, seconds, (i + Time.Frame) % Turns == 0));
        }
        for (int i = 0; i < agents.Count; i++)
        {
            if (agents[i].IsOnMesh) { agents[i].Move(wishes[i], default, seconds); }
        }
    }

    private void FindPaths()
    {
        long end = Navigation.Finder.Effort + EffortInFrame;
        while (Navigation.Finder.Effort < end && pathless.TryDequeue(out var agent))
        {
            agent.IsInQueue = false;
            agent.FindPath();
        }
    }
}
