/*
 * Builds what a wolf's bed is made of: meshes about 1 in radius around their own middle, and the
 * pictures of dry grass painted for such litter. One height function shapes the bedding, and the
 * straws and rim stalks ask the same function, so they follow its rim wherever it changes. The
 * pictures are put together from two shared brush strokes, a straw and a leaf. Nothing is kept
 * between calls. Whatever is strewn comes from a random sequence with a fixed start, so adding,
 * dropping or reordering a draw moves all that is drawn after it.
 */
using Shoalkin.Engine.Graphics;

namespace Shoalkin.Content;

/// <summary>Where the wolves sleep: dry grass and leaves, trampled down in the middle. Two metres wide, and flat enough to walk through.</summary>
internal static class Nest
{
    public static Mesh Bedding()
    {
        const int Rings = 9, Sides = 28;
        var draft = new MeshDraft();
        draft.Sheet(Rings, Sides, static (down, across) =>
        {
            // Noise is read on a circle, not along the angle, so the edge meets itself where
            // across goes from 1 back to 0.
            var (sin, cos) = MathF.SinCos(across * MathF.Tau);
            // Its edge is ragged, and goes into the floor.
            float far = MathF.Pow(down, 0.7f) * (0.98f + (0.3f * (Noise.Rough(new Vector3(sin * 1.6f, 3, cos * 1.6f)) - 0.5f)));
            var place = new Vector2(sin, cos) * far;
            // The last ring dips below the floor, so no open edge hangs over it; the comparison is
            // exact and catches that ring alone.
            float height = down == 1 ? -0.03f : HeightAt(place);
            // Darker where it is trampled: the hollow, at about 0.008, gets the full tint, and
            // from 0.09 up there is none.
            var tone = Color.Lerp(Color.Hex(0xD2C4AC), Color.White, Smooth.Step(0.02f, 0.09f, height));
            return new Corner(new Vector3(place.X, height, place.Y), Vector3.UnitY, place * 1.2f, tone.WithAlpha(0.6f), default);
        });
        return draft.Finish("Bedding");
    }

    /// <summary>Loose straws over all of it, most of them at the edge.</summary>
    public static Mesh Straws()
    {
        const int Count = 40;
        var random = new Random(23);
        var draft = new MeshDraft();
        for (int i = 0; i < Count; i++)
        {
            // 2.4 radians is close to the golden angle, so neighbours in the count land far apart
            // and the ring fills without visible spokes.
            var (sin, cos) = MathF.SinCos(i * 2.4f);
            // Every fifth lies in the hollow, within 0.55, which makes 8 of 40; the others lie
            // from 0.74 to 1.06, on the rim.
            var middle = new Vector2(sin, cos) * (i % 5 == 0 ? 0.55f * random.NextSingle() : 0.74f + (0.32f * random.NextSingle()));
            var (aslant, along) = MathF.SinCos(random.NextSingle() * MathF.Tau);
            // Drawn here, not in the lambda, so that all corners of one patch share them.
            float lift = 0.012f + (0.03f * random.NextSingle()), tone = 0.8f + (0.3f * random.NextSingle()), size = 0.4f + (0.2f * random.NextSingle());
            draft.Sheet(2, 2, (ahead, aside) =>
            {
                var way = new Vector2(aside - 0.5f, ahead - 0.5f) * size;
                way = middle + new Vector2((way.X * along) + (way.Y * aslant), (way.Y * along) - (way.X * aslant));
                // Each corner asks for its own height, so a patch bends over the rim. The 0.006
                // keeps it off the bedding, and the lift grows away from the middle of the nest.
                return new Corner(new Vector3(way.X, MathF.Max(HeightAt(way), 0.005f) + (lift * Smooth.Step(0.1f, 0.7f, way.Length())) + 0.006f, way.Y), Vector3.UnitY, new Vector2(aside, ahead), (Color.White * tone).WithAlpha(0.6f), default);
            });
        }
        return draft.Finish("Straws");
    }

    /// <summary>Single stalks, sharp also where one sees them flat: on the rim, or strewn on level ground.</summary>
    public static Mesh Stalks(int count, bool isOnRim)
    {
        // The count is also the seed: the same arguments give the same stalks again.
        var random = new Random(count);
        var draft = new MeshDraft();
        for (int i = 0; i < count; i++)
        {
            var (sin, cos) = MathF.SinCos(i * 2.4f);
            var place = new Vector2(sin, cos) * (isOnRim ? 0.66f + (0.42f * random.NextSingle()) : random.NextSingle());
            var (ahead, aside) = MathF.SinCos(random.NextSingle() * MathF.Tau);
            float length = 0.12f + (0.16f * random.NextSingle()), rise = isOnRim ? 0.25f * random.NextSingle() : 0.04f;
            var foot = new Vector3(place.X, isOnRim ? HeightAt(place) : 0, place.Y);
            // At right angles to the way the stalk points, and half its width: 0.018 across at the
            // foot, narrowing to a single point.
            var side = new Vector3(aside, 0, -ahead) * 0.009f;
            var color = Color.Lerp(Color.Hex(0xA07C48), Color.Hex(0xF0D89C), random.NextSingle()).WithAlpha(0.6f);
            draft.Triangle(
                draft.Add(foot - side, Vector3.UnitY, default, color * 0.8f, default),
                draft.Add(foot + side, Vector3.UnitY, default, color * 0.8f, default),
                draft.Add(foot + (new Vector3(ahead, rise, aside) * length), Vector3.UnitY, default, color, default));
        }
        return draft.Finish("Stalks");
    }

    /// <summary>Dry grass, blade over blade, with leaves that were carried in.</summary>
    public static Texture Hay()
    {
        const int Count = 2600;
        var random = new Random(24);
        var painter = new LeafPainter(512, isTile: true);
        painter.Fill(static (x, y) => Color.Hex(0x7A6040) * (0.7f + (0.5f * GroundPictures.Hills(x, y, 9))));
        for (int i = 0; i < Count; i++)
        {
            var place = new Vector2(random.NextSingle(), random.NextSingle());
            // Whole tufts lie one way.
            float way = (GroundPictures.Hills(place.X, place.Y, 5) * 9) + (1.3f * (random.NextSingle() - 0.5f));
            if (i % 31 == 0) { AddLeaf(painter, place, random); }
            // Later straws are lighter, from 0.6 up to nearly 1.05, so the upper layers stand out
            // from the dark ones beneath.
            AddStraw(painter, place, way, random, 0.6f + (0.45f * i / Count));
        }
        return painter.Finish("Hay");
    }

    /// <summary>A few straws and leaves that lie across each other, and a tuft of fur that somebody has shed.</summary>
    public static Texture Wisp()
    {
        var random = new Random(28);
        var painter = new LeafPainter();
        for (int i = 0; i < 130; i++)
        {
            float way = random.NextSingle() * MathF.Tau;
            var (sin, cos) = MathF.SinCos(random.NextSingle() * MathF.Tau);
            // The root spreads them evenly over the disc; without it they would crowd in the
            // middle.
            var place = new Vector2(0.5f) + (new Vector2(sin, cos) * (0.3f * MathF.Sqrt(random.NextSingle())));
            if (i % 18 == 0) { AddLeaf(painter, place, random, 2); }
            // A straw grows from its foot, so it is set back by 0.14, half the mean length of 0.28
            // at size 2, to lie centred on its place.
            AddStraw(painter, place - (new Vector2(MathF.Cos(way), MathF.Sin(way)) * 0.14f), way, random, 0.7f + (0.4f * random.NextSingle()), 2);
        }
        for (int i = 0; i < 46; i++)
        {
            var place = new Vector2(0.56f, 0.44f) + (new Vector2(random.NextSingle() - 0.5f, random.NextSingle() - 0.5f) * 0.08f);
            painter.Add(place, 0.6f + (1.5f * (random.NextSingle() - 0.5f)), 0.07f + (0.07f * random.NextSingle()), 0.011f, Color.Lerp(Color.Hex(0xA8A094), Color.Hex(0xECE6D8), random.NextSingle()), LeafPainter.Slim, random.NextSingle() - 0.5f);
        }
        return painter.Finish("Wisp");
    }

    private static void AddStraw(LeafPainter painter, Vector2 foot, float way, Random random, float light, float size = 1) => painter.Add(
        foot, way, (0.09f + (0.1f * random.NextSingle())) * size, 0.0062f * size,
        Color.Lerp(Color.Hex(0xA88850), Color.Hex(0xF4DEA0), random.NextSingle()) * light, LeafPainter.Slim, (random.NextSingle() - 0.5f) * 0.35f);

    private static void AddLeaf(LeafPainter painter, Vector2 foot, Random random, float size = 1) => painter.Add(
        foot, random.NextSingle() * MathF.Tau, 0.07f * size, 0.04f * size, Color.Lerp(Color.Hex(0x8A5C38), Color.Hex(0xC09858), random.NextSingle()), LeafPainter.Pointed);

    /// <summary>A rim around a hollow.</summary>
    private static float HeightAt(Vector2 place)
    {
        // The rim rises from 0.5 to 0.82 and falls again from 0.86 to 1.08. With no lumps it is
        // 0.118 high between, and 0.008 remains inside and outside.
        float far = place.Length(), lumps = Noise.Rough(new Vector3(place * 2.3f, 7)) - 0.5f;
        return 0.008f + ((0.11f + (0.22f * lumps)) * Smooth.Step(0.5f, 0.82f, far) * Smooth.Step(1.08f, 0.86f, far));
    }
}
