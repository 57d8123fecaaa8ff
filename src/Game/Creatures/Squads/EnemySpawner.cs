/// <summary>
/// Keeps the sea full of enemies that are a match for the player and the family, one squad in a habitat. Only squads near
/// the camera are in the world. They stand below the child "Spawned", and their creatures wait below "Pool".
/// </summary>
public sealed class EnemySpawner : Spawner<SquadModel, Squad>
{
    /// <summary>No new squad comes nearer to the camera than this many times the range of sight.</summary>
    private const float cameraDistance = 1.5f;

    /// <summary>Below this number simple squads come at once.</summary>
    public int squadCountMin = 20;

    /// <summary>All squads together; minibosses come even beyond it.</summary>
    public IntPBI squadCountMax = new(50, 35);

    public List<ArchetypePriority> archetypesPriorities = [];

    public List<ArchetypeMightOffset> archetypesMightOffset = [];

    /// <summary>Might of a squad in percent above that of the player and the family.</summary>
    public FloatRange mightRange = new(-70, -30);

    /// <summary>Added to both ends of the might range.</summary>
    public FloatPBI mightRangesPBIAdd = new(0, 20);

    /// <summary>Seconds after which one more simple squad comes, between <see cref="squadCountMin"/> and <see cref="squadCountMax"/>.</summary>
    public float simpleCooldown = 15;

    /// <summary>Added to both ends of the might range for squads with a miniboss.</summary>
    public float mightRangesMinibossShift = 20;

    public IntPBI minibossCountMax = new(5, 15);

    /// <summary>Seconds after which one more miniboss may live in place of a dead one.</summary>
    public float minibossCooldown = 60;

    /// <summary>How likely a squad grows by a member instead of by a tougher one, in percent.</summary>
    public float mightBySquadSizePriority = 70;

    /// <summary>How many of the simple squads the player outgrows: they keep up with half of its way only. In percent.</summary>
    public float outgrownShare;

    /// <summary>How strong their members are at the player's first level, in percent of others of their kind.</summary>
    public float outgrownStrength = 100;

    /// <summary>The player's level from which on those that it does not see grow with it and its family.</summary>
    public int matchingMinLevel = 1;

    /// <summary>Metres around a squad too strong for the player within which only those come that it has outgrown: it must be able to get away.</summary>
    public float dangerDistance;

    /// <summary>Seconds that a habitat rests after its squad is gone.</summary>
    public float habitatCooldown = 30;

    /// <summary>How likely any free habitat will do, 0..1, when the sea is filled.</summary>
    public float startRandomPointChance;

    /// <summary>The same for the squads that come later.</summary>
    public float randomPointChance = 0.3f;

    /// <summary>How far squads keep away from each other where there is room.</summary>
    public float neighborRadius = 90;

    public float minibossNeighborRadius = 250;

    /// <summary>By how many times the player and its family become mightier before those that they do not see catch up with them.</summary>
    private const float growthStep = 1.1f;

    private NpcManager npcManager = null!;
    private MightManager mightManager = null!;
    private SquadFactory squadFactory = null!;
    private SquadModelFactory squadModelFactory = null!;
    private NpcModelFactory npcModelFactory = null!;
    private NpcSystemModel npcSystemModel = null!;
    private PlayerModel playerModel = null!;
    private SquadComposer composer = null!;
    private HabitatDistributor<HabitatArea> habitats = null!;
    private Timer simpleSpawnTimer = null!;
    private Timer minibossSpawnTimer = null!;
    private Transform spawnedObsParent = null!;
    private Transform poolObsParent = null!;

    /// <summary>How many minibosses may live now. It falls with each one that dies.</summary>
    private int curMinibossLimit;

    /// <summary>The might of the player and its family with which all have caught up.</summary>
    private float matchedMight;

    public static event EventHandler? FullRespawnOccurred;

    public required Template SquadTemplate { get; init; }

    public bool InitialSpawnCompleted { get; private set; }

    public HashSet<SquadModel> SquadModels { get; } = [];

    public HashSet<SquadModel> MinibossSquadModels { get; } = [];

    public int EnemySquadsCount => SquadModels.Count;

    public int SimpleEnemySquadsCount => SquadModels.Count - MinibossSquadModels.Count;

    /// <summary>The player's, to which new squads are fitted.</summary>
    public int Level => playerModel.progress.level;

    private float GraphicRange => npcManager.graphicConfig.graphicRange;

    private bool CanSpawnSimple => EnemySquadsCount < squadCountMax.GetValue(Level) && HasFreeHabitat;

    private bool CanSpawnMiniboss => CountMinibosses() < curMinibossLimit && HasFreeHabitat;

    private static bool HasFreeHabitat
    {
        get
        {
            foreach (var habitat in HabitatArea.Instances)
            {
                if (habitat.IsFree) { return true; }
            }
            return false;
        }
    }

    public void Construct(
        Container container,
        NpcManager npcManager,
        MightManager mightManager,
        SquadFactory squadFactory,
        SquadModelFactory squadModelFactory,
        NpcModelFactory npcModelFactory,
        NpcSystemModel npcSystemModel,
        PlayerModel playerModel)
    {
        this.npcManager = npcManager;
        this.mightManager = mightManager;
        this.squadFactory = squadFactory;
        this.squadModelFactory = squadModelFactory;
        this.npcModelFactory = npcModelFactory;
        this.npcSystemModel = npcSystemModel;
        this.playerModel = playerModel;
        composer = container.Create<SquadComposer>(this);
    }

    /// <summary>The first filling. Until it has happened no squad comes.</summary>
    public void PerformInitialSpawn()
    {
        if (InitialSpawnCompleted) { return; }
        FullRespawn();
        InitialSpawnCompleted = true;
    }

    /// <summary>Replaces all squads and fills the sea, also where the player sees it.</summary>
    public void FullRespawn()
    {
        using var chance = Dice.Of(this);
        DespawnAll();
        habitats.EndAllRests();
        while (CanSpawnMiniboss && TrySpawn(NpcRank.MiniBoss, startRandomPointChance, excludeInGraphicRange: false)) { }
        while (CanSpawnSimple && TrySpawn(NpcRank.Simple, startRandomPointChance, excludeInGraphicRange: false)) { }
        FullRespawnOccurred?.Invoke(this, EventArgs.Empty);
    }

    /// <summary>For developers: as <see cref="FullRespawn"/>, with all minibosses that the player's level allows.</summary>
    public void FullRespawnEditor()
    {
        curMinibossLimit = minibossCountMax.GetValue(Level);
        FullRespawn();
    }

    /// <summary>Brings one that is a match for the player, and goes back to its post after each fight.</summary>
    /// <param name="archetypeId">Its kind.</param>
    /// <param name="place">The post.</param>
    /// <param name="view">Where it looks from there.</param>
    public SquadModel SpawnGuard(string archetypeId, Vector3 place, Vector3 view)
    {
        using var chance = Dice.Of(this);
        var archetype = npcManager.ArchetypeIdToConfig[archetypeId];
        var range = composer.DefineSquadTargetMightRange(archetype, NpcRank.Simple);
        var guard = Create(composer.CombineSquad(archetype, NpcRank.Simple, range, sizeLimit: 1), NpcRank.Simple, place);
        guard.post = (guard.members[0].movement.Position, view);
        RegisterSpawnObjectModel(guard);
        return guard;
    }

    /// <summary>
    /// Lets a single one of certain kinds, whom the player can stand up to, live as near to it as it does not see, if need be in
    /// place of others that it has yet to meet.
    /// </summary>
    /// <returns>Null if there is no room, or no such kind as yet.</returns>
    public SquadModel? Settle(List<string> archetypeIds)
    {
        using var chance = Dice.Of(this);
        if (ChooseArchetype(fairOnly: true, archetypeIds) is not { } archetype || FindNearestUnseen() is not { } habitat) { return null; }
        if (habitat.Owner is { } squad) { squadModelFactory.Destroy(squad); }
        var newcomer = Spawn(habitat, composer.CombineSquad(archetype, NpcRank.Simple, targetMightRange: default, sizeLimit: 1), NpcRank.Simple);
        newcomer.staysAsItIs = true;
        return newcomer;
    }

    /// <summary>Ends a squad that the player neither sees nor has fought.</summary>
    /// <returns>False if there is no such squad.</returns>
    public bool TryDismiss(SquadModel squad)
    {
        if (!SquadModels.Contains(squad) || squad.hasFought || FindView(squad) is not null) { return false; }
        squadModelFactory.Destroy(squad);
        return true;
    }

    protected override void OnInitializeSpawner()
    {
        spawnedObsParent = Transform.FindChild("Spawned")!;
        poolObsParent = Transform.FindChild("Pool")!;
        habitats = new HabitatDistributor<HabitatArea>(
            HabitatArea.Instances, neighborRadius, minibossNeighborRadius, static habitat => habitat.IsFree, IsInGraphicRange, static habitat => habitat.IsCalm);
        simpleSpawnTimer = new Timer(simpleCooldown, Timer.StartState.Expired);
        minibossSpawnTimer = new Timer(minibossCooldown, Timer.StartState.Expired);
        curMinibossLimit = minibossCountMax.GetValue(Level);
        ForgetUnknownArchetypes();
        npcSystemModel.SquadDestroyed += OnSquadDestroyed;
        NpcModel.Died += OnNpcDied;
        PlayerSpawner.PlayerRespawned += HealAll;
        playerModel.combat.damageTaker.DamageTaken += OnPlayerDamaged;
    }

    protected override void OnDestroySpawner()
    {
        if (!IsInitialized || ApplicationQuittingChecker.IsQuitting) { return; }
        DespawnAll();
        npcSystemModel.SquadDestroyed -= OnSquadDestroyed;
        NpcModel.Died -= OnNpcDied;
        PlayerSpawner.PlayerRespawned -= HealAll;
        playerModel.combat.damageTaker.DamageTaken -= OnPlayerDamaged;
    }

    protected override int GetMaxObjectsCount() => Math.Max(squadCountMax.Min, squadCountMax.Max);

    protected override float GetGraphicRangeMaximum() => GraphicRange;

    protected override bool IsVisible(SquadModel model)
    {
        var camera = CameraPosition;
        foreach (var member in model.members)
        {
            if ((member.movement.Position - camera).IsShorter(GraphicRange)) { return true; }
        }
        return false;
    }

    protected override void FillPositions(SquadModel model, List<Vector3> positions)
    {
        foreach (var member in model.members)
        {
            positions.Add(member.movement.Position);
        }
    }

    protected override void OnSpawnerUpdate()
    {
        if (!InitialSpawnCompleted || Time.Delta == 0) { return; }
        UpdateCooldowns(Time.Delta);
        if (Level >= matchingMinLevel && composer.PlayerAndFamilyMight > matchedMight * growthStep) { MatchUnseen(); }
        while (CanSpawnMiniboss && TrySpawn(NpcRank.MiniBoss, randomPointChance, excludeInGraphicRange: true)) { }
        while (CanSpawnSimple && SimpleEnemySquadsCount < squadCountMin && TrySpawn(NpcRank.Simple, randomPointChance, excludeInGraphicRange: true)) { }
        if (CanSpawnSimple && simpleSpawnTimer.Expired)
        {
            simpleSpawnTimer.Restart();
            TrySpawn(NpcRank.Simple, randomPointChance, excludeInGraphicRange: true);
        }
    }

    protected override Squad SpawnObject(SquadModel model)
    {
        var habitat = model.HasHabitat ? HabitatArea.Instances[model.habitatId] : null;
        var squad = squadFactory.Create(SquadTemplate, model, habitat, spawnedObsParent, poolObsParent);
        var composition = model.initialComposition;
        squad.SceneObject.Name = $"Squad [{model.squadRank}, {composition[0].archetypeId}] {composer.CalculateMight(composition)}";
        foreach (var npc in squad.AliveMembers)
        {
            var scheme = npc.NpcModel.scheme;
            npc.SceneObject.Name = $"{scheme.archetypeId} [{scheme.rank}, {scheme.reinforceLevel}] {composer.CalculateMight(scheme)}";
        }
        return squad;
    }

    protected override void DespawnObject(Squad view) => view.Despawn(needDestroyModel: false);

    private void ForgetUnknownArchetypes()
    {
        foreach (var (archetypeId, _, _) in archetypesPriorities)
        {
            if (!npcManager.ArchetypeIdToConfig.ContainsKey(archetypeId)) { Log.Error($"There is no kind of creature named \"{archetypeId}\"."); }
        }
        archetypesPriorities.RemoveAll(entry => !npcManager.ArchetypeIdToConfig.ContainsKey(entry.ArchetypeId));
    }

    private void UpdateCooldowns(float deltaTime)
    {
        habitats.Tick(deltaTime);
        simpleSpawnTimer.Tick(deltaTime);
        if (curMinibossLimit >= minibossCountMax.GetValue(Level)) { return; }
        minibossSpawnTimer.Tick(deltaTime);
        if (!minibossSpawnTimer.Expired) { return; }
        minibossSpawnTimer.Restart();
        curMinibossLimit++;
    }

    /// <summary>Whoever waits for the player far off is a match for it when it comes, and not what it was hours ago. Old enemies stay as it knows them.</summary>
    private void MatchUnseen()
    {
        using var chance = Dice.Of(this);
        matchedMight = composer.PlayerAndFamilyMight;
        foreach (var squad in SquadModels)
        {
            if (!squad.IsOutgrown && !squad.hasFought && !squad.staysAsItIs && squad.HasHabitat && FindView(squad) is null) { Match(squad); }
        }
    }

    private void Match(SquadModel squad)
    {
        var composition = squad.members.ConvertAll(static member => member.scheme);
        var archetype = npcManager.ArchetypeIdToConfig[composition[0].archetypeId];
        composer.Strengthen(composition, composer.DefineSquadTargetMightRange(archetype, squad.squadRank), composer.PlayerSquadSize);
        for (int i = 0; i < composition.Count; i++)
        {
            if (i < squad.members.Count)
            {
                squad.members[i].scheme = composition[i];
                npcModelFactory.Grow(squad.members[i]);
            }
            else { squadModelFactory.Join(npcModelFactory.Create(composition[i], squad.members[0].movement.Position, squad.members[0].movement.Rotation), squad); }
        }
        squad.initialComposition = composition;
    }

    private bool TrySpawn(NpcRank squadRank, float randomHabitatChance, bool excludeInGraphicRange)
    {
        if (archetypesPriorities.Count == 0) { return false; }
        if (habitats.Take(squadRank == NpcRank.MiniBoss, randomHabitatChance, excludeInGraphicRange) is not { } habitat) { return false; }
        var archetype = ChooseArchetype(fairOnly: habitat.IsCalm) ?? ChooseArchetype(fairOnly: false)!;
        bool isOutgrown = squadRank == NpcRank.Simple && (Dice.Float(0, 100) < outgrownShare || IsNearDanger(habitat));
        var composition = isOutgrown
            ? composer.CombineOutgrownSquad(archetype, composer.PlayerSquadSize)
            : composer.CombineSquad(archetype, squadRank, composer.DefineSquadTargetMightRange(archetype, squadRank), composer.PlayerSquadSize);
        Spawn(habitat, composition, squadRank);
        return true;
    }

    private bool IsNearDanger(HabitatArea habitat)
    {
        foreach (var squad in SquadModels)
        {
            bool isNear = squad.HasHabitat && (HabitatArea.Instances[squad.habitatId].Center - habitat.Center).IsShorter(dangerDistance);
            if (isNear && !mightManager.IsFair(squad)) { return true; }
        }
        return false;
    }

    /// <summary>Where nobody lives, or only somebody whom the player does not know.</summary>
    private HabitatArea? FindNearestUnseen()
    {
        HabitatArea? nearest = null;
        float least = float.MaxValue;
        foreach (var habitat in HabitatArea.Instances)
        {
            if (habitat.Owner is { } squad && (squad.squadRank != NpcRank.Simple || squad.hasFought || FindView(squad) is not null)) { continue; }
            float distance = Vector3.Distance(habitat.Center, CameraPosition);
            if (distance > GraphicRange && distance < least && !IsNearDanger(habitat)) { (nearest, least) = (habitat, distance); }
        }
        return nearest;
    }

    private bool IsInGraphicRange(HabitatArea habitat) =>
        (habitat.Center - CameraPosition).IsShorter(cameraDistance * GraphicRange);

    /// <summary>The kind that is farthest behind its share.</summary>
    /// <param name="fairOnly">Of those that the player can stand up to, if there are any.</param>
    /// <param name="among">The only ones that will do, if there are any.</param>
    private NpcArchetype? ChooseArchetype(bool fairOnly, List<string>? among = null)
    {
        float total = 0;
        foreach (var entry in archetypesPriorities)
        {
            total += entry.Priority;
        }

        NpcArchetype? chosen = null;
        float least = float.MaxValue;
        foreach (var (archetypeId, priority, minLevel) in archetypesPriorities)
        {
            var archetype = npcManager.ArchetypeIdToConfig[archetypeId];
            if (Level < minLevel || (among is { Count: > 0 } && !among.Contains(archetypeId)) || (fairOnly && !mightManager.IsFair(archetype))) { continue; }
            float weight = priority > 0 ? priority / total : 1;
            float share = CountCreatures(archetypeId) / weight;
            if (share < least) { (chosen, least) = (archetype, share); }
        }
        return chosen;
    }

    private int CountCreatures(string archetypeId)
    {
        int count = 0;
        foreach (var npc in npcSystemModel.Npcs)
        {
            if (npc.ArchetypeId == archetypeId) { count++; }
        }
        return count;
    }

    private int CountMinibosses()
    {
        int count = 0;
        foreach (var squad in MinibossSquadModels)
        {
            foreach (var member in squad.members)
            {
                if (member.scheme.rank == NpcRank.MiniBoss) { count++; }
            }
        }
        return count;
    }

    private SquadModel Spawn(HabitatArea habitat, List<NpcScheme> composition, NpcRank squadRank)
    {
        var squad = Create(composition, squadRank, habitat.GetRandomPoint());
        squad.habitatId = HabitatArea.Instances.IndexOf(habitat);
        habitat.SetOwner(squad);
        RegisterSpawnObjectModel(squad);
        return squad;
    }

    private SquadModel Create(List<NpcScheme> composition, NpcRank squadRank, Vector3 place)
    {
        var position = GetSpawnPosition(place);
        var rotation = Angles.FromEuler(0, Dice.Float(0, 360));
        var members = composition.ConvertAll(scheme => npcModelFactory.Create(scheme, position, rotation));
        var squad = squadModelFactory.Create(members, composition, squadRank);
        SquadModels.Add(squad);
        if (squadRank == NpcRank.MiniBoss) { MinibossSquadModels.Add(squad); }
        return squad;
    }

    private static Vector3 GetSpawnPosition(Vector3 point)
    {
        bool isFound = NavMeshUtils.SamplePositionIterative(point, out var hit, 5, 20) || NavMeshUtils.SamplePositionIterative(point, out hit, 20, 100);
        return isFound ? hit.Position : point;
    }

    private void DespawnAll()
    {
        foreach (var squad in new List<SquadModel>(SquadModels))
        {
            FindView(squad)?.Despawn(needDestroyModel: true);
            squadModelFactory.Destroy(squad);
        }
    }

    private void OnPlayerDamaged(object? sender, DamageTakerModel.DamageTakenArgs args)
    {
        if (playerModel.combat.damageTaker.CurHealth > 0) { return; }
        foreach (var (npc, squad) in npcSystemModel.NpcToSquad)
        {
            if (npc.combat.damageDealer == args.damageInfo.damageDealer) { squad.hasBeatenPlayer = true; }
        }
    }

    /// <summary>
    /// While the player comes to itself half of their wounds close, too. To come back pays, and yet nobody is worn down by who
    /// only dies at it again and again.
    /// </summary>
    private void HealAll()
    {
        foreach (var squad in SquadModels)
        {
            foreach (var member in squad.members)
            {
                var health = member.combat.damageTaker;
                if (health.CurLifeState == EntityLifeState.Active) { health.CurHealth = (health.CurHealth + health.MaxHealth) / 2; }
            }
        }
    }

    private void OnSquadDestroyed(object? sender, NpcSystemModel.SquadDestoyedArgs args)
    {
        if (!SquadModels.Remove(args.squad)) { return; }
        MinibossSquadModels.Remove(args.squad);
        UnregisterSpawnObjectModel(args.squad);

        // Its number may stand for another one by now: when a scene goes, the habitats can go before the spawner.
        if (HabitatArea.Instances.Find(area => area.Owner == args.squad) is not { } habitat) { return; }
        habitat.Free();
        habitats.Free(habitat, habitatCooldown);
    }

    private void OnNpcDied(object? sender, NpcModel.DiedArgs args)
    {
        if (args.npc.scheme.rank == NpcRank.MiniBoss && SquadModels.Contains(args.squad)) { curMinibossLimit--; }
    }

    /// <param name="ArchetypeId">The kind.</param>
    /// <param name="Priority">Its share, compared with that of the others.</param>
    /// <param name="MinLevel">Of the player, from which on it comes.</param>
    public readonly record struct ArchetypePriority(string ArchetypeId, float Priority, int MinLevel = 1);

    /// <param name="ArchetypeId">The kind.</param>
    /// <param name="MightOffset">Percentage points added to both ends of the might range.</param>
    public readonly record struct ArchetypeMightOffset(string ArchetypeId, float MightOffset);
}
