using Tovik;

namespace Shoalkin.Content;

/// <summary>Folds the card of the quest up while the player fights, when nobody reads it and much may be behind it.</summary>
internal sealed class QuestFolding : Component
{
    /// <summary>Seconds for which a completed quest is seen in a fight. Without one it goes by itself.</summary>
    private const float celebrationTime = 4;

    private readonly Timer celebration = new(celebrationTime, Timer.StartState.Full);
    private bool wasFighting;

    /// <summary>The quest whose card is to come back after the fight.</summary>
    private Quest? interrupted;

    public required FoldingPanel Card { get; init; }

    /// <summary>Otherwise only what is done goes.</summary>
    public required bool ForEachFight { get; init; }

    protected override void OnUpdate()
    {
        if (!QuestSpawner.Exists) { return; }
        var quests = QuestSpawner.Instance;
        bool isFighting = quests.IsPlayerInCombat;
        if (isFighting != wasFighting && ForEachFight) { OnFightChanged(isFighting, quests.HasActiveQuest ? quests.ActiveQuest : null); }
        wasFighting = isFighting;
        if (isFighting && quests.IsShowingCompletedQuestInfo && Card.TargetState == FoldingPanel.State.Opened)
        {
            celebration.Tick(Time.Delta);
            if (celebration.Expired) { Card.SetState(FoldingPanel.State.Closed); }
        }
        else { celebration.Restart(); }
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
