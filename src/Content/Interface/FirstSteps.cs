using Shoalkin.Engine.Interface;
using Shoalkin.Engine.Localisation;
using Tovik;

namespace Shoalkin.Content;

/// <summary>
/// Shows a newcomer one thing after the other, each until it has been done: to swim, to look around, to rise and sink, to
/// find food and to eat. Afterwards it only speaks up when the creature starves.
/// </summary>
public sealed class FirstSteps : Component
{
    /// <summary>Seconds that a thing must be done for before it counts as learned.</summary>
    private const float practice = 1.2f;

    private PlayerModel player = null!;
    private LocalisedLabel hint = null!;
    private CanvasGroup card = null!;
    private Step[] steps = null!;
    private int current;
    private float practised;
    private bool hasEaten;

    public static void AddTo(SceneObject screen)
    {
        var panel = screen.AddPanel("First steps", Theme.Inset);
        panel.CatchesPointers = false;
        panel.Rectangle.PinTo(new Vector2(0.5f, 0), new Vector2(0, 70), new Vector2(980, 84));
        var text = panel.SceneObject.AddTerm("Hints/Swim", 34, Theme.OverWater);
        text.SceneObject.Get<Label>().Rectangle.Fill(new Edges(24, 8));
        panel.SceneObject.Add(new FirstSteps { hint = text, card = panel.SceneObject.Add(new CanvasGroup { BlocksPointers = false }) });
    }

    public void Construct(PlayerModel playerModel) => player = playerModel;

    protected override void OnStart()
    {
        player.satiety.EatingFinished += OnEaten;
        steps =
        [
            new("Hints/Swim", static () => Input.MoveInput != Vector2.Zero),
            new("Hints/Look", static () => Input.smoothTouchDragDelta != Vector2.Zero),
            new("Hints/Depth", static () => Input.isAscending || Input.isDescending),
            new("Hints/FindFood", () => player.satiety.CanEat, Practice: 0),
            new("Hints/Eat", () => hasEaten, Practice: 0),
        ];
        // Whoever has come further than this knows how to live.
        if (player.progress.level > 1) { current = steps.Length; }
        Show();
    }

    protected override void OnDestroy()
    {
        if (player is not null) { player.satiety.EatingFinished -= OnEaten; }
    }

    protected override void OnUpdate()
    {
        if (current == steps.Length)
        {
            bool isStarving = player.satiety.IsStarving && player.combat.damageTaker.CurLifeState == EntityLifeState.Active;
            Fade(isStarving);
            return;
        }
        Fade(isWanted: true);
        if (steps[current].IsDone()) { practised += Time.Delta; }
        if (practised < steps[current].Practice || !steps[current].IsDone()) { return; }
        practised = 0;
        current++;
        Show();
    }

    private void Show()
    {
        card.Alpha = 0;
        hint.Term = current < steps.Length ? steps[current].Term : "Hints/Starving";
    }

    private void Fade(bool isWanted) => card.Alpha = MathUtils.LerpByExpDecay(card.Alpha, isWanted ? 1 : 0, 5, Time.UnscaledDelta);

    private void OnEaten(object? sender, PlayerSatietyModel.EatingFinishedArgs args) => hasEaten = true;

    private readonly record struct Step(string Term, Func<bool> IsDone, float Practice = practice);
}
