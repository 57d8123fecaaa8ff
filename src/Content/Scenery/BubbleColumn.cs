/*
 * Attaches a particle emitter to a vent; its particles share one lazily made material, whose
 * texture is computed by a per-point alpha function.
 */
using Shoalkin.Engine.Graphics;

namespace Shoalkin.Content;

/// <summary>Bubbles that rise from a vent and wobble on their way up.</summary>
internal static class BubbleColumn
{
    private static Material? bubble;

    /// <summary>
    /// Made on first use and then kept, so vents share one material and a change to it shows on
    /// them all.
    /// </summary>
    public static Material Bubble => bubble ??= new Material { Shading = Shading.Unlit, Blend = Blend.Fade, Texture = Texture.Paint(64, 64, Ring) };

    public static void AddTo(SceneObject vent) => vent.Add(new ParticleSystem
    {
        Material = Bubble,
        Rate = 10,
        Limit = 80,
        Lifetime = new Spread(5, 7),
        Speed = 0.2f,
        Size = new Spread(0.07f, 0.26f),
        SizeOverLife = [0.5f, 1, 1.5f],
        Force = new Vector3(0, 2.4f, 0),
        Drag = 1.1f,
        Drift = 0.5f,
        ShapeSize = new Vector3(0.3f),
        PlaysOnEnable = true,
    });

    private static Color Ring(float x, float y)
    {
        float far = Vector2.Distance(new Vector2(x, y), new Vector2(0.5f)) * 2;
        float shine = Vector2.Distance(new Vector2(x, y), new Vector2(0.35f, 0.32f)) * 6;
        // Alpha climbs with the fifth power, from 0.15 in the middle to about 0.73 at the cut-off;
        // the highlight peaks near 0.97, so the sum stays below 1.
        return Color.White.WithAlpha(far > 0.95f ? 0 : 0.15f + (0.75f * MathF.Pow(far, 5)) + (0.8f * Math.Clamp(1 - shine, 0, 1)));
    }
}
