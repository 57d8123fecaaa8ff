using System.Threading.Tasks;

namespace Shoalkin.Engine.Interface;

/// <summary>
/// A shape within a rectangle, to be kept as distances instead of colours: so it stays sharp at every size, and can get
/// outlines, soft edges and shadows while it is drawn.
/// </summary>
public sealed class DistanceField(Shape shape, Rect bounds, float texelsPerUnit)
{
    /// <summary>Texels around the bounds: one more than distances reach, so that what is drawn up to the end does not blend with its neighbour.</summary>
    internal const int Rim = FieldAtlas.Spread + 1;

    private static readonly ParallelOptions all = new();
    private static readonly ParallelOptions alone = new() { MaxDegreeOfParallelism = 1 };

    private byte[]? measured;

    public Shape Shape { get; } = shape;

    public Rect Bounds { get; } = bounds;

    public float TexelsPerUnit { get; } = texelsPerUnit;

    /// <summary>How far from the edge distances are known, in the shape's units.</summary>
    public float Reach => FieldAtlas.Spread / TexelsPerUnit;

    internal int Width => (int)MathF.Ceiling(Bounds.Width * TexelsPerUnit) + (2 * Rim);

    internal int Height => (int)MathF.Ceiling(Bounds.Height * TexelsPerUnit) + (2 * Rim);

    /// <summary>Measures it ahead of time, on any thread.</summary>
    public void Prepare() => measured ??= MeasureRows(alone);

    /// <summary>All texels, row by row. Whoever waits for them has all processors measure.</summary>
    internal byte[] Measure() => measured ??= MeasureRows(all);

    private byte[] MeasureRows(ParallelOptions processors)
    {
        byte[] texels = new byte[Width * Height];
        Parallel.For(0, Height, processors, row => MeasureRow(texels, row));
        return texels;
    }

    private void MeasureRow(byte[] texels, int row)
    {
        int width = Width;
        for (int column = 0; column < width; column++)
        {
            var texel = new Vector2(column + 0.5f - Rim, row + 0.5f - Rim);
            float distance = Shape.Distance(Bounds.Min + (texel / TexelsPerUnit)) * TexelsPerUnit;
            texels[(row * width) + column] = (byte)Math.Clamp(128 - (distance * 127.5f / FieldAtlas.Spread), 0, 255);
        }
    }
}
