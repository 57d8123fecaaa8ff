using Shoalkin.Engine.Graphics;
using Shoalkin.Engine.Interface;
using Tovik;

namespace Shoalkin.Content;

/// <summary>
/// Folds the card of the quest up while the player fights, when nobody reads it and much may be behind it, and lets what the
/// quest asks for be seen through it. Sees to it, too, that a card comes to rest.
/// </summary>
internal sealed class QuestFolding : Component
{
    /// <summary>Seconds for which a completed quest is seen in a fight. Without one it goes by itself.</summary>
    private const float CelebrationTime = 4;

    /// <summary>Whoever is farther off still needs the card, which says the way, metres.</summary>
    private const float SightOfGoal = 25;

    /// <summary>Pixels around the goal, which wears a sign.</summary>
    private const float RoomOfSign = 50;

    /// <summary>Of a card before the goal. Signs below anything denser make way, and the goal's sign is what one looks for.</summary>
    private const float GlassyAlpha = 0.18f;

    /// <summary>How quickly the card becomes glassy and opaque again, in a second.</summary>
    private const float FadeSpeed = 3;

    private readonly Timer celebration = new(CelebrationTime, Timer.StartState.Full);
    private bool wasFighting;
    private float alpha = 1;

    /// <summary>Whoever had the card open in one quest wants to know the way in the next one, too.</summary>
    private bool isFollowed;

    private Quest? last;

    /// <summary>The quest whose card is to come back after the fight.</summary>
    private Quest? interrupted;

    public required SlidingPanel Card { get; init; }

    /// <summary>That of the card.</summary>
    public required CanvasGroup Group { get; init; }

    /// <summary>Knows what the quest asks for.</summary>
    public required QuestRegion Way { get; init; }

    protected override void OnUpdate()
    {
        if (QuestSpawner.Instance is not { } quests) { return; }
        bool isFighting = quests.IsPlayerInCombat;
        if (isFighting != wasFighting) { OnFightChanged(isFighting, quests.HasActiveQuest ? quests.ActiveQuest : null); }
        wasFighting = isFighting;
        if (!isFighting && quests.HasActiveQuest) { Follow(quests.ActiveQuest!); }
        if (isFighting && quests.IsShowingCompletedQuestInfo && Card.TargetState == FoldingPanel.State.Opened)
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
        alpha = MathUtils.MoveTowards(alpha, IsBeforeGoal() ? GlassyAlpha : 1, FadeSpeed * Time.Delta);
        // A closed card is not seen at all: its shadow would reach back over the edge behind which it waits.
        Group.Alpha = place.X.NearlyEqual(0) ? 0 : alpha;
    }

    private void Follow(Quest quest)
    {
        if (quest != last && isFollowed) { Card.SetState(FoldingPanel.State.Opened); }
        last = quest;
        isFollowed = Card.TargetState == FoldingPanel.State.Opened;
    }

    private bool IsBeforeGoal()
    {
        if (Way.Goal is not { } goal || Camera.Main is not { } eye || (goal - eye.Transform.Position).IsLonger(SightOfGoal)) { return false; }
        var seen = eye.WorldToScreen(goal);
        return seen.Z > 0 && Card.Transform.Rectangle!.ScreenRect.Grown(RoomOfSign).Contains(new Vector2(seen.X, seen.Y));
    }

    private void OnFightChanged(bool hasBegun, Quest? quest)
    {
        if (hasBegun)
        {
            interrupted = Card.TargetState == FoldingPanel.State.Opened ? quest : null;
            if (interrupted is not null) { Card.SetState(FoldingPanel.State.Closed); }
            return;
        }
        if (interrupted is not null && interrupted == quest) { Card.SetState(FoldingPanel.State.Opened); }
        interrupted = null;
    }
}
