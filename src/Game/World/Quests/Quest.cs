/// <summary>Something the player is asked to do so many times.</summary>
public abstract class Quest : Component
{
    public delegate void QuestHandler(Quest quest);

    public static event QuestHandler? Started;

    public static event QuestHandler? ProgressUpdated;

    public static event QuestHandler? Completed;

    public static event QuestHandler? Skipped;

    public float CurProgress
    {
        get => throw new NotImplementedException();
        set => throw new NotImplementedException();
    }

    public float MaxProgress { get; private set; }

    public QuestReward Reward { get; private set; }

    public bool IsInProgress { get; private set; }

    public bool StartQuest() => throw new NotImplementedException();

    public void CompleteQuest() => throw new NotImplementedException();

    public void CancelQuest() => throw new NotImplementedException();

    public readonly record struct QuestReward(float Experience, int Coins);
}
