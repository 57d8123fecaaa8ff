using Shoalkin.Engine.Graphics;

namespace Shoalkin.Content;

/// <summary>Bark as it wraps around trunks. Pale, as the mesh brings the colour. Its ridges hide where one of the smaller pictures ends and the next begins.</summary>
internal static class BarkPictures
{
    /// <summary>Long ridges with furrows between them, as old oaks and pines have. Light falls on one side of each.</summary>
    public static Texture Furrowed() => GroundPictures.Paint(static (x, y) =>
    {
        float height = RidgeAt(x, y);
        float lit = Math.Clamp((height - RidgeAt(Wrap(x + 0.012f), y)) * 0.5f, -0.14f, 0.14f);
        return Color.White * (0.54f + (0.26f * height) + lit + (0.2f * GroundPictures.Hills(x, y, 32, 8)));
    }, fadesMipMaps: false);

    /// <summary>Smooth and pale, with dark lips across.</summary>
    public static Texture Birch() => GroundPictures.Paint((x, y) =>
    {
        float lips = GroundPictures.Hills(x, y, 5, 26);
        float dark = Smooth.Step(0.66f, 0.74f, lips) * 0.62f;
        float scars = Smooth.Step(0.72f, 0.8f, GroundPictures.Hills(x, y, 4, 4)) * 0.45f;
        return Color.White * ((0.9f + (0.14f * GroundPictures.Hills(x, y, 6, 20))) * (1 - dark) * (1 - scars));
    }, fadesMipMaps: false);

    private static float RidgeAt(float x, float y)
    {
        float bend = (GroundPictures.Hills(x, y, 4, 3) - 0.5f) * 0.12f;
        return Smooth.Step(0, 0.34f, MathF.Abs(GroundPictures.Hills(Wrap(x + bend), y, 15, 3) - 0.5f) * 2);
    }

    private static float Wrap(float place) => place - MathF.Floor(place);
}
