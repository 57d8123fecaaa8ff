/// <summary>
/// Keeps chests in the forest. Where one was opened none comes again as long as there are other places, not even after a
/// restart. The views stand below the child "Spawned", and wait below "Pool".
/// </summary>
public sealed class ChestSpawner : Spawner_Legacy<ChestSpawner, ChestSpawner.ChestSpawnData, Chest>
{
    private const int prewarmCount = 4;
    private const int failuresMaximum = 5;

    /// <summary>Metres above and below a place within which ground is searched.</summary>
    private const float groundSearchLength = 3;

    /// <summary>Below this number they come again at once.</summary>
    public int minimum = 7;

    public int maximum = 15;

    /// <summary>Seconds after which one more comes, between <see cref="minimum"/> and <see cref="maximum"/>.</summary>
    public float spawnCooldown = 15;

    /// <summary>The places where chests were opened come back into use when fewer others are left, in percent of <see cref="maximum"/>.</summary>
    public float spawnPointsLimitByMaximum = 100;

    /// <summary>Chests stand as the ground slopes; those that were dug out always do.</summary>
    public bool align;

    private readonly Action<Chest> pushToPool;
    private readonly Action<Chest> onChestOpened;
    private readonly Func<ChestSpawnPoint, bool> isFree = static point => point.IsFree;
    private readonly Func<ChestSpawnPoint, bool> isUnopened = static point => point.IsFree && !Manager.blockedSpawnPointsHashSet.Contains(point.Transform.SiblingIndex);
    private readonly Func<CastHit, bool> isGround = static hit => hit.Collider.FindInParents<Heap>() is null;
    private Container container = null!;
    private GridPointDistributor<ChestSpawnPoint>? spawnPointDistributor;
    private ViewPool<Chest> chestsPool = null!;
    private Timer spawnTimer = null!;
    private Transform spawnedTransform = null!;
    private Transform poolTransform = null!;

    public ChestSpawner() => (pushToPool, onChestOpened) = (PushToPool, OnChestOpened);

    public static event EventHandler<SpawnChestEventArgs>? chestSpawned;

    public static event EventHandler<SpawnChestEventArgs>? chestUnspawned;

    public static event EventHandler<SpawnChestDataEventArgs>? chestDataSpawned;

    public static event EventHandler<SpawnChestDataEventArgs>? chestDataUnspawned;

    /// <summary>Carries a <see cref="Chest"/>.</summary>
    public Template ChestTemplate { get; init; } = null!;

    public Dictionary<SceneObject, Chest> GOToChest { get; } = [];

    private static ChestManager Manager => ChestManager.Required;

    public void Construct(Container container) => this.container = container;

    /// <summary>A chest comes out of a heap.</summary>
    /// <returns>None where there is no ground for it.</returns>
    public ChestSpawnData? SpawnInHeap(Vector3 heapStartPosition)
    {
        var way = (PlayerSpawner_Legacy.Player!.Transform.Position - heapStartPosition) with { Y = 0 };
        var record = Spawn(heapStartPosition + (Vector3.UnitY * 0.1f), Angles.Look(way), inHeap: true);
        if (record is not null && SpawnObjectIfVisible(record)) { record.spawnedObject!.DigFromHeap(); }
        return record;
    }

    /// <summary>Takes the player to the nearest chest.</summary>
    public void TeleportToChest()
    {
        if (!PlayerSpawner_Legacy.IsPlayerSpawned) { return; }
        if (SpawnDatas.Count == 0) { TrySpawnAtPoint(); }
        var player = PlayerSpawner_Legacy.Player!;
        ChestSpawnData? nearest = null;
        foreach (var record in SpawnDatas)
        {
            if (nearest is null || DistanceTo(record) < DistanceTo(nearest)) { nearest = record; }
        }
        if (nearest is null) { return; }
        var way = (nearest.spawnPosition - player.Transform.Position) with { Y = 0 };
        player.Movement.TeleportAndGround(nearest.spawnPosition + (Vector3.UnitY * 10), Angles.Look(way));

        float DistanceTo(ChestSpawnData record) => Vector3.DistanceSquared(record.spawnPosition, player.Transform.Position);
    }

    protected override void InitialzeSpawner()
    {
        spawnedTransform = Transform.FindChild("Spawned")!;
        poolTransform = Transform.FindChild("Pool")!;
        chestsPool = new ViewPool<Chest>(poolTransform);
        spawnTimer = new Timer(spawnCooldown, Timer.StartState.Full);
        if (ChestSpawnPoint.Instances.Count == 0) { Log.Error("Необходимо вынести префаб Chest_SD на сцену"); }
        else { spawnPointDistributor = new(ChestSpawnPoint.Instances, GetMaxObjectsCount(), SpawnBounds.Required.Bounds); }
    }

    protected override void FillPool()
    {
        for (int i = 0; i < prewarmCount; i++)
        {
            chestsPool.Put(Create());
        }
    }

    protected override void OnInitialized()
    {
        for (int i = 0; i < maximum; i++)
        {
            TrySpawnAtPoint();
        }
    }

    protected override void OnSpawnerDestroy() { }

    protected override int GetMaxObjectsCount() => 2 * maximum;

    protected override float GetGraphicRangeMaximum() => Manager.graphicRange;

    protected override void OnSpawnerUpdate()
    {
        spawnTimer.Tick(Time.Delta);
        if (SpawnDatas.Count >= minimum && (SpawnDatas.Count >= maximum || !spawnTimer.Expired)) { return; }
        spawnTimer.Restart();
        int failures = 0;
        do
        {
            if (!TrySpawnAtPoint()) { failures++; }
        }
        while (SpawnDatas.Count < minimum && failures < failuresMaximum);
    }

    protected override Chest SpawnObject(ChestSpawnData record)
    {
        var chest = chestsPool.Take() ?? Create();
        chest.Transform.SetParent(spawnedTransform);
        chest.Transform.SetPose(record.spawnPosition, record.spawnRotation);
        chest.SceneObject.SetActive(true);
        chest.Spawn(record, pushToPool, onChestOpened);
        GOToChest.Add(chest.SceneObject, chest);
        chestSpawned?.Invoke(this, new SpawnChestEventArgs(chest));
        return chest;
    }

    protected override void UnspawnObject(Chest view) => view.Unspawn();

    private Chest Create() => container.Create(ChestTemplate, poolTransform).Get<Chest>();

    private bool TrySpawnAtPoint()
    {
        // Rather a place where one was opened than none.
        if ((spawnPointDistributor?.GetPoint(isUnopened) ?? spawnPointDistributor?.GetPoint(isFree)) is not { } point) { return false; }
        // Without ground under it the place stays out: nobody has to look there again.
        if (Spawn(point.Position, point.Transform.Rotation, inHeap: false) is not { } record) { return false; }
        record.spawnPoint = point;
        point.SetOwner(record);
        return true;
    }

    private ChestSpawnData? Spawn(Vector3 position, Quaternion rotation, bool inHeap)
    {
        var (isFound, place, hit) = PhysicsUtils.AttachPoint(
            position, -Vector3.UnitY, groundSearchLength, PlayerManager_Legacy.Required.ColliderLayerMask, isGround);
        if (!isFound) { return null; }
        var record = PullFromPool();
        (record.spawnPoint, record.spawnPosition, record.spawnRotation, record.needDestroy) = (null, position, rotation, false);
        if (inHeap || align)
        {
            record.spawnPosition = place;
            record.spawnRotation = QuaternionUtils.GetRotation(Vector3.Transform(Vector3.UnitY, rotation), hit.Normal, rotAngle: 180) * rotation;
        }
        chestDataSpawned?.Invoke(this, new SpawnChestDataEventArgs(record));
        return record;
    }

    private void PushToPool(Chest chest)
    {
        var record = chest.SpawnData!;
        // Out of sight is not gone.
        if (record.needDestroy || !record.IsObjectUnspawnedInRange) { Retire(record); }
        chestsPool.Put(chest);
        GOToChest.Remove(chest.SceneObject);
        chestUnspawned?.Invoke(this, new SpawnChestEventArgs(chest));
    }

    private void Retire(ChestSpawnData record)
    {
        chestDataUnspawned?.Invoke(this, new SpawnChestDataEventArgs(record));
        if (record.spawnPoint is { } point)
        {
            point.Free();
            spawnPointDistributor!.FreePoint(point);
            record.spawnPoint = null;
        }
        PushToPool(record);
    }

    private void OnChestOpened(Chest chest)
    {
        if (chest.SpawnData!.spawnPoint is not { } point) { return; }
        int place = point.Transform.SiblingIndex;
        if (Manager.blockedSpawnPointsHashSet.Add(place)) { Manager.blockedSpawnPointsQueue.Enqueue(place); }
        UnblockSpawnPoints();
    }

    /// <summary>The places that were opened first come back first.</summary>
    private void UnblockSpawnPoints()
    {
        int limit = (int)MathF.Max(spawnPointsLimitByMaximum / 100 * maximum, 1);
        while (ChestSpawnPoint.Instances.Count - Manager.blockedSpawnPointsHashSet.Count < limit && Manager.blockedSpawnPointsQueue.TryDequeue(out int place))
        {
            Manager.blockedSpawnPointsHashSet.Remove(place);
        }
    }

    /// <summary>One chest in the world, in sight or not.</summary>
    public sealed class ChestSpawnData : SpawnObjectData<Chest>, IMapObject
    {
        /// <summary>None for a chest that was dug out.</summary>
        public ChestSpawnPoint? spawnPoint;

        public Vector3 spawnPosition;
        public Quaternion spawnRotation;

        /// <summary>The chest is gone as soon as its view is.</summary>
        public bool needDestroy;

        public override bool CheckVisibility() => spawnedObject is { GraphicSwitcher: var view }
            ? view.CurIsVisible || view.TargetIsVisible
            : (CameraPosition - spawnPosition).IsShorter(Manager.graphicRange);

        public override void FillPositions(List<Vector3> positions) => positions.Add(spawnPosition);

        public Vector3 GetWorldPosition() => spawnPosition;
    }

    public readonly record struct SpawnChestEventArgs(Chest chest);

    public readonly record struct SpawnChestDataEventArgs(ChestSpawnData chestSpawnData);
}
