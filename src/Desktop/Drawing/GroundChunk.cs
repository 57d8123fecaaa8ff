using System.Runtime.InteropServices;
using Raylib_cs;
using Shoalkin.Engine.Graphics;
using Color = Shoalkin.Engine.Color;

namespace Shoalkin.Desktop.Drawing;

/// <summary>A corner of the ground as ground.vert reads it.</summary>
[StructLayout(LayoutKind.Sequential)]
internal struct GroundVertex
{
    public Vector3 Position;
    public Vector3 Normal;
    public FourBytes Cover;
    public FourBytes TintAndOpenness;
}

/// <summary>A square piece of the seabed on the card.</summary>
internal sealed unsafe class GroundChunk : IDisposable
{
    /// <summary>Cells along a side.</summary>
    public const int Cells = 16;

    /// <summary>The light on a hilltop, compared with that on a plain.</summary>
    private const float MostOpen = 1.25f;

    /// <summary>Metres beyond which the water hides the finer shape of the ground.</summary>
    private const float DetailRange = 30;

    /// <summary>The share of the sight beyond which hardly more than hills and hollows is left of it.</summary>
    private const float ShapeRange = 0.4f;

    /// <summary>
    /// Metres that the first simpler shape may stand above the ground, and half of what the next one may: more, and it would
    /// come out of the rocks that cover it.
    /// </summary>
    private const float MostRise = 2.5f;

    private readonly uint array = Rlgl.LoadVertexArray();
    private readonly uint vertices;
    private readonly int columns;
    private readonly int rows;

    /// <summary>Cells along the side of the squares that it may be drawn in: near, farther away and in the distance.</summary>
    private readonly int[] steps = [1, 1, 1];

    public GroundChunk(Terrain terrain, int firstColumn, int firstRow)
    {
        var field = terrain.Field;
        columns = Math.Min(Cells, field.Columns - 1 - firstColumn) + 1;
        rows = Math.Min(Cells, field.Rows - 1 - firstRow) + 1;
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
        Rlgl.SetVertexAttribute(3, 4, Rlgl.UNSIGNED_BYTE, true, sizeof(GroundVertex), (int)Marshal.OffsetOf<GroundVertex>(nameof(GroundVertex.TintAndOpenness)));
        for (uint i = 0; i < 4; i++)
        {
            Rlgl.EnableVertexAttribute(i);
        }
        Rlgl.DisableVertexArray();

        for (int i = 1; i < steps.Length; i++)
        {
            steps[i] = CanJoin(corners, 1 << i, MostRise * i) ? 1 << i : steps[i - 1];
        }
    }

    /// <summary>Cells along the side of the squares that it is drawn in.</summary>
    public int Step { get; private set; } = 1;

    /// <summary>Joins the cells that nobody tells apart from a distance.</summary>
    public void Adapt(float distance, float sight) => Step = steps[distance <= DetailRange ? 0 : distance <= ShapeRange * sight ? 1 : 2];

    /// <param name="left">The neighbours, where there are any.</param>
    public GroundIndices NetBetween(GroundChunk? left, GroundChunk? right, GroundChunk? near, GroundChunk? far)
    {
        return new GroundIndices(columns, rows, Step, StepTo(left), StepTo(right), StepTo(near), StepTo(far));

        int StepTo(GroundChunk? neighbour) => Math.Max(Step, neighbour?.Step ?? 1);
    }

    public void Draw(uint indices, int count)
    {
        Rlgl.EnableVertexArray(array);
        Rlgl.EnableVertexBufferElement(indices);
        Rlgl.DrawVertexArrayElements(0, count, null);
    }

    public void Dispose()
    {
        Rlgl.UnloadVertexArray(array);
        Rlgl.UnloadVertexBuffer(vertices);
    }

    private static GroundVertex VertexAt(Terrain terrain, int column, int row)
    {
        var field = terrain.Field;
        var (x, z) = (column / (field.Columns - 1f), row / (field.Rows - 1f));
        float left = field[Math.Max(column - 1, 0), row], right = field[Math.Min(column + 1, field.Columns - 1), row];
        float near = field[column, Math.Max(row - 1, 0)], far = field[column, Math.Min(row + 1, field.Rows - 1)];
        return new GroundVertex
        {
            Position = new Vector3(column * field.CellSize, field[column, row], row * field.CellSize),
            Normal = Vector3.Normalize(new Vector3(left - right, 2 * field.CellSize, near - far)),
            Cover = ColorAt(terrain.Cover, x, z) ?? new Color(1, 0, 0, 0),
            TintAndOpenness = (ColorAt(terrain.Tint, x, z) ?? Color.White) with { A = OpennessAt(field, column, row) / MostOpen },
        };
    }

    private static Color? ColorAt(Texture? picture, float x, float z) =>
        picture?[(int)MathF.Round(x * (picture.Width - 1)), (int)MathF.Round(z * (picture.Height - 1))];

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
        return Math.Clamp(1 - (rise * 0.8f), 0.35f, MostOpen);
    }

    private bool CanJoin(GroundVertex[] corners, int step, float mostRise) =>
        (columns - 1) % step == 0 && (rows - 1) % step == 0 && HighestRise(corners, step) < mostRise;

    /// <summary>How far squares of several cells stand above what they leave out.</summary>
    private float HighestRise(GroundVertex[] corners, int step)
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
}
