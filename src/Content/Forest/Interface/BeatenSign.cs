using Shoalkin.Engine.Graphics;
using Shoalkin.Engine.Interface;
using Tovik;

namespace Shoalkin.Content;

/// <summary>Says over the great stag that it has lost: it neither dies nor has a panel then, and could be taken for somebody who stands about.</summary>
internal sealed class BeatenSign : Component
{
    /// <summary>Seconds in which it comes and goes.</summary>
    private const float FadeTime = 0.4f;

    /// <summary>Seconds after which everybody has read it, also if the stag is long on its way.</summary>
    private const float Longest = 10;

    /// <summary>Above this part of the picture there are the bars.</summary>
    private const float Highest = 0.72f;

    private float since;

    public required CanvasGroup Group { get; init; }

    public static void AddTo(SceneObject screen)
    {
        var layer = screen.AddRectangle("Beaten").SceneObject;
        layer.Add<SignSize>();
        var words = layer.AddTerm("Enemies/Beaten", 38, Theme.Title).SceneObject;
        var line = words.Get<Label>();
        (line.Font, line.Wraps) = (Fonts.Bold, false);
        line.Rectangle.SizeDelta = new Vector2(500, 50);
        layer.Add(new BeatenSign { Group = words.Add(new CanvasGroup { BlocksPointers = false, Alpha = 0 }) });
    }

    protected override void OnLateUpdate()
    {
        var stag = EnemySpawner_Legacy.Instance?.Boss.OrNull();
        since = stag is { Squad.IsBeaten: true } ? since + Time.Delta : 0;
        bool isShown = stag is { Squad.IsBeaten: true, IsVisible: true, DamageTaker.IsAlive: true } && since < Longest && CameraUtils.IsInPicture(stag.Position);
        Group.Alpha = isShown ? MathUtils.MoveTowards(Group.Alpha, 1, Time.Delta / FadeTime) : 0;
        if (!isShown || Camera.Main is not { } camera) { return; }
        var place = camera.WorldToScreen(stag!.Position + (stag.InfoPanelOffset * stag.ScaleMult * 1.15f));
        Group.Transform.Position = new Vector3(place.X, MathF.Min(place.Y, Screen.Height * Highest), 0);
    }
}
