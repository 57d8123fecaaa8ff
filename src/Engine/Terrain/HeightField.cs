namespace Shoalkin.Engine;

/// <summary>
/// Heights over a square grid, the shape of a seabed. Each cell is two triangles that meet along the line from its
/// low corner (least x and z) to its high corner, and everything that asks for the ground sees those triangles.
/// </summary>
public sealed class HeightField
{
    public HeightField(int columns, int rows, float cellSize)
    {
        Columns = columns;
        Rows = rows;
        CellSize = cellSize;
        Heights = new float[columns * rows];
    }

    /// <summary>Number of height points along x.</summary>
    public int Columns { get; }

    /// <summary>Number of height points along z.</summary>
    public int Rows { get; }

    public float CellSize { get; }

    /// <summary>Row by row, each along x.</summary>
    public float[] Heights { get; }

    public Vector2 Size => new((Columns - 1) * CellSize, (Rows - 1) * CellSize);

    public ref float this[int column, int row] => ref Heights[(row * Columns) + column];

    /// <summary>Height of the ground at a place measured from the field's low corner; outside, that of the nearest edge.</summary>
    public float HeightAt(float x, float z)
    {
        var (corner, alongX, alongZ) = Locate(x, z, out float u, out float v);
        return corner + (u * alongX) + (v * alongZ);
    }

    /// <summary>The way straight up from the ground.</summary>
    public Vector3 NormalAt(float x, float z)
    {
        var (_, alongX, alongZ) = Locate(x, z, out _, out _);
        return Vector3.Normalize(new Vector3(-alongX, CellSize, -alongZ));
    }

    public (float Lowest, float Highest) FindRange()
    {
        float lowest = float.MaxValue, highest = float.MinValue;
        foreach (float height in Heights)
        {
            lowest = Math.Min(lowest, height);
            highest = Math.Max(highest, height);
        }
        return (lowest, highest);
    }

    /// <summary>
    /// Where a ray comes to the ground from above. It is followed from line to line between the triangles and its height
    /// over the ground is taken once at each, so that there is no gap to slip through.
    /// </summary>
    /// <param name="range">The heights between which there is ground to meet.</param>
    internal bool TryMeetRay(Vector3 origin, Vector3 direction, float length, (float Lowest, float Highest) range, out float distance)
    {
        // A ray that starts on the ground counts as above it in spite of rounding.
        const float OnGround = -1e-3f;

        distance = 0;
        float at = 0, end = length;
        if (!Clip(origin.X, direction.X, 0, Size.X, ref at, ref end)
            || !Clip(origin.Z, direction.Z, 0, Size.Y, ref at, ref end)
            || !Clip(origin.Y, direction.Y, range.Lowest + OnGround, range.Highest - OnGround, ref at, ref end)) { return false; }

        // The lines lie at whole numbers of cells along x, along z and, for the slanting ones, along x - z.
        var place = new Vector3(origin.X, origin.Z, origin.X - origin.Z) / CellSize;
        var pace = new Vector3(direction.X, direction.Z, direction.X - direction.Z) / CellSize;
        var step = new Vector3(MathF.Sign(pace.X), MathF.Sign(pace.Y), MathF.Sign(pace.Z));
        var line = NextLine(place + (pace * at), step);

        float above = Above(origin + (direction * at));
        if (above is < 0 and >= OnGround) { above = 0; }
        while (at < end)
        {
            var passing = Vector3.Abs((line - place) / pace);
            float next = MathF.Min(passing.X, MathF.Min(passing.Y, passing.Z));
            if (next >= end) { next = end; }
            else if (next == passing.X) { line.X += step.X; }
            else if (next == passing.Y) { line.Y += step.Y; }
            else { line.Z += step.Z; }

            float nextAbove = Above(origin + (direction * next));
            if (above >= 0 && nextAbove < 0)
            {
                distance = at + ((next - at) * above / (above - nextAbove));
                return true;
            }
            at = next;
            above = nextAbove;
        }
        return false;
    }

    private float Above(Vector3 point) => point.Y - HeightAt(point.X, point.Z);

    /// <summary>Cuts a ray to its part between two limits.</summary>
    private static bool Clip(float start, float pace, float low, float high, ref float from, ref float to)
    {
        if (pace == 0) { return start >= low && start <= high; }
        float first = (low - start) / pace, last = (high - start) / pace;
        from = MathF.Max(from, MathF.Min(first, last));
        to = MathF.Min(to, MathF.Max(first, last));
        return from <= to;
    }

    /// <summary>The whole number that comes next on the way; never, without a way.</summary>
    private static Vector3 NextLine(Vector3 place, Vector3 step)
    {
        return new Vector3(NextLine(place.X, step.X), NextLine(place.Y, step.Y), NextLine(place.Z, step.Z));

        static float NextLine(float place, float step) =>
            step > 0 ? MathF.Floor(place) + 1 : step < 0 ? MathF.Ceiling(place) - 1 : float.PositiveInfinity;
    }

    /// <summary>Adds the triangles that may reach into a box to the list, moved to where the field lies.</summary>
    internal void FindTriangles(Vector3 corner, Vector3 min, Vector3 max, List<Triangle> found)
    {
        int firstColumn = Cell(min.X - corner.X, Columns), lastColumn = Cell(max.X - corner.X, Columns);
        int firstRow = Cell(min.Z - corner.Z, Rows), lastRow = Cell(max.Z - corner.Z, Rows);
        for (int row = firstRow; row <= lastRow; row++)
        {
            for (int column = firstColumn; column <= lastColumn; column++)
            {
                float low = this[column, row], right = this[column + 1, row];
                float front = this[column, row + 1], high = this[column + 1, row + 1];
                float top = corner.Y + MathF.Max(MathF.Max(low, right), MathF.Max(front, high));
                float bottom = corner.Y + MathF.Min(MathF.Min(low, right), MathF.Min(front, high));
                if (top < min.Y || bottom > max.Y) { continue; }

                var place = corner + new Vector3(column * CellSize, 0, row * CellSize);
                var lowCorner = place + new Vector3(0, low, 0);
                var highCorner = place + new Vector3(CellSize, high, CellSize);
                found.Add(new Triangle(lowCorner, highCorner, place + new Vector3(CellSize, right, 0)));
                found.Add(new Triangle(lowCorner, place + new Vector3(0, front, CellSize), highCorner));
            }
        }
    }

    private int Cell(float place, int points) => (int)Math.Clamp(place / CellSize, 0, points - 2);

    private (float Corner, float AlongX, float AlongZ) Locate(float x, float z, out float u, out float v)
    {
        float column = Math.Clamp(x / CellSize, 0, Columns - 1);
        float row = Math.Clamp(z / CellSize, 0, Rows - 1);
        int c = Math.Min((int)column, Columns - 2);
        int r = Math.Min((int)row, Rows - 2);
        u = column - c;
        v = row - r;
        float low = this[c, r];
        float high = this[c + 1, r + 1];
        return u >= v
            ? (low, this[c + 1, r] - low, high - this[c + 1, r])
            : (low, high - this[c, r + 1], this[c, r + 1] - low);
    }
}
