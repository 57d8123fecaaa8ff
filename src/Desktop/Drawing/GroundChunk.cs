using System.Runtime.InteropServices;
using Raylib_cs;

namespace Shoalkin.Desktop.Drawing;

/// <summary>A corner of the ground as ground.vert reads it.</summary>
[StructLayout(LayoutKind.Sequential)]
internal struct GroundVertex
{
    public Vector3 Position;
    public Vector3 Normal;
    public FourBytes Cover;
    public float Openness;
}

/// <summary>A square piece of the seabed on the card.</summary>
internal sealed unsafe class GroundChunk : IDisposable
{
    /// <summary>Cells along a side.</summary>
    public const int Cells = 16;

    private readonly uint array = Rlgl.LoadVertexArray();
    private readonly uint vertices;

    /// <summary>
    /// Metres that the first simpler shape may stand above the ground, and half of what the next one may: more, and it would
    /// come out of the rocks that cover it.
    /// </summary>
    private const float MostRise = 2.5f;

    /// <summary>The finest first. Each joins twice as many cells along a side as the one before.</summary>
    private readonly Shape[] shapes;

    private readonly record struct Shape(uint Indices, int Count);

    public GroundChunk(Terrain terrain, int firstColumn, int firstRow)
    {
        var field = terrain.Field;
        int columns = Math.Min(Cells, field.Columns - 1 - firstColumn) + 1;
        int rows = Math.Min(Cells, field.Rows - 1 - firstRow) + 1;
        var corners = new GroundVertex[columns * rows];
        for (int row = 0; row < rows; row++)
        {
            for (int column = 0; column < columns; column++)
            {
                corners[(row * columns) + column] = VertexAt(terrain, firstColumn + column, firstRow + row);
            }
        }

        Rlgl.EnableVertexArray(array);
        fixed (GroundVertex* first = corners) { vertices = Rlgl.LoadVertexBuffer(first, corners.Length * sizeof(GroundVertex), false); }
        Rlgl.SetVertexAttribute(0, 3, Rlgl.FLOAT, false, sizeof(GroundVertex), 0);
        Rlgl.SetVertexAttribute(1, 3, Rlgl.FLOAT, false, sizeof(GroundVertex), (int)Marshal.OffsetOf<GroundVertex>(nameof(GroundVertex.Normal)));
        Rlgl.SetVertexAttribute(2, 4, Rlgl.UNSIGNED_BYTE, true, sizeof(GroundVertex), (int)Marshal.OffsetOf<GroundVertex>(nameof(GroundVertex.Cover)));
        Rlgl.SetVertexAttribute(3, 1, Rlgl.FLOAT, false, sizeof(GroundVertex), (int)Marshal.OffsetOf<GroundVertex>(nameof(GroundVertex.Openness)));
        for (uint i = 0; i < 4; i++)
        {
            Rlgl.EnableVertexAttribute(i);
        }
        shapes = [Load(Triangles(columns, rows)), default, default];
        for (int i = 1; i < shapes.Length; i++)
        {
            int step = 1 << i;
            bool isWhole = (columns - 1) % step == 0 && (rows - 1) % step == 0;
            shapes[i] = isWhole && HighestRise(corners, columns, step) < MostRise * i ? Load(CoarseTriangles(columns, rows, step)) : shapes[i - 1];
        }
        Rlgl.DisableVertexArray();
    }

    /// <summary>Draws the chunk and returns the number of its triangles.</summary>
    /// <param name="coarseness">0 for all there is, 2 for the simplest shape.</param>
    public int Draw(int coarseness)
    {
        var shape = shapes[coarseness];
        Rlgl.EnableVertexArray(array);
        Rlgl.EnableVertexBufferElement(shape.Indices);
        Rlgl.DrawVertexArrayElements(0, shape.Count, null);
        return shape.Count / 3;
    }

    public void Dispose()
    {
        Rlgl.UnloadVertexArray(array);
        Rlgl.UnloadVertexBuffer(vertices);
        for (int i = 0; i < shapes.Length; i++)
        {
            if (i == 0 || shapes[i] != shapes[i - 1]) { Rlgl.UnloadVertexBuffer(shapes[i].Indices); }
        }
    }

    private static Shape Load(ushort[] triangles)
    {
        fixed (ushort* first = triangles) { return new Shape(Rlgl.LoadVertexBufferElement(first, triangles.Length * sizeof(ushort), false), triangles.Length); }
    }

    private static GroundVertex VertexAt(Terrain terrain, int column, int row)
    {
        var field = terrain.Field;
        float left = field[Math.Max(column - 1, 0), row], right = field[Math.Min(column + 1, field.Columns - 1), row];
        float near = field[column, Math.Max(row - 1, 0)], far = field[column, Math.Min(row + 1, field.Rows - 1)];
        return new GroundVertex
        {
            Position = new Vector3(column * field.CellSize, field[column, row], row * field.CellSize),
            Normal = Vector3.Normalize(new Vector3(left - right, 2 * field.CellSize, near - far)),
            Cover = CoverAt(terrain, column / (field.Columns - 1f), row / (field.Rows - 1f)),
            Openness = OpennessAt(field, column, row),
        };
    }

    private static FourBytes CoverAt(Terrain terrain, float x, float z)
    {
        if (terrain.Cover is not { } cover) { return new FourBytes(255, 0, 0, 0); }
        return FourBytes.From(cover[(int)MathF.Round(x * (cover.Width - 1)), (int)MathF.Round(z * (cover.Height - 1))]);
    }

    /// <summary>Hollows are darker: the more the ground around stands above a place, the less light comes in.</summary>
    private static float OpennessAt(HeightField field, int column, int row)
    {
        float rise = 0;
        float height = field[column, row];
        for (int reach = 1; reach <= 4; reach *= 2)
        {
            float around = 0;
            for (int i = 0; i < 4; i++)
            {
                var (x, z) = i switch { 0 => (reach, 0), 1 => (-reach, 0), 2 => (0, reach), _ => (0, -reach) };
                around += field[Math.Clamp(column + x, 0, field.Columns - 1), Math.Clamp(row + z, 0, field.Rows - 1)];
            }
            rise += ((around / 4) - height) / (reach * field.CellSize);
        }
        return Math.Clamp(1 - (rise * 0.8f), 0.35f, 1.25f);
    }

    /// <summary>How far squares of several cells stand above what they leave out.</summary>
    private static float HighestRise(GroundVertex[] corners, int columns, int step)
    {
        float highest = 0;
        for (int i = 0; i < corners.Length; i++)
        {
            var (row, column) = (i / columns, i % columns);
            int low = ((row - (row % step)) * columns) + column - (column % step);
            int right = column % step == 0 ? 0 : step, far = row % step == 0 ? 0 : step * columns;
            float near = float.Lerp(corners[low].Position.Y, corners[low + right].Position.Y, column % step / (float)step);
            float beyond = float.Lerp(corners[low + far].Position.Y, corners[low + far + right].Position.Y, column % step / (float)step);
            highest = MathF.Max(highest, float.Lerp(near, beyond, row % step / (float)step) - corners[i].Position.Y);
        }
        return highest;
    }

    /// <summary>Each cell is split from its low corner to its high one, as everywhere in the game.</summary>
    private static ushort[] Triangles(int columns, int rows)
    {
        var triangles = new List<ushort>();
        for (int row = 0; row < rows - 1; row++)
        {
            for (int column = 0; column < columns - 1; column++)
            {
                int low = (row * columns) + column;
                int high = low + columns + 1;
                triangles.AddRange([(ushort)low, (ushort)(low + columns), (ushort)high, (ushort)low, (ushort)high, (ushort)(low + 1)]);
            }
        }
        return [.. triangles];
    }

    /// <summary>Squares of several cells, but for the corners at the chunk's border, which the neighbour may show all of.</summary>
    /// <param name="step">Cells along the side of a square, an even number.</param>
    private static ushort[] CoarseTriangles(int columns, int rows, int step)
    {
        var triangles = new List<ushort>();
        var rim = new List<int>();
        for (int row = 0; row < rows - 1; row += step)
        {
            for (int column = 0; column < columns - 1; column += step)
            {
                int low = (row * columns) + column;
                int far = low + (columns * step);
                // Clockwise around the square, seen from above.
                rim.Clear();
                AddSide(low, columns, column == 0);
                AddSide(far, 1, row == rows - 1 - step);
                AddSide(far + step, -columns, column == columns - 1 - step);
                AddSide(low + step, -1, row == 0);

                if (rim.Count == 4) { triangles.AddRange([(ushort)low, (ushort)far, (ushort)(far + step), (ushort)low, (ushort)(far + step), (ushort)(low + step)]); }
                else
                {
                    int middle = low + ((columns + 1) * step / 2);
                    for (int i = 0; i < rim.Count; i++)
                    {
                        triangles.AddRange([(ushort)middle, (ushort)rim[i], (ushort)rim[(i + 1) % rim.Count]]);
                    }
                }
            }
        }
        return [.. triangles];

        void AddSide(int corner, int way, bool isBorder)
        {
            for (int i = 0; i < (isBorder ? step : 1); i++) { rim.Add(corner + (way * i)); }
        }
    }
}
