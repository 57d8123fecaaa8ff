using Shoalkin.Engine.Graphics;
using Shoalkin.Engine.Interface;

namespace Shoalkin.Content;

/// <summary>
/// A ring closes round the head of whoever is about to strike the player, and is shut when the blow lands: also one that looks
/// out of a hole, or from behind the family, is seen in time. Of several quick blows each has a ring.
/// </summary>
internal sealed class BlowAims : Component
{
    /// <summary>Times as wide as the head when it appears.</summary>
    private const float Opening = 2.4f;

    /// <summary>When it is shut, in units of the canvas: of a head far off, and of one before the lens.</summary>
    private static readonly FloatRange widths = new(54, 96);

    /// <summary>A head is so wide, metres.</summary>
    private const float HeadWidth = 0.7f;

    /// <summary>Times as wide as the head, between the rings of one who strikes several times.</summary>
    private const float Spacing = 0.34f;

    private readonly Image[] rings = new Image[Threat.MostSigns * 2];

    /// <summary>To be called before panels and buttons are put on the screen.</summary>
    public static void AddTo(SceneObject screen) => screen.AddRectangle("Blows").SceneObject.Add<BlowAims>();

    protected override void OnCreate()
    {
        for (int i = 0; i < rings.Length; i++) { rings[i] = SceneObject.AddImage("Ring", Theme.ThinRing, Threat.SignColor, widths.min); }
    }

    protected override void OnLateUpdate()
    {
        int shown = 0;
        foreach (var threat in Threat.Active)
        {
            for (int i = 0; threat.Strength > 0 && i < threat.BlowsLeft && shown < rings.Length; i++)
            {
                if (TryShow(rings[shown], threat, i * Spacing)) { shown++; }
            }
        }
        for (; shown < rings.Length; shown++) { rings[shown].Enabled = false; }
    }

    /// <param name="ring">Is put there.</param>
    /// <param name="threat">Who is about to strike.</param>
    /// <param name="more">Times as wide as the head that it is wider than the first one.</param>
    private static bool TryShow(Image ring, Threat threat, float more)
    {
        var eye = Camera.Main!;
        var seen = eye.WorldToScreen(threat.FindMouth());
        if (seen.Z < eye.Near) { return false; }
        float part = threat.Progress;
        float width = Math.Clamp(HeadWidth * Screen.Height / (2 * eye.HalfHeight * seen.Z) / ring.Transform.Parent!.Scale.X, widths.min, widths.max);
        ring.Enabled = true;
        ring.Color = Threat.SignColor.WithAlpha(MathF.Min(part * 4, 1));
        ring.Rectangle.SizeDelta = new Vector2(width * (float.Lerp(Opening, 1, part) + more));
        ring.Transform.Position = seen with { Z = 0 };
        return true;
    }
}
