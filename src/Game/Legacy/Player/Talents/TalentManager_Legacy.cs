/*
 * Runs the older generation's talents on top of TalentManagerBase. At initialisation it picks the
 * companion and spell talents into lists of their own, adds up the priority levels of each
 * quality, and subscribes to loading, level-ups and the fates of bosses. Talents taught by bosses
 * are held back from the offer by IsOffered and gain levels through OnBossDied and OnBossInjured,
 * which then raise static events. The subscriptions are to static events as well, so
 * OnManagerDestroy has to undo each one that OnManagerInitialize makes.
 */
using System.Linq;

/// <summary>The talents of the older generation's player.</summary>
public sealed class TalentManager_Legacy : TalentManagerBase<TalentManager_Legacy, Talent_Legacy>
{
    /// <summary>What the death of the last boss teaches; nobody can choose it.</summary>
    public string gameEndTalentName = "";

    /// <summary>What the victories over the other bosses teach, one after another, and then again their next levels.</summary>
    public List<string> victoryTalentNames = [];

    public static event EventHandler<EndGameTalentAcquiredArgs>? EndGameTalentAcquired;

    /// <summary>A boss has given up, and one has learned something of it.</summary>
    public static event Action<Talent_Legacy>? VictoryTalentAcquired;

    /// <summary>
    /// Filled once from Talents at initialisation and empty until then.
    /// </summary>
    public List<CompanionTalent> CompanionTalents { get; private set; } = [];

    public List<SpellTalent> SpellTalents { get; private set; } = [];

    /// <summary>How many levels are offered first, of all talents of a quality.</summary>
    public Dictionary<Quality, int> QualityToPriorityCount { get; } = [];

    /// <summary>
    /// Looked up by gameEndTalentName; while it is null, the death of a boss teaches nothing.
    /// </summary>
    public Talent_Legacy? EndGameTalent { get; private set; }

    /// <summary>
    /// Without a player the second condition holds, because null matches none of the patterns;
    /// likewise a missing enemy spawner counts as no boss giving up.
    /// </summary>
    public override bool IsPlaying => GameWindow_Legacy.Instance is { IsOpened: true }
        && PlayerSpawner_Legacy.Player.OrNull() is not ({ DamageDealer.IsInCombat: true } or { IsBusy: true } or { DamageTaker.CurLifeState: not DamageTaker_Legacy.LifeState.Alive })
        && EnemySpawner_Legacy.Instance is not { IsBossGivingUp: true };

    public override bool IsInDanger => Squad_Legacy.IsPlayerInDanger;

    protected override int PlayerLevel => PlayerManager_Legacy.Required.level;

    protected override int EndLevel => PlayerManager_Legacy.Required.endLevel;

    protected override VFXTarget? PlayerVfxTarget => PlayerSpawner_Legacy.Player.OrNull()?.Find<VFXTarget>();

    /// <summary>What makes the company of an ally worth more.</summary>
    public CompanionTalent? FindCompanionTalent(AllyScheme scheme) => CompanionTalents.Find(talent => talent.requiredCompanion.Scheme == scheme);

    public SpellTalent? FindSpellTalent(SpellData spell) => SpellTalents.Find(talent => talent.spellId == spell.Id);

    protected override void OnManagerInitialize()
    {
        base.OnManagerInitialize();
        // Talents is read after the base has initialised, and this order must stay.
        CompanionTalents = [.. Talents.OfType<CompanionTalent>()];
        SpellTalents = [.. Talents.OfType<SpellTalent>()];
        EndGameTalent = FindTalent(gameEndTalentName);
        foreach (var quality in Enum.GetValues<Quality>())
        {
            // Each quality gets an entry, with 0 where it has no talents, so a lookup by quality
            // finds one. Two talents with priorityCount 2 and 3 make 5.
            QualityToPriorityCount[quality] = Talents.Where(talent => talent.Quality == quality).Sum(static talent => talent.priorityCount);
        }
        SaveManager_Legacy.LoadEnded += OnLoadEnded;
        Talent_Legacy.LevelUpOccurred += OnTalentLevelUp;
        EnemySpawner_Legacy.BossDied += OnBossDied;
        Squad_Legacy.BossInjured += OnBossInjured;
    }

    protected override void OnManagerDestroy()
    {
        SaveManager_Legacy.LoadEnded -= OnLoadEnded;
        Talent_Legacy.LevelUpOccurred -= OnTalentLevelUp;
        EnemySpawner_Legacy.BossDied -= OnBossDied;
        Squad_Legacy.BossInjured -= OnBossInjured;
    }

    /// <summary>
    /// Keeps out what bosses teach: the end talent by reference, the victory talents by name.
    /// </summary>
    protected override bool IsOffered(Talent_Legacy talent) => talent != EndGameTalent && !victoryTalentNames.Contains(talent.Name);

    protected override bool IsUsable(Talent_Legacy talent) => talent.IsUsable;

    /// <summary>
    /// Stricter than IsUsable: a quiet talent may be usable and still not count here.
    /// </summary>
    protected override bool IsOfUse(Talent_Legacy talent) => !talent.isQuiet && talent.IsUsable;

    private void OnLoadEnded(object? sender, SaveManager_Legacy.LoadEndedArgs args) => TakeSavedLevels();

    private void OnBossDied(object? sender, EventArgs args)
    {
        if (EndGameTalent is null || EndGameTalent.CurLevel >= EndGameTalent.MaxLevel) { return; }
        // The level rises before the event is raised, so listeners already see the new one. At the
        // highest level neither happens.
        EndGameTalent.LevelUp(TalentBase.LevelUpCause.Other);
        EndGameTalentAcquired?.Invoke(this, new EndGameTalentAcquiredArgs(EndGameTalent));
    }

    private void OnBossInjured(object? sender, EventArgs args)
    {
        // The lowest level wins, and the earlier name on a tie: levels 1, 1, 0 pick the third,
        // then 1, 1, 1 the first again. An empty list yields null and nothing is learned.
        var talent = victoryTalentNames.ConvertAll(FindTalent).MinBy(static talent => talent!.CurLevel);
        if (talent is null || talent.CurLevel >= talent.MaxLevel) { return; }
        talent.LevelUp(TalentBase.LevelUpCause.Other);
        VictoryTalentAcquired?.Invoke(talent);
    }

    public readonly record struct EndGameTalentAcquiredArgs(Talent_Legacy talent);
}
