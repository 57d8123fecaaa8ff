using Shoalkin.Engine.Interface;
using Shoalkin.Engine.Localisation;
using Tovik;

namespace Shoalkin.Content;

/// <summary>Tells at the top of the screen what the player has just achieved. It waits until no window needs the place, and for the end of a fight.</summary>
internal sealed class AchievementNote : Component
{
    private const float Seconds = 4.5f;

    /// <summary>When it begins to fade.</summary>
    private const float End = Seconds - 0.6f;

    private static readonly Curve alpha = new((0, 0), (0.3f, 1), (End, 1), (Seconds, 0));

    private readonly Queue<Achievement> waiting = [];
    private CanvasGroup card = null!;
    private LocalisedLabel achievement = null!;
    private Curve height = null!;
    private float aside;
    private float shownFor = Seconds;

    /// <summary>Whoever else has something to say waits.</summary>
    public static bool IsSeen { get; private set; }

    /// <param name="top">How far below the upper edge the card comes to rest.</param>
    /// <param name="aside">How far left of the middle: the card of the quest, which often ends at the same time, is at the right.</param>
    public static void AddTo(SceneObject canvas, float top = 24, float aside = 60)
    {
        var ground = canvas.AddPanel("Achievement note");
        ground.CatchesPointers = false;
        ground.Rectangle.PinTo(new Vector2(0.5f, 1), new Vector2(0, 60), new Vector2(620, 124));
        ground.SceneObject.AddImage("Light", Theme.Glow, Theme.Sun.WithAlpha(0.6f)).Rectangle.PinTo(new Vector2(0, 0.5f), new Vector2(-16, 0), new Vector2(160));
        ground.SceneObject.AddImage("Trophy", Icons.Trophy).Rectangle.PinTo(new Vector2(0, 0.5f), new Vector2(24, 0), new Vector2(80));
        var heading = ground.SceneObject.AddTerm("Achievements/Unlocked", 26).SceneObject.Get<Label>();
        heading.Color = Theme.Mist;
        heading.Rectangle.Fill(new Edges(128, 66, 28, 14));
        var name = ground.SceneObject.AddTerm("", 38, Theme.Golden).SceneObject.Get<Label>();
        name.Font = Fonts.Bold;
        name.Rectangle.Fill(new Edges(128, 16, 28, 52));
        heading.Alignment = name.Alignment = HorizontalAlignment.Left;
        ground.SceneObject.Add<SignFreeArea>();
        ground.SceneObject.Add(new AchievementNote
        {
            height = new((0, 84 - top), (0.3f, -top)),
            aside = aside,
            achievement = name.SceneObject.Get<LocalisedLabel>(),
            card = ground.SceneObject.Add(new CanvasGroup { Alpha = 0, BlocksPointers = false }),
        });
    }

    protected override void OnCreate() => AchievementManager.AchievementUnlocked += OnAchievementUnlocked;

    protected override void OnDestroy() => AchievementManager.AchievementUnlocked -= OnAchievementUnlocked;

    protected override void OnUpdate()
    {
        IsSeen = false;
        if (GameWindow.Instance is not { IsOpened: true } && GameWindow_Legacy.Instance is not { IsOpened: true })
        {
            card.Alpha = 0;
            return;
        }
        if (shownFor >= Seconds)
        {
            if (waiting.Count == 0 || !ITalentTeacher.Current.IsPlaying) { return; }
            achievement.Term = $"Achievements/{waiting.Dequeue().Name}";
            shownFor = 0;
        }
        shownFor += Time.UnscaledDelta;
        // Who is attacked has other things to read.
        if (!ITalentTeacher.Current.IsPlaying) { shownFor = MathF.Max(shownFor, End); }
        // Two texts that fade into each other cannot be read.
        IsSeen = shownFor < Seconds;
        card.Alpha = alpha.At(shownFor);
        card.Rectangle.AnchoredPosition = new Vector2(-aside, height.At(shownFor));
    }

    private void OnAchievementUnlocked(object? sender, AchievementManager.AchievementUnlockedArgs args) => waiting.Enqueue(args.achievement);
}
