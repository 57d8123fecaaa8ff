using Shoalkin.Engine.Graphics;

namespace Shoalkin.Content;

/// <summary>Paints land as it is seen from high above, with all that stands on it: the pictures of the maps.</summary>
/// <param name="reach">Metres from the middle to each edge of the picture.</param>
internal sealed class MapPainter(float reach)
{
    public const int Size = 1024;

    /// <summary>A new world keeps the processors busy by itself.</summary>
    private static readonly TimeSpan patience = TimeSpan.FromSeconds(4);

    private readonly float pixelsPerMetre = Size / (reach * 2);
    private readonly float[] heights = new float[Size * Size];
    private readonly Color[] colors = new Color[Size * Size];

    /// <summary>Has a picture painted in the background once the world has begun, so that the map opens at once.</summary>
    public static void PaintSoon(Texture map) => BackgroundThreads.RunAfter(patience, () => _ = map.Pixels);

    /// <param name="groundAt">Height and colour of a place, east and north of the middle.</param>
    public void LayGround(Func<Vector2, (float Height, Color Color)> groundAt) => ParallelWork.For(0, Size, row =>
    {
        for (int column = 0; column < Size; column++)
        {
            var place = (new Vector2(column + 0.5f, Size - row - 0.5f) / pixelsPerMetre) - new Vector2(reach);
            (heights[(row * Size) + column], colors[(row * Size) + column]) = groundAt(place);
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

    /// <summary>Light falls from the north-west.</summary>
    /// <param name="relief">How much slopes are lit and shaded.</param>
    /// <param name="seenAs">What a colour becomes at its height.</param>
    public byte[] Develop(float relief, Func<float, Color, Color> seenAs)
    {
        byte[] pixels = new byte[Size * Size * 4];
        ParallelWork.For(0, Size, row =>
        {
            for (int column = 0; column < Size; column++)
            {
                int pixel = (row * Size) + column;
                float height = heights[pixel];
                float slope = height - heights[(Math.Min(row + 1, Size - 1) * Size) + Math.Min(column + 1, Size - 1)];
                var seen = seenAs(height, colors[pixel] * Math.Clamp(1 - (slope * relief), 0.55f, 1.3f));
                (pixels[pixel * 4], pixels[(pixel * 4) + 1], pixels[(pixel * 4) + 2], pixels[(pixel * 4) + 3]) = (ToByte(seen.R), ToByte(seen.G), ToByte(seen.B), 255);
            }
        });
        return pixels;
    }

    /// <summary>Column and row, with the height as z.</summary>
    private Vector3 OnPicture(Vector3 place) => new((place.X + reach) * pixelsPerMetre, (reach - place.Z) * pixelsPerMetre, place.Y);

    private void Fill(Vector3 a, Vector3 b, Vector3 c, Color color)
    {
        float area = ((b.X - a.X) * (c.Y - a.Y)) - ((b.Y - a.Y) * (c.X - a.X));
        if (area == 0) { return; }
        var (min, max) = (Vector3.Min(a, Vector3.Min(b, c)), Vector3.Max(a, Vector3.Max(b, c)));
        for (int row = Math.Max((int)min.Y, 0); row <= Math.Min(max.Y, Size - 1); row++)
        {
            for (int column = Math.Max((int)min.X, 0); column <= Math.Min(max.X, Size - 1); column++)
            {
                var (x, y) = (column + 0.5f, row + 0.5f);
                float partB = (((x - a.X) * (c.Y - a.Y)) - ((y - a.Y) * (c.X - a.X))) / area;
                float partC = (((b.X - a.X) * (y - a.Y)) - ((b.Y - a.Y) * (x - a.X))) / area;
                if (partB < 0 || partC < 0 || partB + partC > 1) { continue; }
                float height = a.Z + (partB * (b.Z - a.Z)) + (partC * (c.Z - a.Z));
                int pixel = (row * Size) + column;
                if (height <= heights[pixel]) { continue; }
                (heights[pixel], colors[pixel]) = (height, color);
            }
        }
    }

    private void AddDot(Vector3 middle, float radius, Color color, float cover, float height)
    {
        for (int row = Math.Max((int)(middle.Y - radius), 0); row <= Math.Min(middle.Y + radius, Size - 1); row++)
        {
            for (int column = Math.Max((int)(middle.X - radius), 0); column <= Math.Min(middle.X + radius, Size - 1); column++)
            {
                int pixel = (row * Size) + column;
                float far = Vector2.Distance(new Vector2(column + 0.5f, row + 0.5f), new Vector2(middle.X, middle.Y));
                float share = Math.Min(radius + 0.5f - far, 1);
                float top = middle.Z + (height * (1 - (far * far / (radius * radius))));
                if (share <= 0 || top < heights[pixel] - 2) { continue; }
                colors[pixel] = Color.Lerp(colors[pixel], color, share * cover);
                if (height > 0) { heights[pixel] = MathF.Max(heights[pixel], top); }
            }
        }
    }

    private static byte ToByte(float part) => (byte)(Math.Clamp(part, 0, 1) * 255);
}
