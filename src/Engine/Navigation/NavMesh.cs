using System.Runtime.CompilerServices;

namespace Shoalkin.Engine;

/// <summary>A rectangle of cells of one area: within it every straight way is free. The maxima lie outside.</summary>
internal readonly record struct Patch(int MinX, int MinZ, int MaxX, int MaxZ, byte Area)
{
    public int Size => (MaxX - MinX) * (MaxZ - MinZ);

    public bool Contains(Vector2 place) => place.X >= MinX && place.Y >= MinZ && place.X < MaxX && place.Y < MaxZ;

    public Vector2 Nearest(Vector2 point) => Vector2.Clamp(
        point, new Vector2(MinX + NavMesh.Inset, MinZ + NavMesh.Inset), new Vector2(MaxX - NavMesh.Inset, MaxZ - NavMesh.Inset));
}

/// <summary>One direction of a link between two places on the mesh.</summary>
internal readonly record struct Crossing(NavLink Link, Vector2 From, Vector2 To);

/// <summary>
/// The ground that agents may go on: a grid of cells, each closed or of one area. For searches the open cells are joined
/// into patches, tile by tile, so that a change touches one tile alone. Places on the grid are measured in cells from
/// its low corner. The outermost cells are always closed.
/// </summary>
public sealed class NavMesh
{
    /// <summary>Stands for no area. No mask has this bit.</summary>
    internal const byte Closed = 63;

    internal const int TileSize = 64;

    /// <summary>How far inside an open cell a point is put that was meant for its edge.</summary>
    internal const float Inset = 0.01f;

    /// <summary>A way may cut this much off a closed cell's corner.</summary>
    private const float Brush = 0.03f;

    private readonly byte[] baked;
    private readonly byte[] cells;
    private readonly ushort[] patchOfCell;
    private readonly Tile[] tiles;
    private readonly int tileColumns;
    private readonly Patch[] cutting = new Patch[TileSize * TileSize];
    private Patch[] patches = new Patch[1024];
    private int patchEnd;

    /// <param name="ground">Heights at the corners of the cells.</param>
    /// <param name="areas">The area of each cell, row by row, or <see cref="Closed"/>.</param>
    internal NavMesh(Vector3 origin, HeightField ground, byte[] areas)
    {
        Origin = origin;
        Ground = ground;
        Columns = ground.Columns - 1;
        Rows = ground.Rows - 1;
        baked = areas;
        cells = (byte[])areas.Clone();
        patchOfCell = new ushort[cells.Length];
        tileColumns = (Columns + TileSize - 1) / TileSize;
        tiles = new Tile[tileColumns * ((Rows + TileSize - 1) / TileSize)];
        for (int tile = 0; tile < tiles.Length; tile++)
        {
            Cut(tile);
        }
    }

    /// <summary>The patches of a tile stand together in the list of all; <see cref="Room"/> is what they may grow to.</summary>
    private struct Tile
    {
        public int First;
        public int Count;
        public int Room;
    }

    /// <summary>Where the grid's low corner lies in the world.</summary>
    public Vector3 Origin { get; }

    public float CellSize => Ground.CellSize;

    public int Columns { get; }

    public int Rows { get; }

    internal HeightField Ground { get; }

    /// <summary>All numbers of patches are below this.</summary>
    internal int PatchEnd => patchEnd;

    /// <summary>The links that begin and end on open ground.</summary>
    internal List<Crossing> Crossings { get; } = [];

    internal static ulong Areas(int mask) => (uint)mask;

    internal Vector2 ToGrid(Vector3 point) => new((point.X - Origin.X) / CellSize, (point.Z - Origin.Z) / CellSize);

    internal Vector3 ToWorld(Vector2 place)
    {
        var (x, z) = (place.X * CellSize, place.Y * CellSize);
        return new Vector3(Origin.X + x, Origin.Y + Ground.HeightAt(x, z), Origin.Z + z);
    }

    internal bool IsOpen(Vector2 place, ulong areas) =>
        place.X >= 0 && place.Y >= 0 && place.X < Columns && place.Y < Rows && IsOpen((int)place.X, (int)place.Y, areas);

    internal int AreaAt(Vector2 place) => cells[((int)place.Y * Columns) + (int)place.X];

    internal ref readonly Patch this[int patch] => ref patches[patch];

    /// <summary>The patch that an open cell belongs to.</summary>
    internal int PatchAt(int x, int z) => tiles[TileOf(x, z)].First + patchOfCell[(z * Columns) + x];

    internal int PatchAt(Vector2 place) => PatchAt((int)place.X, (int)place.Y);

    /// <summary>The open place nearest to another, no farther away than the reach.</summary>
    internal bool FindNearest(Vector2 place, float reach, ulong areas, out Vector2 nearest)
    {
        nearest = place;
        if (IsOpen(place, areas)) { return true; }

        float best = reach * reach;
        bool isFound = false;
        int own = -1;
        if (place.X >= 0 && place.Y >= 0 && place.X < Columns && place.Y < Rows)
        {
            own = TileOf((int)place.X, (int)place.Y);
            isFound = SearchTile(own, place, areas, ref best, ref nearest);
        }

        // What the own tile offered narrows the search among the others.
        float near = MathF.Sqrt(best);
        int lowX = Math.Max(0, (int)((place.X - near) / TileSize));
        int lowZ = Math.Max(0, (int)((place.Y - near) / TileSize));
        int highX = Math.Min(Columns - 1, (int)(place.X + near)) / TileSize;
        int highZ = Math.Min(Rows - 1, (int)(place.Y + near)) / TileSize;
        for (int z = lowZ; z <= highZ; z++)
        {
            for (int x = lowX; x <= highX; x++)
            {
                int tile = (z * tileColumns) + x;
                var low = new Vector2(x, z) * TileSize;
                var closest = Vector2.Clamp(place, low, low + new Vector2(TileSize));
                if (tile == own || Vector2.DistanceSquared(place, closest) >= best) { continue; }
                isFound |= SearchTile(tile, place, areas, ref best, ref nearest);
            }
        }
        return isFound;
    }

    /// <summary>Whether the straight way between two open places is open as well.</summary>
    internal bool IsClear(Vector2 from, Vector2 to, ulong areas) => Trace(from, to, areas, out _, out _);

    /// <summary>Where a body gets that wants to make a step: what a wall takes away, it slides along.</summary>
    internal Vector2 Slide(Vector2 from, Vector2 step, ulong areas)
    {
        var to = from + step;
        if (Trace(from, to, areas, out var reached, out bool isWallAlongZ)) { return to; }
        var along = isWallAlongZ ? new Vector2(reached.X, to.Y) : new Vector2(to.X, reached.Y);
        Trace(reached, along, areas, out reached, out _);
        return reached;
    }

    /// <summary>Takes a place that lies at the corner of a closed cell a little away from it.</summary>
    internal Vector2 KeepClear(Vector2 place, float gap, ulong areas)
    {
        int x = (int)MathF.Round(place.X), z = (int)MathF.Round(place.Y);
        var corner = new Vector2(x, z);
        var aside = Vector2.Abs(place - corner);
        if (MathF.Max(aside.X, aside.Y) > gap + 0.01f) { return place; }

        var away = Vector2.Zero;
        if (!IsOpen(x, z, areas)) { away -= Vector2.One; }
        if (!IsOpen(x - 1, z - 1, areas)) { away += Vector2.One; }
        if (!IsOpen(x - 1, z, areas)) { away += new Vector2(1, -1); }
        if (!IsOpen(x, z - 1, areas)) { away += new Vector2(-1, 1); }
        return away == Vector2.Zero ? place : corner + (Vector2.Clamp(away, -Vector2.One, Vector2.One) * gap);
    }

    /// <summary>
    /// Goes from cell to cell along a straight line. If a closed one is in the way, <paramref name="reached"/> is the
    /// place before it, and <paramref name="isWallAlongZ"/> tells which way its wall runs.
    /// </summary>
    private bool Trace(Vector2 from, Vector2 to, ulong areas, out Vector2 reached, out bool isWallAlongZ)
    {
        var way = to - from;
        int x = (int)from.X, z = (int)from.Y;
        int endX = (int)to.X, endZ = (int)to.Y;
        int stepX = way.X > 0 ? 1 : -1, stepZ = way.Y > 0 ? 1 : -1;
        // Shares of the way at which the line crosses the next cell border, and from one border to the next.
        float perX = way.X == 0 ? float.PositiveInfinity : 1 / MathF.Abs(way.X);
        float perZ = way.Y == 0 ? float.PositiveInfinity : 1 / MathF.Abs(way.Y);
        float nextX = way.X == 0 ? perX : (way.X > 0 ? x + 1 - from.X : from.X - x) * perX;
        float nextZ = way.Y == 0 ? perZ : (way.Y > 0 ? z + 1 - from.Y : from.Y - z) * perZ;

        reached = to;
        isWallAlongZ = false;
        while (x != endX || z != endZ)
        {
            isWallAlongZ = nextX < nextZ;
            float share = isWallAlongZ ? nextX : nextZ;
            if (share > 1) { break; }
            if (isWallAlongZ)
            {
                x += stepX;
                nextX += perX;
            }
            else
            {
                z += stepZ;
                nextZ += perZ;
            }
            if (IsOpen(x, z, areas)) { continue; }

            // Through the very corner, past a closed cell on one side only?
            float left = MathF.Min(nextX, nextZ);
            bool turns = left < 1 && nextX < nextZ != isWallAlongZ;
            if (turns && (left - share) * way.Length() < Brush
                && (isWallAlongZ ? IsOpen(x - stepX, z + stepZ, areas) : IsOpen(x + stepX, z - stepZ, areas))) { continue; }

            reached = from + (way * share);
            if (isWallAlongZ)
            {
                reached.X = stepX > 0 ? x - Inset : x + 1 + Inset;
                reached.Y = Math.Clamp(reached.Y, z + Inset, z + 1 - Inset);
            }
            else
            {
                reached.X = Math.Clamp(reached.X, x + Inset, x + 1 - Inset);
                reached.Y = stepZ > 0 ? z - Inset : z + 1 + Inset;
            }
            return false;
        }
        return IsOpen(endX, endZ, areas);
    }

    [MethodImpl(MethodImplOptions.AggressiveInlining)]
    internal bool IsOpen(int x, int z, ulong areas) => ((areas >> cells[(z * Columns) + x]) & 1) != 0;

    /// <summary>Closes what is cut off from the rest and has fewer cells than this.</summary>
    internal void CloseIslands(float smallest)
    {
        bool[] seen = new bool[patchEnd];
        var island = new List<int>();
        var changed = new HashSet<int>();
        foreach (var tile in tiles)
        {
            for (int start = tile.First; start < tile.First + tile.Count; start++)
            {
                if (seen[start]) { continue; }
                seen[start] = true;
                island.Clear();
                island.Add(start);
                int size = 0;
                for (int i = 0; i < island.Count; i++)
                {
                    size += patches[island[i]].Size;
                    foreach (var door in new NavDoors(this, island[i], ulong.MaxValue >> 32))
                    {
                        if (seen[door.Patch]) { continue; }
                        seen[door.Patch] = true;
                        island.Add(door.Patch);
                    }
                }
                if (size < smallest) { Close(island, changed); }
            }
        }
        foreach (int tile in changed)
        {
            Cut(tile);
        }
    }

    private void Close(List<int> island, HashSet<int> changed)
    {
        foreach (int number in island)
        {
            var patch = patches[number];
            for (int z = patch.MinZ; z < patch.MaxZ; z++)
            {
                int first = (z * Columns) + patch.MinX;
                cells.AsSpan(first, patch.MaxX - patch.MinX).Fill(Closed);
                baked.AsSpan(first, patch.MaxX - patch.MinX).Fill(Closed);
            }
            changed.Add(TileOf(patch.MinX, patch.MinZ));
        }
    }

    private int TileOf(int x, int z) => (z / TileSize * tileColumns) + (x / TileSize);

    private bool SearchTile(int tile, Vector2 place, ulong areas, ref float best, ref Vector2 nearest)
    {
        bool isFound = false;
        foreach (ref readonly var patch in patches.AsSpan(tiles[tile].First, tiles[tile].Count))
        {
            if (((areas >> patch.Area) & 1) == 0) { continue; }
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
        int lowX = tile % tileColumns * TileSize, lowZ = tile / tileColumns * TileSize;
        int highX = Math.Min(lowX + TileSize, Columns), highZ = Math.Min(lowZ + TileSize, Rows);
        const ushort None = ushort.MaxValue;
        for (int z = lowZ; z < highZ; z++)
        {
            patchOfCell.AsSpan((z * Columns) + lowX, highX - lowX).Fill(None);
        }

        int count = 0;
        for (int z = lowZ; z < highZ; z++)
        {
            for (int x = lowX; x < highX; x++)
            {
                int cell = (z * Columns) + x;
                byte area = cells[cell];
                if (area == Closed || patchOfCell[cell] != None) { continue; }

                int endX = x + 1;
                while (endX < highX && cells[(z * Columns) + endX] == area && patchOfCell[(z * Columns) + endX] == None) { endX++; }
                int endZ = z;
                do
                {
                    patchOfCell.AsSpan((endZ * Columns) + x, endX - x).Fill((ushort)count);
                    endZ++;
                }
                while (endZ < highZ && cells.AsSpan((endZ * Columns) + x, endX - x).IndexOfAnyExcept(area) < 0
                    && patchOfCell.AsSpan((endZ * Columns) + x, endX - x).IndexOfAnyExcept(None) < 0);
                cutting[count++] = new Patch(x, z, endX, endZ, area);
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
            tile.First = patchEnd;
            patchEnd += tile.Room;
            if (patchEnd > patches.Length) { Array.Resize(ref patches, Math.Max(patchEnd, patches.Length * 2)); }
        }
        tile.Count = count;
        Array.Copy(cutting, 0, patches, tile.First, count);
    }
}
