using Shoalkin.Engine.Graphics;
using Shoalkin.Engine.Interface;

namespace Shoalkin.Content;

/// <summary>
/// Keeps the signs over the world apart: where two would lie upon each other or upon a control, only the weightier one is
/// seen, and of two alike the nearer one. Nor does anybody who fights wear the signs of what is behind it on its face.
/// </summary>
internal sealed class SignSpacing : Component
{
    /// <summary>Seconds in which a sign makes room.</summary>
    private const float FadeTime = 0.06f;

    /// <summary>Signs may touch by this part of their size.</summary>
    private const float Overlap = 0.1f;

    private const int GreatestWeight = 5;

    /// <summary>From this weight on signs say something: of two lines upon each other nobody can read either.</summary>
    private const int WeightOfWords = 3;

    /// <summary>Metres by which a thing is farther away than an animal that it is behind.</summary>
    private const float Behind = 1;

    private readonly List<Rect> taken = [];
    private readonly List<Renderer> foes = [];

    protected override void OnLateUpdate()
    {
        taken.Clear();
        SignFreeArea.AddPlacesTo(taken);
        foes.Clear();
        WolfFoes.AddBodiesTo(foes);
        var signs = Transform.Children;
        for (int weight = GreatestWeight; weight >= 0; weight--)
        {
            // The nearer ones lie on top.
            for (int i = signs.Count - 1; i >= 0; i--)
            {
                if (signs[i].SceneObject.IsActiveSelf && WeightOf(signs[i].SceneObject) == weight) { Place(signs[i].SceneObject, weight); }
            }
        }
    }

    private void Place(SceneObject sign, int weight)
    {
        var group = sign.Get<CanvasGroup>();
        var place = PlaceOf(sign);
        if (weight < GreatestWeight && (!IsFree(place, weight < WeightOfWords ? Overlap : 0) || IsBehindFoe(sign, place.Center))) { group.Alpha -= Time.Delta / FadeTime; }
        // What is hardly seen itself keeps nobody away.
        else if (group.Alpha > 0.2f) { taken.Add(place); }
    }

    private bool IsFree(Rect place, float overlap)
    {
        foreach (var other in taken)
        {
            var shared = place.Intersection(other);
            // Those that only touch are apart.
            if (shared.Width > MathF.Max(place.Width * overlap, 1) && shared.Height > MathF.Max(place.Height * overlap, 1)) { return false; }
        }
        return true;
    }

    private bool IsBehindFoe(SceneObject sign, Vector2 pixel)
    {
        if (foes.Count == 0 || Camera.Main is not { } eye || sign.Find<ExternalPanelBase<SceneObject>>() is not { ExternalTarget: { } thing } panel) { return false; }
        float distance = MathF.Sqrt(panel.GetSqrDistanceToCamera(thing)) - Behind;
        var (origin, way) = eye.ScreenToRay(pixel);
        foreach (var body in foes)
        {
            if (Vector3.Distance(body.Transform.Position, origin) > distance) { continue; }
            // In its own space the box fits closely, whichever way it turns.
            var start = body.Transform.ToLocal(origin);
            if (body.LocalBounds.MeetsRay(start, body.Transform.ToLocal(origin + way) - start, out _)) { return true; }
        }
        return false;
    }

    private static int WeightOf(SceneObject sign) => sign switch
    {
        _ when sign.Find<NPCPanel_Legacy>() is { } enemy => enemy.FightInfo.IsShown ? GreatestWeight : 2,
        _ when sign.Find<NpcPanel>() is { } creature => creature.FightInfo.IsShown ? GreatestWeight : 2,
        _ when sign.Find<FamilyPanel_Legacy>() is { } member => member.DemandInfo.SceneObject.IsActiveSelf ? 4 : 0,
        _ when sign.Find<AllyPanel>() is not null || sign.Find<DefendPanel>() is not null => 3,
        _ when sign.Find<FamilyPanel>() is not null || sign.Find<CompanionPanel>() is not null => 0,
        _ => 1,
    };

    private static Rect PlaceOf(SceneObject sign) =>
        sign.Find<ExternalPanelBase<SceneObject>>()?.ScreenPlace ?? sign.Get<ExternalPanelBase<IExternalPanelTarget>>().ScreenPlace;
}
