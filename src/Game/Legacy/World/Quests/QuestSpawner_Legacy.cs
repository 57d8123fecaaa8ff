/// <summary>
/// Gives the older generation's quests, one after another, as soon as there is a player. Whoever asks for the spawner of
/// quests in the forest gets this one.
/// </summary>
public sealed class QuestSpawner_Legacy : QuestSpawner
{
    /// <summary>Seconds between two looks at whether there still is what the quest asks for.</summary>
    private const float lookInterval = 10;

    /// <summary>After so many looks in vain another quest has its turn.</summary>
    private const int patience = 6;

    private readonly Timer looking = new(lookInterval, Timer.StartState.Full);
    private int looksInVain;

    /// <summary>The quest ends because there is nothing left that it asks for.</summary>
    public bool IsGivingUp { get; private set; }

    public override bool IsPlayerInCombat => PlayerSpawner_Legacy.Player.OrNull() is { DamageDealer.IsInCombat: true };

    protected override void OnSingletonInitialize()
    {
        base.OnSingletonInitialize();
        Quest.Started += OnQuestStarted;
    }

    protected override void OnSingletonDestroy()
    {
        base.OnSingletonDestroy();
        Quest.Started -= OnQuestStarted;
    }

    protected override void OnUpdate()
    {
        if (!PlayerSpawner_Legacy.IsPlayerSpawned) { return; }
        base.OnUpdate();
        looking.Tick(Time.Delta);
        if (looking.Expired) { LookForGoal(); }
    }

    private void OnQuestStarted(Quest quest) => looksInVain = 0;

    /// <summary>Nobody roams the forest for what is not there.</summary>
    private void LookForGoal()
    {
        looking.Restart();
        bool isInVain = HasActiveQuest && ActiveQuest!.FindNearest(PlayerSpawner_Legacy.Player!.Transform.Position) is null;
        looksInVain = isInVain ? looksInVain + 1 : 0;
        if (looksInVain < patience) { return; }
        IsGivingUp = true;
        SkipQuest(restartSkipTimer: false);
        IsGivingUp = false;
    }
}
