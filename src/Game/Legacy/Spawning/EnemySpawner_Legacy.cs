using Shoalkin.Engine.Animation;

/// <summary>Brings the enemies of the older generation into the world, and its allies for their own spawner.</summary>
public sealed class EnemySpawner_Legacy : Spawner_Legacy<EnemySpawner_Legacy, SquadSpawnData, Squad_Legacy>
{
    /// <summary>Seconds between squads, once there are enough.</summary>
    public float spawnCooldown = 15;

    /// <summary>How likely a squad has members of one kind, in percent.</summary>
    public float sameSchemeChance = 50;

    /// <summary>How likely a squad that was made stronger is not made weaker again, in percent.</summary>
    public FloatPBI oneSideStrengthening = new(0, 100);

    /// <summary>Members may be replaced by stronger ones.</summary>
    public bool archetypeStrengthening = true;

    // Squads keep apart by this much, in metres.
    public float neighborRadius = 90;
    public float minibossNeighborRadius = 250;

    /// <summary>How strong squads are, compared with the player and its family.</summary>
    public MightRange mightRange = new();

    // How many there are at most, and how many squads there should be at least.
    public IntPBI eNPCCountMax = new(300, 400);
    public IntPBI squadCountMax = new(100, 100);
    public IntPBI squadCountMin = new(50, 60);

    /// <summary>How likely a squad gets another member in place of stronger ones, in percent.</summary>
    public float mightBySquadSizePriority = 70;

    /// <summary>Squads stay so small that there can be as many as there may be.</summary>
    public bool maximizeSquadCount = true;

    public int addSquadSize;

    // By how much, in percent, there may be too many of an archetype or a size.
    public float archetypePriorityOverweightMax = 30;
    public float squadSizePriorityOverweightMax = 30;

    /// <summary>From when on squads are reinforced, step by step.</summary>
    public List<ReinforceInfo> reinforceInfos = [];

    /// <summary>From one member on.</summary>
    public List<SquadSizeInfo> squadSizeInfos = [];

    public List<ArchetypePriority> archetypePriorities = [];

    /// <summary>Seconds for which a habitat stays empty.</summary>
    public float habitatCooldown = 30;

    public MightRange minibossMightRange = new();

    /// <summary>Seconds, by the clock on the wall, until a dead miniboss is replaced.</summary>
    public float minibossCooldown = 40;

    public IntPBI minibossCountMax = new(5, 15);

    /// <summary>How many more there are once all bosses are beaten.</summary>
    public int minibossExtraEndGame = 10;

    /// <summary>Percent.</summary>
    public FloatPBI minibossReinforceDecreaseChance = new(70, 30);

    public List<ReinforceInfo> minibossReinforceInfos = [];

    // How strong the first boss is with its convoy, the last one, and what the last one gets on top.
    public float bossSquadMinMight = 50;
    public float bossSquadMaxMight = 130;
    public float bossSquadLastAddMight = 20;
    public float bossMightRangeWidth = 10;

    public float bossMightBySquadSizePriority = 70;
    public bool bossSquadCanBeWeakened = true;

    /// <summary>A boss is always as strong as it can be.</summary>
    public bool bossForceReinforce;

    /// <summary>The player's level from which the first of them can be fought. The last one takes the highest level.</summary>
    public int bossMinUnlockLevel = 10;

    /// <summary>How much more often the convoy may be reinforced than its boss.</summary>
    public int convoyReinforceDiff;

    /// <summary>Minutes between two bosses.</summary>
    public float bossCooldown = 300;

    /// <summary>Seconds.</summary>
    public float convoyRespawnCooldown = 60;

    /// <summary>How many bosses there are, one after another.</summary>
    public int bossCount = 15;

    public List<BossReinforceInfo> bossReinforceInfos = [];

    /// <summary>The boss from which on the convoy has one member, two, and so on.</summary>
    public List<int> convoySizeInfos = [];

    // How likely any free habitat will do, within 0..1: at first, and later.
    public float startRandomPointChance;
    public float randomPointChance = 0.3f;

    public Template? deadBodyTemplate;
    public Template? bossDeadBodyTemplate;

    private Container container = null!;
    private Transform spawnedObsParent = null!;
    private EnemyCensus census = null!;
    private SquadRecords records = null!;
    private SquadObjects objects = null!;
    private SquadComposer_Legacy composer = null!;
    private HabitatDistributor<HabitatArea_Legacy> habitats = null!;
    private BossCycle bosses = null!;
    private MinibossLimit minibosses = null!;
    private Timer spawnTimer = null!;

    public delegate void SpawnHandler(NPC_Legacy npc);

    public delegate void SpawnSquadHandler(Squad_Legacy squad);

    public static event SpawnHandler? NpcSpawned;

    /// <summary>A creature has left the world.</summary>
    public static event SpawnHandler? NpcUnspawned;

    public static event EventHandler<SquadEventArgs>? spawnSquadEvent;

    /// <summary>After its members.</summary>
    public static event EventHandler<SquadEventArgs>? unspawnSquadEvent;

    /// <summary>There is a squad from now on, seen or not.</summary>
    public static event EventHandler<SquadSpawnDataEventArgs>? SquadDataSpawned;

    /// <summary>A squad will not come back.</summary>
    public static event EventHandler<SquadSpawnDataEventArgs>? SquadDataUnspawned;

    public static event EventHandler? BossDataSpawned;

    public static event EventHandler? BossSpawned;

    public static event EventHandler? BossUnspawned;

    /// <summary>The last of them is dead.</summary>
    public static event EventHandler? BossDied;

    /// <summary>The world has been filled for the first time.</summary>
    public static event Action? initialSpawnEvent;

    public static event EventHandler<FakeGOEventArgs>? NPCFakeGOSpawned;

    public static event EventHandler<FakeGOEventArgs>? NPCFakeGOUnspawned;

    /// <summary>All enemies have been replaced.</summary>
    public static event EventHandler? FullRespawnOccurred;

    public static event EventHandler? BossPhaseChanged;

    public enum BossPhase
    {
        NotInitialized = 0,
        WaitRespawn = 1,
        Blocked = 2,
        Available = 3,
        Defeated = 4,
    }

    // Those that are in the world.
    public HashSet<NPC_Legacy> SpawnedNPCs { get; } = [];

    public HashSet<Squad_Legacy> SpawnedSquads { get; } = [];

    public Dictionary<SceneObject, Squad_Legacy> GOToSquad { get; } = [];

    public Dictionary<SceneObject, NPC_Legacy> GOToNPC { get; } = [];

    public Dictionary<NPC_Legacy, Squad_Legacy> NPCToSquad { get; } = [];

    public Dictionary<Animator, NPC_Legacy> AnimatorToNPC { get; } = [];

    public Dictionary<Squad_Legacy, List<(EnemyScheme scheme, int reinforce)>> SquadToCombination { get; } = [];

    public Dictionary<NPC_Legacy, EnemyScheme> NPCToScheme { get; } = [];

    public Dictionary<NPC_Legacy, int> NPCToReinforce { get; } = [];

    public Dictionary<NPC_Legacy, Guid> NPCToGuid { get; } = [];

    public Dictionary<Guid, NPC_Legacy> GuidToNPC { get; } = [];

    // How many there are, seen or not.
    public Dictionary<FighterArchetype, int> SimpleArchetypeToSpawnedCount => census.ArchetypeToSimple;

    public Dictionary<FighterArchetype, int> ArchetypeToSpawnedCount => census.ArchetypeToAll;

    public Dictionary<EnemyScheme, int> SchemeToSpawnedCount => census.SchemeToAll;

    public Dictionary<EnemyRank, int> RankToSpawnedCount => census.RankToAll;

    public int SimpleEnemiesCount => census.SimpleCount;

    /// <summary>The squad of each miniboss.</summary>
    public Dictionary<Guid, SquadSpawnData> SpawnedMinibossGuidToData => records.MinibossToRecord;

    // Objects that stand for minibosses, also while nobody sees them.
    public Dictionary<SceneObject, Guid> NPCFakeGOToGuid => records.FakeGOToGuid;

    public Dictionary<Guid, SceneObject> NPCGuidToFakeGO => records.GuidToFakeGO;

    /// <summary>None while the boss is away.</summary>
    public SquadSpawnData? BossSquadSpawnData { get; private set; }

    public SquadSpawnData? ConvoySquadSpawnData { get; private set; }

    public BossPhase CurBossPhase => bosses.Phase;

    public bool InitialSpawnCompleted { get; private set; }

    /// <summary>The player's level when the world was last filled.</summary>
    public int FixedPBILevel { get; private set; } = 1;

    // What the player has come far enough for.
    public int LastSquadSizeLimit => composer.LastSquadSizeLimit;

    public int LastReinforceLimit => composer.LastReinforceLimit;

    public List<HabitatArea_Legacy> HabitatAreas => HabitatArea_Legacy.Instances;

    public int MaxSquadSize => squadSizeInfos.Count;

    public int CurBossNumber
    {
        get => EnemyManager_Legacy.Instance.curBossNumber;
        set => EnemyManager_Legacy.Instance.curBossNumber = Math.Clamp(value, 0, bossCount + 1);
    }

    public int MaxBossNumber => bossCount;

    public bool IsLastBossNumber => CurBossNumber == bossCount;

    /// <summary>All of them.</summary>
    public bool IsBossDefeated => CurBossNumber > bossCount;

    public int BossUnlockLevel => (int)float.Lerp(bossMinUnlockLevel, PlayerManager_Legacy.Instance.endLevel, BossProgress);

    public bool IsBossBlocked => PlayerManager_Legacy.Instance.level < BossUnlockLevel;

    /// <summary>Minutes. Whoever has outgrown the next boss waits less long.</summary>
    public float BossCooldown => bossCooldown / Math.Max(PlayerManager_Legacy.Instance.level - BossUnlockLevel, 1);

    /// <summary>Until the boss is back.</summary>
    public int BossRespawnTimeLeftMins =>
        BossSquadSpawnData is null ? Math.Max((int)(EnemyManager_Legacy.Instance.bossRespawnTime - DateTime.Now).TotalMinutes, 0) : 0;

    public bool IsBossSpawned => BossSquadSpawnData is not null;

    public bool IsConvoySpawned => ConvoySquadSpawnData is not null;

    /// <summary>None while nobody sees it.</summary>
    public Squad_Legacy? BossSquad => BossSquadSpawnData?.spawnedObject.OrNull();

    public NPC_Legacy? Boss => BossSquad?.SquadMembers is [var boss, ..] ? boss : null;

    public int MinibossCountMax => minibossCountMax.GetValue(PlayerManager_Legacy.Instance.level) + (IsBossDefeated ? minibossExtraEndGame : 0);

    public float PlayerAndFamilyMight => PlayerManager_Legacy.Instance.Might + FamilyManager_Legacy.Instance.Might;

    /// <summary>What simple squads may be worth.</summary>
    public (float Low, float High) CurSimpleMightRange => mightRange.GetValue(PlayerAndFamilyMight);

    public (float Low, float High) CurMinibossMightRange => minibossMightRange.GetValue(PlayerAndFamilyMight);

    /// <summary>Squads of plain enemies, seen or not. A convoy counts as one.</summary>
    public int SimpleEnemySquadsCount
    {
        get
        {
            int others = (IsBossSpawned ? 1 : 0) + records.MinibossToRecord.Count;
            if (AllySpawner.Exists) { others += AllySpawner.Instance.AllySpawnDatas.Count + AllySpawner.Instance.SkirmishEnemySpawnDatas.Count; }
            return SpawnDatas.Count - others;
        }
    }

    /// <summary>Habitats that allies will need.</summary>
    public int HabitatCountReserved
    {
        get
        {
            if (!AllySpawner.Exists) { return 0; }
            var allies = AllySpawner.Instance;
            return allies.hungryCountMax + allies.skirmishCountMax - allies.HungryAllySpawnDatas.Count - allies.SkirmishAllySpawnDatas.Count;
        }
    }

    /// <summary>How many members the convoy of the present boss may have.</summary>
    public int MaxConvoyCount => convoySizeInfos.FindLastIndex(boss => CurBossNumber >= boss) + 1;

    /// <summary>How far the player has got with the bosses, within 0..1.</summary>
    public float BossProgress => bossCount == 1 ? 0 : Math.Clamp((CurBossNumber - 1f) / (bossCount - 1), 0, 1);

    private bool CanSpawnMiniboss
    {
        get
        {
            var tuning = EnemyManager_Legacy.Instance;
            return tuning.RankToSchemes[EnemyRank.MiniBoss].Count > 0
                && census.RankToAll.GetValueOrDefault(EnemyRank.MiniBoss) < tuning.curMinibossLimit
                && HasFreeHabitats();
        }
    }

    /// <summary>What a creature that was reinforced so often is worth.</summary>
    public static float GetMight(FighterArchetype archetype, int reinforce)
    {
        var tuning = NPCManager_Legacy.Instance;
        return tuning.CalculateMight(
            MathUtils.Modify(archetype.HealthMax, reinforce * tuning.ReinforceHealthMax),
            MathUtils.Modify(archetype.AttackPower, reinforce * tuning.ReinforceAttackPower)
                * MathUtils.Modify(archetype.AttackSpeed, reinforce * tuning.ReinforceAttackSpeed));
    }

    /// <summary>Several plain enemies together may be worth more than each for itself.</summary>
    public float GetMight(List<(EnemyScheme scheme, int reinforce)> combination)
    {
        float might = 0;
        bool isSimple = true;
        foreach (var (scheme, reinforce) in combination)
        {
            might += GetMight(scheme.Archetype, reinforce);
            isSimple = isSimple && scheme.rank == EnemyRank.Simple;
        }
        bool hasSize = isSimple && combination.Count > 0 && combination.Count <= squadSizeInfos.Count;
        return hasSize ? might * (1 + squadSizeInfos[combination.Count - 1].mightMult) : might;
    }

    public void Construct(Container container) => this.container = container;

    /// <summary>Puts new enemies and allies in the place of all that are there, but for the boss.</summary>
    public void FullRespawn(bool withCompanions)
    {
        foreach (var record in new List<SquadSpawnData>(SpawnDatas))
        {
            bool stays = record == BossSquadSpawnData || record == ConvoySquadSpawnData || (record.isCompanion && !withCompanions);
            if (!stays) { Destroy(record); }
        }
        habitats.EndAllRests();
        FixedPBILevel = PlayerManager_Legacy.Instance.level;
        bosses.SpawnBossIfDue();
        while (CanSpawnMiniboss && TrySpawnSquad(forMiniboss: true, startRandomPointChance, outOfSight: false)) { }
        if (AllySpawner.Exists) { AllySpawner.Instance.FullRespawn(withCompanions); }
        while (CanSpawn() && TrySpawnSquad(forMiniboss: false, startRandomPointChance, outOfSight: false)) { }
        FullRespawnOccurred?.Invoke(this, EventArgs.Empty);
    }

    /// <summary>For trying things out: with as many minibosses as there may ever be.</summary>
    public void FullRespawnEditor()
    {
        minibosses.SetToMaximum();
        FullRespawn(withCompanions: true);
    }

    public bool CanSpawn() =>
        SimpleEnemySquadsCount < squadCountMax.GetValue(FixedPBILevel) && census.SimpleCount < eNPCCountMax.GetValue(FixedPBILevel) && HasFreeHabitats();

    /// <summary>Allies come first.</summary>
    public bool HasFreeHabitats()
    {
        int missing = Math.Max(HabitatCountReserved, 1);
        foreach (var habitat in HabitatAreas)
        {
            if (habitat.IsFree && --missing == 0) { return true; }
        }
        return false;
    }

    public SquadSpawnData SpawnSquad(List<(EnemyScheme scheme, int reinforce)> combination, HabitatArea_Legacy? habitat, bool forSkirmish) =>
        SpawnSquad(combination, GetSpawnPosition(habitat), habitat, forSkirmish);

    public SquadSpawnData SpawnSquad(List<(EnemyScheme scheme, int reinforce)> combination, Vector3 position, HabitatArea_Legacy? habitat, bool forSkirmish)
    {
        var record = TakeRecord();
        (record.combination, record.isSpawnedForSkirmish) = (combination, forSkirmish);
        SquadRecords.MoveIn(record, habitat);
        if (record.IsSimple) { census.CountSquad(combination.Count, 1); }
        foreach (var (scheme, reinforce) in combination)
        {
            var offset = new Vector3(Dice.PointInCircle().X, 0, Dice.PointInCircle().Y) * Dice.Float(3, 6);
            records.AddEnemy(record, scheme, reinforce, position + offset, Quaternion.Identity);
        }
        SquadDataSpawned?.Invoke(this, new SquadSpawnDataEventArgs(record));
        return record;
    }

    public SquadSpawnData SpawnSquad(AllyScheme allyScheme, HabitatArea_Legacy? habitat, bool forSkirmish)
    {
        var record = TakeRecord();
        (record.allyScheme, record.isAlly, record.isSpawnedForSkirmish) = (allyScheme, true, forSkirmish);
        SquadRecords.MoveIn(record, habitat);
        SquadRecords.AddAlly(record, allyScheme, GetSpawnPosition(habitat));
        SquadDataSpawned?.Invoke(this, new SquadSpawnDataEventArgs(record));
        return record;
    }

    /// <summary>A squad whose might lies within a range, as far as that can be had.</summary>
    public List<(EnemyScheme scheme, int reinforce)> CombineSquad(float minMight, float maxMight, bool isBossSquad, bool isMinibossSquad) =>
        composer.Combine(minMight, maxMight, isBossSquad, isMinibossSquad);

    /// <summary>New squads come from farther away than anybody sees.</summary>
    public bool IsHabitatInGraphicRange(HabitatArea_Legacy habitat) => (habitat.Center - CameraPosition).IsShorter(1.5f * GetGraphicRangeMaximum());

    /// <summary>Retires a squad for good.</summary>
    public new void PushToPool(SquadSpawnData record)
    {
        SquadDataUnspawned?.Invoke(this, new SquadSpawnDataEventArgs(record));
        if (record.habitat is { } habitat)
        {
            habitat.Free();
            habitats.Free(habitat, habitatCooldown);
        }
        // Those in the world were counted out one by one.
        if (!record.IsObjectSpawned)
        {
            foreach (var member in record.squadMembersData)
            {
                if (member.enemyScheme is { } scheme) { records.CountOut(member.guid, scheme, record.IsSimple); }
            }
        }
        if (record.IsSimple) { census.CountSquad(record.combination!.Count, -1); }
        if (record.skirmishTarget is { } other && other.skirmishTarget == record) { other.skirmishTarget = null; }
        base.PushToPool(record);
        if (record == ConvoySquadSpawnData) { ConvoySquadSpawnData = null; }
        if (record != BossSquadSpawnData) { return; }
        BossSquadSpawnData = null;
        bosses.RegisterInjury();
        bosses.UpdatePhase();
    }

    /// <summary>Takes a squad out of the world, if it is there, and retires it.</summary>
    public void Destroy(SquadSpawnData record)
    {
        record.needDestroy = true;
        if (record.spawnedObject is { } squad) { squad.Unspawn(); }
        else if (!record.IsInPool) { PushToPool(record); }
    }

    /// <summary>Does not wait for the next look around. Says whether it is there now.</summary>
    public new bool SpawnObjectIfVisible(SquadSpawnData record) => base.SpawnObjectIfVisible(record);

    // For trying things out.
    public void PrevBoss() => bosses.GoTo(CurBossNumber - 1);

    public void NextBoss() => bosses.GoTo(CurBossNumber + 1);

    /// <summary>A record for something new.</summary>
    internal SquadSpawnData TakeRecord()
    {
        var record = PullFromPool();
        record.Reset();
        return record;
    }

    internal SceneObject Make(Template template, Vector3 position, Quaternion rotation) => container.Create(template, spawnedObsParent, position, rotation);

    internal void Inject(Component component) => container.Inject(component);

    internal void OnBossRecordMade(SquadSpawnData record)
    {
        BossSquadSpawnData = record;
        SquadDataSpawned?.Invoke(this, new SquadSpawnDataEventArgs(record));
        BossDataSpawned?.Invoke(this, EventArgs.Empty);
    }

    internal void OnConvoyRecordMade(SquadSpawnData record)
    {
        ConvoySquadSpawnData = record;
        SquadDataSpawned?.Invoke(this, new SquadSpawnDataEventArgs(record));
    }

    /// <summary>From now on the creature can be found.</summary>
    internal void Register(NPC_Legacy npc, Squad_Legacy squad, in SquadSpawnData.NPCSpawnData member)
    {
        SpawnedNPCs.Add(npc);
        GOToNPC[npc.SceneObject] = npc;
        NPCToSquad[npc] = squad;
        NPCToReinforce[npc] = member.reinforce;
        NPCToGuid[npc] = member.guid;
        GuidToNPC[member.guid] = npc;
        if (member.enemyScheme is { } scheme) { NPCToScheme[npc] = scheme; }
        if (npc.Animator is { } animator) { AnimatorToNPC[animator] = npc; }
    }

    internal void OnNpcSpawned(NPC_Legacy npc)
    {
        NpcSpawned?.Invoke(npc);
        if (npc.Rank == EnemyRank.Boss) { BossSpawned?.Invoke(this, EventArgs.Empty); }
    }

    internal void OnNpcUnspawned(NPC_Legacy npc)
    {
        // The last one of a squad takes its record along, which may stand for another squad soon.
        var record = NPCToSquad[npc].SquadSpawnData;
        bool isSimple = record.IsSimple;
        bool isGone = IsForGood(record) || npc.DamageTaker.CurLifeState != DamageTaker_Legacy.LifeState.Alive;
        NpcUnspawned?.Invoke(npc);
        if (npc.Rank == EnemyRank.Boss)
        {
            if (npc.DamageTaker.CurLifeState == DamageTaker_Legacy.LifeState.Dying) { bosses.LeaveBody(npc); }
            BossUnspawned?.Invoke(this, EventArgs.Empty);
        }

        SpawnedNPCs.Remove(npc);
        GOToNPC.Remove(npc.SceneObject);
        NPCToSquad.Remove(npc);
        NPCToReinforce.Remove(npc);
        if (npc.Animator is { } animator) { AnimatorToNPC.Remove(animator); }
        NPCToGuid.Remove(npc, out var guid);
        GuidToNPC.Remove(guid);
        if (NPCToScheme.Remove(npc, out var scheme) && isGone) { records.CountOut(guid, scheme, isSimple); }
    }

    /// <summary>Its members have left the world already.</summary>
    internal void OnSquadUnspawned(Squad_Legacy squad)
    {
        unspawnSquadEvent?.Invoke(this, new SquadEventArgs(squad));
        var record = squad.SquadSpawnData;
        if (IsForGood(record)) { PushToPool(record); }
        GOToSquad.Remove(squad.SceneObject);
        SquadToCombination.Remove(squad);
        SpawnedSquads.Remove(squad);
        RenameSpawned();
    }

    internal void OnNPCChangeLifeState(DamageTaker_Legacy taker, DamageTaker_Legacy.LifeState newState)
    {
        if (newState == DamageTaker_Legacy.LifeState.Alive) { return; }
        var npc = ((NPCDamageTaker_Legacy)taker).Npc;
        if (npc.Rank == EnemyRank.Boss && IsLastBossNumber)
        {
            CurBossNumber++;
            bosses.UpdatePhase();
        }
        if (newState != DamageTaker_Legacy.LifeState.Dead) { return; }
        if (npc.Rank == EnemyRank.Boss) { bosses.LeaveBody(npc); }
        else { objects.LeaveBody(npc); }
        if (npc.Rank == EnemyRank.MiniBoss) { minibosses.OnMinibossDied(); }
        npc.StateController.Unspawn();
    }

    internal void OnDeathAnimationEnded(object? sender, EventArgs args)
    {
        if (sender is NPCDamageTaker_Legacy { Npc.Rank: EnemyRank.Boss }) { bosses.RegisterDeath(); }
    }

    protected override void InitialzeSpawner()
    {
        spawnedObsParent = Transform.FindChild("Spawned") ?? SceneObject.AddChild("Spawned").Transform;
        var poolObsParent = Transform.FindChild("Pool") ?? SceneObject.AddChild("Pool").Transform;
        spawnTimer = new Timer(spawnCooldown, Timer.StartState.Expired);
        if (EnemyManager_Legacy.Instance.bossCooldownLoaded) { bossCooldown = EnemyManager_Legacy.Instance.bossCooldownFromRemote; }
        for (int size = 1; size <= squadSizeInfos.Count; size++)
        {
            NPCManager_Legacy.Instance.squadSizeToKills.TryAdd(size, 0);
        }
        census = new EnemyCensus();
        records = new SquadRecords(census, spawnedObsParent);
        records.FakeGOSpawned += fakeGO => NPCFakeGOSpawned?.Invoke(this, new FakeGOEventArgs(fakeGO));
        records.FakeGOUnspawned += fakeGO => NPCFakeGOUnspawned?.Invoke(this, new FakeGOEventArgs(fakeGO));
        objects = new SquadObjects(this, spawnedObsParent, poolObsParent);
        composer = new SquadComposer_Legacy(this, census);
        composer.Initialize();
        habitats = new HabitatDistributor<HabitatArea_Legacy>(
            HabitatAreas, neighborRadius, minibossNeighborRadius, static habitat => habitat.IsFree, IsHabitatInGraphicRange);
        minibosses = new MinibossLimit(this);
        minibosses.Initialize();
        bosses = new BossCycle(this, records, composer);
        bosses.PhaseChanged += () => BossPhaseChanged?.Invoke(this, EventArgs.Empty);
        bosses.Died += () => BossDied?.Invoke(this, EventArgs.Empty);
        // One that had had enough when the game was closed has left by now.
        bosses.RegisterInjury();
        bosses.UpdatePhase();
        Squad_Legacy.BossInjured += OnBossInjured;
        Squad_Legacy.wasKilledEvent += OnSquadWasKilled;
        PlayerManager_Legacy.LevelChanged += OnPlayerLevelChanged;
    }

    protected override void FillPool()
    {
        var kinds = new List<(Template, EnemyRank)>();
        foreach (var scheme in EnemyManager_Legacy.Instance.Schemes)
        {
            if (scheme.template is { } template) { kinds.Add((template, scheme.rank)); }
        }
        foreach (var scheme in AllyManager.Instance.Schemes)
        {
            if (scheme.template is { } template) { kinds.Add((template, EnemyRank.Simple)); }
        }
        objects.Fill(kinds);
    }

    protected override void OnInitialized()
    {
        if (PlayerSpawner_Legacy.IsPlayerSpawned) { OnPlayerSpawned(); }
        else { PlayerSpawner_Legacy.PlayerSpawned += OnPlayerSpawned; }
    }

    protected override void OnSpawnerDestroy()
    {
        Squad_Legacy.BossInjured -= OnBossInjured;
        Squad_Legacy.wasKilledEvent -= OnSquadWasKilled;
        PlayerManager_Legacy.LevelChanged -= OnPlayerLevelChanged;
        PlayerSpawner_Legacy.PlayerSpawned -= OnPlayerSpawned;
        if (PlayerSpawner_Legacy.IsPlayerSpawned) { PlayerSpawner_Legacy.Player!.DamageTaker.changeLifeStateEvent -= OnPlayerChangeLifeState; }
    }

    protected override int GetMaxObjectsCount() => squadCountMax.GetValue(PlayerManager_Legacy.Instance.endLevel);

    protected override float GetGraphicRangeMaximum() => NPCManager_Legacy.Instance.GraphicRange;

    protected override void OnSpawnerUpdate()
    {
        if (!PlayerSpawner_Legacy.IsPlayerSpawned || Time.Delta == 0) { return; }
        if (!InitialSpawnCompleted)
        {
            FullRespawn(withCompanions: true);
            InitialSpawnCompleted = true;
            initialSpawnEvent?.Invoke();
        }
        habitats.Tick(Time.Delta);
        spawnTimer.Tick(Time.Delta);
        minibosses.Update();
        while (CanSpawnMiniboss && TrySpawnSquad(forMiniboss: true, randomPointChance, outOfSight: true)) { }
        int least = squadCountMin.GetValue(FixedPBILevel);
        while (SpawnDatas.Count < least && CanSpawn() && TrySpawnSquad(forMiniboss: false, randomPointChance, outOfSight: true)) { }
        if (spawnTimer.Expired && CanSpawn())
        {
            spawnTimer.Restart();
            TrySpawnSquad(forMiniboss: false, randomPointChance, outOfSight: true);
        }
        bosses.Update(Time.Delta);
        records.UpdateFakeNPCs(GuidToNPC);
    }

    protected override Squad_Legacy SpawnObject(SquadSpawnData record)
    {
        var squad = objects.Spawn(record);
        RenameSpawned();
        spawnSquadEvent?.Invoke(this, new SquadEventArgs(squad));
        return squad;
    }

    protected override void UnspawnObject(Squad_Legacy view) => objects.Unspawn(view);

    /// <summary>A squad that leaves the world comes back if it was only out of sight.</summary>
    private static bool IsForGood(SquadSpawnData record) => record.needDestroy || !record.IsObjectUnspawnedInRange;

    /// <summary>A random place in one of its zones; the middle of the world for those who live nowhere.</summary>
    private static Vector3 GetSpawnPosition(HabitatArea_Legacy? habitat)
    {
        if (habitat is null) { return default; }
        var place = habitat.GetRandomPoint();
        return NavMeshUtils.SamplePositionIterative(place, out var ground, 5, 20, 5, NPCManager_Legacy.Instance.GroundNavArea) ? ground.Position : place;
    }

    private bool TrySpawnSquad(bool forMiniboss, float randomChance, bool outOfSight)
    {
        if (habitats.Take(forMiniboss, randomChance, outOfSight) is not { } habitat) { return false; }
        var combination = forMiniboss ? CombineMinibossSquad() : CombineSquad(CurSimpleMightRange.Low, CurSimpleMightRange.High, false, false);
        if (combination.Count == 0)
        {
            habitats.Free(habitat, 0);
            return false;
        }
        SpawnSquad(combination, habitat, forSkirmish: false);
        return true;
    }

    /// <summary>A miniboss of the kind of which there are fewest, with an escort for the might that is left.</summary>
    private List<(EnemyScheme scheme, int reinforce)> CombineMinibossSquad()
    {
        var (low, high) = CurMinibossMightRange;
        var scheme = EnemyManager_Legacy.Instance.Schemes.Min(
            scheme => census.SchemeToAll.GetValueOrDefault(scheme), static scheme => scheme.rank == EnemyRank.MiniBoss)!;
        int limit = composer.GetReinforceLimit(EnemyRank.MiniBoss);
        int reinforce = 0;
        while (reinforce < limit && GetMight(scheme.Archetype, reinforce) < low) { reinforce++; }
        if (reinforce > 0 && GetMight(scheme.Archetype, reinforce) > high) { reinforce--; }
        if (reinforce > 0 && minibossReinforceDecreaseChance.GetValue(PlayerManager_Legacy.Instance.level) > Dice.Int(0, 100)) { reinforce--; }

        float own = GetMight(scheme.Archetype, reinforce);
        List<(EnemyScheme, int)> combination = [(scheme, reinforce)];
        if (high > own) { combination.AddRange(CombineSquad(Math.Max(low - own, 0), high - own, false, isMinibossSquad: true)); }
        return combination;
    }

    /// <summary>For whoever looks at the tree of objects.</summary>
    private void RenameSpawned() => spawnedObsParent.SceneObject.Name = $"Spawned (S: {SimpleEnemySquadsCount}, CNPC: {census.SimpleCount})";

    private void OnPlayerSpawned()
    {
        PlayerSpawner_Legacy.PlayerSpawned -= OnPlayerSpawned;
        if (IsBossDefeated) { bosses.LeaveBody(null); }
        PlayerSpawner_Legacy.Player!.DamageTaker.changeLifeStateEvent += OnPlayerChangeLifeState;
    }

    /// <summary>Whoever comes back to life finds another world.</summary>
    private void OnPlayerChangeLifeState(DamageTaker_Legacy taker, DamageTaker_Legacy.LifeState newState)
    {
        if (newState == DamageTaker_Legacy.LifeState.Alive) { FullRespawn(withCompanions: true); }
    }

    /// <summary>Only those count that never got away.</summary>
    private void OnSquadWasKilled(Squad_Legacy squad, int fightsCount)
    {
        if (fightsCount > 1 || !SquadToCombination.TryGetValue(squad, out var combination)) { return; }
        var kills = NPCManager_Legacy.Instance.squadSizeToKills;
        kills[combination.Count] = kills.GetValueOrDefault(combination.Count) + 1;
    }

    private void OnBossInjured(object? sender, EventArgs args) => bosses.OnBossInjured();

    private void OnPlayerLevelChanged(object? sender, EventArgs args) => bosses.OnPlayerLevelChanged();

    public readonly record struct SquadEventArgs(Squad_Legacy squad);

    public readonly record struct SquadSpawnDataEventArgs(SquadSpawnData squadSpawnData);

    public readonly record struct FakeGOEventArgs(SceneObject fakeGO);

    /// <summary>From when on there are squads of a size, and how many of them.</summary>
    /// <param name="priority">Compared with the other sizes.</param>
    /// <param name="mightMult">How much more such a squad is worth than its members.</param>
    /// <param name="playerMinLevel">The player's level.</param>
    /// <param name="minAdultChildCount">The player's children.</param>
    public sealed record SquadSizeInfo(FloatPBI priority, float mightMult = 0, int playerMinLevel = 0, int minAdultChildCount = 0);

    public sealed record ReinforceInfo(int minPlayerLevel = 10, int minAdultChildCount = 1);

    public sealed record BossReinforceInfo(int minBossNumber = 0, int minAdultChildCount = 1);

    public sealed record ArchetypePriority(string archetypeId, FloatPBI priority)
    {
        public FighterArchetype Archetype => NPCManager_Legacy.Instance.IdToArchetype[archetypeId];
    }

    /// <summary>Two percentages that grow with the player.</summary>
    public sealed class MightRange(Vector2 min, Vector2 max)
    {
        public MightRange() : this(new Vector2(-70, -40), new Vector2(-20, 30)) { }

        /// <param name="might">What the percentages are of: they are added to it.</param>
        public (float Low, float High) GetValue(float might)
        {
            var player = PlayerManager_Legacy.Instance;
            float part = player.endLevel == 1 ? 0 : Math.Clamp((player.level - 1f) / (player.endLevel - 1), 0, 1);
            var value = Vector2.Lerp(min, max, part);
            return (might * (1 + (value.X / 100)), might * (1 + (value.Y / 100)));
        }
    }
}
