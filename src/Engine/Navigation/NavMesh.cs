namespace Shoalkin.Engine;

/// <summary>A rectangle of cells of one area: within it every straight way is free. The maxima lie outside.</summary>
/// <param name="Island">Patches of different islands are not connected. 0 for the many small ones.</param>
internal readonly record struct Patch(int MinX, int MinZ, int MaxX, int MaxZ, byte Area, byte Island)
{
    public int Size => (MaxX - MinX) * (MaxZ - MinZ);

    public bool Contains(Vector2 place) => place.X >= MinX && place.Y >= MinZ && place.X < MaxX && place.Y < MaxZ;

    public Vector2 Nearest(Vector2 place) => Vector2.Clamp(
        place, new Vector2(MinX + NavGrid.Inset, MinZ + NavGrid.Inset), new Vector2(MaxX - NavGrid.Inset, MaxZ - NavGrid.Inset));
}

/// <summary>One direction of a link between two places on the mesh.</summary>
internal readonly record struct Crossing(NavLink Link, Vector2 From, Vector2 To);

/// <summary>
/// The ground that agents may go on: a grid of cells whose open ones are joined into patches for the searches. That is
/// done tile by tile, so that a change touches one tile alone.
/// </summary>
public sealed class NavMesh
{
    /// <summary>Cells along the side of a tile.</summary>
    internal const int TileSize = 64;

    private readonly byte[] baked;
    private readonly byte[] islands;

    /// <summary>For each island the lowest number among those that links join with it.</summary>
    private readonly byte[] groups = new byte[256];

    private readonly ushort[] patchOfCell;
    private readonly Tile[] tiles;
    private readonly int tileColumns;
    private readonly Dictionary<NavObstacle, NavHole> holes = [];
    private readonly Patch[] cutting = new Patch[TileSize * TileSize];
    private Patch[] patches = new Patch[1024];

    /// <param name="ground">Heights at the corners of the cells.</param>
    /// <param name="areas">The area of each cell, row by row, or <see cref="NavGrid.Closed"/>.</param>
    internal NavMesh(Vector3 origin, HeightField ground, byte[] areas, NavSettings settings)
    {
        Origin = origin;
        Ground = ground;
        Settings = settings;
        Grid = new NavGrid(ground.Columns - 1, ground.Rows - 1, areas);
        islands = new byte[areas.Length];
        patchOfCell = new ushort[areas.Length];
        tileColumns = (Grid.Columns + TileSize - 1) / TileSize;
        tiles = new Tile[tileColumns * ((Grid.Rows + TileSize - 1) / TileSize)];
        for (int tile = 0; tile < tiles.Length; tile++)
        {
            Cut(tile);
        }
        FindIslands();
        Connect([]);
        baked = (byte[])areas.Clone();
    }

    /// <summary>The patches of a tile stand together in the list of all; <see cref="Room"/> is what they may grow to.</summary>
    private struct Tile
    {
        public int First;
        public int Count;
        public int Room;
    }

    /// <summary>Where the low corner lies in the world.</summary>
    public Vector3 Origin { get; }

    /// <summary>What the mesh was made for.</summary>
    public NavSettings Settings { get; }

    public float CellSize => Ground.CellSize;

    internal NavGrid Grid { get; }

    internal HeightField Ground { get; }

    /// <summary>The links that begin and end on open ground.</summary>
    internal IReadOnlyList<Crossing> Crossings { get; private set; } = [];

    /// <summary>All numbers of patches are below this.</summary>
    internal int PatchEnd { get; private set; }

    internal static ulong Areas(int mask) => (uint)mask;

    internal Vector2 ToGrid(Vector3 point) => new((point.X - Origin.X) / CellSize, (point.Z - Origin.Z) / CellSize);

    internal Vector3 ToWorld(Vector2 place)
    {
        var (x, z) = (place.X * CellSize, place.Y * CellSize);
        return new Vector3(Origin.X + x, Origin.Y + Ground.HeightAt(x, z), Origin.Z + z);
    }

    internal int AreaAt(Vector2 place) => Grid.Cells[((int)place.Y * Grid.Columns) + (int)place.X];

    internal ref readonly Patch this[int patch] => ref patches[patch];

    /// <summary>The patch that an open cell belongs to.</summary>
    internal int PatchAt(int x, int z) => tiles[TileOf(x, z)].First + patchOfCell[(z * Grid.Columns) + x];

    internal int PatchAt(Vector2 place) => PatchAt((int)place.X, (int)place.Y);

    /// <summary>The open place nearest to another, no farther away than the reach.</summary>
    internal bool FindNearest(Vector2 place, float reach, ulong areas, out Vector2 nearest)
    {
        nearest = place;
        return Grid.IsOpen(place, areas) || Search(place, reach, areas, 0, out nearest);
    }

    /// <summary>The place nearest to another that can be reached from a patch, where no link leads to the other's island.</summary>
    internal bool FindNearestFrom(int patch, Vector2 place, ulong areas, out Vector2 nearest)
    {
        nearest = place;
        byte group = groups[patches[patch].Island];
        return group != 0 && group != groups[patches[PatchAt(place)].Island] && Search(place, Grid.Columns + Grid.Rows, areas, group, out nearest);
    }

    /// <summary>Islands that a link joins count as one.</summary>
    internal void Connect(IReadOnlyList<Crossing> crossings)
    {
        Crossings = crossings;
        for (int i = 0; i < groups.Length; i++) { groups[i] = (byte)i; }
        foreach (var crossing in crossings)
        {
            byte one = groups[patches[PatchAt(crossing.From)].Island], other = groups[patches[PatchAt(crossing.To)].Island];
            foreach (ref byte group in groups.AsSpan())
            {
                if (group == Math.Max(one, other)) { group = Math.Min(one, other); }
            }
        }
    }

    /// <summary>Makes, moves or fills the hole that an obstacle has in the mesh.</summary>
    internal void Carve(NavObstacle obstacle, NavHole? hole)
    {
        bool hadHole = holes.TryGetValue(obstacle, out var old);
        if (hadHole ? hole is { } same && same.IsNear(old) : hole is null) { return; }
        holes.Remove(obstacle);
        if (hole is { } next) { holes.Add(obstacle, next); }
        if (hadHole) { CutAround(old); }
        if (hole is not null) { CutAround(hole.Value); }
    }

    private int TileOf(int x, int z) => (z / TileSize * tileColumns) + (x / TileSize);

    /// <param name="group">The islands to search, or 0 for all.</param>
    private bool Search(Vector2 place, float reach, ulong areas, byte group, out Vector2 nearest)
    {
        nearest = place;
        float best = reach * reach;
        bool isFound = false;
        int own = -1;
        if (Grid.Contains(place))
        {
            own = TileOf((int)place.X, (int)place.Y);
            isFound = SearchTile(own, place, areas, group, ref best, ref nearest);
        }

        // What the own tile offered narrows the search among the others.
        float near = MathF.Sqrt(best);
        int lowX = Math.Max(0, (int)((place.X - near) / TileSize));
        int lowZ = Math.Max(0, (int)((place.Y - near) / TileSize));
        int highX = Math.Min(Grid.Columns - 1, (int)(place.X + near)) / TileSize;
        int highZ = Math.Min(Grid.Rows - 1, (int)(place.Y + near)) / TileSize;
        for (int z = lowZ; z <= highZ; z++)
        {
            for (int x = lowX; x <= highX; x++)
            {
                int tile = (z * tileColumns) + x;
                var low = new Vector2(x, z) * TileSize;
                var closest = Vector2.Clamp(place, low, low + new Vector2(TileSize));
                if (tile == own || Vector2.DistanceSquared(place, closest) >= best) { continue; }
                isFound |= SearchTile(tile, place, areas, group, ref best, ref nearest);
            }
        }
        return isFound;
    }

    private bool SearchTile(int tile, Vector2 place, ulong areas, byte group, ref float best, ref Vector2 nearest)
    {
        bool isFound = false;
        foreach (ref readonly var patch in patches.AsSpan(tiles[tile].First, tiles[tile].Count))
        {
            if (((areas >> patch.Area) & 1) == 0 || (group != 0 && groups[patch.Island] != group)) { continue; }
            var candidate = patch.Nearest(place);
            float distance = Vector2.DistanceSquared(place, candidate);
            if (distance > best) { continue; }
            best = distance;
            nearest = candidate;
            isFound = true;
        }
        return isFound;
    }

    /// <summary>Joins the cells of a tile into patches: each as wide as it can be, and then as deep.</summary>
    private void Cut(int tile)
    {
        int columns = Grid.Columns;
        byte[] cells = Grid.Cells;
        int lowX = tile % tileColumns * TileSize, lowZ = tile / tileColumns * TileSize;
        int highX = Math.Min(lowX + TileSize, columns), highZ = Math.Min(lowZ + TileSize, Grid.Rows);
        const ushort None = ushort.MaxValue;
        for (int z = lowZ; z < highZ; z++)
        {
            patchOfCell.AsSpan((z * columns) + lowX, highX - lowX).Fill(None);
        }

        int count = 0;
        for (int z = lowZ; z < highZ; z++)
        {
            for (int x = lowX; x < highX; x++)
            {
                int cell = (z * columns) + x;
                byte area = cells[cell];
                if (area == NavGrid.Closed || patchOfCell[cell] != None) { continue; }

                int endX = x + 1;
                while (endX < highX && cells[(z * columns) + endX] == area && patchOfCell[(z * columns) + endX] == None) { endX++; }
                int endZ = z;
                do
                {
                    patchOfCell.AsSpan((endZ * columns) + x, endX - x).Fill((ushort)count);
                    endZ++;
                }
                while (endZ < highZ && cells.AsSpan((endZ * columns) + x, endX - x).IndexOfAnyExcept(area) < 0
                    && patchOfCell.AsSpan((endZ * columns) + x, endX - x).IndexOfAnyExcept(None) < 0);
                cutting[count++] = new Patch(x, z, endX, endZ, area, islands[cell]);
            }
        }
        Store(ref tiles[tile], count);
    }

    private void Store(ref Tile tile, int count)
    {
        if (count > tile.Room)
        {
            // Moves to the end with room for the holes that obstacles will cut.
            tile.Room = count + (count / 2) + 16;
            tile.First = PatchEnd;
            PatchEnd += tile.Room;
            if (PatchEnd > patches.Length) { Array.Resize(ref patches, Math.Max(PatchEnd, patches.Length * 2)); }
        }
        tile.Count = count;
        Array.Copy(cutting, 0, patches, tile.First, count);
    }

    private void CutAround(NavHole hole)
    {
        int lowX = Math.Max(0, (int)(hole.Center.X - hole.Reach)) / TileSize, highX = Math.Min(Grid.Columns - 1, (int)(hole.Center.X + hole.Reach)) / TileSize;
        int lowZ = Math.Max(0, (int)(hole.Center.Y - hole.Reach)) / TileSize, highZ = Math.Min(Grid.Rows - 1, (int)(hole.Center.Y + hole.Reach)) / TileSize;
        for (int z = lowZ; z <= highZ; z++)
        {
            for (int x = lowX; x <= highX; x++)
            {
                Restore(x * TileSize, z * TileSize);
                Cut((z * tileColumns) + x);
            }
        }
    }

    /// <summary>Puts the cells of a tile back to how they were baked, but for the holes.</summary>
    private void Restore(int lowX, int lowZ)
    {
        int highX = Math.Min(lowX + TileSize, Grid.Columns), highZ = Math.Min(lowZ + TileSize, Grid.Rows);
        for (int z = lowZ; z < highZ; z++)
        {
            int first = (z * Grid.Columns) + lowX;
            baked.AsSpan(first, highX - lowX).CopyTo(Grid.Cells.AsSpan(first));
        }
        foreach (var hole in holes.Values)
        {
            int endX = Math.Min(highX, (int)(hole.Center.X + hole.Reach) + 1), endZ = Math.Min(highZ, (int)(hole.Center.Y + hole.Reach) + 1);
            for (int z = Math.Max(lowZ, (int)(hole.Center.Y - hole.Reach)); z < endZ; z++)
            {
                for (int x = Math.Max(lowX, (int)(hole.Center.X - hole.Reach)); x < endX; x++)
                {
                    if (hole.Contains(new Vector2(x + 0.5f, z + 0.5f))) { Grid.Cells[(z * Grid.Columns) + x] = NavGrid.Closed; }
                }
            }
        }
    }

    /// <summary>Numbers the parts of the mesh that are not connected, and closes those too small to live on.</summary>
    private void FindIslands()
    {
        float smallest = Settings.SmallestIsland / (CellSize * CellSize);
        bool[] seen = new bool[PatchEnd];
        var island = new List<int>();
        byte last = 0;
        foreach (var tile in tiles)
        {
            for (int start = tile.First; start < tile.First + tile.Count; start++)
            {
                if (seen[start]) { continue; }
                bool isTooSmall = Explore(start, seen, island) < smallest;
                byte number = isTooSmall || last == byte.MaxValue ? (byte)0 : ++last;
                foreach (int patch in island)
                {
                    Claim(patches[patch], number, isTooSmall);
                }
            }
        }
        for (int tile = 0; tile < tiles.Length; tile++)
        {
            Cut(tile);
        }
    }

    /// <returns>The number of cells that are connected with a patch.</returns>
    private int Explore(int start, bool[] seen, List<int> island)
    {
        island.Clear();
        island.Add(start);
        seen[start] = true;
        int size = 0;
        for (int i = 0; i < island.Count; i++)
        {
            size += patches[island[i]].Size;
            foreach (var portal in new NavPortals(this, island[i], Areas(NavAreas.All)))
            {
                if (seen[portal.Patch]) { continue; }
                seen[portal.Patch] = true;
                island.Add(portal.Patch);
            }
        }
        return size;
    }

    private void Claim(Patch patch, byte island, bool isTooSmall)
    {
        for (int z = patch.MinZ; z < patch.MaxZ; z++)
        {
            int first = (z * Grid.Columns) + patch.MinX;
            islands.AsSpan(first, patch.MaxX - patch.MinX).Fill(island);
            if (isTooSmall) { Grid.Cells.AsSpan(first, patch.MaxX - patch.MinX).Fill(NavGrid.Closed); }
        }
    }
}
