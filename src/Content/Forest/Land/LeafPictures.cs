using Shoalkin.Engine.Graphics;

namespace Shoalkin.Content;

/// <summary>Sprays of leaves, each to be shown many times in one crown. They are pale: the mesh brings the colour.</summary>
internal static class LeafPictures
{
    /// <summary>The leaves of a broad tree, all about a middle.</summary>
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
            float turn = angle + ((random.NextSingle() - 0.5f) * 1.5f);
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
        const int Twigs = 10;
        for (int i = 0; i < Twigs * 2; i++)
        {
            float along = 0.03f + (0.86f * ((i / 2) + (i % 2 * 0.4f)) / Twigs);
            int side = i % 2 == 0 ? 1 : -1;
            // The oldest twigs, at the foot, have lost their ends.
            float length = MathF.Min(0.26f + (along * 1.1f), 0.5f - (along * 0.44f)) * (0.72f + (random.NextSingle() * 0.36f));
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
        for (float along = 0.06f; along < 0.95f; along += 0.034f)
        {
            float length = 0.47f * MathF.Pow(MathF.Sin(MathF.PI * MathF.Pow(along, 0.62f)), 0.8f) + 0.02f;
            for (int side = -1; side <= 1; side += 2)
            {
                painter.Add(new Vector2(along, 0.5f), side * (1.25f - (along * 0.4f)), length, 0.05f, Tone(random), LeafPainter.Lobed);
            }
        }
        painter.AddTwig(new Vector2(0, 0.5f), new Vector2(0.99f, 0.5f), 0.014f, new Color(0.75f, 0.7f, 0.5f));
        return painter.Finish("Frond");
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
