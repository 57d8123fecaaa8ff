/// <summary>The newer generation's guide: it also points at the prey of a hunt, champions too, and at the button to eat with when health is low.</summary>
public sealed class GuideManager : GuideManagerBase<GuideManager>
{
    private static readonly Situation[] allSituations = [Situation.Eating, Situation.Fighting, Situation.ReceivingQuestReward, Situation.XpGained];

    /// <summary>Seconds of the game's clock.</summary>
    private readonly Dictionary<Situation, float> situationToLastOccurrenceTime = [];

    private PlayerModel playerModel = null!;

    /// <summary>What keeps the player busy.</summary>
    [Flags]
    public enum Situation
    {
        Eating = 1,
        Fighting = 2,
        ReceivingQuestReward = 4,
        XpGained = 8,
        LongTermMask = Eating | Fighting | ReceivingQuestReward,
        AllMask = int.MaxValue,
    }

    protected override bool IsGuiding => PlayerSpawner_Legacy.Instance is null;

    protected override int PlayerLevel => playerModel.progress.level;

    protected override float PlayerHealthPerc => playerModel.combat.damageTaker.CurHealthPerc;

    public void Construct(PlayerModel playerModel) => this.playerModel = playerModel;

    /// <summary>Whether the player has time for something else, such as a window that opens by itself.</summary>
    /// <param name="situationMask">What would be disturbed.</param>
    /// <param name="freeTime">Seconds since the last of it; <see cref="GuideManagerBase{T}.playerFreeDefaultTime"/> is usual.</param>
    public bool PlayerIsFree(Situation situationMask, float freeTime)
    {
        foreach (var situation in allSituations)
        {
            if ((situation & situationMask) == 0) { continue; }
            if (IsOccurring(situation)) { return false; }
            if (situationToLastOccurrenceTime.TryGetValue(situation, out float time) && Time.Now - time < freeTime) { return false; }
        }
        return true;
    }

    protected override void OnManagerInitialize()
    {
        base.OnManagerInitialize();
        playerModel.progress.XpGained += OnXpGained;
    }

    protected override void OnManagerDestroy()
    {
        base.OnManagerDestroy();
        playerModel?.progress.XpGained -= OnXpGained;
    }

    protected override void OnUpdate()
    {
        foreach (var situation in allSituations)
        {
            if (IsOccurring(situation)) { situationToLastOccurrenceTime[situation] = Time.Now; }
        }
        UpdatePointers();
    }

    protected override void OnQuestStarted(Quest quest)
    {
        base.OnQuestStarted(quest);
        string? prey = quest switch
        {
            HuntArchetypeQuest hunt => hunt.ArchetypeId,
            HuntMinibossQuest => nameof(NpcRank.MiniBoss),
            _ => null,
        };
        if (prey is null) { return; }
        if (prey.Length > 0) { System.AddStrId(prey, GuideElementId.Enemy, GuideContext.Quest); }
        System.AddId(GuideElementId.Enemy, GuideContext.Quest);
    }

    private bool IsOccurring(Situation situation) => situation switch
    {
        Situation.Eating => playerModel.satiety.isEating,
        Situation.Fighting => playerModel.combat.IsInCombat,
        Situation.ReceivingQuestReward => QuestSpawner.Instance is { IsShowingCompletedQuestInfo: true },
        _ => false,
    };

    private void OnXpGained(object? sender, PlayerProgressModel.GotExperienceArgs args) => situationToLastOccurrenceTime[Situation.XpGained] = Time.Now;
}
