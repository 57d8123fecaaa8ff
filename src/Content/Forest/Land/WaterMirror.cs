using Shoalkin.Engine.Graphics;

namespace Shoalkin.Content;

/// <summary>
/// What the forest's water throws back: the sky, and the trees around the pond before it. The zenith is in the middle of the
/// picture and the horizon on the circle that touches its edges.
/// </summary>
internal static class WaterMirror
{
    private const int Size = 512;

    /// <summary>Of the picture of what is soft anyway.</summary>
    private const int SmallSize = 128;

    /// <summary>Metres from the middle of the pond to the trees on its banks.</summary>
    public const float ToTrees = 36;

    /// <summary>Metres beyond which trees are one with the haze.</summary>
    private const float Sight = 130;

    /// <summary>Trees are thrown back lower than they are, or one would see no sky between the banks.</summary>
    private const float Lowness = 0.6f;

    private static readonly Color grass = Color.Hex(0x587034);
    private static readonly Color gloom = Color.Hex(0x2A5840);
    private static readonly Color sky = Color.Hex(0xB4E4F2);
    private static readonly Color crowns = Color.Hex(0x8CBC64);

    public static Texture Paint(HeightField ground, IReadOnlyList<Stand> stands, Matrix4x4[][] copies)
    {
        var texture = new Texture(Size, Size, "Mirror") { HasMipMaps = false, Repeats = false };
        ParallelWork.For(0, Size, row =>
        {
            for (int column = 0; column < Size; column++)
            {
                float height = 1 - (2 * Vector2.Distance(new Vector2(column + 0.5f, row + 0.5f) / Size, new Vector2(0.5f)));
                texture[column, row] = Color.Lerp(ForestAir.Horizon, ForestAir.Zenith, Smooth.Step(0.02f, 0.5f, height));
            }
        });
        var trees = new List<(float Distance, Matrix4x4 Copy, Tree Tree)>();
        for (int i = 0; i < stands.Count; i++)
        {
            foreach (var copy in copies[i])
            {
                float distance = Vector2.Distance(new Vector2(copy.M41, copy.M43), ForestMap.Pond);
                if (distance < Sight) { trees.Add((distance, copy, stands[i].Tree)); }
            }
        }
        // The nearest cover the others.
        trees.Sort(static (a, b) => b.Distance.CompareTo(a.Distance));
        foreach (var (distance, copy, tree) in trees) { Add(texture, distance, copy, tree); }
        AddBanks(texture, ground);
        return Soften(texture);
    }

    /// <summary>The land before the trees.</summary>
    private static void AddBanks(Texture texture, HeightField ground) => ParallelWork.For(0, Size, row =>
    {
        for (int column = 0; column < Size; column++)
        {
            var from = (new Vector2(column + 0.5f, row + 0.5f) / Size) - new Vector2(0.5f);
            float far = from.Length();
            if (far < 0.42f) { continue; }
            float height = ForestMap.HeightAt(ground, ForestMap.Pond + (from / far * ToTrees)) - Brook.PondLevel;
            float share = Smooth.Step(-0.006f, 0.006f, far - OnDome(height, ToTrees));
            texture[column, row] = Color.Lerp(texture[column, row], grass, share);
        }
    });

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
        var texture = new Texture(SmallSize, SmallSize, "Mirror of the brook") { HasMipMaps = false, Repeats = false };
        var sun = -ForestAir.SunDirection;
        var sunAt = new Vector2(sun.X, sun.Z) / (1 + sun.Y) / 2;
        ParallelWork.For(0, SmallSize, row =>
        {
            for (int column = 0; column < SmallSize; column++)
            {
                var from = (new Vector2(column + 0.5f, row + 0.5f) / SmallSize) - new Vector2(0.5f);
                float height = 1 - (2 * from.Length());
                // Trunks and crowns stand upright, which is away from the middle.
                float turn = (MathF.Atan2(from.Y, from.X) / MathF.Tau) + 0.5f;
                float trees = GroundPictures.Hills(turn % 1, Math.Clamp(height, 0, 0.99f), 24, 3);
                float open = Smooth.Step(0.05f, 0.36f, height + ((trees - 0.5f) * 0.9f));
                var color = Color.Lerp(Color.Lerp(gloom, crowns, trees), sky, open);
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
        float foot = copy.M42 - Brook.PondLevel, top = foot + (MathF.Max(tree.Leaves.Bounds.Max.Y, tree.Wood.Bounds.Max.Y) * size);
        float low = OnDome(top, distance), high = OnDome(foot, distance);
        float half = MathF.Max((high - low) / 2, tree.CrownReach * 1.4f * size / distance * high);
        var corner = new Vector2(0.5f) + (way * ((low + high) / 2));
        float haze = Smooth.Step(0, 170, distance);
        for (int row = Pixel(corner.Y - half); row <= Pixel(corner.Y + half); row++)
        {
            for (int column = Pixel(corner.X - half); column <= Pixel(corner.X + half); column++)
            {
                var from = (new Vector2(column + 0.5f, row + 0.5f) / Size) - new Vector2(0.5f);
                float far = Vector2.Dot(from, way);
                if (far < low || far > high) { continue; }
                float up = float.Lerp(top, foot, (far - low) / (high - low)) - foot;
                var color = tree.Picture.At(Vector2.Dot(from, aside) / far * distance / size, up / size);
                if (color.A > 0.4f) { texture[column, row] = Color.Lerp(color, ForestAir.Horizon, haze) with { A = 1 }; }
            }
        }
    }

    /// <summary>How far from the middle of the picture something is that stands so high and so far away.</summary>
    private static float OnDome(float height, float distance)
    {
        var way = Vector2.Normalize(new Vector2(distance, MathF.Max(height, 0) * Lowness));
        return way.X / (1 + way.Y) / 2;
    }

    private static int Pixel(float share) => Math.Clamp((int)(share * Size), 0, Size - 1);
}
