using System.Threading;
using System.Threading.Tasks;

namespace Shoalkin.Engine;

/// <summary>The body that a navigation mesh is made for, and how finely it is made. Lengths in metres.</summary>
public sealed record NavSettings
{
    public float AgentRadius { get; init; } = 0.5f;

    /// <summary>Room that an agent needs above the ground.</summary>
    public float AgentHeight { get; init; } = 1.5f;

    /// <summary>What is no higher than this above the ground is in nobody's way.</summary>
    public float StepHeight { get; init; } = 0.4f;

    /// <summary>The steepest ground to go on, in degrees.</summary>
    public float MaxSlope { get; init; } = 45;

    public float CellSize { get; init; } = 0.5f;

    /// <summary>Square metres. Ground that is cut off from the rest and smaller than this is left out.</summary>
    public float SmallestIsland { get; init; } = 10;
}

/// <summary>Makes a navigation mesh from the shape of the world.</summary>
internal sealed class NavBaker
{
    /// <summary>Closed to leave room for the agent's body, as opposed to by the world itself.</summary>
    private const byte Margin = NavGrid.Closed - 1;

    private readonly NavGeometry geometry;
    private readonly NavSettings settings;
    private readonly Vector3 origin;
    private readonly float cellSize;
    private readonly int columns;
    private readonly int rows;
    private readonly HeightField ground;
    private readonly byte[] areas;

    private NavBaker(NavGeometry geometry, NavSettings settings)
    {
        this.geometry = geometry;
        this.settings = settings;

        var (low, high) = (new Vector2(float.MaxValue), new Vector2(float.MinValue));
        cellSize = settings.CellSize;
        foreach (var (field, corner) in geometry.Grounds)
        {
            (low, high) = (Vector2.Min(low, Level(corner)), Vector2.Max(high, Level(corner) + field.Size));
            // Cells that part the ground's own evenly follow its shape exactly.
            cellSize = field.CellSize / MathF.Ceiling(field.CellSize / settings.CellSize);
        }
        foreach (var (_, _, corners) in geometry.Surfaces)
        {
            foreach (var corner in corners)
            {
                (low, high) = (Vector2.Min(low, Level(corner)), Vector2.Max(high, Level(corner)));
            }
        }
        var size = Vector2.Max(high - low, Vector2.Zero);
        origin = new Vector3(low.X, 0, low.Y);
        columns = Math.Max(1, (int)MathF.Ceiling((size.X / cellSize) - 0.01f));
        rows = Math.Max(1, (int)MathF.Ceiling((size.Y / cellSize) - 0.01f));
        ground = new HeightField(columns + 1, rows + 1, cellSize);
        areas = new byte[columns * rows];
    }

    /// <returns>Null where there is no ground at all.</returns>
    public static NavMesh? Bake(NavGeometry geometry, NavSettings settings)
    {
        if (geometry.Grounds.Count + geometry.Surfaces.Count == 0) { return null; }

        var baker = new NavBaker(geometry, settings);
        baker.LayGround();
        baker.LaySurfaces();
        baker.CloseSlopes();
        baker.CloseSolids();
        baker.LeaveRoomForTheBody();
        return new NavMesh(baker.origin, baker.ground, baker.areas, settings);
    }

    private static Vector2 Level(Vector3 point) => new(point.X, point.Z);

    /// <summary>Corners of cells without any ground below get no number, which makes the cells too steep for anybody.</summary>
    private void LayGround()
    {
        Array.Fill(ground.Heights, float.NaN);
        foreach (var (field, corner) in geometry.Grounds)
        {
            var (offsetX, offsetZ) = (origin.X - corner.X, origin.Z - corner.Z);
            var (endX, endZ) = (field.Size.X + 0.001f, field.Size.Y + 0.001f);
            for (int row = 0; row <= rows; row++)
            {
                float z = offsetZ + (row * cellSize);
                if (z < -0.001f || z > endZ) { continue; }
                for (int column = 0; column <= columns; column++)
                {
                    float x = offsetX + (column * cellSize);
                    if (x < -0.001f || x > endX) { continue; }
                    Raise(column, row, corner.Y + field.HeightAt(x, z));
                }
            }
        }
    }

    private void LaySurfaces()
    {
        foreach (var (_, isAbove, corners) in geometry.Surfaces)
        {
            if (isAbove) { continue; }
            for (int i = 0; i < corners.Length; i += 3)
            {
                var triangle = new GridTriangle(corners[i] - origin, corners[i + 1] - origin, corners[i + 2] - origin, cellSize);
                if (triangle.Facing <= 0) { continue; }
                for (int row = triangle.LowRow; row <= Math.Min(rows, triangle.HighRow + 1); row++)
                {
                    for (int column = triangle.LowColumn; column <= Math.Min(columns, triangle.HighColumn + 1); column++)
                    {
                        if (triangle.Covers(column, row, 0.001f)) { Raise(column, row, triangle.HeightAt(column, row)); }
                    }
                }
            }
        }

        // Only now is it known what lies highest.
        foreach (var (area, _, corners) in geometry.Surfaces)
        {
            for (int i = 0; i < corners.Length; i += 3)
            {
                var triangle = new GridTriangle(corners[i] - origin, corners[i + 1] - origin, corners[i + 2] - origin, cellSize);
                if (triangle.Facing <= 0) { continue; }
                for (int row = triangle.LowRow; row <= Math.Min(rows - 1, triangle.HighRow); row++)
                {
                    for (int column = triangle.LowColumn; column <= Math.Min(columns - 1, triangle.HighColumn); column++)
                    {
                        var (x, z) = (column + 0.5f, row + 0.5f);
                        if (triangle.Covers(x, z, 0.001f) && triangle.HeightAt(x, z) >= ground.HeightAt(x * cellSize, z * cellSize) - 0.01f)
                        {
                            areas[(row * columns) + column] = area;
                        }
                    }
                }
            }
        }
    }

    private void Raise(int column, int row, float height)
    {
        ref float current = ref ground[column, row];
        if (!(current >= height)) { current = height; }
    }

    private void CloseSlopes()
    {
        float steepest = MathF.Tan(Math.Clamp(settings.MaxSlope, 0, 89.9f) * Angles.ToRadians) * cellSize;
        float limit = steepest * steepest;
        var heights = ground.Heights;
        for (int row = 0; row < rows; row++)
        {
            for (int column = 0; column < columns; column++)
            {
                int corner = (row * (columns + 1)) + column;
                float low = heights[corner], right = heights[corner + 1];
                float forward = heights[corner + columns + 1], high = heights[corner + columns + 2];
                float first = Square(right - low) + Square(high - right);
                float second = Square(forward - low) + Square(high - forward);
                bool isGentle = first <= limit && second <= limit;
                bool isEdge = row == 0 || column == 0 || row == rows - 1 || column == columns - 1;
                if (!isGentle || isEdge) { areas[(row * columns) + column] = NavGrid.Closed; }
            }
        }
    }

    private static float Square(float value) => value * value;

    /// <summary>
    /// Closes the cells where a solid's skin cuts through the room of a body, and those inside of solids: where more of
    /// the skin above faces up than down.
    /// </summary>
    private void CloseSolids()
    {
        if (geometry.Solids.Count == 0) { return; }
        int[] above = new int[areas.Length];
        // What is closed stays closed, and what is above adds up, whichever solid comes first.
        Parallel.ForEach(geometry.Solids, cornersOf =>
        {
            var corners = cornersOf();
            for (int i = 0; i < corners.Length; i += 3)
            {
                var triangle = new GridTriangle(corners[i] - origin, corners[i + 1] - origin, corners[i + 2] - origin, cellSize);
                for (int row = triangle.LowRow; row <= Math.Min(rows - 1, triangle.HighRow); row++)
                {
                    for (int column = triangle.LowColumn; column <= Math.Min(columns - 1, triangle.HighColumn); column++)
                    {
                        CloseSolid(triangle, column, row, ref above[(row * columns) + column]);
                    }
                }
            }
        });
        for (int cell = 0; cell < areas.Length; cell++)
        {
            if (above[cell] > 0) { areas[cell] = NavGrid.Closed; }
        }
    }

    private void CloseSolid(in GridTriangle triangle, int column, int row, ref int above)
    {
        ref byte area = ref areas[(row * columns) + column];
        if (area == NavGrid.Closed || !triangle.Touches(column, row)) { return; }

        // A little off the middle, where the edges of neat shapes run.
        var (x, z) = (column + 0.513f, row + 0.507f);
        float floor = ground.HeightAt(x * cellSize, z * cellSize) + settings.StepHeight;
        float ceiling = floor - settings.StepHeight + settings.AgentHeight;
        var (lowest, highest) = triangle.HeightsOver(column, row);
        if (highest > floor && lowest < ceiling) { area = NavGrid.Closed; }
        else if (triangle.Facing != 0 && triangle.Covers(x, z, 0) && triangle.HeightAt(x, z) > floor) { Interlocked.Add(ref above, triangle.Facing); }
    }

    private void LeaveRoomForTheBody()
    {
        float radius = settings.AgentRadius / cellSize;
        int reach = (int)MathF.Ceiling(radius);
        var disc = new List<int>();
        for (int z = -reach; z <= reach; z++)
        {
            for (int x = -reach; x <= reach; x++)
            {
                // From a cell's middle to the nearest side of the closed one.
                var gap = new Vector2(Math.Max(0, Math.Abs(x) - 0.5f), Math.Max(0, Math.Abs(z) - 0.5f));
                if (gap.Length() < radius) { disc.Add((z * columns) + x); }
            }
        }

        for (int row = 0; row < rows; row++)
        {
            for (int column = 0; column < columns; column++)
            {
                int cell = (row * columns) + column;
                if (areas[cell] != NavGrid.Closed || !IsOnRim(column, row)) { continue; }
                bool isInside = row >= reach && column >= reach && row < rows - reach && column < columns - reach;
                foreach (int offset in disc)
                {
                    int near = cell + offset;
                    // Next to the edge a row's end leads into the next row, whose first cells are closed anyway.
                    if (!isInside && (near < 0 || near >= areas.Length)) { continue; }
                    if (areas[near] != NavGrid.Closed) { areas[near] = Margin; }
                }
            }
        }
        areas.AsSpan().Replace(Margin, NavGrid.Closed);
    }

    private bool IsOnRim(int column, int row)
    {
        int cell = (row * columns) + column;
        return (column > 0 && areas[cell - 1] != NavGrid.Closed) || (column < columns - 1 && areas[cell + 1] != NavGrid.Closed)
            || (row > 0 && areas[cell - columns] != NavGrid.Closed) || (row < rows - 1 && areas[cell + columns] != NavGrid.Closed);
    }
}
