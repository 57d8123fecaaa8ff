/*
 * Keeps the world stocked with enemy squads and tracks each from bare record to visible creatures
 * and back. SpawnSquad only makes a SquadSpawnData record; SpawnObject and UnspawnObject later
 * give it objects or take them away, while Register, OnNpcUnspawned and OnSquadUnspawned keep the
 * lookup dictionaries in step. OnSpawnerUpdate fills the world once through FullRespawn and then
 * tops it up through TrySpawnSquad, which pairs a habitat with a combination of enemies. Destroy
 * and PushToPool end a record, free its habitat and lower the counts in the shared census.
 * Construct must supply the container before objects are made, and InitialzeSpawner must build the
 * helpers before anything else runs.
 */
using Shoalkin.Engine.Animation;

/// <summary>Brings the enemies of the older generation into the world, and its allies for their own spawner.</summary>
public sealed partial class EnemySpawner_Legacy : Spawner_Legacy<EnemySpawner_Legacy, SquadSpawnData, Squad_Legacy>
{
    private Container container = null!;
    private Transform spawnedObsParent = null!;
    /// <summary>
    /// One instance, shared with the records and the composer, so that limits, counts and squad
    /// composition rest on the same numbers.
    /// </summary>
    private EnemyCensus census = null!;
    private SquadRecords records = null!;
    private SquadObjects objects = null!;
    private SquadComposer_Legacy composer = null!;
    private HabitatDistributor<HabitatArea_Legacy> habitats = null!;
    private BossCycle bosses = null!;
    private MinibossLimit minibosses = null!;
    /// <summary>
    /// Spaces out the squads that come on top of the minimum; squads below the minimum do not wait
    /// for it.
    /// </summary>
    private Timer spawnTimer = null!;

    public delegate void SpawnHandler(NPC_Legacy npc);

    public delegate void SpawnSquadHandler(Squad_Legacy squad);

    /// <summary>
    /// Static like the other events here, so a handler stays attached after this spawner is gone
    /// unless its owner removes it.
    /// </summary>
    public static event SpawnHandler? NpcSpawned;

    /// <summary>A creature has left the world.</summary>
    public static event SpawnHandler? NpcUnspawned;

    /// <summary>
    /// Raised by SpawnObject once the squad's objects exist, so it comes again each time the same
    /// record returns into view.
    /// </summary>
    public static event EventHandler<SquadEventArgs>? spawnSquadEvent;

    /// <summary>After its members.</summary>
    public static event EventHandler<SquadEventArgs>? unspawnSquadEvent;

    /// <summary>There is a squad from now on, seen or not.</summary>
    public static event EventHandler<SquadSpawnDataEventArgs>? SquadDataSpawned;

    /// <summary>A squad will not come back.</summary>
    public static event EventHandler<SquadSpawnDataEventArgs>? SquadDataUnspawned;

    /// <summary>The world has been filled for the first time.</summary>
    public static event Action? initialSpawnEvent;

    /// <summary>
    /// Passed on from the records, which own these objects.
    /// </summary>
    public static event EventHandler<FakeGOEventArgs>? NPCFakeGOSpawned;

    public static event EventHandler<FakeGOEventArgs>? NPCFakeGOUnspawned;

    /// <summary>All enemies have been replaced.</summary>
    public static event EventHandler? FullRespawnOccurred;

    // Those that are in the world.
    public HashSet<NPC_Legacy> SpawnedNPCs { get; } = [];

    public HashSet<Squad_Legacy> SpawnedSquads { get; } = [];

    public Dictionary<SceneObject, Squad_Legacy> GOToSquad { get; } = [];

    /// <summary>
    /// This and the other creature lookups are filled in Register and emptied in OnNpcUnspawned. A
    /// new lookup has to be added in both places, or it will keep creatures that have left.
    /// </summary>
    public Dictionary<SceneObject, NPC_Legacy> GOToNPC { get; } = [];

    public Dictionary<NPC_Legacy, Squad_Legacy> NPCToSquad { get; } = [];

    /// <summary>
    /// Creatures without an animator have no entry.
    /// </summary>
    public Dictionary<Animator, NPC_Legacy> AnimatorToNPC { get; } = [];

    public Dictionary<Squad_Legacy, List<(EnemyScheme scheme, int reinforce)>> SquadToCombination { get; } = [];

    /// <summary>
    /// Only members with an enemy scheme are entered, so allies are missing here and a lookup must
    /// allow for that.
    /// </summary>
    public Dictionary<NPC_Legacy, EnemyScheme> NPCToScheme { get; } = [];

    public Dictionary<NPC_Legacy, int> NPCToReinforce { get; } = [];

    /// <summary>
    /// The guid belongs to the member's record, not to the creature object. This map and GuidToNPC
    /// are inverses and must change together.
    /// </summary>
    public Dictionary<NPC_Legacy, Guid> NPCToGuid { get; } = [];

    public Dictionary<Guid, NPC_Legacy> GuidToNPC { get; } = [];

    // How many there are, seen or not.
    public Dictionary<FighterArchetype, int> SimpleArchetypeToSpawnedCount => census.ArchetypeToSimple;

    public Dictionary<EnemyScheme, int> SchemeToSpawnedCount => census.SchemeToAll;

    public Dictionary<EnemyRank, int> RankToSpawnedCount => census.RankToAll;

    public int SimpleEnemiesCount => census.SimpleCount;

    /// <summary>The squad of each miniboss.</summary>
    public Dictionary<Guid, SquadSpawnData> SpawnedMinibossGuidToData => records.MinibossToRecord;

    // Objects that stand for minibosses, also while nobody sees them.
    public Dictionary<SceneObject, Guid> NPCFakeGOToGuid => records.FakeGOToGuid;

    public Dictionary<Guid, SceneObject> NPCGuidToFakeGO => records.GuidToFakeGO;

    /// <summary>
    /// Turns true after the first FullRespawn but before initialSpawnEvent, so handlers of that
    /// event already read true.
    /// </summary>
    public bool InitialSpawnCompleted { get; private set; }

    /// <summary>The player's level when the world was last filled.</summary>
    public int FixedPBILevel { get; private set; } = 1;

    // What the player has come far enough for.
    public int LastSquadSizeLimit => composer.LastSquadSizeLimit;

    public int LastReinforceLimit => composer.LastReinforceLimit;

    public List<HabitatArea_Legacy> HabitatAreas => HabitatArea_Legacy.Instances;

    /// <summary>
    /// Bonuses are looked up at size minus one, so the length of the table is also the largest size
    /// that has one.
    /// </summary>
    public int MaxSquadSize => squadSizeInfos.Count;

    /// <summary>
    /// Reads the player's present level, not FixedPBILevel, so it can rise between two respawns.
    /// With 4 from the table and an extra of 2, it is 4 before the boss is defeated and 6
    /// afterwards.
    /// </summary>
    public int MinibossCountMax => minibossCountMax.GetValue(PlayerManager_Legacy.Required.level) + (IsBossDefeated ? minibossExtraEndGame : 0);

    public float PlayerAndFamilyMight => PlayerManager_Legacy.Required.Might + FamilyManager_Legacy.Required.Might;

    /// <summary>What simple squads may be worth.</summary>
    public (float Low, float High) CurSimpleMightRange => mightRange.GetValue(PlayerAndFamilyMight);

    public (float Low, float High) CurMinibossMightRange => minibossMightRange.GetValue(PlayerAndFamilyMight);

    /// <summary>Squads of plain enemies, seen or not. A convoy counts as one.</summary>
    public int SimpleEnemySquadsCount
    {
        get
        {
            // Minibosses are counted by their records, so those out of sight are taken off too.
            int others = (IsBossSpawned ? 1 : 0) + records.MinibossToRecord.Count;
            // Allies and the enemies they skirmish with share SpawnDatas but must not use up the
            // room meant for plain squads. Without an ally spawner there are none to take off.
            if (AllySpawner.Instance is { } allies) { others += allies.AllySpawnDatas.Count + allies.SkirmishEnemySpawnDatas.Count; }
            return SpawnDatas.Count - others;
        }
    }

    /// <summary>How many squads that the player has outgrown there are beyond their share; below 0 if there are too few.</summary>
    public int OutgrownSurplus
    {
        get
        {
            int simple = 0, outgrown = 0;
            foreach (var record in SpawnDatas)
            {
                // Squads that are not simple count neither as outgrown nor towards the total from
                // which the share is taken.
                if (!record.IsSimple) { continue; }
                simple++;
                if (record.IsOutgrown) { outgrown++; }
            }
            // The share is a percentage and its result is rounded up. With 20 simple squads and a
            // share of 25, 5 should be outgrown; if 3 are, the result is -2 and CombineNewcomers
            // tries to add one.
            return outgrown - (int)MathF.Ceiling(simple * outgrownShare.GetValue(FixedPBILevel) / 100);
        }
    }

    /// <summary>Habitats that allies will need.</summary>
    public int HabitatCountReserved
    {
        get
        {
            if (AllySpawner.Instance is not { } allies) { return 0; }
            // What the limits for hungry and skirmishing allies still leave open. It drops below 0
            // if more are there than the limits allow, which HasFreeHabitats copes with.
            return allies.hungryCountMax + allies.skirmishCountMax - allies.HungryAllySpawnDatas.Count - allies.SkirmishAllySpawnDatas.Count;
        }
    }

    private bool CanSpawnMiniboss
    {
        get
        {
            var tuning = EnemyManager_Legacy.Required;
            // The limit is the saved one that falls with each death, not MinibossCountMax. The
            // census also counts minibosses nobody sees, so walking away from one makes no room
            // for another.
            if (census.RankToAll.GetValueOrDefault(EnemyRank.MiniBoss) >= tuning.curMinibossLimit || !HasFreeHabitats()) { return false; }
            foreach (var scheme in tuning.RankToSchemes[EnemyRank.MiniBoss])
            {
                // One unlocked scheme is enough. Without this check the spawn loops would take a
                // habitat for a miniboss that cannot be composed yet.
                if (SquadComposer_Legacy.IsUnlocked(scheme)) { return true; }
            }
            return false;
        }
    }

    /// <summary>What a creature that was reinforced so often is worth.</summary>
    public static float GetMight(FighterArchetype archetype, int reinforce)
    {
        var tuning = NPCManager_Legacy.Required;
        // Health is one factor, and attack power times attack speed the other. Each value is
        // reinforced by its own rate before they are combined.
        return tuning.CalculateMight(
            FighterScheme.Reinforce(archetype.HealthMax, tuning.ReinforceHealthMax, reinforce),
            FighterScheme.Reinforce(archetype.AttackPower, tuning.ReinforceAttackPower, reinforce)
                * FighterScheme.Reinforce(archetype.AttackSpeed, tuning.ReinforceAttackSpeed, reinforce));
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
        // The bonus needs plain enemies only and a size the table knows. The check for more than 0
        // keeps an empty combination from reading index -1; such a combination is worth 0.
        bool hasSize = isSimple && combination.Count > 0 && combination.Count <= squadSizeInfos.Count;
        // Three plain enemies worth 100 together, with a mightMult of 0.2 at index 2, come to 120.
        // With a miniboss among them it stays at 100.
        return hasSize ? might * (1 + squadSizeInfos[combination.Count - 1].mightMult) : might;
    }

    /// <summary>
    /// To be called before Make or Inject, which both use the container without checking for null.
    /// </summary>
    public void Construct(Container container) => this.container = container;

    /// <summary>Puts new enemies and allies in the place of all that are there, but for the boss.</summary>
    /// <param name="withCompanions">Otherwise the player has not gone anywhere: its friends stay, and whom it is on its way to.</param>
    public void FullRespawn(bool withCompanions)
    {
        using var chance = Dice.Of(this);
        // Works on a copy, because Destroy can take records out of SpawnDatas while the loop runs.
        foreach (var record in new List<SquadSpawnData>(SpawnDatas))
        {
            // The boss and the convoy outlast both kinds of respawn; records marked as kept
            // outlast only the one without companions.
            bool stays = record == BossSquadSpawnData || record == ConvoySquadSpawnData || (!withCompanions && record.IsKept);
            if (!stays) { Destroy(record); }
        }
        // Retiring a squad puts its habitat to rest for habitatCooldown. Without ending those
        // rests here, the loops below would find the places just emptied still closed.
        habitats.EndAllRests();
        // Has to come before the loops, since the squad limits and the outgrown share are read at
        // this level. It then holds until the next respawn, even if the player rises in level.
        FixedPBILevel = PlayerManager_Legacy.Required.level;
        bosses.SpawnBossIfDue();
        // Order matters from here on: minibosses choose their habitats before allies, and plain
        // squads get what is left. The loop ends when the limit is reached or when no habitat or
        // combination can be had.
        while (CanSpawnMiniboss && TrySpawnSquad(forMiniboss: true, startRandomPointChance, outOfSight: false)) { }
        AllySpawner.Instance?.FullRespawn(withCompanions);
        while (CanSpawn() && TrySpawnSquad(forMiniboss: false, startRandomPointChance, outOfSight: false)) { }
        FullRespawnOccurred?.Invoke(this, EventArgs.Empty);
    }

    /// <summary>For trying things out: with as many minibosses as there may ever be.</summary>
    public void FullRespawnEditor()
    {
        minibosses.SetToMaximum();
        FullRespawn(withCompanions: true);
    }

    /// <summary>
    /// Squads and single enemies have separate limits, so a few large squads can stop the spawning
    /// as well as many small ones. Both limits are read at the level of the last respawn.
    /// </summary>
    public bool CanSpawn() =>
        SimpleEnemySquadsCount < squadCountMax.GetValue(FixedPBILevel) && census.SimpleCount < eNPCCountMax.GetValue(FixedPBILevel) && HasFreeHabitats();

    /// <summary>Allies come first.</summary>
    public bool HasFreeHabitats()
    {
        // With 3 habitats reserved, two free ones give false and the third gives true. With
        // nothing reserved, or a negative number, one free habitat is still required.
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
        (record.combination, record.isSpawnedForSkirmish, record.leastMight) = (combination, forSkirmish, CurSimpleMightRange.Low);
        SquadRecords.MoveIn(record, habitat);
        // PushToPool takes off the same number by reading the length of this list again, so the
        // list must not grow or shrink while the record is in use.
        if (record.IsSimple) { census.CountSquad(combination.Count, 1); }
        foreach (var (scheme, reinforce) in combination)
        {
            // Scatters the members around the squad's position on the horizontal plane; the height
            // stays that of the position.
            var offset = new Vector3(Dice.PointInCircle().X, 0, Dice.PointInCircle().Y) * Dice.Float(3, 6);
            records.AddEnemy(record, scheme, reinforce, position + offset, Quaternion.Identity);
        }
        // Raised after the members have been added, so handlers see a complete record. No creature
        // needs to exist yet.
        SquadDataSpawned?.Invoke(this, new SquadSpawnDataEventArgs(record));
        return record;
    }

    public SquadSpawnData SpawnSquad(AllyScheme allyScheme, HabitatArea_Legacy? habitat, bool forSkirmish)
    {
        // No combination is set and the census is not touched, so this squad uses up none of the
        // room for plain enemies.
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

    /// <inheritdoc cref="SquadComposer_Legacy.CombineAttackers"/>
    public List<(EnemyScheme scheme, int reinforce)> CombineAttackers(float minMight, float maxMight) => composer.CombineAttackers(minMight, maxMight);

    /// <summary>A match for the player, or such as it has outgrown while there are too few of these.</summary>
    public List<(EnemyScheme scheme, int reinforce)> CombineNewcomers()
    {
        // Outgrown squads are tried only while they are below their share. If none can be
        // composed, the choice falls back to the player's current range instead of giving up.
        if (OutgrownSurplus < 0 && composer.CombineOutgrown() is { Count: > 0 } outgrown) { return outgrown; }
        var (low, high) = CurSimpleMightRange;
        return CombineSquad(low, high, isBossSquad: false, isMinibossSquad: false);
    }

    /// <summary>New squads come from farther away than anybody sees.</summary>
    public bool IsHabitatInGraphicRange(HabitatArea_Legacy habitat) => (habitat.Center - CameraPosition).IsShorter(arrivalRange * GetGraphicRangeMaximum());

    /// <summary>Retires a squad for good.</summary>
    public new void PushToPool(SquadSpawnData record)
    {
        // Comes first, while the record still holds its habitat, members and targets for the
        // handlers to read. This method hides the one of the base class, so a call made through
        // the base type skips these steps.
        SquadDataUnspawned?.Invoke(this, new SquadSpawnDataEventArgs(record));
        if (record.habitat is { } habitat)
        {
            habitat.Free();
            // The habitat itself is vacated first; the distributor then holds it back for the
            // cooldown, so that no new squad moves in at once.
            habitats.Free(habitat, habitatCooldown);
        }
        // Those in the world were counted out one by one.
        if (!record.IsObjectSpawned)
        {
            foreach (var member in record.squadMembersData)
            {
                // Allies have no enemy scheme and were not counted in, so they are passed over.
                if (member.enemyScheme is { } scheme) { records.CountOut(member.guid, scheme, record.IsSimple); }
            }
        }
        if (record.IsSimple) { census.CountSquad(record.combination!.Count, -1); }
        // Cleared only if the other squad still points back here. If it has found a new target
        // meanwhile, that one is kept.
        if (record.skirmishTarget is { } other && other.skirmishTarget == record) { other.skirmishTarget = null; }
        base.PushToPool(record);
        if (record == ConvoySquadSpawnData) { ConvoySquadSpawnData = null; }
        if (record != BossSquadSpawnData) { return; }
        // The reference must be gone before the phase is updated, so that the cycle does not find
        // a boss that has just been retired.
        BossSquadSpawnData = null;
        bosses.RegisterInjury();
        bosses.UpdatePhase();
    }

    /// <summary>Takes a squad out of the world, if it is there, and retires it.</summary>
    public void Destroy(SquadSpawnData record)
    {
        // Set before Unspawn, because OnSquadUnspawned asks IsForGood, which reads it. Otherwise a
        // squad that was merely out of range would keep its record and come back.
        record.needDestroy = true;
        // A record without objects is retired directly. The check for the pool makes a second
        // Destroy of the same record harmless, where it would otherwise be counted out twice.
        if (record.spawnedObject is { } squad) { squad.Unspawn(); }
        else if (!record.IsInPool) { PushToPool(record); }
    }

    /// <summary>Does not wait for the next look around. Says whether it is there now.</summary>
    public new bool SpawnObjectIfVisible(SquadSpawnData record) => base.SpawnObjectIfVisible(record);

    /// <summary>A record for something new.</summary>
    internal SquadSpawnData TakeRecord()
    {
        var record = PullFromPool();
        // Records are used again and again, so flags and links of the former squad must go before
        // new values are written.
        record.Reset();
        return record;
    }

    internal SceneObject Make(Template template, Vector3 position, Quaternion rotation) => container.Create(template, spawnedObsParent, position, rotation);

    internal void Inject(Component component) => container.Inject(component);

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
        // An enemy that is only out of sight stays in the census and keeps its place under the
        // limits. It is counted out when it is dead or its squad leaves for good.
        bool isGone = IsForGood(record) || !npc.DamageTaker.IsAlive;
        // Raised before the lookups are emptied, so handlers can still find the squad, scheme and
        // guid of the creature.
        NpcUnspawned?.Invoke(npc);
        if (npc.Rank == EnemyRank.Boss)
        {
            // OnNPCChangeLifeState leaves the body only at Dead, so a boss taken away while still
            // dying gets its body here.
            if (npc.DamageTaker.CurLifeState == DamageTaker_Legacy.LifeState.Dying) { bosses.LeaveBody(npc); }
            BossUnspawned?.Invoke(this, EventArgs.Empty);
        }

        SpawnedNPCs.Remove(npc);
        GOToNPC.Remove(npc.SceneObject);
        NPCToSquad.Remove(npc);
        NPCToReinforce.Remove(npc);
        if (npc.Animator is { } animator) { AnimatorToNPC.Remove(animator); }
        // The guid is taken out along with the entry, because the reverse lookup and the census
        // below both need it.
        NPCToGuid.Remove(npc, out var guid);
        GuidToNPC.Remove(guid);
        // The scheme is removed in either case, but the census changes only if the creature is
        // gone. Allies have no entry and so are not counted out.
        if (NPCToScheme.Remove(npc, out var scheme) && isGone) { records.CountOut(guid, scheme, isSimple); }
    }

    /// <summary>Its members have left the world already.</summary>
    internal void OnSquadUnspawned(Squad_Legacy squad)
    {
        unspawnSquadEvent?.Invoke(this, new SquadEventArgs(squad));
        var record = squad.SquadSpawnData;
        // If the squad was only out of sight, the record stays in SpawnDatas with its habitat and
        // members and can be given objects again.
        if (IsForGood(record)) { PushToPool(record); }
        GOToSquad.Remove(squad.SceneObject);
        SquadToCombination.Remove(squad);
        SpawnedSquads.Remove(squad);
        // Comes last, because the name shows counts that PushToPool may just have lowered.
        RenameSpawned();
    }

    internal void OnNPCChangeLifeState(DamageTaker_Legacy taker, DamageTaker_Legacy.LifeState newState)
    {
        // Dying and Dead both go on from here. The boss number advances at the first of them,
        // without waiting for the body, while the steps further down wait for Dead.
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
        // The limit falls along with the count, so no successor comes at once: 3 living with a
        // limit of 3 become 2 with a limit of 2. Only the cooldown in MinibossLimit raises it
        // again.
        if (npc.Rank == EnemyRank.MiniBoss) { minibosses.OnMinibossDied(); }
        // Last, because it takes the creature out of the world, and the body has to be left while
        // it is still there.
        npc.StateController.Unspawn();
    }

    internal void OnDeathAnimationEnded(object? sender, EventArgs args)
    {
        // The death of a boss is registered at the end of its animation, later than the change of
        // its life state. Other senders are ignored.
        if (sender is NPCDamageTaker_Legacy { Npc.Rank: EnemyRank.Boss }) { bosses.RegisterDeath(); }
    }

    protected override void InitialzeSpawner()
    {
        spawnedObsParent = Transform.FindChild("Spawned") ?? SceneObject.AddChild("Spawned").Transform;
        var poolObsParent = Transform.FindChild("Pool") ?? SceneObject.AddChild("Pool").Transform;
        // Starts expired, so the first extra squad need not wait for a whole cooldown.
        spawnTimer = new Timer(spawnCooldown, Timer.StartState.Expired);
        // A cooldown loaded from remote settings replaces the one set on this spawner. It has to
        // be in place before the boss cycle is built and updated below.
        if (EnemyManager_Legacy.Required.bossCooldownLoaded) { bossCooldown = EnemyManager_Legacy.Required.bossCooldownFromRemote; }
        for (int size = 1; size <= squadSizeInfos.Count; size++)
        {
            // Adds a counter of 0 only for sizes that lack one, so kills already counted are kept.
            NPCManager_Legacy.Required.squadSizeToKills.TryAdd(size, 0);
        }
        // The order of construction counts: records and composer take the census, and the boss
        // cycle takes both of them.
        census = new EnemyCensus();
        records = new SquadRecords(census, spawnedObsParent);
        records.FakeGOSpawned += fakeGO => NPCFakeGOSpawned?.Invoke(this, new FakeGOEventArgs(fakeGO));
        records.FakeGOUnspawned += fakeGO => NPCFakeGOUnspawned?.Invoke(this, new FakeGOEventArgs(fakeGO));
        objects = new SquadObjects(this, spawnedObsParent, poolObsParent);
        composer = new SquadComposer_Legacy(this, census);
        composer.Initialize();
        habitats = new HabitatDistributor<HabitatArea_Legacy>(
            HabitatAreas, neighborRadius, minibossNeighborRadius, static habitat => habitat.IsFree, IsHabitatInGraphicRange, static habitat => habitat.IsCalm);
        minibosses = new MinibossLimit(this);
        minibosses.Initialize();
        bosses = new BossCycle(this, records, composer);
        // Attached before the first UpdatePhase below, so a change of phase found there already
        // reaches the listeners.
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
        foreach (var scheme in EnemyManager_Legacy.Required.Schemes)
        {
            // Schemes without a template have nothing to build and are left out of the pool.
            if (scheme.template is { } template) { kinds.Add((template, scheme.rank)); }
        }
        foreach (var scheme in AllyManager.Required.Schemes)
        {
            // Allies are pooled under the simple rank, as they have no enemy rank of their own
            // here.
            if (scheme.template is { } template) { kinds.Add((template, EnemyRank.Simple)); }
        }
        objects.Fill(kinds);
    }

    protected override void OnInitialized()
    {
        // The player may appear before or after this spawner, and both orders must end in
        // OnPlayerSpawned running once.
        if (PlayerSpawner_Legacy.IsPlayerSpawned) { OnPlayerSpawned(); }
        else { PlayerSpawner_Legacy.PlayerSpawned += OnPlayerSpawned; }
    }

    protected override void OnSpawnerDestroy()
    {
        // These events are static. A handler left on them would keep this spawner in memory and be
        // called after it is destroyed.
        Squad_Legacy.BossInjured -= OnBossInjured;
        Squad_Legacy.wasKilledEvent -= OnSquadWasKilled;
        PlayerManager_Legacy.LevelChanged -= OnPlayerLevelChanged;
        PlayerSpawner_Legacy.PlayerSpawned -= OnPlayerSpawned;
        if (PlayerSpawner_Legacy.IsPlayerSpawned) { PlayerSpawner_Legacy.Player!.DamageTaker.changeLifeStateEvent -= OnPlayerChangeLifeState; }
    }

    /// <summary>
    /// Read at the last level rather than the current one, so the size does not depend on how far
    /// the player has come.
    /// </summary>
    protected override int GetMaxObjectsCount() => squadCountMax.GetValue(PlayerManager_Legacy.Required.endLevel);

    protected override float GetGraphicRangeMaximum() => NPCManager_Legacy.Required.GraphicRange;

    protected override void OnSpawnerUpdate()
    {
        // Nothing is spawned before there is a player or while time stands still.
        if (!PlayerSpawner_Legacy.IsPlayerSpawned || Time.Delta == 0) { return; }
        if (!InitialSpawnCompleted)
        {
            FullRespawn(withCompanions: true);
            InitialSpawnCompleted = true;
            initialSpawnEvent?.Invoke();
        }
        habitats.Tick(Time.Delta);
        spawnTimer.Tick(Time.Delta);
        // Before the miniboss loop, so that a place regained by the clock can be filled in the
        // same frame.
        minibosses.Update();
        while (CanSpawnMiniboss && TrySpawnSquad(forMiniboss: true, randomPointChance, outOfSight: true)) { }
        int least = squadCountMin.GetValue(FixedPBILevel);
        // Below the minimum, squads come without delay: with 2 records and a minimum of 4, this
        // loop can add two in one frame. SpawnDatas includes the boss, minibosses and allies here,
        // unlike the count in CanSpawn.
        while (SpawnDatas.Count < least && CanSpawn() && TrySpawnSquad(forMiniboss: false, randomPointChance, outOfSight: true)) { }
        if (spawnTimer.Expired && CanSpawn())
        {
            // Restarted before the attempt, so a failed one also waits a full cooldown instead of
            // being repeated every frame.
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
        // If no ground is found near the chosen point, the point itself is used, so a squad always
        // gets some position.
        return NavMeshUtils.SamplePositionIterative(place, out var ground, 5, 20, 5, NPCManager_Legacy.Required.GroundNavArea) ? ground.Position : place;
    }

    private bool TrySpawnSquad(bool forMiniboss, float randomChance, bool outOfSight)
    {
        if (habitats.Take(forMiniboss, randomChance, outOfSight) is not { } habitat) { return false; }
        var combination = forMiniboss ? composer.CombineMiniboss() : CombineNewcomers();
        if (combination.Count == 0)
        {
            // Nobody has moved in yet, so only the distributor needs to be told, and with a rest
            // of 0 the habitat can be taken again at once. Returning false also ends the loops
            // that call this method.
            habitats.Free(habitat, 0);
            return false;
        }
        SpawnSquad(combination, habitat, forSkirmish: false);
        return true;
    }

    /// <summary>For whoever looks at the tree of objects.</summary>
    private void RenameSpawned() => spawnedObsParent.SceneObject.Name = $"Spawned (S: {SimpleEnemySquadsCount}, CNPC: {census.SimpleCount})";

    private void OnPlayerSpawned()
    {
        // Removes itself so that the handler below is attached only once; if it was never
        // subscribed, this does nothing.
        PlayerSpawner_Legacy.PlayerSpawned -= OnPlayerSpawned;
        // A boss already defeated when the player appears has no creature here to leave a body,
        // hence the null.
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
        // The combination is looked up by the squad object, so this must run before
        // OnSquadUnspawned removes the entry. Squads without one are ignored.
        if (fightsCount > 1 || !SquadToCombination.TryGetValue(squad, out var combination)) { return; }
        var kills = NPCManager_Legacy.Required.squadSizeToKills;
        kills[combination.Count] = kills.GetValueOrDefault(combination.Count) + 1;
    }

    /// <summary>
    /// A named method, like the ones next to it, so that OnSpawnerDestroy can take exactly this
    /// handler off the static event.
    /// </summary>
    private void OnBossInjured(object? sender, EventArgs args) => bosses.OnBossInjured();

    private void OnPlayerLevelChanged(object? sender, EventArgs args) => bosses.OnPlayerLevelChanged();

    public readonly record struct SquadEventArgs(Squad_Legacy squad);

    public readonly record struct SquadSpawnDataEventArgs(SquadSpawnData squadSpawnData);

    public readonly record struct FakeGOEventArgs(SceneObject fakeGO);
}
