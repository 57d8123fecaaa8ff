/*
 * Keeps up to a set number of hungry allies and of skirmishes in the world, each kind with its own
 * cooldown and spacing. A spawn method makes a record through the enemy spawner and files it; once
 * the squad itself is there, OnSquadSpawned names it, files it and starts any fight.
 * OnSquadUnspawned takes out just the squad, while OnSquadDataUnspawned ends the record, its
 * counts and its hold on a habitat. AddCompanion moves an ally that joins the player from these
 * sets to the companion timers, which OnUpdate advances. OnSingletonInitialize must run before
 * anything spawns, as it prepares the counts, distributors and timers.
 */
using Shoalkin.Engine.Graphics;

/// <summary>Brings the allies of the older generation into the world: hungry ones, some in a skirmish, and those who go with the player.</summary>
public sealed partial class AllySpawner : Singleton<AllySpawner>
{
    /// <summary>
    /// Compared with HungryAllySpawnDatas, which an ally leaves when it joins the player, so a
    /// companion makes room for another hungry one.
    /// </summary>
    public int hungryCountMax = 6;

    /// <summary>Seconds.</summary>
    public float hungryCooldown = 60;

    public int skirmishCountMax = 2;

    public float skirmishCooldown = 60;

    /// <summary>What the enemies of a skirmish are worth besides.</summary>
    public FloatPBI skirmishEnemyExtraMight = new(5, 20);

    /// <summary>Percentages of health that fighters of a skirmish have left.</summary>
    public Vector2 skirmishHealthRange = new(10, 90);

    /// <summary>Within it a skirmish becomes serious, metres.</summary>
    public float skirmishRadius = 10;

    // They keep apart by this much.
    public float hungryNeighborRadius = 200;
    public float skirmishNeighborRadius = 130;

    // How many there are of each kind that have not joined the player.
    private readonly Dictionary<AllyScheme, int> schemeToHungrySpawned = [];
    private readonly Dictionary<AllyScheme, int> schemeToSkirmishSpawned = [];

    /// <summary>
    /// Counts how often each material was handed out, not who wears it now: nothing lowers it when
    /// an ally goes.
    /// </summary>
    private readonly Dictionary<AllyScheme, Dictionary<Material, int>> schemeToMaterialUseCount = [];

    /// <summary>Those in the world, companions included.</summary>
    private readonly Dictionary<Squad_Legacy, AllyScheme> squadToScheme = [];

    private readonly Func<HabitatArea_Legacy, bool> isFree = static habitat => habitat.IsFree;
    private readonly Func<HabitatArea_Legacy, bool> isFreeAndOutOfSight =
        static habitat => habitat.IsFree && !EnemySpawner_Legacy.Required.IsHabitatInGraphicRange(habitat);

    /// <summary>
    /// This and the four fields below are set in OnSingletonInitialize and must not be used before
    /// it.
    /// </summary>
    private RelativePointDistributor<HabitatArea_Legacy> hungryHabitats = null!;
    private RelativePointDistributor<HabitatArea_Legacy> skirmishHabitats = null!;
    private Timer hungryTimer = null!;
    private Timer skirmishTimer = null!;
    private Transform spawnedParent = null!;

    /// <summary>
    /// For a skirmish it is raised once both sides are in the world, not when the ally alone
    /// appears.
    /// </summary>
    public static event EventHandler<SquadEventArgs>? AllySquadSpawned;

    /// <summary>Also when a squad joins the player.</summary>
    public static event EventHandler<SquadEventArgs>? AllySquadUnspawned;

    /// <summary>
    /// Raised when the record is already in its sets. A hungry ally has no fake object yet at that
    /// moment.
    /// </summary>
    public static event EventHandler<DataSpawnedEventArgs>? AllySquadDataSpawned;

    /// <summary>
    /// Raised last, when the record has left the sets and its fake object is gone.
    /// </summary>
    public static event EventHandler<DataUnspawnedEventArgs>? AllySquadDataUnspawned;

    public static event EventHandler<FakeGOEventArgs>? AllyFakeGOSpawned;

    /// <summary>The object is still there.</summary>
    public static event EventHandler<FakeGOEventArgs>? AllyFakeGOUnspawned;

    /// <summary>Those in the world that have not joined the player.</summary>
    public HashSet<Squad_Legacy> AllySquads { get; } = [];

    public HashSet<Squad_Legacy> HungryAllySquads { get; } = [];

    public HashSet<Squad_Legacy> SkirmishAllySquads { get; } = [];

    /// <summary>Squads of allies, in the world or not.</summary>
    public HashSet<SquadSpawnData> AllySpawnDatas { get; } = [];

    public HashSet<SquadSpawnData> HungryAllySpawnDatas { get; } = [];

    public HashSet<SquadSpawnData> SkirmishAllySpawnDatas { get; } = [];

    public HashSet<SquadSpawnData> SkirmishEnemySpawnDatas { get; } = [];

    // Objects that stand for hungry allies nobody sees.
    public Dictionary<SquadSpawnData, SceneObject> AllySpawnDataToFakeGO { get; } = [];

    /// <summary>
    /// The reverse of AllySpawnDataToFakeGO. Both must be changed together.
    /// </summary>
    public Dictionary<SceneObject, SquadSpawnData> AllyFakeGOToSpawnData { get; } = [];

    /// <summary>Says whether there was room for one more.</summary>
    public bool SpawnHungryAlly(bool excludeInGraphicRange)
    {
        // Without schemes ChooseScheme would have nothing to choose from.
        if (AllyManager.Required.Schemes.Count == 0) { return false; }
        if (hungryHabitats.GetPoint(0, excludeInGraphicRange ? isFreeAndOutOfSight : isFree) is not { } habitat) { return false; }
        var scheme = ChooseScheme(schemeToHungrySpawned);
        var record = EnemySpawner_Legacy.Required.SpawnSquad(scheme, habitat, forSkirmish: false);
        // The expression makes a changed copy of the member, so it has to be written back into the
        // list to count.
        record.squadMembersData[0] = record.squadMembersData[0] with { material = ChooseMaterial(scheme) };
        schemeToHungrySpawned[scheme]++;
        // The record must be in this set before the event below, because AllyDemandGenerator looks
        // here to tell whether the ally is hungry.
        HungryAllySpawnDatas.Add(record);
        AllySpawnDatas.Add(record);
        AllySquadDataSpawned?.Invoke(this, new DataSpawnedEventArgs(record, excludeInGraphicRange));

        var fakeGO = new SceneObject($"{scheme.Id} (fake)", spawnedParent);
        fakeGO.Transform.Position = record.squadMembersData[0].position;
        AllySpawnDataToFakeGO[record] = fakeGO;
        AllyFakeGOToSpawnData[fakeGO] = record;
        AllyFakeGOSpawned?.Invoke(this, new FakeGOEventArgs(fakeGO));
        return true;
    }

    /// <summary>An ally and enemies who have fought for a while already. Says whether there was room for them.</summary>
    public bool SpawnSkirmish(bool excludeInGraphicRange)
    {
        if (AllyManager.Required.Schemes.Count == 0) { return false; }
        var scheme = ChooseScheme(schemeToSkirmishSpawned);
        // It counts even if there is no room: next time it is somebody else's turn.
        schemeToSkirmishSpawned[scheme]++;
        if (skirmishHabitats.GetPoint(0, excludeInGraphicRange ? isFreeAndOutOfSight : isFree) is not { } habitat) { return false; }
        var spawner = EnemySpawner_Legacy.Required;
        // The enemies are measured against everybody they face: with 40 for player and family, 10
        // for the ally and 5 extra, the range is looked up for 55.
        float might = spawner.PlayerAndFamilyMight + scheme.Might + skirmishEnemyExtraMight.GetValue(PlayerManager_Legacy.Required.level);
        var (low, high) = spawner.mightRange.GetValue(might);
        // The habitat is handed over with the enemies alone. The ally is given none, and Arrange
        // gets both records together with the range of health.
        var enemies = spawner.SpawnSquad(spawner.CombineAttackers(low, high), habitat, forSkirmish: true);
        var ally = spawner.SpawnSquad(scheme, null, forSkirmish: true);
        (ally.skirmishTarget, enemies.skirmishTarget) = (enemies, ally);
        // OnSquadSpawned goes by this flag and by the mutual targets above to bring the two sides
        // together. Without the flag the ally would be welcomed as a hungry one.
        ally.isSkirmish = enemies.isSkirmish = true;
        Skirmish.Arrange(ally, enemies, skirmishHealthRange);
        ally.squadMembersData[0] = ally.squadMembersData[0] with { material = ChooseMaterial(scheme) };
        SkirmishAllySpawnDatas.Add(ally);
        AllySpawnDatas.Add(ally);
        SkirmishEnemySpawnDatas.Add(enemies);
        AllySquadDataSpawned?.Invoke(this, new DataSpawnedEventArgs(ally, excludeInGraphicRange));
        return true;
    }

    public void FullRespawn(bool withCompanions)
    {
        using var chance = Dice.Of(this);
        // The loop goes over a copy because OnSquadDataUnspawned takes records out of the set
        // itself.
        foreach (var record in new List<SquadSpawnData>(AllySpawnDatas))
        {
            if (withCompanions || !record.IsKept) { EnemySpawner_Legacy.Required.Destroy(record); }
        }
        // The spawning happens in the condition. The loop ends at the limit or at the first
        // failure, so a lack of free habitats cannot keep it going. Here allies may also appear
        // within the player's sight.
        while (HungryAllySpawnDatas.Count < hungryCountMax && SpawnHungryAlly(excludeInGraphicRange: false)) { }
        while (SkirmishAllySpawnDatas.Count < skirmishCountMax && SpawnSkirmish(excludeInGraphicRange: false)) { }
    }

    protected override void OnSingletonInitialize()
    {
        foreach (var scheme in AllyManager.Required.Schemes)
        {
            // ChooseScheme reads the counts by index, so each scheme needs an entry from the
            // start, even at zero.
            schemeToHungrySpawned[scheme] = schemeToSkirmishSpawned[scheme] = 0;
            // Adds a zero only where there is no number yet, so saved counts survive.
            AllyManager.Required.allyIdToJoinCount.TryAdd(scheme.Id, 0);
        }
        spawnedParent = Transform.FindChild("Spawned") ?? SceneObject.AddChild("Spawned").Transform;
        hungryHabitats = new RelativePointDistributor<HabitatArea_Legacy>(HabitatArea_Legacy.Instances, hungryNeighborRadius);
        skirmishHabitats = new RelativePointDistributor<HabitatArea_Legacy>(HabitatArea_Legacy.Instances, skirmishNeighborRadius);
        // Both timers start expired, so the first ally and the first skirmish need not wait for a
        // whole cooldown.
        hungryTimer = new Timer(hungryCooldown, Timer.StartState.Expired);
        skirmishTimer = new Timer(skirmishCooldown, Timer.StartState.Expired);
        EnemySpawner_Legacy.spawnSquadEvent += OnSquadSpawned;
        EnemySpawner_Legacy.unspawnSquadEvent += OnSquadUnspawned;
        EnemySpawner_Legacy.SquadDataUnspawned += OnSquadDataUnspawned;
    }

    protected override void OnSingletonDestroy()
    {
        // These events are static and would otherwise go on calling this object, and keep it in
        // memory, after its end.
        EnemySpawner_Legacy.spawnSquadEvent -= OnSquadSpawned;
        EnemySpawner_Legacy.unspawnSquadEvent -= OnSquadUnspawned;
        EnemySpawner_Legacy.SquadDataUnspawned -= OnSquadDataUnspawned;
        foreach (var companion in CompanionSquadTimers.Keys)
        {
            companion.changeStateEvent -= OnCompanionChangeState;
        }
    }

    protected override void OnUpdate()
    {
        if (Time.Delta == 0 || EnemySpawner_Legacy.Instance is not { } enemies || !enemies.InitialSpawnCompleted) { return; }
        // Waits for the player because companions are placed around it. LoadCompanions sets the
        // flag at its end, so this happens once.
        if (!AreCompanionsLoaded && AllyManager.Required.SaveCompanions && PlayerSpawner_Legacy.IsPlayerSpawned) { LoadCompanions(); }
        // The timer also runs while the limit is reached. If it has expired by the time a place
        // falls free, the next ally is tried at once.
        hungryTimer.Tick(Time.Delta);
        if (HungryAllySpawnDatas.Count < hungryCountMax && hungryTimer.Expired)
        {
            // Restarted before the attempt, so one that finds no room also costs a whole cooldown
            // instead of being repeated every frame.
            hungryTimer.Restart();
            SpawnHungryAlly(excludeInGraphicRange: true);
        }
        skirmishTimer.Tick(Time.Delta);
        if (SkirmishAllySpawnDatas.Count < skirmishCountMax && skirmishTimer.Expired)
        {
            skirmishTimer.Restart();
            SpawnSkirmish(excludeInGraphicRange: true);
        }
        UpdateCompanionTimers();
        foreach (var (record, fakeGO) in AllySpawnDataToFakeGO)
        {
            // While the squad is in the world its fake object follows the member nearest to the
            // camera. Without a squad it stays where it was last.
            if (record.spawnedObject is { } squad) { fakeGO.Transform.Position = squad.GetClosestMemberPositionToCamera(); }
        }
    }

    /// <summary>One of those of which there are fewest.</summary>
    private static AllyScheme ChooseScheme(Dictionary<AllyScheme, int> counts)
    {
        var rarest = new Lowest<AllyScheme>();
        foreach (var scheme in AllyManager.Required.Schemes)
        {
            // With counts of 2, 1 and 1 the choice is between the last two.
            rarest.Offer(scheme, counts[scheme]);
        }
        return rarest.Items.Random()!;
    }

    /// <summary>The one that was worn least. None where the creature's own will do.</summary>
    private Material? ChooseMaterial(AllyScheme scheme)
    {
        if (scheme.materials.Count == 0) { return null; }
        if (!schemeToMaterialUseCount.TryGetValue(scheme, out var counts)) { counts = schemeToMaterialUseCount[scheme] = []; }
        // If one material was handed out twice and another once, the second is taken and then
        // stands at two as well.
        var chosen = scheme.materials.Min(material => counts.GetValueOrDefault(material))!;
        counts[chosen] = counts.GetValueOrDefault(chosen) + 1;
        return chosen;
    }

    /// <summary>The sides of a skirmish wait for each other.</summary>
    private void OnSquadSpawned(object? sender, EnemySpawner_Legacy.SquadEventArgs args)
    {
        var record = args.squad.SquadSpawnData;
        if (record.isSkirmish)
        {
            // The side that comes first finds no partner and leaves. The second finds it and sets
            // up both, so the order of their coming does not matter.
            if (record.skirmishTarget?.spawnedObject is not { } other) { return; }
            var (ally, enemies) = record.isAlly ? (args.squad, other) : (other, args.squad);
            Welcome(ally, SkirmishAllySquads, "Skirmish");
            enemies.SceneObject.Name = "Skirmish Enemy";
            ally.StartSkirmish(enemies, ally);
            enemies.StartSkirmish(enemies, ally);
            AllySquadSpawned?.Invoke(this, new SquadEventArgs(ally));
        }
        else if (record.isAlly)
        {
            // A companion brought back from a save passes through here as well. AddCompanion
            // accepts only squads in AllySquads, so it must be welcomed before it can join.
            Welcome(args.squad, HungryAllySquads, "Hungry");
            AllySquadSpawned?.Invoke(this, new SquadEventArgs(args.squad));
        }
    }

    private void Welcome(Squad_Legacy squad, HashSet<Squad_Legacy> kind, string name)
    {
        var scheme = squad.SquadSpawnData.allyScheme!;
        AllySquads.Add(squad);
        kind.Add(squad);
        squadToScheme[squad] = scheme;
        squad.SceneObject.Name = $"{name} {scheme.Id}";
    }

    private void OnSquadUnspawned(object? sender, EnemySpawner_Legacy.SquadEventArgs args)
    {
        var squad = args.squad;
        // Each welcomed ally has an entry here, so this also sorts out enemies, which have none.
        if (!squadToScheme.Remove(squad)) { return; }
        HungryAllySquads.Remove(squad);
        SkirmishAllySquads.Remove(squad);
        bool wasCompanion = CompanionSquadTimers.Remove(squad);
        // A companion left AllySquads when it joined, and AllySquadUnspawned was raised then, so
        // now it gets its own event. One that had already lost its timer raises neither.
        if (AllySquads.Remove(squad)) { AllySquadUnspawned?.Invoke(this, new SquadEventArgs(squad)); }
        else if (wasCompanion) { CompanionUnspawned?.Invoke(this, new SquadEventArgs(squad)); }
    }

    private void OnSquadDataUnspawned(object? sender, EnemySpawner_Legacy.SquadSpawnDataEventArgs args)
    {
        var record = args.squadSpawnData;
        // Comes before the test for allies because the enemies of a skirmish are the ones who were
        // given its habitat. The record does not say which distributor chose it, so both are told.
        if (record.habitat is { } habitat)
        {
            hungryHabitats.FreePoint(habitat);
            skirmishHabitats.FreePoint(habitat);
        }
        SkirmishEnemySpawnDatas.Remove(record);
        if (!record.isAlly) { return; }
        // The count falls only if the record was still in the set. For a hungry ally that joined
        // the player, AddCompanion has already lowered it, say from 2 to 1, and it stays at 1
        // here.
        if (HungryAllySpawnDatas.Remove(record)) { schemeToHungrySpawned[record.allyScheme!]--; }
        if (SkirmishAllySpawnDatas.Remove(record)) { schemeToSkirmishSpawned[record.allyScheme!]--; }
        AllySpawnDatas.Remove(record);
        // Only records made by SpawnHungryAlly have a fake object. One that joined the player
        // keeps it until this point.
        if (AllySpawnDataToFakeGO.Remove(record, out var fakeGO))
        {
            AllyFakeGOToSpawnData.Remove(fakeGO);
            AllyFakeGOUnspawned?.Invoke(this, new FakeGOEventArgs(fakeGO));
            fakeGO.Destroy();
        }
        AllySquadDataUnspawned?.Invoke(this, new DataUnspawnedEventArgs(record));
    }

    public readonly record struct SquadEventArgs(Squad_Legacy squad);

    /// <param name="squadSpawnData">Who is there from now on.</param>
    /// <param name="excludeInGraphicRange">Nobody may see where it comes from.</param>
    public readonly record struct DataSpawnedEventArgs(SquadSpawnData squadSpawnData, bool excludeInGraphicRange);

    public readonly record struct DataUnspawnedEventArgs(SquadSpawnData squadSpawnData);

    public readonly record struct FakeGOEventArgs(SceneObject fakeGO);
}
