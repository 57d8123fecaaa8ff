using Shoalkin.Engine.Graphics;
using Shoalkin.Engine.Interface;
using Tovik;

namespace Shoalkin.Content;

/// <summary>Points at the player's wolf while it fights with its pack about it, whose coats may be like its own.</summary>
internal sealed class OwnMark : Component
{
    private const float Size = 46;

    /// <summary>Metres above the wolf's back: clear of its ears.</summary>
    private const float Height = 0.4f;

    /// <summary>Seconds in which it comes and goes.</summary>
    private const float FadeTime = 0.3f;

    /// <summary>Seconds after a fight in which it still says who is who.</summary>
    private const float Linger = 3;

    private static readonly Shape tip = Shape.Polygon(new(22, 70), new(78, 70), new(50, 32)).Grown(10);

    private static readonly Sprite sign = new("own mark", new Vector2(100), new SpriteLayer(tip.Grown(8), Theme.Ink.WithAlpha(0.8f)), new SpriteLayer(tip, Color.White, Color.Hex(0xFFE9B8)));

    private readonly Timer lingering = new(Linger, Timer.StartState.Expired);

    public required CanvasGroup Group { get; init; }

    public static void AddTo(SceneObject screen)
    {
        var layer = screen.AddRectangle("Own mark").SceneObject;
        layer.Add<SignSize>();
        var root = layer.AddRectangle("Tip").SceneObject;
        var group = WorldPanels.AddRoot(root, Size);
        group.Alpha = 0;
        root.AddImage("Sign", sign, size: Size);
        layer.Add(new OwnMark { Group = group });
    }

    protected override void OnLateUpdate()
    {
        var wolf = PlayerSpawner_Legacy.Player.OrNull();
        lingering.Tick(Time.Delta);
        if (wolf is { HasOpponent: true } && FamilySpawner_Legacy.Instance is { SpawnedFamily.Count: > 0 }) { lingering.Restart(); }
        bool isShown = wolf is { IsAlive: true } && !lingering.Expired;
        Group.Alpha = MathUtils.MoveTowards(Group.Alpha, isShown ? 1 : 0, Time.Delta / FadeTime);
        if (Group.Alpha == 0 || wolf is null || Camera.Main is not { } camera) { return; }
        var seen = camera.WorldToScreen(wolf.Spine.Position + new Vector3(0, Height, 0));
        Group.Transform.Position = seen with { Z = 0 };
    }
}
