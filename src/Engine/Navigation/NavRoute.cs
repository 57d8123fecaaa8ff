namespace Shoalkin.Engine;

/// <summary>A path and how far along it an agent has come.</summary>
internal sealed class NavRoute
{
    public NavPath Path { get; } = new();

    /// <summary>The corner to head for.</summary>
    public int Next { get; private set; }

    public Vector3 Corner => Path.Corners[Next];

    /// <summary>The length of the way from that corner to the end, in metres.</summary>
    public float Beyond { get; private set; }

    public bool IsLastLeg => Next == Path.Corners.Length - 1;

    /// <summary>The link that begins at the corner to head for.</summary>
    public NavLink? LinkAhead => Path.LinkAfter(Next);

    /// <summary>Joins the path on its leg nearest to a place.</summary>
    public void Begin(NavMesh mesh, Vector2 place)
    {
        Next = 1;
        var corners = Path.Corners;
        float best = float.MaxValue;
        for (int i = 1; i < corners.Length && best > 0.01f; i++)
        {
            if (Path.LinkAfter(i - 1) is not null) { continue; }
            var (from, to) = (mesh.ToGrid(corners[i - 1]), mesh.ToGrid(corners[i]));
            float length = Vector2.DistanceSquared(from, to);
            float share = length == 0 ? 0 : Math.Clamp(Vector2.Dot(place - from, to - from) / length, 0, 1);
            float distance = Vector2.DistanceSquared(place, Vector2.Lerp(from, to, share));
            if (distance < best) { (best, Next) = (distance, i); }
        }
        MeasureBeyond();
    }

    /// <summary>The length of the way from a place to the end, in metres.</summary>
    public float Measure(NavMesh mesh, Vector2 place) => (Vector2.Distance(place, mesh.ToGrid(Corner)) * mesh.CellSize) + Beyond;

    /// <summary>Leaves out the corners that are reached or no longer in the way. False if there are none.</summary>
    public bool PassCorners(NavMesh mesh, Vector2 place, ulong areas)
    {
        int before = Next;
        while (!IsLastLeg && LinkAhead is null
            && (Vector2.DistanceSquared(place, mesh.ToGrid(Corner)) < 1e-4f || mesh.Grid.IsClear(place, mesh.ToGrid(Path.Corners[Next + 1]), areas)))
        {
            Next++;
        }
        if (Next == before) { return false; }
        MeasureBeyond();
        return true;
    }

    /// <summary>Goes on from the far end of the link ahead.</summary>
    public void PassLink()
    {
        Next = Math.Min(Next + 1, Path.Corners.Length - 1);
        MeasureBeyond();
    }

    private void MeasureBeyond()
    {
        Beyond = 0;
        var corners = Path.Corners;
        for (int i = Next + 1; i < corners.Length; i++)
        {
            var leg = corners[i] - corners[i - 1];
            Beyond += new Vector2(leg.X, leg.Z).Length();
        }
    }
}
