using Shoalkin.Engine.Interface;
using Shoalkin.Engine.Localisation;
using Tovik;

namespace Shoalkin.Content;

/// <summary>
/// Tells a newcomer one thing after the other, each until it has been done: to swim, to look around, to rise and sink, and to
/// find food. What is urgent comes in between: how to eat when there is food, what to do in the first fights, that there can
/// be a child, and hunger for everybody.
/// </summary>
public sealed class FirstSteps : Component
{
    private readonly Lesson[] lessons =
    [
        new("Hints/Swim", static () => Input.MoveInput != Vector2.Zero, Practice: 1.2f),
        new("Hints/Look", static () => Input.smoothTouchDragDelta != Vector2.Zero, Practice: 0.3f),
        new("Hints/Depth", static () => Input.isAscending || Input.isDescending, Practice: 0.8f),
    ];

    private PlayerModel player = null!;
    private ChildBirthController births = null!;
    private LocalisedLabel hint = null!;
    private CanvasGroup card = null!;
    private bool hasEaten;

    /// <summary>In each of the first ones there is something to learn.</summary>
    private int fights;

    private string? WantedHint
    {
        get
        {
            var satiety = player.satiety;
            if (player.combat.damageTaker.CurLifeState != EntityLifeState.Active || satiety.isEating) { return null; }
            if (player.combat.IsInCombat)
            {
                return fights switch { 0 => "Hints/Fight", 1 => "Hints/Marks", _ => null };
            }
            // Who cannot swim gets no food either.
            if (lessons[0].Practice > 0) { return lessons[0].Term; }
            if (satiety.CanEat && (!hasEaten || satiety.IsStarving)) { return "Hints/Eat"; }
            if (satiety.IsStarving) { return "Hints/Starving"; }
            if (satiety.NormalizedSatiety < PlayerTuning.HungryBelow) { return "Hints/Hungry"; }
            foreach (var lesson in lessons)
            {
                if (lesson.Practice > 0) { return lesson.Term; }
            }
            if (births.CurChildCount == 0 && births.CanMakeChild()) { return "Hints/Child"; }
            return hasEaten ? null : "Hints/FindFood";
        }
    }

    public static void AddTo(SceneObject screen)
    {
        var panel = screen.AddPanel("First steps", Theme.Inset);
        panel.CatchesPointers = false;
        panel.Rectangle.PinTo(new Vector2(0.5f, 0), new Vector2(0, 70), new Vector2(980, 84));
        var text = panel.SceneObject.AddTerm("Hints/Swim", 34, Theme.OverWater);
        text.SceneObject.Get<Label>().Rectangle.Fill(new Edges(24, 8));
        panel.SceneObject.Add(new FirstSteps { hint = text, card = panel.SceneObject.Add(new CanvasGroup { Alpha = 0, BlocksPointers = false }) });
    }

    public void Construct(PlayerModel playerModel, ChildBirthController childBirthController)
    {
        player = playerModel;
        births = childBirthController;
    }

    protected override void OnStart()
    {
        player.satiety.EatingFinished += OnEaten;
        player.combat.IsInCombatStateChanged += OnCombatChanged;
        // Whoever has come further than this knows how to live.
        if (player.progress.level == 1) { return; }
        Array.Clear(lessons);
        hasEaten = true;
        fights = int.MaxValue;
    }

    protected override void OnUpdate()
    {
        foreach (ref var lesson in lessons.AsSpan())
        {
            // Nobody needs to be told what they do anyway.
            if (lesson.Practice > 0 && lesson.IsDone()) { lesson.Practice -= Time.Delta; }
        }
        Show(WantedHint);
    }

    protected override void OnDestroy()
    {
        if (player is null) { return; }
        player.satiety.EatingFinished -= OnEaten;
        player.combat.IsInCombatStateChanged -= OnCombatChanged;
    }

    /// <summary>One hint fades out before the next one fades in.</summary>
    private void Show(string? term)
    {
        bool isNew = term is not null && term != hint.Term;
        if (isNew && card.Alpha < 0.05f) { hint.Term = term!; }
        card.Alpha = MathUtils.LerpByExpDecay(card.Alpha, term is null || isNew ? 0 : 1, 8, Time.UnscaledDelta);
    }

    private void OnEaten(object? sender, PlayerSatietyModel.EatingFinishedArgs args) => hasEaten = true;

    private void OnCombatChanged(object? sender, PlayerCombatModel.IsInCombatStateChangedArgs args)
    {
        if (!player.combat.IsInCombat && fights < int.MaxValue) { fights++; }
    }

    /// <param name="Term">What is said.</param>
    /// <param name="IsDone">Whether it is being done in this frame.</param>
    /// <param name="Practice">Seconds for which it is still to be done.</param>
    private record struct Lesson(string Term, Func<bool> IsDone, float Practice);
}
