namespace Shoalkin.Engine;

/// <summary>An agent's path, how far along it the agent has come, and where it has to go next.</summary>
internal sealed class NavRoute(NavAgent agent)
{
    /// <summary>Who wants to arrive exactly is content with this distance.</summary>
    private const float NearEnough = 0.01f;

    /// <summary>Seconds for which an agent lets itself be held up before it insists on going first.</summary>
    private const float Patience = 1;

    private int next;
    private float beyond;
    private bool isCareful;
    private float heldUp;
    private float slipping;

    public NavPath Path { get; } = new();

    public bool HasArrived { get; set; }

    /// <summary>The next corner is out of sight, after a push or because the mesh has changed.</summary>
    public bool IsLost { get; private set; }

    /// <summary>Others have kept the agent from going on for so long that it insists on going first.</summary>
    public bool Insists => heldUp > Patience;

    /// <summary>Insisting did not help, so for a while the agent swims past the others as if they were not there.</summary>
    public bool SlipsPast => slipping > 0;

    public Vector3 Corner => Path.Corners[next];

    /// <summary>The link that begins at the next corner.</summary>
    public NavLink? LinkAhead => Path.LinkAfter(next);

    public Vector3 FarEndOfLink => Path.Corners[next + 1];

    private bool IsLastLeg => next == Path.Corners.Length - 1;

    public void Clear()
    {
        Path.Clear();
        HasArrived = false;
        IsLost = false;
        (heldUp, slipping) = (0, 0);
    }

    /// <summary>Joins the path on its leg nearest to a place.</summary>
    public void Begin(NavMesh mesh, Vector2 place)
    {
        HasArrived = false;
        IsLost = false;
        isCareful = false;
        next = 1;
        var corners = Path.Corners;
        float best = float.MaxValue;
        for (int i = 1; i < corners.Length && best > 0.01f; i++)
        {
            if (Path.LinkAfter(i - 1) is not null) { continue; }
            var (from, to) = (mesh.ToGrid(corners[i - 1]), mesh.ToGrid(corners[i]));
            float length = Vector2.DistanceSquared(from, to);
            float share = length == 0 ? 0 : Math.Clamp(Vector2.Dot(place - from, to - from) / length, 0, 1);
            float distance = Vector2.DistanceSquared(place, Vector2.Lerp(from, to, share));
            if (distance < best) { (best, next) = (distance, i); }
        }
        MeasureBeyond();
    }

    /// <summary>The length of the way ahead in metres.</summary>
    public float Measure(NavMesh mesh, Vector2 place) => HasArrived ? 0 : WayToCorner(mesh, place).Length() + beyond;

    public Vector2 WayToCorner(NavMesh mesh, Vector2 place) => (mesh.ToGrid(Corner) - place) * mesh.CellSize;

    /// <summary>Goes on from the far end of the link ahead.</summary>
    public void PassLink()
    {
        next = Math.Min(next + 1, Path.Corners.Length - 1);
        MeasureBeyond();
    }

    /// <summary>The velocity with which the agent would go on if it were alone.</summary>
    /// <param name="looks">Whether it is this agent's turn to look far ahead.</param>
    public Vector2 Follow(NavMesh mesh, Vector2 place, Vector2 velocity, float seconds, bool looks)
    {
        var way = WayToCorner(mesh, place);
        if (looks || way.Length() < agent.Speed * seconds * 4)
        {
            LookAhead(mesh, place);
            way = WayToCorner(mesh, place);
        }

        float distance = way.Length();
        float remaining = distance + beyond;
        float pace = velocity.Length();
        if (remaining < agent.StoppingDistance || (remaining < NearEnough && pace < BrakingSpeed(NearEnough)))
        {
            HasArrived = true;
            heldUp = 0;
            return default;
        }
        if (distance == 0) { return default; }

        // An agent that was too fast for the end, or for a corner in a narrow place, turns back and comes in slowly.
        float swing = IsLastLeg ? MathF.Max(agent.ScaledRadius, pace * pace / agent.Acceleration) : agent.ScaledRadius;
        isCareful |= distance < swing && Vector2.Dot(way, velocity) < 0;
        float speed = agent.Speed;
        if (agent.AutoBraking) { speed = MathF.Min(speed, BrakingSpeed(remaining - (agent.StoppingDistance * 0.8f))); }
        if (isCareful) { speed = MathF.Min(speed, BrakingSpeed(distance)); }
        if (isCareful || IsLastLeg) { speed = MathF.Min(speed, distance / seconds); }

        var wish = way * (speed / distance);
        NoteProgress(wish, velocity, remaining, seconds);
        return wish;
    }

    /// <summary>The agent only puts right the last inches, for which nobody turns around.</summary>
    public bool Drifts(NavMesh mesh, Vector2 place) =>
        isCareful && IsLastLeg && WayToCorner(mesh, place).Length() < agent.ScaledRadius;

    /// <summary>The speed from which the agent can come to rest within a distance, with a little to spare.</summary>
    private float BrakingSpeed(float distance) => MathF.Sqrt(1.6f * agent.Acceleration * distance);

    /// <summary>Leaves out corners that are reached or no longer in the way, and sees whether the next one is in sight.</summary>
    private void LookAhead(NavMesh mesh, Vector2 place)
    {
        var areas = NavMesh.Areas(agent.AreaMask);
        int before = next;
        while (!IsLastLeg && LinkAhead is null
            && (Vector2.DistanceSquared(place, mesh.ToGrid(Corner)) < 1e-4f || mesh.Grid.IsClear(place, mesh.ToGrid(Path.Corners[next + 1]), areas)))
        {
            next++;
        }
        if (next != before)
        {
            isCareful = false;
            MeasureBeyond();
        }
        IsLost = !mesh.Grid.IsClear(place, mesh.ToGrid(Corner), areas);
    }

    private void NoteProgress(Vector2 wish, Vector2 velocity, float remaining, float seconds)
    {
        slipping = MathF.Max(0, slipping - seconds);
        bool isHeldUp = Vector2.Dot(wish, velocity) < wish.LengthSquared() / 4;
        heldUp = MathF.Max(0, heldUp + (isHeldUp ? seconds : -seconds));
        if (heldUp < Patience * 3) { return; }

        heldUp = 0;
        if (remaining > agent.StoppingDistance + (agent.ScaledRadius * 10)) { slipping = Patience * 3; }
        // Where many crowd around one place, the last are content with what is near it, unless they have to be right there.
        else if (agent.StoppingDistance > 0) { HasArrived = true; }
    }

    private void MeasureBeyond()
    {
        beyond = 0;
        var corners = Path.Corners;
        for (int i = next + 1; i < corners.Length; i++)
        {
            var leg = corners[i] - corners[i - 1];
            beyond += new Vector2(leg.X, leg.Z).Length();
        }
    }
}
