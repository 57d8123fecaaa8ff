/// <summary>Gives the player one quest after another.</summary>
public sealed class QuestSpawner : Singleton<QuestSpawner>
{
    public static event EventHandler? FirstSpawnCompleted;

    public static event EventHandler? SkipTimerStarted;

    public static event EventHandler? SkipTimerExpired;

    public static event EventHandler? CompletedQuestInfoShowed;

    public Quest? ActiveQuest { get; private set; }

    public Quest? PrevQuest { get; private set; }

    public bool HasActiveQuest => ActiveQuest.Exists() && ActiveQuest.IsInProgress;

    public bool IsShowingCompletedQuestInfo => throw new NotImplementedException();

    public bool IsInitialized { get; private set; }

    public void Initialize() => throw new NotImplementedException();

    public void SkipQuest(bool restartSkipTimer) => throw new NotImplementedException();

    protected override void OnSingletonInitialize() => throw new NotImplementedException();

    protected override void OnSingletonDestroy() => throw new NotImplementedException();
}
