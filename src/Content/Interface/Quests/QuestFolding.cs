using Shoalkin.Engine.Graphics;
using Shoalkin.Engine.Interface;
using Tovik;

namespace Shoalkin.Content;

/// <summary>
/// Folds the card of the quest up while the player fights, when nobody reads it and much may be behind it, unless the fight is
/// what it counts. Sees to it, too, that a card comes to rest.
/// </summary>
internal sealed class QuestFolding : Component
{
    /// <summary>Seconds for which a completed quest is seen in a fight. Without one it goes by itself.</summary>
    private const float CelebrationTime = 4;

    private readonly Timer celebration = new(CelebrationTime, Timer.StartState.Full);
    private bool wasFolded;

    private Quest? last;

    /// <summary>The quest whose card is to come back then.</summary>
    private Quest? interrupted;

    public required SlidingPanel Card { get; init; }

    /// <summary>That of the card.</summary>
    public required CanvasGroup Group { get; init; }

    protected override void OnUpdate()
    {
        if (QuestSpawner.Instance is not { } quests) { return; }
        bool isFolded = quests.IsPlayerInCombat && quests.ActiveQuest is not (SkillQuest or SkillQuest_Legacy);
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
        // A closed card is not seen at all: its shadow would reach back over the edge behind which it waits.
        Group.Alpha = place.X.NearlyEqual(0) ? 0 : 1;
    }

    private void Follow(Quest quest)
    {
        if (quest != last && QuestManager.Required.isWayFollowed) { Card.SetState(FoldingPanel.State.Opened); }
        last = quest;
        QuestManager.Required.isWayFollowed = Card.TargetState == FoldingPanel.State.Opened;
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
