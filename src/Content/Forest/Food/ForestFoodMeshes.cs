/*
 * Builds the meshes of eight kinds of food in code, once, while the class is initialised. Each
 * goes through Group, which seeds a Random, places the plants and calls a Grow delegate for each
 * of them. The delegate adds stems, caps, leaves or berries to one shared Sheets, mostly through
 * Lathe, and Group then turns that into a finished mesh. With fixed seeds the random draws repeat,
 * so an extra draw, or a changed order of draws, reshapes all that is grown after it in the same
 * mesh.
 */
using Shoalkin.Engine.Graphics;

namespace Shoalkin.Content;

/// <summary>Shapes of what can be eaten in the forest, each a small group that stands on the ground. They are larger than life, so that a wolf on the run sees them.</summary>
internal static class ForestFoodMeshes
{
    /// <summary>
    /// Leaves and petals are single sheets without thickness, so they have to be drawn from both
    /// sides.
    /// </summary>
    public static readonly Material Material = new() { Name = "Forest food", Gloss = 0.25f, IsTwoSided = true };

    /// <summary>
    /// Both greens must stand above the meshes: static initialisers run from top to bottom, and the
    /// plants grow at once, so further down the colours would still be unset when they are read.
    /// </summary>
    private static readonly Color leaf = Color.Hex(0x4C7A32);
    private static readonly Color youngLeaf = Color.Hex(0x8DB04A);

    /// <summary>Fat white stems under brown buns.</summary>
    public static Mesh Boletes { get; } = Group("Boletes", 1, 3, (sheets, place, size, random) =>
        Mushroom(sheets, place, size, random, new(0.34f, 0.075f, 0.1f, 0.2f, 0.13f), Color.Hex(0xEADFC4), Color.Hex(0x6E3A1C), Color.Hex(0xA8683A), Color.Hex(0xE0CC86)));

    /// <summary>Yellow funnels.</summary>
    public static Mesh Chanterelles { get; } = Group("Chanterelles", 2, 6, static (sheets, place, size, random) =>
    {
        var lean = Lean(random, 0.06f);
        // The outline climbs the outside to the rim at 0.25, then turns inward and down to 0.17 on
        // the axis, which hollows the funnel. The wave lifts and lowers the rim by up to 0.18 *
        // 0.135, about 0.024.
        Lathe(sheets, place, size, lean, 10, [new(0.025f, 0), new(0.03f, 0.08f), new(0.055f, 0.17f), new(0.12f, 0.24f), new(0.135f, 0.25f), new(0.09f, 0.225f), new(0, 0.17f)],
            static share => Color.Lerp(Color.Hex(0xF0C060), Color.Hex(0xF59A14), Smooth.Step(0.2f, 0.7f, share)), wave: 0.18f);
    });

    /// <summary>Red with white warts: beautiful, and not to be eaten.</summary>
    public static Mesh FlyAgarics { get; } = Group("Fly agarics", 3, 3, (sheets, place, size, random) =>
    {
        var shape = new MushroomShape(0.4f, 0.035f, 0.06f, 0.19f, 0.11f);
        var lean = Mushroom(sheets, place, size, random, shape, Color.Hex(0xF4F0E4), Color.Hex(0xC8140C), Color.Hex(0xE8401C), Color.Hex(0xF8F0DC));
        for (int i = 0; i < 16; i++)
        {
            // Warts go down from 0.98 to about 0.28 of the dome's height, so the rim stays bare.
            // The ring is the radius of a unit sphere at that height: 0.2 for the first, 0.96 for
            // the last.
            float height = 0.98f - (i / 16f * 0.75f);
            float ring = MathF.Sqrt(1 - (height * height));
            var (sin, cos) = MathF.SinCos(i * 2.39996f);
            var onCap = new Vector3(cos * ring * shape.CapRadius, shape.Height + (height * shape.CapHeight), sin * ring * shape.CapRadius);
            // The lean is multiplied by height just as in Lathe; without it the warts would float
            // beside a tilted cap.
            Ball(sheets, place + ((onCap + (lean * onCap.Y)) * size), size * (0.016f + (random.NextSingle() * 0.01f)), 4, 2, _ => Color.Hex(0xFFFAEC));
        }
    });

    /// <summary>Pale green, slender and deadly.</summary>
    public static Mesh DeathCaps { get; } = Group("Death caps", 4, 4, (sheets, place, size, random) =>
        Mushroom(sheets, place, size, random, new(0.36f, 0.028f, 0.055f, 0.15f, 0.07f), Color.Hex(0xE6EAD0), Color.Hex(0x7E9040), Color.Hex(0xC2CE84), Color.Hex(0xF2F4E0)));

    public static Mesh Raspberries { get; } = Bush("Raspberries", 5, 0.62f, 0.036f, Color.Hex(0xE01840));

    public static Mesh Blueberries { get; } = Bush("Blueberries", 6, 0.42f, 0.032f, Color.Hex(0x3448A8));

    public static Mesh Daisies { get; } = Group("Daisies", 7, 9, static (sheets, place, size, random) =>
    {
        var top = Stalk(sheets, place, size * 0.5f, random, 0.14f);
        Petals(sheets, top, size * 0.085f, 9, 0.25f, random, Color.Hex(0xFFFFFF), Color.Hex(0xE8EEFF));
        // Petals begin at 0.2 * 0.085 = 0.017 from the middle, and this ball of 0.032 hides the
        // gap and their inner ends.
        Ball(sheets, top, size * 0.032f, 6, 3, static _ => Color.Hex(0xF8C020));
    });

    public static Mesh Bluebells { get; } = Group("Bluebells", 8, 7, static (sheets, place, size, random) =>
    {
        var top = Stalk(sheets, place, size * 0.55f, random, 0.2f);
        for (int i = 0; i < 5; i++)
        {
            var (sin, cos) = MathF.SinCos(i * 2.2f);
            // Bells are strung from the top of the stalk down to 0.6 of its length, each about 126
            // degrees further round, so that neighbours do not overlap.
            var hook = Vector3.Lerp(place, top, 1 - (i * 0.1f)) + (new Vector3(cos, 0.1f, sin) * (0.05f * size));
            Lathe(sheets, hook, size, default, 6, [new(0, 0), new(0.026f, -0.015f), new(0.03f, -0.05f), new(0.045f, -0.075f)],
                static share => Color.Lerp(Color.Hex(0x4A3CC8), Color.Hex(0x9A90FF), share));
        }
    });

    private delegate void Grow(Sheets sheets, Vector3 place, float size, Random random);

    private static Mesh Group(string name, int seed, int count, Grow grow)
    {
        var random = new Random(seed);
        var sheets = new Sheets();
        for (int i = 0; i < count; i++)
        {
            // A step of about 137.5 degrees, the golden angle, keeps the plants from lining up in
            // rows.
            var (sin, cos) = MathF.SinCos(i * 2.39996f);
            // The first plant stands at the centre. The root spreads the others evenly over the
            // area: of nine, the second is 0.17 away and the last 0.29, and none reaches 0.3.
            float far = i == 0 ? 0 : 0.1f + (0.2f * MathF.Sqrt(i / (float)count));
            // The largest stands in the middle.
            float size = (1.1f - (0.5f * i / count)) * (0.9f + (0.2f * random.NextSingle()));
            grow(sheets, new Vector3(cos * far, 0, sin * far), size, random);
        }
        var mesh = sheets.Finish(name);
        MeshSimplifier.Prepare(mesh, hasPicture: false, shade: 0.03f, 0.02f, 0.04f, 0.08f);
        return mesh;
    }

    /// <summary>
    /// Stalks are drawn in to 0.7 of the group's spacing, so seven of them read as one bush.
    /// Whatever hangs on a stalk has to start from the same shortened place.
    /// </summary>
    private static Mesh Bush(string name, int seed, float height, float berry, Color color) => Group(name, seed, 7, (sheets, place, size, random) =>
    {
        var top = Stalk(sheets, place * 0.7f, size * height, random, 0.45f);
        for (int i = 0; i < 5; i++)
        {
            float share = 0.3f + (i * 0.17f);
            var joint = Vector3.Lerp(place * 0.7f, top, share);
            float turn = random.NextSingle() * MathF.Tau;
            Leaf(sheets, joint, turn, size * height * 0.36f, 0.5f, Color.Lerp(leaf, youngLeaf, random.NextSingle()));
            // The lowest joint, at 0.3 of the stalk, bears only a leaf; the other four have a
            // berry as well, turned 2 radians away from the leaf.
            if (i == 0) { continue; }
            var (sin, cos) = MathF.SinCos(turn + 2);
            var hanging = joint + (new Vector3(cos * 1.5f, 0.3f, sin * 1.5f) * berry);
            Ball(sheets, hanging, berry * (0.8f + (0.4f * random.NextSingle())), 6, 4, up => Color.Lerp(color * 0.6f, color, up).WithAlpha(1));
        }
    });

    /// <returns>How much it leans for each metre of height.</returns>
    private static Vector3 Mushroom(Sheets sheets, Vector3 place, float size, Random random, MushroomShape shape, Color stem, Color rim, Color top, Color gills)
    {
        var lean = Lean(random, 0.2f);
        var (height, neck, foot, radius, dome) = shape;
        // The stem starts 0.03 below the ground, so no gap shows under it on a slope.
        Lathe(sheets, place, size, lean, 8, [new(foot, -0.03f), new(foot, 0.05f), new(neck, height * 0.5f), new(neck, height)], share => Color.Lerp(stem * 0.75f, stem, share).WithAlpha(1));
        // The gills close the cap from below, ending at 0.97 of its radius, just inside the rim.
        Lathe(sheets, place, size, lean, 12, [new(neck, height - 0.01f), new(radius * 0.97f, height - 0.015f)], share => Color.Lerp(gills * 0.6f, gills, share).WithAlpha(1));
        Span<Vector2> cap = stackalloc Vector2[6];
        for (int i = 0; i < cap.Length; i++)
        {
            // A quarter turn from rim to crown. For boletes the outline runs from radius 0.2 at
            // height 0.325 to radius 0 at 0.455.
            var (sin, cos) = MathF.SinCos(i / (cap.Length - 1f) * MathF.PI / 2);
            cap[i] = new Vector2(cos * radius, height - 0.015f + (sin * dome));
        }
        Lathe(sheets, place, size, lean, 12, cap, share => Color.Lerp(rim, top, share));
        return lean;
    }

    /// <summary>Turns an outline, radius and height, about the upright.</summary>
    private static void Lathe(Sheets sheets, Vector3 place, float size, Vector3 lean, int sides, ReadOnlySpan<Vector2> outline, Func<float, Color> paint, float wave = 0)
    {
        // A span cannot be captured by a lambda, and some callers keep theirs on the stack, hence
        // the copy.
        var points = outline.ToArray();
        sheets.Add(sides, points.Length - 1, (u, v) =>
        {
            // Rows are one fewer than points, so each v falls on a point. Rounding matters: a
            // plain cast could turn 2.9999 into 2 and repeat a ring.
            var point = points[(int)MathF.Round(v * (points.Length - 1))];
            var (sin, cos) = MathF.SinCos(u * MathF.Tau);
            // The wave grows with the radius, so points on the axis stay put. Lean shifts each
            // ring sideways by its height and does not tilt it.
            float height = point.Y + (wave * point.X * MathF.Sin(u * MathF.Tau * 3));
            return place + ((new Vector3(cos * point.X, height, -sin * point.X) + (lean * point.Y)) * size);
        }, (_, v) => paint(v), isSharp: true);
    }

    private static void Ball(Sheets sheets, Vector3 middle, float radius, int sides, int rings, Func<float, Color> paint)
    {
        Span<Vector2> outline = stackalloc Vector2[rings + 1];
        for (int i = 0; i <= rings; i++)
        {
            var (sin, cos) = MathF.SinCos(i / (float)rings * MathF.PI);
            // From the lowest point to the highest, so paint gets 0 at the bottom and 1 at the
            // top. Four sides and two rings give an octahedron.
            outline[i] = new Vector2(sin, -cos);
        }
        Lathe(sheets, middle, radius, default, sides, outline, paint);
    }

    /// <summary>A green stalk with a leaf or two.</summary>
    /// <returns>Its upper end.</returns>
    private static Vector3 Stalk(Sheets sheets, Vector3 place, float height, Random random, float lean)
    {
        var top = place + new Vector3(0, height, 0) + (Lean(random, lean) * height);
        // Raising the middle by 6 percent of the height bows a leaning stalk instead of leaving it
        // straight.
        var middle = Vector3.Lerp(place, top, 0.5f) + new Vector3(0, height * 0.06f, 0);
        sheets.AddTube(3, [new(place, 0.009f), new(middle, 0.007f), new(top, 0.005f)], static (_, v) => Color.Lerp(leaf * 0.7f, leaf, v).WithAlpha(1));
        Leaf(sheets, Vector3.Lerp(place, top, 0.12f), random.NextSingle() * MathF.Tau, height * 0.45f, 0.28f, leaf);
        return top;
    }

    private static void Leaf(Sheets sheets, Vector3 root, float turn, float length, float width, Color color)
    {
        var (sin, cos) = MathF.SinCos(turn);
        var (out_, aside) = (new Vector3(cos, 0, sin), new Vector3(-sin, 0, cos));
        // Two strips across put a vertex exactly at u = 0.5, and the darker midrib depends on it;
        // with three there would be none.
        sheets.Add(2, 3, (u, v) =>
        {
            float half = MathF.Sin(v * MathF.PI * 0.97f) * width * length * (u - 0.5f);
            // The leaf arches to about 0.15 of its length just past the middle and sinks to 0.05
            // at the tip, while its edges stand 0.06 higher than the midrib.
            float rise = (v * 0.55f) - (v * v * 0.5f) + (MathF.Abs(u - 0.5f) * 0.12f);
            return root + (out_ * (v * length)) + (aside * half) + new Vector3(0, rise * length, 0);
        }, (u, v) => (Color.Lerp(color, youngLeaf, v * 0.4f) * (u == 0.5f ? 0.8f : 1)).WithAlpha(1));
    }

    private static void Petals(Sheets sheets, Vector3 middle, float length, int count, float droop, Random random, Color root, Color tip)
    {
        float start = random.NextSingle();
        for (int i = 0; i < count; i++)
        {
            var (sin, cos) = MathF.SinCos((start + i) * MathF.Tau / count);
            var (out_, aside) = (new Vector3(cos, 0, sin), new Vector3(-sin, 0, cos));
            // The petal is widest where v is exactly 0.5, a row that exists only with an even
            // number of rows. The squared v bends mainly the outer half down.
            sheets.Add(1, 2, (u, v) =>
                middle + (out_ * ((0.2f + (v * 0.8f)) * length)) + (aside * ((u - 0.5f) * length * (v == 0.5f ? 0.55f : 0.3f))) - new Vector3(0, v * v * droop * length, 0),
                (_, v) => Color.Lerp(root, tip, v));
        }
    }

    private static Vector3 Lean(Random random, float most)
    {
        // Any direction is as likely as another. The result is level, and callers multiply it by a
        // height.
        var (sin, cos) = MathF.SinCos(random.NextSingle() * MathF.Tau);
        return new Vector3(cos, 0, sin) * (random.NextSingle() * most);
    }

    /// <param name="Height">Of the stem.</param>
    /// <param name="Neck">Radius of the stem below the cap.</param>
    /// <param name="Foot">And at the ground.</param>
    private readonly record struct MushroomShape(float Height, float Neck, float Foot, float CapRadius, float CapHeight);
}
