using Shoalkin.Engine.Graphics;

namespace Shoalkin.Content;

/// <summary>Bark as it wraps around trunks. Pale, as the mesh brings the colour. Its ridges hide where one of the smaller pictures ends and the next begins.</summary>
internal static class BarkPictures
{
    /// <summary>Long ridges with furrows between them, as old oaks and pines have.</summary>
    public static Texture Furrowed() => GroundPictures.Paint((x, y) =>
    {
        float bend = (GroundPictures.Hills(x, y, 4, 3) - 0.5f) * 0.22f;
        float ridges = MathF.Abs(GroundPictures.Hills(Wrap(x + bend), y, 10, 3) - 0.5f) * 2;
        float grain = GroundPictures.Hills(x, y, 32, 8);
        return Color.White * (0.42f + (0.42f * Smooth.Step(0.02f, 0.3f, ridges)) + (0.24f * grain));
    }, fadesMipMaps: false);

    /// <summary>Smooth and pale, with dark lips across.</summary>
    public static Texture Birch() => GroundPictures.Paint((x, y) =>
    {
        float lips = GroundPictures.Hills(x, y, 5, 26);
        float dark = Smooth.Step(0.66f, 0.74f, lips) * 0.62f;
        float scars = Smooth.Step(0.72f, 0.8f, GroundPictures.Hills(x, y, 4, 4)) * 0.45f;
        return Color.White * ((0.9f + (0.14f * GroundPictures.Hills(x, y, 6, 20))) * (1 - dark) * (1 - scars));
    }, fadesMipMaps: false);

    private static float Wrap(float place) => place - MathF.Floor(place);
}
