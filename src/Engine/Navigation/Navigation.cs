namespace Shoalkin.Engine;

/// <summary>Where creatures can go: the navigation mesh of the world, its questions and answers, and the agents on it.</summary>
public static class Navigation
{
    /// <summary>How far from the mesh, seen from above, the ends of paths and links may lie.</summary>
    internal const float EndReach = 2;

    /// <summary>How far a path may lead out of areas that are closed to it.</summary>
    private const float LeavingReach = 50;

    private static readonly List<NavLink> links = [];
    private static NavMesh? mesh;
    private static NavPathFinder? finder;
    private static NavCrowd? crowd;

    /// <summary>Seconds that agents look ahead when they avoid each other.</summary>
    public static float AvoidancePrediction { get; set; } = 2;

    /// <summary>The mesh that all agents live on; null until one is baked.</summary>
    public static NavMesh? Mesh
    {
        get => mesh;
        set
        {
            mesh = value;
            JoinLinks();
            crowd?.Settle();
        }
    }

    internal static NavPathFinder Finder => finder ??= new NavPathFinder();

    internal static NavCrowd Crowd => crowd ??= new NavCrowd();

    /// <summary>Makes the mesh anew. Without any ground there is none.</summary>
    public static void Bake(NavGeometry geometry, NavSettings settings) => Mesh = NavBaker.Bake(geometry, settings);

    /// <summary>
    /// Finds the point of the mesh nearest to another: straight below or above it where there is ground of the areas asked
    /// for, else the nearest aside.
    /// </summary>
    public static bool FindNearest(Vector3 point, float radius, out NavHit hit, int areaMask = NavAreas.All)
    {
        hit = default;
        if (mesh is null || !mesh.FindNearest(mesh.ToGrid(point), radius / mesh.CellSize, NavMesh.Areas(areaMask), out var place)) { return false; }
        var position = mesh.ToWorld(place);
        float distance = Vector3.Distance(point, position);
        if (distance > radius) { return false; }
        hit = new NavHit(position, distance, 1 << mesh.AreaAt(place));
        return true;
    }

    /// <summary>Writes a way between two points into a path. Both may be a little beside the mesh, and at any height.</summary>
    /// <returns>False if there is none, not even a part of it.</returns>
    public static bool FindPath(Vector3 from, Vector3 to, int areaMask, NavPath path)
    {
        path.Clear();
        if (mesh is null) { return false; }
        var areas = NavMesh.Areas(areaMask);
        float reach = EndReach / mesh.CellSize;
        var begin = mesh.ToGrid(from);
        // Who stands where he may not go comes out by the shortest way.
        float leaving = mesh.Grid.IsOpen(begin, NavMesh.Areas(NavAreas.All)) ? LeavingReach / mesh.CellSize : reach;
        if (!mesh.FindNearest(begin, leaving, areas, out var start) || !mesh.FindNearest(mesh.ToGrid(to), reach, areas, out var end)) { return false; }
        Finder.Find(mesh, start, end, areas, path);
        return true;
    }

    internal static void Add(NavLink link)
    {
        links.Add(link);
        JoinLinks();
    }

    internal static void Remove(NavLink link)
    {
        links.Remove(link);
        JoinLinks();
    }

    /// <summary>Moves the agents by one frame.</summary>
    internal static void Step(float seconds)
    {
        if (mesh is not null) { crowd?.Step(mesh, seconds); }
    }

    private static void JoinLinks()
    {
        if (mesh is null) { return; }
        var crossings = new List<Crossing>();
        float reach = EndReach / mesh.CellSize;
        foreach (var link in links)
        {
            var (from, to) = (mesh.ToGrid(link.Transform.ToWorld(link.Start)), mesh.ToGrid(link.Transform.ToWorld(link.End)));
            if (!mesh.FindNearest(from, reach, NavMesh.Areas(NavAreas.All), out from) || !mesh.FindNearest(to, reach, NavMesh.Areas(NavAreas.All), out to))
            {
                Log.Warning($"{link} does not reach the navigation mesh.");
                continue;
            }
            crossings.Add(new Crossing(link, from, to));
            if (link.IsTwoWay) { crossings.Add(new Crossing(link, to, from)); }
        }
        mesh.Connect(crossings);
    }
}
