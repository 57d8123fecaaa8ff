/// <summary>
/// Fills the forest with butterflies. They live for some minutes; they come and go where the player does not see it. The
/// views stand below the child "Spawned", and wait below "Pool".
/// </summary>
public sealed class ButterflySpawner : Spawner_Legacy<ButterflySpawner, ButterflySpawner.ButterflySpawnData, Butterfly>
{
    private const int prewarmCount = 2;

    /// <summary>Seconds between two looks at who is too old.</summary>
    private const float lifetimeCheckPeriod = 10;

    /// <summary>Seconds.</summary>
    public FloatRange lifetimeRange = new(180, 300);

    public int maximum = 20;
    public List<TemplatePriority> templatePriorities = [];

    /// <summary>Several may share a place that was picked at random.</summary>
    public bool allowBusySpawnPoints;

    /// <summary>The distance within which butterflies are in the world, unless they have a <see cref="DisplayRange"/> of their own.</summary>
    public float processRangeDefault = 80;

    /// <summary>
    /// When off, each template uses processRangeDefault, even one that has a DisplayRange.
    /// </summary>
    public bool processByDisplayRange = true;

    /// <summary>Percentage of butterflies that come anywhere instead of where there are fewest.</summary>
    public float randomPointChance;

    public LayerMask spawnSurfaceLayerMask;
    public List<string> spawnSurfaceTags = [];
    /// <summary>
    /// Tries to find ground around one point before that point is given up for the pass.
    /// </summary>
    public int maxSpawnAttempts = 5;
    public bool respawnWithPlayer = true;
    public bool respawnOnRewardedAd = true;

    /// <summary>
    /// One pool for each template, so that a view taken for a record is of the record's kind.
    /// </summary>
    private readonly Dictionary<Template, ViewPool<Butterfly>> pools = [];
    /// <summary>
    /// Butterflies for each point. A point with none has no entry, so ContainsKey alone tells
    /// whether it is busy.
    /// </summary>
    private readonly Dictionary<ButterflySpawnPoint, int> spawnPointToBusyCount = [];

    /// <summary>Where this pass has found no ground.</summary>
    private readonly HashSet<ButterflySpawnPoint> failedSpawnPoints = [];

    private readonly List<ButterflySpawnPoint> candidates = [];
    /// <summary>
    /// Records to be given up are gathered here first, so that SpawnDatas is not changed while it
    /// is walked through.
    /// </summary>
    private readonly List<ButterflySpawnData> retiring = [];
    private readonly Timer lifetimeTimer = new(lifetimeCheckPeriod, Timer.StartState.Full);
    private readonly Func<ButterflySpawnPoint, bool> isUsable;
    private readonly Func<ButterflySpawnPoint, bool> isUsableAndFar;
    private GridPointDistributor<ButterflySpawnPoint> spawnPointDistributor = null!;
    private SpawnGround ground = null!;
    private Transform spawnedObjectsParent = null!;
    private Transform poolParent = null!;
    private float processRangeMaximum;
    /// <summary>
    /// Set after the first filling. Until then neither the update nor a respawn does anything.
    /// </summary>
    private bool isInitialized;

    public ButterflySpawner()
    {
        // Busy points are refused here whatever allowBusySpawnPoints says; only DrawPoint heeds
        // that setting.
        isUsable = point => !failedSpawnPoints.Contains(point) && !spawnPointToBusyCount.ContainsKey(point);
        isUsableAndFar = point => isUsable(point) && !IsNextToPlayer(point);
    }

    /// <summary>Lets new ones come until there are enough, or no place is left.</summary>
    /// <param name="blockSpawnNextToPlayer">Rather where the player does not see it.</param>
    public void SpawnToMaximum(bool blockSpawnNextToPlayer)
    {
        using var chance = Dice.Of(this);
        failedSpawnPoints.Clear();
        // The loop ends because each turn either adds a record or puts its point among the failed
        // ones, which neither way of choosing offers again in this pass.
        while (SpawnDatas.Count < maximum)
        {
            // With the default chance of 0 this is false, and each butterfly goes where there are
            // fewest.
            bool isRandom = Dice.Float(0, 100) < randomPointChance;
            if ((isRandom ? DrawPoint(blockSpawnNextToPlayer) : PullPoint(blockSpawnNextToPlayer)) is not { } point) { return; }
            Spawn(point);
        }
    }

    /// <summary>Others, and elsewhere.</summary>
    public void FullRespawn()
    {
        // Takes those in sight as well, unlike the check of lifetimes. The list is a copy, since
        // retiring changes SpawnDatas.
        retiring.AddRange(SpawnDatas);
        RetireAll();
        SpawnToMaximum(blockSpawnNextToPlayer: false);
    }

    protected override void InitialzeSpawner()
    {
        spawnedObjectsParent = Transform.FindChild("Spawned")!;
        poolParent = Transform.FindChild("Pool")!;
        spawnPointDistributor = new(ButterflySpawnPoint.Instances, maximum);
        var player = PlayerManager_Legacy.Required;
        ground = new SpawnGround
        {
            Surface = spawnSurfaceLayerMask,
            Tags = spawnSurfaceTags,
            Obstacles = player.ColliderLayerMask,
            Water = player.WaterLayerMask,
        };
        PlayerSpawner_Legacy.PlayerRespawned += OnPlayerRespawned;
        AdsController.AdShown += OnAdShown;
    }

    /// <summary>
    /// Needs poolParent, so InitialzeSpawner has to come first. Templates get their pools only
    /// here, and one without a pool would make the lookups in SpawnObject and RetireAll throw.
    /// </summary>
    protected override void FillPool()
    {
        foreach (var (template, _) in templatePriorities)
        {
            var pool = pools[template] = new ViewPool<Butterfly>(poolParent);
            for (int i = 0; i < prewarmCount; i++) { pool.Put(Create(template)); }
        }
    }

    protected override void OnInitialized()
    {
        // The player may be there before this spawner is ready. Then the event has passed already,
        // and the first filling is done at once.
        if (PlayerSpawner_Legacy.IsPlayerSpawned) { OnPlayerSpawned(); }
        else { PlayerSpawner_Legacy.PlayerSpawned += OnPlayerSpawned; }
    }

    protected override void OnSpawnerDestroy()
    {
        // The events are static and would keep a destroyed spawner alive and call it. Removing a
        // handler that is no longer attached does no harm.
        PlayerSpawner_Legacy.PlayerSpawned -= OnPlayerSpawned;
        PlayerSpawner_Legacy.PlayerRespawned -= OnPlayerRespawned;
        AdsController.AdShown -= OnAdShown;
    }

    protected override int GetMaxObjectsCount() => maximum;

    /// <summary>
    /// Also stores the result for IsNextToPlayer; before this has run, only a point's radius counts
    /// there. With a default of 80, a template of 120 makes it 120, and one of 50 leaves it at 80.
    /// </summary>
    protected override float GetGraphicRangeMaximum()
    {
        processRangeMaximum = processRangeDefault;
        foreach (var (template, _) in templatePriorities) { processRangeMaximum = MathF.Max(processRangeMaximum, RangeOf(template)); }
        return processRangeMaximum;
    }

    protected override void OnSpawnerUpdate()
    {
        if (!isInitialized || Time.Delta == 0) { return; }
        lifetimeTimer.Tick(Time.Delta);
        // Those that found no ground are tried again no more often than that.
        if (!lifetimeTimer.Expired) { return; }
        lifetimeTimer.Restart();
        foreach (var record in SpawnDatas)
        {
            // One in sight outlives its lifetime, so that it does not vanish before the player's
            // eyes. It goes at the first check that finds it without a view.
            if (!record.IsObjectSpawned && Time.Now - record.spawnTime > record.lifetime) { retiring.Add(record); }
        }
        RetireAll();
        SpawnToMaximum(blockSpawnNextToPlayer: true);
    }

    /// <summary>
    /// Gives a record its view. The record stays when the view goes, so the same butterfly can come
    /// back at the same place.
    /// </summary>
    protected override Butterfly SpawnObject(ButterflySpawnData record)
    {
        var butterfly = pools[record.template].Take() ?? Create(record.template);
        butterfly.Transform.SetParent(spawnedObjectsParent);
        // Has to precede Spawn, which takes the butterfly's home from where it stands.
        butterfly.Transform.Position = record.spawnPosition;
        butterfly.SceneObject.SetActive(true);
        butterfly.Spawn();
        return butterfly;
    }

    protected override void UnspawnObject(Butterfly view) => pools[SpawnObjectToData[view].template].Put(view);

    private static Butterfly Create(Template template) => template.Create().Get<Butterfly>();

    private float RangeOf(Template template) =>
        processByDisplayRange && template.Original.Find<DisplayRange>() is { } display ? display.MaxRange : processRangeDefault;

    /// <summary>
    /// With a radius of 10 and a greatest range of 80, a point is near up to 90 metres from the
    /// player. Without a player no point is near.
    /// </summary>
    private bool IsNextToPlayer(ButterflySpawnPoint point) =>
        PlayerSpawner_Legacy.Player.OrNull() is { } player
        && (point.Position - player.Transform.Position).IsShorter(point.Radius + processRangeMaximum);

    /// <summary>Where there are fewest.</summary>
    private ButterflySpawnPoint? PullPoint(bool awayFromPlayer) =>
        (awayFromPlayer ? spawnPointDistributor.GetPoint(isUsableAndFar) : null) ?? spawnPointDistributor.GetPoint(isUsable);

    /// <summary>Anywhere.</summary>
    private ButterflySpawnPoint? DrawPoint(bool awayFromPlayer)
    {
        candidates.Clear();
        foreach (var point in ButterflySpawnPoint.Instances)
        {
            bool isFree = allowBusySpawnPoints || !spawnPointToBusyCount.ContainsKey(point);
            if (isFree && !failedSpawnPoints.Contains(point) && !(awayFromPlayer && IsNextToPlayer(point))) { candidates.Add(point); }
        }
        var drawn = candidates.Random();
        // This point was not chosen by the distributor, which has to be told so that its choice of
        // the emptiest points stays right.
        if (drawn is not null) { spawnPointDistributor.OccupyPoint(drawn); }
        return drawn;
    }

    /// <summary>
    /// Makes only the record; the view comes from SpawnObject. If no ground is found, no record is
    /// made and the point is left out for the rest of the pass.
    /// </summary>
    private void Spawn(ButterflySpawnPoint point)
    {
        if (!ground.TryFindAround(point.Position, point.Radius, maxSpawnAttempts, Vector3.Zero, Quaternion.Identity, out var place))
        {
            failedSpawnPoints.Add(point);
            // Choosing the point occupied it. It is given back only if no other butterfly holds
            // it.
            if (!spawnPointToBusyCount.ContainsKey(point)) { spawnPointDistributor.FreePoint(point); }
            return;
        }
        spawnPointToBusyCount[point] = spawnPointToBusyCount.GetValueOrDefault(point) + 1;
        // Priorities are weights: with 3 and 1, about three of four are of the first template.
        var template = templatePriorities.Random(static entry => entry.priority).template;
        // Records are used again, so each field of ButterflySpawnData must be set anew below, or
        // it keeps the value of an earlier butterfly.
        var record = PullFromPool();
        (record.template, record.spawnPoint, record.spawnPosition) = (template, point, place);
        (record.spawnTime, record.lifetime, record.range) = (Time.Now, Dice.Float(lifetimeRange.min, lifetimeRange.max), RangeOf(template));
    }

    private void RetireAll()
    {
        foreach (var record in retiring)
        {
            if (record.spawnedObject is { } butterfly) { pools[record.template].Put(butterfly); }
            // A shared point stays occupied until its last butterfly goes: from 2 to 1 nothing is
            // freed, from 1 to 0 the entry is removed and the point is free.
            if (--spawnPointToBusyCount[record.spawnPoint] == 0)
            {
                spawnPointToBusyCount.Remove(record.spawnPoint);
                spawnPointDistributor.FreePoint(record.spawnPoint);
            }
            PushToPool(record);
        }
        retiring.Clear();
    }

    private void OnPlayerSpawned()
    {
        // Only the first spawn counts; later ones are the matter of OnPlayerRespawned.
        PlayerSpawner_Legacy.PlayerSpawned -= OnPlayerSpawned;
        SpawnToMaximum(blockSpawnNextToPlayer: false);
        isInitialized = true;
    }

    private void OnPlayerRespawned()
    {
        if (respawnWithPlayer && isInitialized) { FullRespawn(); }
    }

    private void OnAdShown(object? sender, AdsController.AdShownArgs args)
    {
        // Only a rewarded advertisement brings new butterflies; others leave them as they are.
        if (respawnOnRewardedAd && args.isRewarded && isInitialized) { FullRespawn(); }
    }

    /// <param name="template">Carries a <see cref="Butterfly"/>.</param>
    /// <param name="priority">How many of all are like this, compared with the others.</param>
    public readonly record struct TemplatePriority(Template template, float priority);

    /// <summary>One butterfly, in sight or not.</summary>
    public sealed class ButterflySpawnData : SpawnObjectData<Butterfly>
    {
        public Template template = null!;
        public ButterflySpawnPoint spawnPoint = null!;
        public Vector3 spawnPosition;

        /// <summary>Game time.</summary>
        public float spawnTime;

        /// <summary>Seconds.</summary>
        public float lifetime;

        /// <summary>The distance from which it is seen.</summary>
        public float range;

        /// <summary>
        /// Measured from the camera to the place of spawning, not to where the butterfly has flown,
        /// so it works without a view.
        /// </summary>
        public override bool CheckVisibility() => (CameraPosition - spawnPosition).IsShorter(range);

        public override void FillPositions(List<Vector3> positions) => positions.Add(spawnPosition);
    }
}
