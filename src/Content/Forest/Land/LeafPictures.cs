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

    private static Color Tone(Random random)
    {
        float light = 0.72f + (random.NextSingle() * 0.28f);
        float warm = random.NextSingle() * 0.14f;
        return new Color(light * (0.9f + warm), light, light * (0.86f - warm));
    }
}
