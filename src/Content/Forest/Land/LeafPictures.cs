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
        for (float along = 0.08f; along < 0.97f; along += 0.046f)
        {
            float length = (0.47f * MathF.Pow(MathF.Sin(MathF.PI * MathF.Pow(along, 0.62f)), 0.8f)) + 0.02f;
            for (int side = -1; side <= 1; side += 2)
            {
                // Each is a row of small leaves itself.
                painter.Add(new Vector2(along, 0.5f), side * (1.25f - (along * 0.4f)), length * (0.92f + (0.12f * random.NextSingle())), 0.05f, Tone(random), static part => LeafPainter.Pointed(part) * (0.74f + (0.26f * MathF.Cos(part * 69))), 0.06f * side);
            }
        }
        painter.AddTwig(new Vector2(0, 0.5f), new Vector2(0.99f, 0.5f), 0.014f, new Color(0.75f, 0.7f, 0.5f));
        return painter.Finish("Frond");
    }

    /// <summary>A strip of turf, from its feet on the left to its tips on the right. On the sheets it is twice as wide as it is high.</summary>
    public static Texture Sward(int seed)
    {
        const int Tufts = 28, Blades = 7;
        var random = new Random(seed);
        var painter = new LeafPainter();
        for (int tuft = 0; tuft < Tufts; tuft++)
        {
            // The farthest come first and stand highest, as one sees turf from above. No two of them stand in a line, which would be a cut edge.
            float place = (tuft * 0.618f % 1) - 0.5f, near = tuft / (Tufts - 1f);
            float foot = float.Lerp(0.36f, 0.12f, near) + (0.1f * random.NextSingle());
            // Towards its ends it is lower: no two strips meet in a corner.
            float height = (0.85f - (0.25f * near)) * (1 - (2.4f * place * place)), tone = 0.88f + (0.22f * random.NextSingle());
            for (int i = 0; i < Blades; i++)
            {
                float aside = ((i + random.NextSingle()) / Blades) - 0.5f;
                float length = MathF.Min(height * (1 - (0.7f * aside * aside)) * (0.4f + (0.6f * random.NextSingle())), 0.98f - foot);
                // They part from one root, and all of them stay within the picture, or the turf would be cut off at its edge.
                float lean = (place * 0.2f) + (aside * 0.6f), bend = ((place * 0.2f) + (aside * 0.45f)) * length;
                var color = Color.Lerp(Color.Hex(0xE0E8C0), Color.White, random.NextSingle()) * (tone + (0.16f * random.NextSingle()));
                painter.Add(new Vector2(foot, 0.5f + (0.7f * place) + (0.03f * aside)), lean, length, 0.01f + (0.01f * length), color.WithAlpha(1), static along => MathF.Min((along * 2) + 0.6f, (1 - along) * 2.2f), bend);
            }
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
        const int Stems = 150;
        var random = new Random(seed);
        var painter = new LeafPainter();
        for (int i = 0; i < Stems; i++)
        {
            // Towards its rim it thins out, or it would be a mat that somebody has cut. Those in the middle come last and have the light.
            float low = 1 - (i / (float)Stems), far = 0.46f * MathF.Pow(low, 0.9f), turn = random.NextSingle() * 6;
            var (sin, cos) = MathF.SinCos((i * 2.4f) + random.NextSingle());
            var heart = new Vector2(0.5f) + (new Vector2(cos, sin) * far);
            float size = 0.038f + (0.016f * random.NextSingle());
            var tone = Color.Lerp(Color.Hex(0x5C7E38), Color.Hex(0x94B85A), random.NextSingle()) * (1.08f - (0.25f * low));
            for (int leaf = 0; leaf < 3; leaf++) { painter.Add(heart, turn + (leaf * 2.1f), size, size * 0.95f, tone, LeafPainter.Pointed); }
            if (i % 21 == 20) { painter.AddPebble(heart, turn, 0.013f, Color.Hex(0xFFEAF0)); }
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
