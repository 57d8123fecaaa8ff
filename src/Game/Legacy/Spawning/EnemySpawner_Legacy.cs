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
    public Dictionary<FighterArchetype, int> SimpleArchetypeToSpawnedCount { get; } = [];

    public Dictionary<FighterArchetype, int> ArchetypeToSpawnedCount { get; } = [];

    public Dictionary<EnemyScheme, int> SchemeToSpawnedCount { get; } = [];

    public Dictionary<EnemyRank, int> RankToSpawnedCount { get; } = [];

    /// <summary>The squad of each miniboss.</summary>
    public Dictionary<Guid, SquadSpawnData> SpawnedMinibossGuidToData { get; } = [];

    // Objects that stand for minibosses nobody sees.
    public Dictionary<SceneObject, Guid> NPCFakeGOToGuid { get; } = [];

    public Dictionary<Guid, SceneObject> NPCGuidToFakeGO { get; } = [];

    /// <summary>None while the boss is away.</summary>
    public SquadSpawnData? BossSquadSpawnData { get; set; }

    public SquadSpawnData? ConvoySquadSpawnData { get; set; }

    public BossPhase CurBossPhase { get; private set; }

    public bool InitialSpawnCompleted { get; private set; }

    /// <summary>The player's level when the world was last filled.</summary>
    public int FixedPBILevel { get; private set; } = 1;

    // What the player has come far enough for.
    public int LastSquadSizeLimit { get; private set; }

    public int LastReinforceLimit { get; private set; }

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

    /// <summary>Squads of plain enemies, seen or not.</summary>
    public int SimpleEnemySquadsCount => throw new NotImplementedException();

    /// <summary>Habitats that allies will need.</summary>
    public int HabitatCountReserved => throw new NotImplementedException();

    /// <summary>How far the player has got with the bosses, within 0..1.</summary>
    private float BossProgress => bossCount == 1 ? 0 : Math.Clamp((CurBossNumber - 1f) / (bossCount - 1), 0, 1);

    /// <summary>What a creature that was reinforced so often is worth.</summary>
    public static float GetMight(FighterArchetype archetype, int reinforce)
    {
        var tuning = NPCManager_Legacy.Instance;
        return tuning.CalculateMight(
            MathUtils.Modify(archetype.HealthMax, reinforce * tuning.ReinforceHealthMax),
            MathUtils.Modify(archetype.AttackPower, reinforce * tuning.ReinforceAttackPower)
                * MathUtils.Modify(archetype.AttackSpeed, reinforce * tuning.ReinforceAttackSpeed));
    }

    public float GetMight(List<(EnemyScheme scheme, int reinforce)> combination) => throw new NotImplementedException();

    /// <summary>Puts new enemies and allies in the place of all that are there, but for the boss.</summary>
    public void FullRespawn(bool withCompanions) => throw new NotImplementedException();

    public bool CanSpawn() => throw new NotImplementedException();

    public bool HasFreeHabitats() => throw new NotImplementedException();

    public SquadSpawnData SpawnSquad(List<(EnemyScheme scheme, int reinforce)> combination, HabitatArea_Legacy? habitat, bool forSkirmish) =>
        throw new NotImplementedException();

    public SquadSpawnData SpawnSquad(List<(EnemyScheme scheme, int reinforce)> combination, Vector3 position, HabitatArea_Legacy? habitat, bool forSkirmish) =>
        throw new NotImplementedException();

    public SquadSpawnData SpawnSquad(AllyScheme allyScheme, HabitatArea_Legacy? habitat, bool forSkirmish) => throw new NotImplementedException();

    /// <summary>A squad whose might lies within a range, as far as that can be had.</summary>
    public List<(EnemyScheme scheme, int reinforce)> CombineSquad(float minMight, float maxMight, bool isBossSquad, bool isMinibossSquad) =>
        throw new NotImplementedException();

    public bool IsHabitatInGraphicRange(HabitatArea_Legacy habitat) => throw new NotImplementedException();

    /// <summary>Retires a squad for good.</summary>
    public new void PushToPool(SquadSpawnData record) => throw new NotImplementedException();

    /// <summary>Does not wait for the next look around. Says whether it is there now.</summary>
    public new bool SpawnObjectIfVisible(SquadSpawnData record) => base.SpawnObjectIfVisible(record);

    // For trying things out.
    public void PrevBoss() => throw new NotImplementedException();

    public void NextBoss() => throw new NotImplementedException();

    protected override void InitialzeSpawner() { }

    protected override void OnSpawnerDestroy() { }

    protected override void OnInitialized() { }

    protected override void FillPool() { }

    protected override int GetMaxObjectsCount() => squadCountMax.GetValue(PlayerManager_Legacy.Instance.endLevel);

    protected override float GetGraphicRangeMaximum() => NPCManager_Legacy.Instance.GraphicRange;

    protected override void OnSpawnerUpdate() { }

    protected override Squad_Legacy SpawnObject(SquadSpawnData record) => throw new NotImplementedException();

    protected override void UnspawnObject(Squad_Legacy view) => throw new NotImplementedException();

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

        public (float Low, float High) GetValue()
        {
            var player = PlayerManager_Legacy.Instance;
            float part = player.endLevel == 1 ? 0 : Math.Clamp((player.level - 1f) / (player.endLevel - 1), 0, 1);
            var value = Vector2.Lerp(min, max, part);
            return (value.X, value.Y);
        }
    }
}
