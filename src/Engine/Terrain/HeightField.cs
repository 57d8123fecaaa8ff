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
