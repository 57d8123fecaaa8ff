using Shoalkin.Engine.Graphics;

namespace Shoalkin.Content;

/// <summary>
/// What the forest's water throws back: the sky, and the trees around the pond before it. The zenith is in the middle of the
/// picture and the horizon on the circle that touches its edges.
/// </summary>
internal static class WaterMirror
{
    private const int Size = 256;

    /// <summary>Metres from the middle of the pond to whoever looks across it.</summary>
    private const float ToShore = 22;

    /// <summary>Metres beyond which trees are one with the haze.</summary>
    private const float Sight = 120;

    private static readonly Color leaves = Color.Hex(0x86AA52);
    private static readonly Color bank = Color.Hex(0x6E7C46);
    private static readonly Color needles = Color.Hex(0x3F6840);
    private static readonly Color gloom = Color.Hex(0x24382C);
    private static readonly Color crowns = Color.Hex(0x5E7C4C);

    public static Texture Paint(IReadOnlyList<Stand> stands, Matrix4x4[][] copies)
    {
        var texture = new Texture(Size, Size, "Mirror") { HasMipMaps = false, Repeats = false };
        for (int i = 0; i < Size * Size; i++)
        {
            var (x, y) = (i % Size, i / Size);
            float height = 1 - (2 * Vector2.Distance(new Vector2(x + 0.5f, y + 0.5f) / Size, new Vector2(0.5f)));
            var sky = Color.Lerp(ForestAir.Horizon, ForestAir.Zenith, Smooth.Step(0.02f, 0.5f, height));
            texture[x, y] = Color.Lerp(bank, sky, Smooth.Step(0.03f, 0.07f, height));
        }
        var trees = new List<(float Distance, Matrix4x4 Copy, Tree Tree)>();
        for (int i = 0; i < stands.Count; i++)
        {
            foreach (var copy in copies[i])
            {
                float distance = Vector2.Distance(new Vector2(copy.M41, copy.M43), ForestMap.Pond);
                if (distance < Sight) { trees.Add((distance + ToShore, copy, stands[i].Tree)); }
            }
        }
        // The nearest cover the others.
        trees.Sort(static (a, b) => b.Distance.CompareTo(a.Distance));
        foreach (var (distance, copy, tree) in trees) { Add(texture, distance, copy, tree); }
        return Soften(texture);
    }

    /// <summary>Ripples would break sharp outlines into blotches.</summary>
    private static Texture Soften(Texture sharp)
    {
        const int Reach = 1;
        var soft = new Texture(Size, Size, sharp.Name) { HasMipMaps = false, Repeats = false };
        ParallelWork.For(0, Size, row =>
        {
            for (int column = 0; column < Size; column++)
            {
                var (sum, count) = (default(Vector4), 0);
                for (int y = Math.Max(row - Reach, 0); y <= Math.Min(row + Reach, Size - 1); y++)
                {
                    for (int x = Math.Max(column - Reach, 0); x <= Math.Min(column + Reach, Size - 1); x++)
                    {
                        var color = sharp[x, y];
                        sum += new Vector4(color.R, color.G, color.B, 1);
                        count++;
                    }
                }
                sum /= count;
                soft[column, row] = new Color(sum.X, sum.Y, sum.Z);
            }
        });
        return soft;
    }

    /// <summary>
    /// What running water throws back: a gap of sky between the crowns on both sides, and the sun. All of it is soft, for
    /// ripples would break anything sharper into blotches.
    /// </summary>
    public static Texture PaintGap()
    {
        var texture = new Texture(Size, Size, "Mirror of the brook") { HasMipMaps = false, Repeats = false };
        var sun = -ForestAir.SunDirection;
        var sunAt = new Vector2(sun.X, sun.Z) / (1 + sun.Y) / 2;
        ParallelWork.For(0, Size, row =>
        {
            for (int column = 0; column < Size; column++)
            {
                var from = (new Vector2(column + 0.5f, row + 0.5f) / Size) - new Vector2(0.5f);
                float height = 1 - (2 * from.Length());
                // Trunks and crowns stand upright, which is away from the middle.
                float turn = (MathF.Atan2(from.Y, from.X) / MathF.Tau) + 0.5f;
                float trees = GroundPictures.Hills(turn % 1, Math.Clamp(height, 0, 0.99f), 24, 3);
                float open = Smooth.Step(0.08f, 0.52f, height + ((trees - 0.5f) * 0.9f));
                var color = Color.Lerp(Color.Lerp(gloom, crowns, trees), ForestAir.Zenith, open);
                texture[column, row] = Color.Lerp(color, Color.White, Smooth.Step(0.09f, 0.01f, Vector2.Distance(from, sunAt)));
            }
        });
        return texture;
    }

    private static void Add(Texture texture, float distance, Matrix4x4 copy, Tree tree)
    {
        float size = new Vector3(copy.M11, copy.M12, copy.M13).Length();
        var way = Vector2.Normalize(new Vector2(copy.M41, copy.M43) - ForestMap.Pond);
        var aside = new Vector2(way.Y, -way.X);
        float height = tree.Leaves.Bounds.Max.Y;
        float foot = MathF.Max(copy.M42 - Brook.PondLevel, 0), top = foot + (height * size), reach = tree.CrownReach * size;
        bool isConifer = height > tree.CrownReach * 4;
        var color = Color.Lerp(isConifer ? needles : leaves, ForestAir.Horizon, Smooth.Step(10, Sight, distance) * 0.8f);
        float low = OnDome(top, distance), high = OnDome(foot, distance), wide = reach / distance * high;
        var middle = new Vector2(0.5f);
        var corner = middle + (way * ((low + high) / 2));
        float half = MathF.Max((high - low) / 2, wide) * 1.5f;
        for (int row = Pixel(corner.Y - half); row <= Pixel(corner.Y + half); row++)
        {
            for (int column = Pixel(corner.X - half); column <= Pixel(corner.X + half); column++)
            {
                var from = (new Vector2(column + 0.5f, row + 0.5f) / Size) - middle;
                float far = Vector2.Dot(from, way), off = MathF.Abs(Vector2.Dot(from, aside));
                // 0 at the foot, 1 at the top.
                float up = (high - far) / (high - low);
                if (up is < 0 or > 1) { continue; }
                // The crowns of broad trees begin above their trunks.
                float width = isConifer ? 1 - up : MathF.Sqrt(MathF.Max(1 - MathF.Pow((up * 1.6f) - 0.6f, 2), 0));
                if (off < wide * width) { texture[column, row] = color * (0.62f + (0.42f * up)); }
            }
        }
    }

    /// <summary>How far from the middle of the picture something is that stands so high and so far away.</summary>
    private static float OnDome(float height, float distance)
    {
        var way = Vector2.Normalize(new Vector2(distance, MathF.Max(height, 0)));
        return way.X / (1 + way.Y) / 2;
    }

    private static int Pixel(float share) => Math.Clamp((int)(share * Size), 0, Size - 1);
}
