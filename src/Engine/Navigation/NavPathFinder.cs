namespace Shoalkin.Engine;

/// <summary>
/// Searches the way through the patches of a navigation mesh and pulls it straight. Keeps its memory from one search to
/// the next.
/// </summary>
internal sealed class NavPathFinder
{
    private readonly PriorityQueue<int, float> open = new();
    private readonly List<int> route = [];
    private readonly List<NavPortal> portals = [];
    private readonly List<Vector2> corners = [];
    private Node[] nodes = [];
    private int search;

    /// <summary>How a patch was reached in the search that <see cref="Search"/> numbers.</summary>
    private struct Node
    {
        public int Search;
        public int Parent;
        public float Cost;
        public float Estimate;
        public Vector2 Entry;
        public NavPortal Portal;
        public int Crossing;
    }

    /// <summary>Patches looked at since the program began: a measure of the work done that does not depend on the machine.</summary>
    public long Effort { get; private set; }

    /// <summary>Both ends must be open places.</summary>
    public void Find(NavMesh mesh, Vector2 from, Vector2 to, ulong areas, NavPath path)
    {
        path.Clear();
        Effort++;
        bool isApart = mesh.FindNearestFrom(mesh.PatchAt(from), to, areas, out to);
        if (mesh.Grid.IsClear(from, to, areas))
        {
            path.Add(mesh.ToWorld(from));
            path.Add(mesh.ToWorld(to));
            path.Status = isApart ? PathStatus.Partial : PathStatus.Complete;
            return;
        }

        int goal = mesh.PatchAt(to);
        int last = Search(mesh, from, to, goal, areas);
        path.Status = last == goal && !isApart ? PathStatus.Complete : PathStatus.Partial;
        Lay(mesh, from, last == goal ? to : mesh[last].Nearest(to), last, areas, path);
    }

    /// <summary>Returns the goal's patch or, if that cannot be reached, the patch nearest to it.</summary>
    private int Search(NavMesh mesh, Vector2 from, Vector2 to, int goal, ulong areas)
    {
        if (nodes.Length < mesh.PatchEnd) { nodes = new Node[mesh.PatchEnd + (mesh.PatchEnd / 4)]; }
        search++;
        open.Clear();

        int start = mesh.PatchAt(from);
        float straight = Vector2.Distance(from, to);
        nodes[start] = new Node { Search = search, Parent = -1, Entry = from, Estimate = straight, Crossing = -1 };
        open.Enqueue(start, straight);
        int nearest = start;
        float best = float.MaxValue;
        while (open.TryDequeue(out int patch, out float estimate))
        {
            var node = nodes[patch];
            if (estimate > node.Estimate) { continue; }
            if (patch == goal) { return goal; }
            Effort++;

            float left = Vector2.DistanceSquared(mesh[patch].Nearest(to), to);
            if (left < best) { (best, nearest) = (left, patch); }

            foreach (var portal in new NavPortals(mesh, patch, areas))
            {
                var entry = Pass(portal, node.Entry, to);
                Reach(portal.Patch, patch, node.Cost + Vector2.Distance(node.Entry, entry), entry, to, portal, -1);
            }
            for (int i = 0; i < mesh.Crossings.Count; i++)
            {
                var crossing = mesh.Crossings[i];
                bool isUsable = ((areas >> crossing.Link.Area) & 1) != 0 && mesh.Grid.IsOpen(crossing.To, areas);
                if (!isUsable || !mesh[patch].Contains(crossing.From)) { continue; }
                float cost = node.Cost + Vector2.Distance(node.Entry, crossing.From) + Vector2.Distance(crossing.From, crossing.To);
                Reach(mesh.PatchAt(crossing.To), patch, cost, crossing.To, to, default, i);
            }
        }
        return nearest;
    }

    private void Reach(int patch, int parent, float cost, Vector2 entry, Vector2 to, NavPortal portal, int crossing)
    {
        ref var node = ref nodes[patch];
        float estimate = cost + Vector2.Distance(entry, to);
        // The margin keeps rounding from leading the way back into itself.
        if (node.Search == search && node.Estimate <= estimate + 0.001f) { return; }
        node = new Node { Search = search, Parent = parent, Cost = cost, Estimate = estimate, Entry = entry, Portal = portal, Crossing = crossing };
        open.Enqueue(patch, estimate);
    }

    /// <summary>The place in a portal that makes the way through it shortest.</summary>
    private static Vector2 Pass(NavPortal portal, Vector2 from, Vector2 to)
    {
        var (low, high) = (Vector2.Min(portal.Left, portal.Right), Vector2.Max(portal.Left, portal.Right));
        if (low.X == high.X)
        {
            float before = MathF.Abs(low.X - from.X), after = MathF.Abs(low.X - to.X);
            float share = before + after == 0 ? 0 : before / (before + after);
            return new Vector2(low.X, Math.Clamp(from.Y + ((to.Y - from.Y) * share), low.Y + NavGrid.Gap, high.Y - NavGrid.Gap));
        }
        else
        {
            float before = MathF.Abs(low.Y - from.Y), after = MathF.Abs(low.Y - to.Y);
            float share = before + after == 0 ? 0 : before / (before + after);
            return new Vector2(Math.Clamp(from.X + ((to.X - from.X) * share), low.X + NavGrid.Gap, high.X - NavGrid.Gap), low.Y);
        }
    }

    /// <summary>Writes the way that the search found, in stretches between the links.</summary>
    private void Lay(NavMesh mesh, Vector2 from, Vector2 to, int last, ulong areas, NavPath path)
    {
        route.Clear();
        for (int patch = last; patch >= 0; patch = nodes[patch].Parent)
        {
            route.Add(patch);
        }

        portals.Clear();
        for (int i = route.Count - 2; i >= 0; i--)
        {
            ref readonly var node = ref nodes[route[i]];
            if (node.Crossing < 0)
            {
                var (left, right) = (node.Portal.Left, node.Portal.Right);
                var inwards = Vector2.Normalize(right - left) * NavGrid.Gap;
                portals.Add(new NavPortal(route[i], left + inwards, right - inwards));
                continue;
            }
            var crossing = mesh.Crossings[node.Crossing];
            LayStretch(mesh, from, crossing.From, areas, path, crossing.Link);
            portals.Clear();
            from = crossing.To;
        }
        LayStretch(mesh, from, to, areas, path, null);
    }

    private void LayStretch(NavMesh mesh, Vector2 from, Vector2 to, ulong areas, NavPath path, NavLink? link)
    {
        PullStraight(from, to);
        for (int i = 1; i < corners.Count - 1; i++)
        {
            corners[i] = mesh.Grid.KeepClear(corners[i], areas);
        }

        path.Add(mesh.ToWorld(from));
        int most = corners.Count * 2;
        int at = 0;
        while (at < corners.Count - 1)
        {
            int next = at + 1;
            if (corners.Count < most && mesh.Grid.FindCorner(corners[at], corners[next], areas, out var corner))
            {
                // Keeping clear of one corner may bring the way too near to another.
                corners.Insert(next, corner);
            }
            else
            {
                // The portals may have led around where a straight way is free.
                while (next < corners.Count - 1 && mesh.Grid.IsClear(corners[at], corners[next + 1], areas)) { next++; }
            }
            at = next;
            path.Add(mesh.ToWorld(corners[at]), at == corners.Count - 1 ? link : null);
        }
    }

    /// <summary>Finds the corners of the shortest way through the portals, as a string pulled tight would lie.</summary>
    private void PullStraight(Vector2 from, Vector2 to)
    {
        corners.Clear();
        corners.Add(from);
        var (apex, left, right) = (from, from, from);
        int leftDoor = -1, rightDoor = -1;
        for (int i = 0; i <= portals.Count; i++)
        {
            var (nextLeft, nextRight) = i == portals.Count ? (to, to) : (portals[i].Left, portals[i].Right);
            if (Turn(apex, right, nextRight) >= 0)
            {
                if (apex == right || Turn(apex, left, nextRight) < 0) { (right, rightDoor) = (nextRight, i); }
                else
                {
                    // The right side has crossed the left: the string bends around the left corner.
                    corners.Add(left);
                    (apex, i) = (left, leftDoor);
                    (left, right, rightDoor) = (apex, apex, leftDoor);
                    continue;
                }
            }
            if (Turn(apex, left, nextLeft) <= 0)
            {
                if (apex == left || Turn(apex, right, nextLeft) > 0) { (left, leftDoor) = (nextLeft, i); }
                else
                {
                    corners.Add(right);
                    (apex, i) = (right, rightDoor);
                    (left, right, leftDoor) = (apex, apex, rightDoor);
                }
            }
        }
        corners.Add(to);
    }

    /// <summary>Above 0 where the way from the apex to b lies left of the one to a.</summary>
    private static float Turn(Vector2 apex, Vector2 a, Vector2 b) =>
        ((a.X - apex.X) * (b.Y - apex.Y)) - ((a.Y - apex.Y) * (b.X - apex.X));
}
