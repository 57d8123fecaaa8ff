namespace Shoalkin.Desktop.Drawing;

/// <summary>Occlusion culling by the ground. Tells what hills and walls hide, by how high the ground stands everywhere in squares of a few cells.</summary>
internal sealed class TerrainOcclusion
{
    /// <summary>Cells along the side of a square.</summary>
    private const int Cells = 4;

    /// <summary>
    /// Squares along the side of the widest box that is looked for. Hills may hide the rim of a wider one, such as that around
    /// all corals of a kind, and not the valley in its middle.
    /// </summary>
    private const int Widest = 8;

    private readonly float[] floors;
    private readonly int columns;
    private readonly int rows;
    private readonly float side;

    public TerrainOcclusion(HeightField field)
    {
        columns = (field.Columns - 1) / Cells;
        rows = (field.Rows - 1) / Cells;
        side = Cells * field.CellSize;
        floors = new float[columns * rows];
        for (int i = 0; i < floors.Length; i++)
        {
            var (column, row) = (i % columns * Cells, i / columns * Cells);
            floors[i] = float.MaxValue;
            for (int z = row; z <= row + Cells; z++)
            {
                foreach (float height in field.Heights.AsSpan((z * field.Columns) + column, Cells + 1)) { floors[i] = MathF.Min(floors[i], height); }
            }
        }
    }

    /// <summary>Whether the ground hides a box, which is so if the eye is outside and does not see the rim of its top.</summary>
    /// <param name="eye">As the box, seen from the low corner of the ground.</param>
    public bool Hides(Vector3 eye, in Bounds bounds)
    {
        var (min, max) = (bounds.Min, bounds.Max);
        int steps = Math.Max(1, (int)MathF.Ceiling(MathF.Max(max.X - min.X, max.Z - min.Z) / side));
        bool isWithin = eye.X >= min.X && eye.X <= max.X && eye.Z >= min.Z && eye.Z <= max.Z;
        if (isWithin || steps > Widest) { return false; }
        for (int i = 0; i < steps; i++)
        {
            var there = Vector3.Lerp(min, max, i / (float)steps);
            var back = Vector3.Lerp(max, min, i / (float)steps);
            if (!Hides(eye, new Vector3(there.X, max.Y, min.Z)) || !Hides(eye, new Vector3(max.X, max.Y, there.Z))
                || !Hides(eye, new Vector3(back.X, max.Y, max.Z)) || !Hides(eye, new Vector3(min.X, max.Y, back.Z))) { return false; }
        }
        return true;
    }

    private bool Hides(Vector3 eye, Vector3 place)
    {
        var way = place - eye;
        float squares = MathF.Max(MathF.Abs(way.X), MathF.Abs(way.Z)) / side;
        for (int i = 1; i < squares; i++)
        {
            var passed = eye + (way * (i / squares));
            var (column, row) = ((int)MathF.Floor(passed.X / side), (int)MathF.Floor(passed.Z / side));
            if (column >= 0 && column < columns && row >= 0 && row < rows && floors[(row * columns) + column] > passed.Y) { return true; }
        }
        return false;
    }
}
