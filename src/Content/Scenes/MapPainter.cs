using Shoalkin.Engine.Graphics;

namespace Shoalkin.Content;

/// <summary>
/// Paints land as it is seen from high above, with all that stands on it: the pictures of the maps. It does so strip by strip,
/// since what it needs to know of each point takes five times as much memory as the picture.
/// </summary>
internal sealed class MapPainter
{
    public const int Size = 1024;

    /// <summary>Rows that are painted at once.</summary>
    private const int Strip = 128;

    /// <summary>A new world keeps the processors busy by itself.</summary>
    private static readonly TimeSpan patience = TimeSpan.FromSeconds(4);

    private readonly float reach;
    private readonly float pixelsPerMetre;

    // Of one row more than a strip has: the slope of its last row is measured there.
    private readonly float[] heights = new float[(Strip + 1) * Size];
    private readonly Color[] colors = new Color[(Strip + 1) * Size];

    private int firstRow;

    private MapPainter(float reach) => (this.reach, pixelsPerMetre) = (reach, Size / (reach * 2));

    private int EndRow => Math.Min(firstRow + Strip + 1, Size);

    /// <summary>Has a picture painted in the background once the world has begun, so that the map opens at once.</summary>
    public static void PaintSoon(Texture map) => BackgroundThreads.RunAfter(patience, () => _ = map.Pixels);

    /// <summary>Light falls from the north-west.</summary>
    /// <param name="reach">Metres from the middle to each edge of the picture.</param>
    /// <param name="relief">How much slopes are lit and shaded.</param>
    /// <param name="seenAs">What a colour becomes at its height.</param>
    /// <param name="lay">Lays the ground and all that stands on it, for each strip anew.</param>
    public static byte[] Paint(float reach, float relief, Func<float, Color, Color> seenAs, Action<MapPainter> lay)
    {
        byte[] pixels = new byte[Size * Size * 4];
        var painter = new MapPainter(reach);
        for (; painter.firstRow < Size; painter.firstRow += Strip)
        {
            lay(painter);
            painter.Develop(pixels, relief, seenAs);
        }
        return pixels;
    }

    /// <param name="groundAt">Height and colour of a place, east and north of the middle.</param>
    public void LayGround(Func<Vector2, (float Height, Color Color)> groundAt) => ParallelWork.For(firstRow, EndRow, row =>
    {
        for (int column = 0; column < Size; column++)
        {
            var place = (new Vector2(column + 0.5f, Size - row - 0.5f) / pixelsPerMetre) - new Vector2(reach);
            int point = PointAt(row, column);
            (heights[point], colors[point]) = groundAt(place);
        }
    });

    /// <summary>Whatever lies below the ground or another mesh is hidden by it.</summary>
    public void AddMesh(Vector3 place, Mesh mesh)
    {
        for (int i = 0; i < mesh.Triangles.Length; i += 3)
        {
            var (a, b, c) = (mesh.Triangles[i], mesh.Triangles[i + 1], mesh.Triangles[i + 2]);
            var color = Color.Lerp(Color.Lerp(mesh.Colors[a], mesh.Colors[b], 0.5f), mesh.Colors[c], 0.333f);
            Fill(OnPicture(place + mesh.Vertices[a]), OnPicture(place + mesh.Vertices[b]), OnPicture(place + mesh.Vertices[c]), color);
        }
    }

    /// <summary>Each copy of a plant is a dot of its mean colour.</summary>
    /// <param name="plant">Of any size.</param>
    /// <param name="copies">Where it grows.</param>
    /// <param name="radius">Metres that a copy of size 1 covers.</param>
    /// <param name="cover">How much of what is below a dot it hides, 0..1.</param>
    /// <param name="height">Of the middle of a dot above its foot. Round dots catch the light.</param>
    public void AddDots(Mesh plant, Matrix4x4[] copies, float radius, float cover, float height = 0)
    {
        var mean = Vector3.Zero;
        foreach (var color in plant.Colors) { mean += new Vector3(color.R, color.G, color.B) / plant.Colors.Length; }
        foreach (var copy in copies)
        {
            float size = new Vector3(copy.M11, copy.M12, copy.M13).Length();
            AddDot(OnPicture(copy.Translation), MathF.Max(size * radius * pixelsPerMetre, 0.5f), new Color(mean.X, mean.Y, mean.Z) * 1.25f, cover, height * size);
        }
    }

    private void Develop(byte[] pixels, float relief, Func<float, Color, Color> seenAs) => ParallelWork.For(firstRow, Math.Min(firstRow + Strip, Size), row =>
    {
        for (int column = 0; column < Size; column++)
        {
            int point = PointAt(row, column);
            float height = heights[point];
            float slope = height - heights[PointAt(Math.Min(row + 1, Size - 1), Math.Min(column + 1, Size - 1))];
            var seen = seenAs(height, colors[point] * Math.Clamp(1 - (slope * relief), 0.55f, 1.3f));
            int pixel = ((row * Size) + column) * 4;
            (pixels[pixel], pixels[pixel + 1], pixels[pixel + 2], pixels[pixel + 3]) = (ToByte(seen.R), ToByte(seen.G), ToByte(seen.B), 255);
        }
    });

    /// <summary>In what is kept of the strip.</summary>
    private int PointAt(int row, int column) => ((row - firstRow) * Size) + column;

    /// <summary>Column and row, with the height as z.</summary>
    private Vector3 OnPicture(Vector3 place) => new((place.X + reach) * pixelsPerMetre, (reach - place.Z) * pixelsPerMetre, place.Y);

    private void Fill(Vector3 a, Vector3 b, Vector3 c, Color color)
    {
        float area = ((b.X - a.X) * (c.Y - a.Y)) - ((b.Y - a.Y) * (c.X - a.X));
        if (area == 0) { return; }
        var (min, max) = (Vector3.Min(a, Vector3.Min(b, c)), Vector3.Max(a, Vector3.Max(b, c)));
        for (int row = Math.Max((int)min.Y, firstRow); row <= Math.Min(max.Y, EndRow - 1); row++)
        {
            for (int column = Math.Max((int)min.X, 0); column <= Math.Min(max.X, Size - 1); column++)
            {
                var (x, y) = (column + 0.5f, row + 0.5f);
                float partB = (((x - a.X) * (c.Y - a.Y)) - ((y - a.Y) * (c.X - a.X))) / area;
                float partC = (((b.X - a.X) * (y - a.Y)) - ((b.Y - a.Y) * (x - a.X))) / area;
                if (partB < 0 || partC < 0 || partB + partC > 1) { continue; }
                float height = a.Z + (partB * (b.Z - a.Z)) + (partC * (c.Z - a.Z));
                int point = PointAt(row, column);
                if (height <= heights[point]) { continue; }
                (heights[point], colors[point]) = (height, color);
            }
        }
    }

    private void AddDot(Vector3 middle, float radius, Color color, float cover, float height)
    {
        for (int row = Math.Max((int)(middle.Y - radius), firstRow); row <= Math.Min(middle.Y + radius, EndRow - 1); row++)
        {
            for (int column = Math.Max((int)(middle.X - radius), 0); column <= Math.Min(middle.X + radius, Size - 1); column++)
            {
                int point = PointAt(row, column);
                float far = Vector2.Distance(new Vector2(column + 0.5f, row + 0.5f), new Vector2(middle.X, middle.Y));
                float share = Math.Min(radius + 0.5f - far, 1);
                float top = middle.Z + (height * (1 - (far * far / (radius * radius))));
                if (share <= 0 || top < heights[point] - 2) { continue; }
                colors[point] = Color.Lerp(colors[point], color, share * cover);
                if (height > 0) { heights[point] = MathF.Max(heights[point], top); }
            }
        }
    }

    private static byte ToByte(float part) => (byte)(Math.Clamp(part, 0, 1) * 255);
}
