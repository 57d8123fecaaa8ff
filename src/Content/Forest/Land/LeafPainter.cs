using Shoalkin.Engine.Graphics;

namespace Shoalkin.Content;

/// <summary>Paints leaves one over the other. Each keeps a little light from those below it.</summary>
/// <param name="size">A power of two.</param>
/// <param name="isTile">What goes over an edge comes in again at the opposite one.</param>
internal sealed class LeafPainter(int size = 256, bool isTile = false)
{
    private readonly Vector4[] pixels = new Vector4[size * size];

    /// <summary>Half the width of a leaf at a part of its length, as a share of the greatest width.</summary>
    public delegate float Outline(float along);

    public static float Pointed(float along) => MathF.Sin(MathF.PI * MathF.Pow(along, 0.75f)) * (1.08f - (along * 0.3f));

    public static float Lobed(float along) => Pointed(along) * (0.78f + (0.22f * MathF.Cos(along * 27)));

    public static float Slim(float along) => MathF.Pow(MathF.Sin(MathF.PI * along), 0.6f);

    /// <param name="foot">In shares of the picture, from its top left.</param>
    /// <param name="angle">Where the tip points, in radians from right to below.</param>
    /// <param name="bend">How far the tip hangs aside, as a share of the length.</param>
    public void Add(Vector2 foot, float angle, float length, float width, Color color, Outline outline, float bend = 0)
    {
        var (sin, cos) = MathF.SinCos(angle);
        var along = new Vector2(cos, sin);
        var across = new Vector2(-sin, cos);
        var middle = (foot + (along * length / 2)) * size;
        // Half as wide as it is at most, and its shadow.
        float wideReach = (((width * 0.65f) + MathF.Abs(bend * length)) * size) + 6, longReach = (length * size / 2) + 6;
        var reach = new Vector2((MathF.Abs(cos) * longReach) + (MathF.Abs(sin) * wideReach), (MathF.Abs(sin) * longReach) + (MathF.Abs(cos) * wideReach));
        // Thousands of blades take long if each pixel asks for the outline.
        const int Parts = 24;
        Span<float> halves = stackalloc float[Parts + 1];
        // On a blade of three pixels veins would be a saw's teeth.
        float fine = Smooth.Step(3, 6, width * size);
        for (int i = 0; i <= Parts; i++) { halves[i] = i is 0 or Parts ? 0 : outline(i / (float)Parts) * width / 2; }
        for (int y = (int)MathF.Floor(middle.Y - reach.Y); y <= middle.Y + reach.Y; y++)
        {
            // Only where the row crosses it.
            float crossing = middle.X, beside = reach.X;
            if (MathF.Abs(sin) > 0.1f) { (crossing, beside) = (middle.X + ((y + 0.5f - middle.Y) * cos / sin), MathF.Min(wideReach / MathF.Abs(sin), reach.X * 2)); }
            int to = (int)MathF.Min(middle.X + reach.X, crossing + beside);
            for (int x = (int)MathF.Floor(MathF.Max(middle.X - reach.X, crossing - beside)); x <= to; x++)
            {
                if (!isTile && (x < 0 || y < 0 || x >= size || y >= size)) { continue; }
                var way = ((new Vector2(x + 0.5f, y + 0.5f) / size) - foot);
                float part = Vector2.Dot(way, along) / length;
                float aside = Vector2.Dot(way, across) - (bend * length * part * part);
                float joint = Math.Clamp(part, 0, 0.9999f) * Parts;
                float wide = float.Lerp(halves[(int)joint], halves[(int)joint + 1], joint % 1);
                // In pixels, more than 0 inside.
                float depth = (wide - MathF.Abs(aside)) * size;
                if (part is <= 0 or >= 1) { depth = -MathF.Max(MathF.Abs(part - 0.5f) - 0.5f, 0) * length * size - MathF.Abs(aside) * size; }
                ref var pixel = ref pixels[((y & (size - 1)) * size) + (x & (size - 1))];
                if (depth < -5) { continue; }
                if (depth < -0.5f)
                {
                    // Its shadow.
                    float dark = 1 - (0.09f * (5 + depth) / 5 * 3);
                    (pixel.X, pixel.Y, pixel.Z) = (pixel.X * dark, pixel.Y * dark, pixel.Z * dark);
                    continue;
                }
                float light = 1.04f;
                if (fine > 0)
                {
                    float rib = Math.Clamp(1.2f - (MathF.Abs(aside) * size / 1.2f), 0, 1) * 0.16f;
                    float veins = 0.05f * MathF.Sin((part * 34) - (MathF.Abs(aside) / MathF.Max(width, 0.001f) * 14));
                    light = float.Lerp(light, (aside > 0 ? 0.94f : 1.04f) + rib + veins, fine);
                }
                light *= 0.82f + (0.26f * part);
                var paint = new Vector4(color.R * light, color.G * light, color.B * light, 1);
                pixel = Vector4.Lerp(pixel, paint, Math.Clamp(depth + 0.5f, 0, 1));
            }
        }
    }

    /// <summary>A round stone, lit from the upper left.</summary>
    /// <param name="radius">Half its length.</param>
    public void AddPebble(Vector2 middle, float angle, float radius, Color color)
    {
        var (sin, cos) = MathF.SinCos(angle);
        float reach = radius * size * 1.5f;
        var centre = middle * size;
        for (int y = (int)MathF.Floor(centre.Y - reach); y <= centre.Y + reach; y++)
        {
            for (int x = (int)MathF.Floor(centre.X - reach); x <= centre.X + reach; x++)
            {
                var way = (new Vector2(x + 0.5f, y + 0.5f) - centre) / (radius * size);
                float far = new Vector2((way.X * cos) + (way.Y * sin), ((way.Y * cos) - (way.X * sin)) * 1.35f).Length();
                if (far > 1.4f) { continue; }
                ref var pixel = ref pixels[((y & (size - 1)) * size) + (x & (size - 1))];
                float light = 1 - (0.3f * (way.X + way.Y)) - (0.25f * far * far);
                var paint = new Vector4(color.R * light, color.G * light, color.B * light, 1);
                // Around it lies its shadow.
                var under = (pixel * (0.72f + (0.28f * Smooth.Step(1, 1.4f, far)))) with { W = 1 };
                pixel = Vector4.Lerp(under, paint, Smooth.Step(1.08f, 0.9f, far));
            }
        }
    }

    /// <summary>A twig: as thick as told, from one place to another.</summary>
    public void AddTwig(Vector2 from, Vector2 to, float thickness, Color color) =>
        Add(from, MathF.Atan2(to.Y - from.Y, to.X - from.X), Vector2.Distance(from, to), thickness, color, static _ => 1);

    /// <summary>What lies under the leaves that are to come.</summary>
    public void Fill(Func<float, float, Color> colorAt)
    {
        ParallelWork.For(0, size, row =>
        {
            for (int column = 0; column < size; column++)
            {
                var color = colorAt((column + 0.5f) / size, (row + 0.5f) / size);
                pixels[(row * size) + column] = new Vector4(color.R, color.G, color.B, 1);
            }
        });
    }

    /// <summary>Between the leaves the colour is theirs, so that smaller copies of the picture have no dark seams.</summary>
    /// <param name="contrast">Less than 1 brings all colours nearer to each other.</param>
    public Texture Finish(string name, float contrast = 1)
    {
        var sum = Vector4.Zero;
        foreach (var pixel in pixels) { sum += pixel with { W = 1 } * pixel.W; }
        var mean = sum / MathF.Max(sum.W, 1);
        var texture = new Texture(size, size, name) { Repeats = isTile, FadesMipMaps = false };
        ParallelWork.For(0, size, row =>
        {
            for (int column = 0; column < size; column++)
            {
                var pixel = pixels[(row * size) + column];
                var color = pixel.W > 0 ? Vector4.Lerp(mean, pixel / pixel.W, pixel.W * contrast) : mean;
                texture[column, row] = new Color(color.X, color.Y, color.Z, pixel.W);
            }
        });
        return texture;
    }
}
