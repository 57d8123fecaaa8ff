using System.Runtime.CompilerServices;

namespace Shoalkin.Engine;

/// <summary>
/// The cells of a navigation mesh, each closed or of one area, and straight ways over them. Places are measured in cells
/// from the low corner. The outermost cells are always closed.
/// </summary>
internal sealed class NavGrid(int columns, int rows, byte[] cells)
{
    /// <summary>Stands for no area. No mask has this bit.</summary>
    public const byte Closed = 63;

    /// <summary>How far inside an open cell a place is put that was meant for its edge.</summary>
    public const float Inset = 0.01f;

    /// <summary>How far a way keeps from the corners of closed cells.</summary>
    public const float Gap = 0.15f;

    /// <summary>A way may cut this much off a closed cell's corner.</summary>
    private const float Brush = 0.03f;

    public int Columns { get; } = columns;

    public int Rows { get; } = rows;

    /// <summary>The area of each cell, row by row, or <see cref="Closed"/>.</summary>
    public byte[] Cells { get; } = cells;

    /// <param name="areas">One bit for each area that counts as open.</param>
    [MethodImpl(MethodImplOptions.AggressiveInlining)]
    public bool IsOpen(int x, int z, ulong areas) => ((areas >> Cells[(z * Columns) + x]) & 1) != 0;

    public bool IsOpen(Vector2 place, ulong areas) => Contains(place) && IsOpen((int)place.X, (int)place.Y, areas);

    public bool Contains(Vector2 place) => place.X >= 0 && place.Y >= 0 && place.X < Columns && place.Y < Rows;

    /// <summary>Whether the straight way between two open places is open as well.</summary>
    public bool IsClear(Vector2 from, Vector2 to, ulong areas) => Trace(from, to, areas, out _, out _);

    /// <summary>Where a body gets that wants to make a step: what a wall takes away, it slides along.</summary>
    public Vector2 Slide(Vector2 from, Vector2 step, ulong areas)
    {
        var to = from + step;
        if (Trace(from, to, areas, out var reached, out bool isWallAlongZ)) { return to; }
        var along = isWallAlongZ ? new Vector2(reached.X, to.Y) : new Vector2(to.X, reached.Y);
        Trace(reached, along, areas, out reached, out _);
        return reached;
    }

    /// <summary>Finds the corner by which a straight way gets around the closed cell that it runs into first.</summary>
    /// <returns>False if the way is clear.</returns>
    public bool FindCorner(Vector2 from, Vector2 to, ulong areas, out Vector2 corner)
    {
        corner = to;
        if (Trace(from, to, areas, out var reached, out bool isWallAlongZ)) { return false; }

        int x = (int)reached.X, z = (int)reached.Y;
        if (isWallAlongZ) { x += to.X > from.X ? 1 : -1; }
        else { z += to.Y > from.Y ? 1 : -1; }
        float shortest = float.MaxValue;
        for (int i = 0; i < 4; i++)
        {
            var candidate = KeepClear(new Vector2(x + (i & 1), z + (i >> 1)), areas);
            float length = Vector2.Distance(from, candidate) + Vector2.Distance(candidate, to);
            if (length < shortest && candidate != from && IsOpen(candidate, areas) && IsClear(from, candidate, areas))
            {
                (shortest, corner) = (length, candidate);
            }
        }
        return true;
    }

    /// <summary>Takes a place at a corner of cells a little away from those of them that are closed.</summary>
    public Vector2 KeepClear(Vector2 place, ulong areas)
    {
        int x = (int)MathF.Round(place.X), z = (int)MathF.Round(place.Y);
        var away = Vector2.Zero;
        if (!IsOpen(x, z, areas)) { away -= Vector2.One; }
        if (!IsOpen(x - 1, z - 1, areas)) { away += Vector2.One; }
        if (!IsOpen(x - 1, z, areas)) { away += new Vector2(1, -1); }
        if (!IsOpen(x, z - 1, areas)) { away += new Vector2(-1, 1); }
        return away == Vector2.Zero ? place : new Vector2(x, z) + (Vector2.Clamp(away, -Vector2.One, Vector2.One) * Gap);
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

            // A closed cell may be cut at its corner, if the way comes from one open cell beside it and goes to the other.
            float left = MathF.Min(nextX, nextZ);
            bool isCorner = left < 1 && nextX < nextZ != isWallAlongZ && (left - share) * way.Length() < Brush;
            if (isCorner && (isWallAlongZ
                ? IsOpen(x, z + stepZ, areas) && IsOpen(x - stepX, z + stepZ, areas)
                : IsOpen(x + stepX, z, areas) && IsOpen(x + stepX, z - stepZ, areas))) { continue; }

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
}
