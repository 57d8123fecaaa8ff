/*
 * Lets the path search loop with foreach over the ways out of one patch, without a list. Each
 * MoveNext resumes at the border cell where the last portal ended, skips cells closed to the
 * areas, and turns to the next side once one is used up.
 */
namespace Shoalkin.Engine;

/// <summary>A stretch of border that a patch shares with a neighbour, with its ends as seen on the way out.</summary>
internal readonly record struct NavPortal(int Patch, Vector2 Left, Vector2 Right);

/// <summary>Walks around a patch and finds the portals to its neighbours of the given areas.</summary>
internal struct NavPortals(NavMesh mesh, int patch, ulong areas)
{
    private readonly Patch patch = mesh[patch];
    /// <summary>
    /// With next and end both 0, the first MoveNext steps straight on to side 0.
    /// </summary>
    private int side = -1;
    private int next;
    private int end;

    public NavPortal Current { get; private set; }

    public readonly NavPortals GetEnumerator() => this;

    public bool MoveNext()
    {
        while (true)
        {
            if (next == end)
            {
                if (++side == 4) { return false; }
                (next, end) = side < 2 ? (patch.MinZ, patch.MaxZ) : (patch.MinX, patch.MaxX);
            }

            int from = next;
            // The cell just outside the border: maxima are exclusive, so MaxX is already outside,
            // while the low sides need the - 1.
            var (x, z) = side switch
            {
                0 => (patch.MaxX, from),
                1 => (patch.MinX - 1, from),
                2 => (from, patch.MaxZ),
                _ => (from, patch.MinZ - 1),
            };
            if (!mesh.Grid.IsOpen(x, z, areas))
            {
                next++;
                continue;
            }

            int neighbour = mesh.PatchAt(x, z);
            ref readonly var other = ref mesh[neighbour];
            // Only the first cell is tested; the rest of the neighbour is taken to be like it.
            // With a border from 2 to 8 and a neighbour ending at 5, the portal spans 2 to 5 and
            // the next call begins at 5.
            next = Math.Min(end, side < 2 ? other.MaxZ : other.MaxX);
            Current = side switch
            {
                0 => new NavPortal(neighbour, new Vector2(patch.MaxX, next), new Vector2(patch.MaxX, from)),
                1 => new NavPortal(neighbour, new Vector2(patch.MinX, from), new Vector2(patch.MinX, next)),
                2 => new NavPortal(neighbour, new Vector2(from, patch.MaxZ), new Vector2(next, patch.MaxZ)),
                _ => new NavPortal(neighbour, new Vector2(next, patch.MinZ), new Vector2(from, patch.MinZ)),
            };
            return true;
        }
    }
}
