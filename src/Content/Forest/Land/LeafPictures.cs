using Shoalkin.Engine.Graphics;

namespace Shoalkin.Content;

/// <summary>Sprays of leaves, each to be shown many times in one crown. They are pale: the mesh brings the colour.</summary>
internal static class LeafPictures
{
    /// <summary>The leaves of a broad tree. Those at the rim point outwards, the others hang to one side, or they would all be a flower.</summary>
    public static Texture Broad(LeafPainter.Outline outline, int count, float length, float width, int seed)
    {
        var random = new Random(seed);
        var painter = new LeafPainter();
        for (int i = 0; i < count; i++)
        {
            // From the rim inwards, so that the inner ones lie on top.
            float far = MathF.Sqrt(1 - (i / (float)count)) * (0.5f - (length * 0.78f));
            float angle = i * 2.4f;
            var foot = new Vector2(0.5f) + (new Vector2(MathF.Cos(angle), MathF.Sin(angle)) * far);
            float turn = (i < count * 0.45f ? angle : 0.8f) + ((random.NextSingle() - 0.5f) * 1.5f);
            float size = 0.75f + (random.NextSingle() * 0.35f);
            painter.Add(foot, turn, length * size, width * size, Tone(random), outline);
        }
        return painter.Finish("Leaves");
    }

    /// <summary>A bough of a spruce from its foot on the left to its tip on the right.</summary>
    public static Texture Bough(int seed)
    {
        var random = new Random(seed);
        var painter = new LeafPainter();
        var wood = new Color(0.5f, 0.42f, 0.34f);
        const int Twigs = 15;
        for (int i = 0; i < Twigs * 2; i++)
        {
            float along = 0.03f + (0.86f * ((i / 2) + (i % 2 * 0.4f)) / Twigs);
            int side = i % 2 == 0 ? 1 : -1;
            // The oldest twigs, at the foot, have lost their ends.
            float length = MathF.Min(0.26f + (along * 1.1f), 0.5f - (along * 0.44f)) * (0.55f + (random.NextSingle() * 0.5f));
            float angle = side * (0.98f - (along * 0.4f) + (0.2f * (random.NextSingle() - 0.5f)));
            AddTwig(new Vector2(along, 0.5f), angle, length);
        }
        AddTwig(new Vector2(0, 0.5f), 0, 0.99f);
        return painter.Finish("Bough");

        void AddTwig(Vector2 foot, float angle, float length)
        {
            var way = new Vector2(MathF.Cos(angle), MathF.Sin(angle));
            painter.AddTwig(foot, foot + (way * length), 0.008f, wood);
            for (float at = 0; at < length; at += 0.017f)
            {
                for (int side = -1; side <= 1; side += 2)
                {
                    // What grew this year is paler.
                    var tone = Tone(random) * (0.72f + (0.36f * Smooth.Step(0.45f, 1, at / length)));
                    painter.Add(foot + (way * at), angle + (side * (0.5f + (random.NextSingle() * 0.25f))), 0.042f + (random.NextSingle() * 0.014f), 0.013f, tone with { A = 1 }, LeafPainter.Slim);
                }
            }
        }
    }

    /// <summary>A fern's frond from its foot on the left to its tip on the right.</summary>
    public static Texture Frond(int seed)
    {
        var random = new Random(seed);
        var painter = new LeafPainter();
        for (float along = 0.1f; along < 0.97f; along += 0.072f)
        {
            float length = (0.47f * MathF.Pow(MathF.Sin(MathF.PI * MathF.Pow(along, 0.62f)), 0.8f)) + 0.02f;
            for (int side = -1; side <= 1; side += 2)
            {
                painter.Add(new Vector2(along, 0.5f), side * (1.25f - (along * 0.4f)), length, 0.058f, Tone(random), LeafPainter.Pointed);
            }
        }
        painter.AddTwig(new Vector2(0, 0.5f), new Vector2(0.99f, 0.5f), 0.02f, new Color(0.75f, 0.7f, 0.5f));
        return painter.Finish("Frond");
    }

    /// <summary>A strip of turf, from its feet on the left to its tips on the right. On the sheets it is three times as wide as it is high.</summary>
    public static Texture Sward(int seed)
    {
        const int Count = 150;
        var random = new Random(seed);
        var painter = new LeafPainter();
        for (int i = 0; i < Count; i++)
        {
            // The longest stand behind, and towards its ends it is lower: no two strips meet in a corner.
            float place = (i * 0.618f % 1) - 0.5f, near = i / (float)Count;
            float length = (1 - (0.5f * near)) * (1 - (2.8f * place * place)) * (0.45f + (0.55f * random.NextSingle()));
            // Nor do their feet stand in a line, which whoever looks down would see.
            float foot = 0.25f * random.NextSingle() * random.NextSingle();
            length = MathF.Min(length, 0.98f - foot);
            // Each bows to its own side, and all of them stay within the picture, or the turf would be cut off at its edge.
            float lean = (place * 0.45f) + ((random.NextSingle() - 0.5f) * 0.2f), bend = ((place * 0.3f) + ((random.NextSingle() - 0.5f) * 0.3f)) * length;
            var tone = Color.Lerp(Color.Hex(0xE0E8C0), Color.White, random.NextSingle()) * (0.95f + (0.35f * random.NextSingle()));
            painter.Add(new Vector2(foot, 0.5f + (0.72f * place)), lean, length, 0.009f + (0.009f * length), tone.WithAlpha(1), static along => MathF.Min((along * 2) + 0.6f, (1 - along) * 2.2f), bend);
        }
        return painter.Finish("Sward", 0.85f);
    }

    /// <summary>What has fallen from oaks and birches, thick in the middle.</summary>
    public static Texture Fallen(int seed)
    {
        Color[] colors = [Color.Hex(0xA08058), Color.Hex(0x856548), Color.Hex(0xB49A68), Color.Hex(0x6E563F), Color.Hex(0x96684A), Color.Hex(0x868058)];
        var random = new Random(seed);
        // One lies in them, and has them before the eye.
        var painter = new LeafPainter(512);
        for (int i = 0; i < 7; i++)
        {
            var from = Place(0.4f);
            var (sin, cos) = MathF.SinCos(random.NextSingle() * MathF.Tau);
            painter.AddTwig(from, from + (new Vector2(cos, sin) * (0.07f + (0.07f * random.NextSingle()))), 0.006f, Color.Hex(0x5E4836));
        }
        for (int i = 0; i < 190; i++)
        {
            float size = 0.7f + (0.5f * random.NextSingle());
            painter.Add(Place(0.46f), random.NextSingle() * MathF.Tau, 0.066f * size, 0.04f * size, colors[random.Next(colors.Length)] * (0.8f + (0.3f * random.NextSingle())), i % 3 == 0 ? LeafPainter.Lobed : LeafPainter.Pointed);
        }
        return painter.Finish("Fallen");

        Vector2 Place(float reach)
        {
            var (sin, cos) = MathF.SinCos(random.NextSingle() * MathF.Tau);
            return new Vector2(0.5f) + (new Vector2(cos, sin) * (reach * 0.88f * MathF.Pow(random.NextSingle(), 0.7f)));
        }
    }

    /// <summary>Where paws have dug for fun: four claws beside each other, and the crumbs that they threw up.</summary>
    public static Texture Scratches(int seed)
    {
        var random = new Random(seed);
        var painter = new LeafPainter();
        for (int paw = 0; paw < 3; paw++)
        {
            var foot = new Vector2(0.3f + (0.2f * paw), 0.16f + (0.16f * random.NextSingle()));
            float way = 1.35f + (0.5f * random.NextSingle()), bend = (random.NextSingle() - 0.5f) * 0.3f;
            for (int claw = 0; claw < 4; claw++)
            {
                var from = foot + (new Vector2(MathF.Sin(way), -MathF.Cos(way)) * (0.04f * claw)) + new Vector2(0, claw is 1 or 2 ? 0 : 0.03f);
                float length = 0.3f + (0.3f * random.NextSingle());
                // One side of the groove has the light.
                painter.Add(from + new Vector2(0.007f, 0.004f), way, length, 0.012f, Color.Hex(0xB89C7C), LeafPainter.Slim, bend);
                painter.Add(from, way, length, 0.012f, Color.Hex(0x6A543F), LeafPainter.Slim, bend);
            }
        }
        for (int i = 0; i < 60; i++)
        {
            var place = new Vector2(0.2f + (0.6f * random.NextSingle()), 0.1f + (0.25f * random.NextSingle()));
            painter.AddPebble(place, random.NextSingle() * 6, 0.005f + (0.012f * random.NextSingle()), Color.Hex(0x967A5E) * (0.7f + (0.4f * random.NextSingle())));
        }
        return painter.Finish("Scratches");
    }

    /// <summary>Clover as one sees it from above: three leaves to each stem, and a few heads in flower.</summary>
    public static Texture Clover(int seed)
    {
        var random = new Random(seed);
        var painter = new LeafPainter(128);
        for (int i = 0; i < 62; i++)
        {
            // From the rim inwards, where it grows thickest.
            float far = 0.42f * MathF.Pow(1 - (i / 62f), 0.6f), turn = random.NextSingle() * 6;
            var (sin, cos) = MathF.SinCos(i * 2.4f);
            var heart = new Vector2(0.5f) + (new Vector2(cos, sin) * far);
            var tone = Color.Lerp(Color.Hex(0x64883C), Color.Hex(0x8CB056), random.NextSingle());
            for (int leaf = 0; leaf < 3; leaf++) { painter.Add(heart, turn + (leaf * 2.1f), 0.07f, 0.066f, tone, LeafPainter.Pointed); }
        }
        for (int i = 0; i < 7; i++)
        {
            var (sin, cos) = MathF.SinCos(i * 2.4f);
            painter.AddPebble(new Vector2(0.5f) + (new Vector2(cos, sin) * (0.12f * MathF.Sqrt(i))), i, 0.024f, Color.Hex(0xFFF0F4) * 1.2f);
        }
        return painter.Finish("Clover");
    }

    /// <summary>Tufts of long needles.</summary>
    public static Texture Needles(int seed)
    {
        var random = new Random(seed);
        var painter = new LeafPainter();
        for (int tuft = 0; tuft < 15; tuft++)
        {
            float far = MathF.Sqrt(1 - (tuft / 15f)) * 0.34f;
            var middle = new Vector2(0.5f) + (new Vector2(MathF.Cos(tuft * 2.4f), MathF.Sin(tuft * 2.4f)) * far);
            for (int i = 0; i < 34; i++)
            {
                painter.Add(middle, i * 2.4f, 0.13f + (random.NextSingle() * 0.04f), 0.013f, Tone(random), LeafPainter.Slim);
            }
        }
        return painter.Finish("Needles");
    }

    private static Color Tone(Random random)
    {
        float light = 0.72f + (random.NextSingle() * 0.28f);
        float warm = random.NextSingle() * 0.14f;
        return new Color(light * (0.9f + warm), light, light * (0.86f - warm));
    }
}
