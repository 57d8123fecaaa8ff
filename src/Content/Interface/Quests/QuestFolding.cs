using Shoalkin.Engine.Graphics;
using Shoalkin.Engine.Interface;
using Tovik;

namespace Shoalkin.Content;

/// <summary>
/// Folds the card of the quest up while the player fights, when nobody reads it and much may be behind it, and while a hint
/// needs the place, and lets what the quest asks for and enemies shine through it. Sees to it, too, that a card comes to rest.
/// </summary>
internal sealed class QuestFolding : Component
{
    /// <summary>Seconds for which a completed quest is seen in a fight. Without one it goes by itself.</summary>
    private const float CelebrationTime = 4;

    /// <summary>Metres beyond which a goal has no sign to be seen.</summary>
    private const float SightOfGoal = 45;

    /// <summary>The same for enemies, which nobody looks for.</summary>
    private const float SightOfEnemies = 25;

    /// <summary>Seconds until it is itself again.</summary>
    private const float Patience = 3;

    /// <summary>How much is left of it meanwhile.</summary>
    private const float Faint = 0.35f;

    /// <summary>From the middle of an enemy to its name, metres.</summary>
    private const float HeightOfNames = 1.5f;

    /// <summary>Seconds for which whoever opens the card can read it, whatever is behind it.</summary>
    private const float ReadingTime = 4;

    /// <summary>Pixels around the goal, which wears a sign.</summary>
    private const float RoomOfSign = 50;

    /// <summary>How quickly the card goes and comes back, in a second.</summary>
    private const float FadeSpeed = 5;

    private readonly Timer celebration = new(CelebrationTime, Timer.StartState.Full);
    private readonly Timer reading = new(ReadingTime, Timer.StartState.Full);

    /// <summary>Runs while the card would hide something, and a while longer.</summary>
    private readonly Timer absence = new(Patience, Timer.StartState.Expired);

    private NpcSystemModel npcs = null!;
    private bool wasFolded;
    private float alpha = 1;

    /// <summary>Whoever had the card open in one quest wants to know the way in the next one, too.</summary>
    private bool isFollowed;

    private Quest? last;

    /// <summary>The quest whose card is to come back then.</summary>
    private Quest? interrupted;

    public required SlidingPanel Card { get; init; }

    /// <summary>That of the card.</summary>
    public required CanvasGroup Group { get; init; }

    /// <summary>Knows what the quest asks for.</summary>
    public required QuestRegion Way { get; init; }

    public void Construct(NpcSystemModel npcs) => this.npcs = npcs;

    protected override void OnUpdate()
    {
        if (QuestSpawner.Instance is not { } quests) { return; }
        bool isFolded = quests.IsPlayerInCombat || LessonCard.IsAbove;
        if (isFolded != wasFolded) { Fold(isFolded, quests.HasActiveQuest ? quests.ActiveQuest : null); }
        wasFolded = isFolded;
        if (!isFolded && quests.HasActiveQuest) { Follow(quests.ActiveQuest!); }
        if (isFolded && quests.IsShowingCompletedQuestInfo && Card.TargetState == FoldingPanel.State.Opened)
        {
            celebration.Tick(Time.Delta);
            if (celebration.Expired) { Card.SetState(FoldingPanel.State.Closed); }
        }
        else { celebration.Restart(); }
    }

    protected override void OnLateUpdate()
    {
        var card = Card.Transform.Rectangle!;
        var place = card.AnchoredPosition;
        // One that is called back on its way stays where it is.
        if (Card.CurState == Card.TargetState)
        {
            float rest = Card.CurState == FoldingPanel.State.Opened ? -card.Rect.Width : 0;
            place.X = MathUtils.MoveTowards(place.X, rest, card.Rect.Width * Time.Delta / Card.CloseDuration);
            if (place != card.AnchoredPosition) { card.AnchoredPosition = place; }
        }
        bool isFaint = IsInTheWay() && QuestSpawner.Instance is { HasActiveQuest: true };
        alpha = MathUtils.MoveTowards(alpha, isFaint ? Faint : 1, FadeSpeed * Time.Delta);
        // A closed card is not seen at all: its shadow would reach back over the edge behind which it waits.
        Group.Alpha = place.X.NearlyEqual(0) ? 0 : alpha;
    }

    private void Follow(Quest quest)
    {
        if (quest != last && isFollowed) { Card.SetState(FoldingPanel.State.Opened); }
        last = quest;
        isFollowed = Card.TargetState == FoldingPanel.State.Opened;
    }

    private bool IsInTheWay()
    {
        if (Card.TargetState == FoldingPanel.State.Closed)
        {
            reading.Restart();
            absence.SetToZero();
            return false;
        }
        reading.Tick(Time.Delta);
        absence.Tick(Time.Delta);
        if (Hides(Transform.Rectangle!.ScreenRect)) { absence.Restart(); }
        return reading.Expired && !absence.Expired;
    }

    private bool Hides(Rect card)
    {
        if (Camera.Main is not { } eye) { return false; }
        card = card.Grown(RoomOfSign);
        if (Way.Goal is { } goal && IsBefore(goal, SightOfGoal)) { return true; }
        foreach (var squad in npcs.SpawnedSquads)
        {
            if (!npcs.IsEnemy(squad)) { continue; }
            foreach (var npc in squad.members)
            {
                var body = npc.movement.Position;
                if (IsBefore(body, SightOfEnemies) || IsBefore(body + new Vector3(0, HeightOfNames, 0), SightOfEnemies)) { return true; }
            }
        }
        if (EnemySpawner_Legacy.Instance is not { } forest) { return false; }
        foreach (var npc in forest.SpawnedNPCs)
        {
            if (npc.IsEnemy && IsBefore(npc.Position, SightOfEnemies) && !npc.IsPrey) { return true; }
        }
        return false;

        bool IsBefore(Vector3 thing, float sight) =>
            (thing - eye.Transform.Position).IsShorter(sight)
            && eye.WorldToScreen(thing) is { Z: > 0 } seen
            && card.Contains(new Vector2(seen.X, seen.Y));
    }

    private void Fold(bool isFolded, Quest? quest)
    {
        if (isFolded)
        {
            interrupted = Card.TargetState == FoldingPanel.State.Opened ? quest : null;
            if (interrupted is not null) { Card.SetState(FoldingPanel.State.Closed); }
            return;
        }
        if (interrupted is not null && interrupted == quest) { Card.SetState(FoldingPanel.State.Opened); }
        interrupted = null;
    }
}
