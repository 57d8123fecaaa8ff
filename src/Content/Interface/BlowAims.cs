using Shoalkin.Engine.Graphics;
using Shoalkin.Engine.Interface;

namespace Shoalkin.Content;

/// <summary>
/// A ring closes round the head of whoever is about to strike the player, and is shut when the blow lands: also one that looks
/// out of a hole, or from behind the family, is seen in time.
/// </summary>
internal sealed class BlowAims : Component
{
    /// <summary>Times as wide as the head when it appears.</summary>
    private const float Opening = 2.4f;

    /// <summary>When it is shut, in units of the canvas: of a head far off, and of one before the lens.</summary>
    private static readonly FloatRange widths = new(54, 96);

    /// <summary>A head is so wide, metres.</summary>
    private const float HeadWidth = 0.7f;

    private readonly Image[] rings = new Image[Threat.MostSigns];

    /// <summary>To be called before panels and buttons are put on the screen.</summary>
    public static void AddTo(SceneObject screen) => screen.AddRectangle("Blows").SceneObject.Add<BlowAims>();

    protected override void OnCreate()
    {
        for (int i = 0; i < Threat.MostSigns; i++) { rings[i] = SceneObject.AddImage("Ring", Theme.ThinRing, Threat.SignColor, widths.min); }
    }

    protected override void OnLateUpdate()
    {
        int shown = 0;
        foreach (var threat in Threat.Active)
        {
            if (shown < Threat.MostSigns && threat.Strength > 0 && TryShow(rings[shown], threat)) { shown++; }
        }
        for (; shown < Threat.MostSigns; shown++) { rings[shown].Enabled = false; }
    }

    private bool TryShow(Image ring, Threat threat)
    {
        var (eye, body) = (Camera.Main!, threat.FindBody());
        var seen = eye.WorldToScreen(FindMouth(body));
        if (seen.Z < eye.Near) { return false; }
        float part = threat.FindProgress();
        float width = Math.Clamp(HeadWidth * Screen.Height / (2 * eye.HalfHeight * seen.Z) / Transform.Scale.X, widths.min, widths.max);
        ring.Enabled = true;
        ring.Color = Threat.SignColor.WithAlpha(MathF.Min(part * 4, 1));
        ring.Rectangle.SizeDelta = new Vector2(width * float.Lerp(Opening, 1, part));
        ring.Transform.Position = seen with { Z = 0 };
        return true;
    }

    /// <summary>It draws back and lunges with the head.</summary>
    private static Vector3 FindMouth(SkinnedMeshRenderer body)
    {
        var bounds = body.LocalBounds;
        var place = new Vector3(0, bounds.Center.Y, bounds.Max.Z * 0.9f);
        if (body.BoneMatrices is { Length: > 0 } bones) { place = Vector3.Transform(place, bones[body.Skeleton!.IndexOf("Head")]); }
        return body.Transform.ToWorld(place);
    }
}
