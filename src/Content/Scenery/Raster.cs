using Shoalkin.Engine.Graphics;

namespace Shoalkin.Content;

/// <summary>A picture that is drawn triangle by triangle, with what is near before what is far.</summary>
internal sealed class Raster(int width, int height)
{
    /// <summary>The colour of a place in a triangle; nothing is drawn where it is see-through.</summary>
    /// <param name="corners">Numbers of the triangle's corners.</param>
    /// <param name="shares">How near the place is to each of them.</param>
    public delegate Color Paint(ReadOnlySpan<int> corners, Vector3 shares);

    private readonly float[] depths = EmptyDepths(new float[width * height]);

    public int Width => width;

    public int Height => height;

    public Color[] Colors { get; } = new Color[width * height];

    public void Clear()
    {
        Array.Clear(Colors);
        EmptyDepths(depths);
    }

    public bool IsDrawn(int point) => depths[point] < float.MaxValue;

    /// <param name="seen">Where each corner is on the picture, from its top left, and how far away.</param>
    /// <param name="isTwoSided">Draws also those that go round the wrong way.</param>
    public void Draw(Vector3[] seen, ReadOnlySpan<int> triangles, bool isTwoSided, Paint paint)
    {
        for (int i = 0; i < triangles.Length; i += 3) { Fill(seen, triangles.Slice(i, 3), isTwoSided, paint); }
    }

    private void Fill(Vector3[] seen, ReadOnlySpan<int> corners, bool isTwoSided, Paint paint)
    {
        var (a, b, c) = (seen[corners[0]], seen[corners[1]], seen[corners[2]]);
        float area = ((b.X - a.X) * (c.Y - a.Y)) - ((c.X - a.X) * (b.Y - a.Y));
        // The picture's y runs down, so what goes round clockwise has a positive area.
        if (isTwoSided ? area == 0 : area <= 0) { return; }
        int left = Math.Max((int)MathF.Min(a.X, MathF.Min(b.X, c.X)), 0);
        int right = Math.Min((int)MathF.Max(a.X, MathF.Max(b.X, c.X)), width - 1);
        int top = Math.Max((int)MathF.Min(a.Y, MathF.Min(b.Y, c.Y)), 0);
        int bottom = Math.Min((int)MathF.Max(a.Y, MathF.Max(b.Y, c.Y)), height - 1);
        for (int y = top; y <= bottom; y++)
        {
            for (int x = left; x <= right; x++)
            {
                var (px, py) = (x + 0.5f, y + 0.5f);
                float second = (((px - a.X) * (c.Y - a.Y)) - ((c.X - a.X) * (py - a.Y))) / area;
                float third = (((b.X - a.X) * (py - a.Y)) - ((px - a.X) * (b.Y - a.Y))) / area;
                float first = 1 - second - third;
                if (first < 0 || second < 0 || third < 0) { continue; }

                int point = (y * width) + x;
                float depth = (a.Z * first) + (b.Z * second) + (c.Z * third);
                if (depth >= depths[point]) { continue; }
                var color = paint(corners, new Vector3(first, second, third));
                if (color.A <= 0) { continue; }
                depths[point] = depth;
                Colors[point] = color;
            }
        }
    }

    private static float[] EmptyDepths(float[] depths)
    {
        Array.Fill(depths, float.MaxValue);
        return depths;
    }
}
