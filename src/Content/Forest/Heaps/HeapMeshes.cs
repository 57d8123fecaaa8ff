/*
 * Models four kinds of heap as bare meshes whose colours sit in their corners, to be worn with the
 * one Material here. Each public method builds a new mesh: AddMound lays the ground shape, stones,
 * leaves or boughs are put on it, and Finish prepares the result. Fixed seeds make each kind come
 * out the same every time, as long as the order and number of draws stay the same. HeightOn gives
 * the height both to the mound and to what OnMound and OnRim place on it.
 */
using Shoalkin.Engine.Graphics;

namespace Shoalkin.Content;

/// <summary>Shapes of what lies about in heaps: each about two metres wide, and knee-high to a wolf.</summary>
internal static class HeapMeshes
{
    /// <summary>
    /// Metres. OnMound and AddMound multiply by it, while rim, boughs and stones are placed
    /// directly in metres, so the two agree as long as it is 1.
    /// </summary>
    private const float Radius = 1;

    /// <summary>So far the foot of a heap goes on below the ground, which is never quite even.</summary>
    private const float Foot = 0.25f;

    /// <summary>
    /// The texture is projected, which is why Finish prepares the meshes as having no picture of
    /// their own.
    /// </summary>
    public static readonly Material Material = new() { Name = "Heap", Texture = Crags.Picture, IsTextureProjected = true, TextureScale = new Vector2(0.7f), IsTwoSided = true };

    /// <summary>The middle of the hole that somebody has begun to dig.</summary>
    private static readonly Vector2 pit = new(0.06f, -0.08f);

    private static readonly Color[] leaves = [Color.Hex(0xC08A3C), Color.Hex(0xA8642C), Color.Hex(0x8E7A3A), Color.Hex(0xD2A448)];

    /// <summary>Freshly turned earth with clods on it.</summary>
    public static Mesh Earth()
    {
        var (sheets, random) = (new Sheets(), new Random(1));
        var (low, high) = (Color.Hex(0x3A3028), Color.Hex(0x74624E));
        // OnRim and the call of OnMound below use the same height, 0.55, and have to change with
        // it.
        AddMound(sheets, 0.55f, 0.42f, 1, low, high, hole: 0.3f);
        for (int i = 0; i < 58; i++)
        {
            // The largest lie around the hole, as the paws have thrown them up; crumbs have rolled into the grass.
            var place = i < 16 ? OnRim(i / 16f) : OnMound(random, 0.55f, 1.35f);
            // Nothing but the rim's own stones may lie within 0.34 m of the hole's middle, so
            // fewer than 58 are added.
            if (i >= 16 && ToHole(place) < 0.34f) { continue; }
            // On the rim 0.07 to 0.14 m, elsewhere 0.03 to 0.11 m and mostly small, as two draws
            // are multiplied. AddStone breaks those above 0.12 m more finely, so only some on the
            // rim.
            AddStone(sheets, place, i < 16 ? 0.07f + (0.07f * random.NextSingle()) : 0.03f + (0.08f * random.NextSingle() * random.NextSingle()), random, low, high);
        }
        return Finish(sheets, "Heap of earth");
    }

    public static Mesh Sand()
    {
        var (sheets, random) = (new Sheets(), new Random(2));
        AddMound(sheets, 0.5f, 0.08f, 2, Color.Hex(0xB0945E), Color.Hex(0xF0DCA8));
        for (int i = 0; i < 5; i++) { AddStone(sheets, OnMound(random, 0.5f, 0.9f), 0.05f + (random.NextSingle() * 0.05f), random, Color.Hex(0x8E8A80), Color.Hex(0xC8C0AE)); }
        return Finish(sheets, "Heap of sand");
    }

    /// <summary>Fallen leaves, and boughs that somebody has dragged over them.</summary>
    public static Mesh Sticks()
    {
        var (sheets, random) = (new Sheets(), new Random(3));
        AddMound(sheets, 0.42f, 0.16f, 3, Color.Hex(0x4C3E2C), Color.Hex(0x84704C));
        for (int i = 0; i < 90; i++) { AddLeaf(sheets, OnMound(random, 0.44f, 1.12f), random); }
        for (int i = 0; i < 15; i++)
        {
            // About 137.5 degrees from one bough to the next, with a little chance added, so that
            // they cross in all directions.
            float turn = (i * 2.4f) + (random.NextSingle() * 0.6f);
            var (sin, cos) = MathF.SinCos(turn);
            float aside = (random.NextSingle() - 0.5f) * 0.8f, length = 0.65f + (random.NextSingle() * 0.5f), thickness = 0.022f + (random.NextSingle() * 0.03f);
            // Moved aside at right angles to the bough's way, and lower the farther it is from the
            // middle, to follow the mound.
            var middle = new Vector3(-sin * aside, 0.46f + (random.NextSingle() * 0.14f) - (MathF.Abs(aside) * 0.25f), cos * aside);
            var way = new Vector3(cos, 0, sin) * length;
            var bark = Color.Lerp(Color.Hex(0x6A4E36), Color.Hex(0xA88C6A), random.NextSingle());
            // The ends hang down to the ground.
            sheets.AddTube(5, [new(middle - way - new Vector3(0, 0.4f, 0), thickness), new(middle - (way * 0.3f), thickness), new(middle + (way * 0.4f), thickness * 0.8f), new(middle + way - new Vector3(0, 0.34f, 0), thickness * 0.4f)],
                (u, _) => (bark * (0.75f + (0.25f * MathF.Cos(u * MathF.Tau)))).WithAlpha(1));
        }
        return Finish(sheets, "Heap of sticks");
    }

    public static Mesh Stones()
    {
        // The mound is just a low bed, 0.26 m high, that fills the gaps; the stones follow a dome
        // of their own that is about twice as high.
        var (sheets, random) = (new Sheets(), new Random(4));
        AddMound(sheets, 0.26f, 0.12f, 4, Color.Hex(0x4A4034), Color.Hex(0x7A6C58));
        for (int i = 0; i < 22; i++)
        {
            // From the rim to the top, where the last ones lie.
            float far = 0.88f * MathF.Sqrt(1 - (i / 22f));
            var (sin, cos) = MathF.SinCos(i * 2.4f);
            float size = 0.17f + (random.NextSingle() * 0.1f);
            AddStone(sheets, new Vector3(cos * far, (0.5f * (1 - (far * far))) + 0.04f, sin * far), size, random, Color.Hex(0x6E6A64), Color.Hex(0xC2BCB0));
        }
        return Finish(sheets, "Heap of stones");
    }

    private static Mesh Finish(Sheets sheets, string name)
    {
        var heap = sheets.Finish(name);
        MeshSimplifier.Prepare(heap, hasPicture: false, shade: 0.05f, 0.015f, 0.03f, 0.06f, 0.12f);
        return heap;
    }

    /// <summary>
    /// Falls from the full height in the middle to 0 at 1 m, and stays there for what has rolled
    /// farther.
    /// </summary>
    private static float HeightOn(float far, float height) => height * Smooth.Step(1, 0, far);

    private static Vector3 OnMound(Random random, float height, float reach)
    {
        // The root keeps places evenly spread over the disc. With a reach of 1.35 nearly half of
        // them end up beyond 1 m, on flat ground.
        float far = MathF.Sqrt(random.NextSingle()) * reach;
        var (sin, cos) = MathF.SinCos(random.NextSingle() * MathF.Tau);
        return new Vector3(cos * far * Radius, HeightOn(far, height), sin * far * Radius);
    }

    /// <summary>
    /// Sixteen turns from Earth give a stone every 22.5 degrees, 0.4 m from the middle of the hole,
    /// which begins at 0.36 m.
    /// </summary>
    private static Vector3 OnRim(float turn)
    {
        var (sin, cos) = MathF.SinCos(turn * MathF.Tau);
        var place = pit + (new Vector2(cos, sin) * 0.4f);
        return new Vector3(place.X, HeightOn(place.Length(), 0.55f) + 0.02f, place.Y);
    }

    /// <summary>From the middle of the hole.</summary>
    private static float ToHole(Vector3 place) => Vector2.Distance(new Vector2(place.X, place.Z), pit);

    /// <param name="hole">How deep it goes down into the mound.</param>
    private static void AddMound(Sheets sheets, float height, float lumps, int seed, Color low, Color high, float hole = 0) => sheets.Add(26, 12, (u, v) =>
    {
        // From the rim at v = 0 to the middle at v = 1. With 12 rows the second ring is at 1.05 m,
        // so only the outermost goes below the ground.
        float far = 1.15f * (1 - v);
        var (sin, cos) = MathF.SinCos(u * MathF.Tau);
        // Both ends of a round are one place.
        var level = new Vector3(u == 1 ? 1 : cos, 0, u is 0 or 1 ? 0 : -sin) * far * Radius;
        // Raises and lowers alike, and the seed gives each heap its own bumps.
        float bumps = (Noise.Rough((level * 2.6f) + new Vector3(seed * 31.7f)) - 0.5f) * lumps * 2;
        return level + new Vector3(0, far > 1.1f ? -Foot : HeightOn(far, height) + (bumps * Smooth.Step(1.15f, 0.7f, far)) - (hole * Smooth.Step(0.36f, 0.14f, ToHole(level))), 0);
    }, (u, v) =>
    {
        var (sin, cos) = MathF.SinCos(u * MathF.Tau);
        float tone = Noise.Rough(new Vector3(cos * (1 - v) * 5, seed * 7, sin * (1 - v) * 5));
        // Has to find the same places as the shape above, so it repeats its radius and its
        // negative sine. At the bottom 35 percent of the colour is left; mounds without a hole
        // skip it.
        float dark = hole > 0 ? 0.65f * Smooth.Step(0.4f, 0.2f, ToHole(new Vector3(cos, 0, -sin) * (1.15f * (1 - v)))) : 0;
        return Color.Lerp(low, high, Math.Clamp((v * 0.6f) + (tone * 0.7f) - 0.1f, 0, 1)) * (1 - dark);
    });

    /// <summary>Broken, with corners: round ones would be potatoes.</summary>
    private static void AddStone(Sheets sheets, Vector3 middle, float size, Random random, Color low, Color high)
    {
        var shape = new Vector3(1 + (random.NextSingle() * 0.5f), 0.7f + (random.NextSingle() * 0.3f), 0.8f + (random.NextSingle() * 0.3f)) * size;
        var turn = Angles.FromEuler((random.NextSingle() - 0.5f) * 40, random.NextSingle() * 360, (random.NextSingle() - 0.5f) * 40);
        float light = 0.8f + (random.NextSingle() * 0.3f);
        // The stone comes as flat faces with their corners. Each corner is stretched by shape,
        // then turned, then moved to its place.
        foreach (var (plane, corners) in Herbs.BreakStone(size > 0.12f ? 13 : 8, random))
        {
            // One value for the whole face, which keeps the edges between faces sharp. A face that
            // looks up gets about 1, an upright one 0.45 and one that looks down about 0, each
            // with a little chance.
            float lit = Math.Clamp((Vector3.Transform(plane.Normal, turn).Y * 0.55f) + 0.45f + (0.2f * (random.NextSingle() - 0.5f)), 0, 1);
            sheets.AddFace(corners.ConvertAll(corner => middle + Vector3.Transform(corner * shape, turn)), _ => (Color.Lerp(low, high, lit) * light).WithAlpha(1));
        }
    }

    private static void AddLeaf(Sheets sheets, Vector3 place, Random random)
    {
        var turn = Angles.FromEuler((random.NextSingle() - 0.5f) * 70, random.NextSingle() * 360, (random.NextSingle() - 0.5f) * 70);
        float length = 0.1f + (random.NextSingle() * 0.07f);
        var color = leaves[random.Next(leaves.Length)] * (0.75f + (random.NextSingle() * 0.35f));
        sheets.Add(2, 2, (u, v) =>
        {
            // Narrow at both ends and broadest in the middle. The two columns put a row of corners
            // at u = 0.5, which lies lower than the edges and is darker, as the leaf's fold.
            float half = MathF.Sin(((v * 0.9f) + 0.05f) * MathF.PI) * length * 0.6f * (u - 0.5f);
            return place + new Vector3(0, 0.03f, 0) + Vector3.Transform(new Vector3(half, MathF.Abs(u - 0.5f) * 0.03f, (v - 0.5f) * length), turn);
        }, (u, _) => (color * (u == 0.5f ? 0.82f : 1)).WithAlpha(1), isSharp: true);
    }
}
