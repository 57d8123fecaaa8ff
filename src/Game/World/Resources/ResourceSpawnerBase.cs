using System.Linq;

/// <summary>
/// Scatters coins and other finds over the map, and flings them out of defeated creatures. Only those near the camera have
/// a view. The views stand below the child "Spawned", and wait below "Pool".
/// </summary>
public abstract class ResourceSpawnerBase<T> : Spawner_Legacy<T, ResourceSpawnData, Resource>
    where T : ResourceSpawnerBase<T>
{
    private const int prewarmCount = 5;

    /// <summary>Room for what the dead drop, besides what lies at spawn points.</summary>
    private const int expectedDrops = 30;

    /// <summary>Metres above and below a drop within which ground is searched.</summary>
    private const float groundSearchLength = 5;

    /// <summary>Metres around the player within which nothing lies when the game begins: it would be picked up before the player moves.</summary>
    private const float roomToWake = 10;

    /// <summary>Seconds that a spawn point rests after its find is gone.</summary>
    public float spawnPointCooldown = 50;

    /// <summary>One row for each kind. Coins must be among them.</summary>
    public List<ResourceSpawnSettings> resourceSpawnSettings = [];

    private readonly Dictionary<ResourceType, Stock> stocks = [];
    private readonly PointCooldowns<ResourceSpawnPoint> resting = new();
    private readonly List<ResourceSpawnData> expiredDroppedResources = [];
    private readonly Resource.UnspawnHandler pushToPool;
    private readonly Func<Vector3, bool> isInSight;
    private readonly Func<ResourceSpawnPoint, bool> isWanted;
    private readonly Func<ResourceSpawnPoint, bool> isRestedAndFar;
    private readonly Func<ResourceSpawnPoint, bool> isFree = static point => point.IsFree;
    private IResourceManager resourceManager = null!;
    private PlayerManager playerManager = null!;
    private PlayerMovementModel playerMovement = null!;
    private ResourceFactory resourceFactory = null!;
    private Transform spawnedObjectsParent = null!;

    /// <summary>Kills since the last extra coins.</summary>
    private int killCount;

    // What the search for a spawn point is after.
    private bool needsHardPlace;

    /// <summary>Metres from the player within which nothing new is to lie.</summary>
    private float clearance;

    protected ResourceSpawnerBase()
    {
        pushToPool = PushToPool;
        isInSight = IsInSight;
        isRestedAndFar = point => point.IsFree && !resting.IsResting(point) && !InSpawnBlockRadius(point);
        isWanted = point => point.isHardPlace == needsHardPlace && isRestedAndFar(point);
    }

    public delegate void SpawnHandler(Resource resource);

    /// <summary>A find came into sight.</summary>
    public static event SpawnHandler? resourceSpawnEvent;

    /// <summary>A find went out of sight or out of the world.</summary>
    public static event Resource.UnspawnHandler? resourceUnspawnEvent;

    /// <summary>There is a new find in the world, in sight or not.</summary>
    public static event EventHandler<DataSpawnedEventArgs>? resourceDataSpawned;

    /// <summary>A find is gone for good.</summary>
    public static event EventHandler<DataSpawnedEventArgs>? resourceDataUnspawned;

    public event Action? initializeSpawnCompletedEvent;

    /// <summary>Until then nothing new comes.</summary>
    public bool IsInitialSpawnCompleted { get; private set; }

    /// <summary>How many of each kind lie at spawn points; the others were dropped.</summary>
    public Dictionary<ResourceType, int> ResourcesAtSpawnPointsCount { get; } = [];

    public Transform PoolParent { get; private set; } = null!;

    public void Construct(
        IResourceManager resourceManager, PlayerManager playerManager, PlayerMovementModel playerMovement, ResourceFactory resourceFactory)
    {
        this.resourceManager = resourceManager;
        this.playerManager = playerManager;
        this.playerMovement = playerMovement;
        this.resourceFactory = resourceFactory;
    }

    /// <summary>Fills the world when the game begins.</summary>
    public void PerformInitialSpawn()
    {
        using var chance = Dice.Of(this);
        if (IsInitialSpawnCompleted || !SceneObject.IsActive) { return; }
        foreach (var stock in stocks.Values)
        {
            while (CountAtPoints(stock) < GetLimit(stock.Settings) && TrySpawnAtPoint(stock, roomToWake)) { }
        }
        IsInitialSpawnCompleted = true;
        initializeSpawnCompletedEvent?.Invoke();
    }

    /// <summary>How many of a kind there are, in sight or not.</summary>
    public int GetSpawnedCount(ResourceType type) => SpawnDatas.Count(record => record.type == type);

    /// <param name="forDrop">It is about to be flung out of somebody.</param>
    public ResourceSpawnData Spawn(
        ResourceSpawnPoint? spawnPoint, Vector3 position, Quaternion rotation, ResourceType type, bool forDrop, ResourceOrigin origin)
    {
        var record = PullFromPool();
        record.isInSight = isInSight;
        record.Fill(spawnPoint, position, rotation, type, forDrop, origin);
        if (spawnPoint is not null)
        {
            spawnPoint.SetOwner(record);
            ResourcesAtSpawnPointsCount[type]++;
        }
        SpawnObjectIfVisible(record);
        resourceDataSpawned?.Invoke(this, new DataSpawnedEventArgs(record));
        return record;
    }

    /// <summary>Lays something at a free spawn point.</summary>
    public void SpawnAt(ResourceSpawnPoint point, ResourceType type)
    {
        resting.End(point);
        Spawn(point, point.Position, point.Transform.Rotation, type, forDrop: false, ResourceOrigin.Forest);
    }

    /// <summary>Takes up what lies at spawn points there and is out of sight. As much will come again, here or elsewhere.</summary>
    public void Clear(ResourceType type, Func<ResourceSpawnPoint, bool> isThere)
    {
        foreach (var record in SpawnDatas.Where(record => record.type == type && record is { spawnPoint: { } point, spawnedObject: null } && isThere(point)).ToList())
        {
            Retire(record);
        }
    }

    /// <summary>Flings finds from one place to the near side of another.</summary>
    public void DropResourcesInSector(Dictionary<ResourceType, int> amounts, Vector3 dropStart, Vector3 target, ResourceOrigin origin) =>
        DropResources(amounts, dropStart, target, origin, resourceManager.DropMinRadius, resourceManager.DropMaxRadius, resourceManager.DropMaxHeight, resourceManager.DropSectorAngle);

    public void DropGems(int count, Vector3 spawnPosition, Vector3 dropEndCenter)
    {
        if (count == 0) { return; }
        DropResourcesInSector(new() { [ResourceType.Coin] = count }, spawnPosition, dropEndCenter, ResourceOrigin.KilledEnemy);
    }

    /// <summary>Flings finds to all sides.</summary>
    /// <param name="isRewardForBoss">They wait for the player for ever.</param>
    public void DropResourcesFromCenter(
        Dictionary<ResourceType, int> amounts,
        Vector3 center,
        ResourceOrigin origin,
        float minRadius,
        float maxRadius,
        float maxHeight,
        bool isRewardForBoss) =>
        DropResources(amounts, center, center, origin, minRadius, maxRadius, maxHeight, MathUtils.SectorMaxAngle, isRewardForBoss);

    /// <summary>Coins spring up to all sides, and wait for the player.</summary>
    /// <param name="place">Where they come from.</param>
    /// <param name="coins">How many.</param>
    /// <param name="origin">Why there are any.</param>
    /// <param name="nearest">Metres from there to where the nearest may come down.</param>
    /// <param name="farthest">The same for the farthest.</param>
    /// <param name="height">How high they may fly, metres.</param>
    public void ShowTreasure(Vector3 place, int coins, ResourceOrigin origin, float nearest, float farthest, float height) =>
        DropResourcesFromCenter(new() { [ResourceType.Coin] = coins }, place, origin, nearest, farthest, height, isRewardForBoss: true);

    protected override void InitialzeSpawner()
    {
        spawnedObjectsParent = Transform.FindChild("Spawned")!;
        PoolParent = Transform.FindChild("Pool")!;
        foreach (var settings in resourceSpawnSettings)
        {
            stocks.Add(settings.type, new Stock(settings, PoolParent));
            ResourcesAtSpawnPointsCount.Add(settings.type, 0);
        }
    }

    protected override void FillPool()
    {
        if (!SceneObject.IsActive) { return; }
        var coins = stocks[ResourceType.Coin];
        for (int i = 0; i < prewarmCount; i++)
        {
            coins.Pool.Put(Create(coins));
        }
    }

    protected override int GetMaxObjectsCount() => resourceSpawnSettings.Sum(static settings => settings.maximum) + expectedDrops;

    protected override float GetGraphicRangeMaximum() => resourceManager.GraphicRange;

    protected override void OnSpawnerUpdate()
    {
        if (!IsInitialSpawnCompleted || Time.Delta == 0) { return; }
        RetireExpiredDrops();
        foreach (var stock in stocks.Values)
        {
            Refill(stock);
        }
        foreach (var point in resting.Tick(Time.Delta))
        {
            foreach (var stock in stocks.Values)
            {
                stock.Distributor.FreePoint(point);
            }
        }
    }

    protected override Resource SpawnObject(ResourceSpawnData record)
    {
        var stock = stocks[record.type];
        var resource = stock.Pool.Take() ?? Create(stock);
        resource.Transform.SetParent(spawnedObjectsParent);
        resource.Transform.SetPose(record.spawnPosition, record.spawnRotation);
        resource.SceneObject.SetActive(true);
        resource.Spawn(record, record.spawnPoint, pushToPool, record.resourceOrigin);
        resourceSpawnEvent?.Invoke(resource);
        if (record.wasDropped && record.IsExpired(resourceManager.DroppedResourceLifetime)) { expiredDroppedResources.Add(record); }
        return resource;
    }

    protected override void UnspawnObject(Resource resource)
    {
        var record = resource.SpawnObjectData!;
        record.wasDropped = resource.WasDropped;
        resource.Unspawn();
        // It will be found where it lay.
        if (!record.IsInPool) { (record.spawnPosition, record.spawnRotation) = (resource.Transform.Position, resource.Transform.Rotation); }
    }

    /// <summary>How many of a kind may lie at spawn points.</summary>
    protected virtual int GetLimit(ResourceSpawnSettings settings) => settings.maximum;

    /// <summary>What somebody leaves behind who was defeated.</summary>
    /// <param name="common">What everybody may leave.</param>
    /// <param name="own">What creatures of its kind may leave.</param>
    /// <param name="extraCoins">What it leaves for certain.</param>
    /// <param name="place">Where it was.</param>
    /// <param name="killer">Where the victor stands.</param>
    protected void DropLoot(List<DropResource> common, List<DropResource> own, int extraCoins, Vector3 place, Vector3 killer)
    {
        using var chance = Dice.Of(this);
        var amounts = resourceManager.CalculateAmount(common);
        foreach (var (type, amount) in resourceManager.CalculateAmount(own))
        {
            amounts[type] = amounts.GetValueOrDefault(type) + amount;
        }
        amounts[ResourceType.Coin] = amounts.GetValueOrDefault(ResourceType.Coin) + extraCoins;
        DropResourcesInSector(amounts, place, killer, ResourceOrigin.KilledEnemy);
    }

    /// <summary>Every so many kills there is something extra.</summary>
    protected int TakeExtraCoins(int killsForExtraGem, int extraGemCount)
    {
        if (killsForExtraGem <= 0 || extraGemCount <= 0) { return 0; }
        killCount++;
        if (killCount < killsForExtraGem) { return 0; }
        killCount -= killsForExtraGem;
        return extraGemCount;
    }

    private Resource Create(Stock stock) =>
        resourceFactory.Create(stock.Settings.objectTemplate, Vector3.Zero, Quaternion.Identity, PoolParent);

    /// <summary>Up to the minimum at once, beyond it one for each cooldown.</summary>
    private void Refill(Stock stock)
    {
        stock.SpawnTimer.Tick(Time.Delta);
        var settings = stock.Settings;
        bool isShort = CountAtPoints(stock) < settings.minimum;
        int limit = GetLimit(settings);
        if (CountAtPoints(stock) >= limit || (!isShort && !stock.SpawnTimer.Expired)) { return; }
        stock.SpawnTimer.Restart();
        while (TrySpawnAtPoint(stock, resourceManager.GraphicRange) && CountAtPoints(stock) < Math.Min(settings.minimum, limit)) { }
    }

    private int CountAtPoints(Stock stock) => ResourcesAtSpawnPointsCount[stock.Settings.type];

    private bool TrySpawnAtPoint(Stock stock, float clearance)
    {
        needsHardPlace = Dice.Float(0, 100) < stock.Settings.hardPlace;
        this.clearance = clearance;
        if (PullSpawnPoint(stock) is not { } point) { return false; }
        SpawnAt(point, stock.Settings.type);
        return true;
    }

    /// <summary>Rather any rested point away from the player than the wanted kind of place, rather any point than none.</summary>
    private ResourceSpawnPoint? PullSpawnPoint(Stock stock) =>
        stock.Distributor.GetPoint(isWanted) ?? stock.Distributor.GetPoint(isRestedAndFar) ?? stock.Distributor.GetPoint(isFree);

    private bool InSpawnBlockRadius(ResourceSpawnPoint point) =>
        resourceManager.Picker.Exists() && (point.Position - playerMovement.Position).IsShorter(clearance);

    /// <summary>Things show themselves to the player alone, but without the camera nobody sees them.</summary>
    private bool IsInSight(Vector3 place)
    {
        float range = resourceManager.GraphicRange;
        return (CameraPosition - place).IsShorter(range) && (playerMovement.Position - place).IsShorter(range);
    }

    private void RetireExpiredDrops()
    {
        foreach (var record in expiredDroppedResources)
        {
            record.needDestroy = true;
            record.spawnedObject?.Unspawn();
        }
        expiredDroppedResources.Clear();
    }

    private void PushToPool(Resource resource, ResourceSpawnPoint? spawnPoint)
    {
        var record = SpawnObjectToData[resource];
        var stock = stocks[record.type];
        // Out of sight is not gone.
        if (record.needDestroy || !record.IsObjectUnspawnedInRange) { Retire(record); }
        stock.Pool.Put(resource);
        resourceUnspawnEvent?.Invoke(resource, spawnPoint);
    }

    private void Retire(ResourceSpawnData record)
    {
        resourceDataUnspawned?.Invoke(this, new DataSpawnedEventArgs(record));
        record.needDestroy = false;
        if (record.spawnPoint is { } point)
        {
            point.Free();
            if (!point.IsOfLine) { resting.Start(point, spawnPointCooldown); }
            ResourcesAtSpawnPointsCount[record.type]--;
            record.spawnPoint = null;
        }
        PushToPool(record);
    }

    private void DropResources(
        Dictionary<ResourceType, int> amounts,
        Vector3 dropStart,
        Vector3 target,
        ResourceOrigin origin,
        float minRadius,
        float maxRadius,
        float maxHeight,
        float sectorAngle,
        bool isRewardForBoss = false)
    {
        using var chance = Dice.Of(this);
        int count = amounts.Values.Sum();
        if (count == 0) { return; }
        var velocities = SpawnUtils.CalculateDropForcesByMaxHeight(
            count, dropStart, target, minRadius, maxRadius, maxHeight, resourceManager.DropGravity * resourceManager.DropTimeScale, sectorAngle);
        foreach (var (type, amount) in amounts)
        {
            if (amount <= 0) { continue; }
            var place = FindDropPlace(stocks[type], dropStart);
            for (int i = 0; i < amount; i++)
            {
                var record = Spawn(null, place, Quaternion.Identity, type, forDrop: true, origin);
                record.isRewardForBoss = isRewardForBoss;
                record.spawnedObject?.DropOnSpawn(velocities[^1]);
                velocities.RemoveAt(velocities.Count - 1);
            }
        }
    }

    /// <summary>Well above the ground, so that nothing starts within it.</summary>
    private Vector3 FindDropPlace(Stock stock, Vector3 dropStart)
    {
        var ground = PhysicsUtils.AttachBox(
            dropStart, stock.Extents, Transform.Rotation, -Vector3.UnitY, groundSearchLength, playerManager.movementConfig.colliderLayerMask);
        return ground.Position + (Vector3.UnitY * resourceManager.DropYOffset);
    }

    public readonly record struct DataSpawnedEventArgs(ResourceSpawnData spawnData);

    /// <summary>How much there is of one kind.</summary>
    public sealed class ResourceSpawnSettings
    {
        public required ResourceType type;

        /// <summary>Carries a <see cref="Resource"/>.</summary>
        public required Template objectTemplate;

        /// <summary>Percentage that lies where it is hard to reach.</summary>
        public float hardPlace = 10;

        /// <summary>Below this number it comes again at once.</summary>
        public int minimum = 20;

        public int maximum = 50;

        /// <summary>Seconds after which one more comes, between <see cref="minimum"/> and <see cref="maximum"/>.</summary>
        public float cooldown = 15;
    }

    /// <summary>What the spawner keeps of one kind.</summary>
    private sealed class Stock
    {
        public Stock(ResourceSpawnSettings settings, Transform poolParent)
        {
            Settings = settings;
            Pool = new ViewPool<Resource>(poolParent);
            Distributor = new GridPointDistributor<ResourceSpawnPoint>(ResourceSpawnPoint.Instances, settings.maximum, SpawnBounds.Required.Bounds);
            SpawnTimer = new Timer(settings.cooldown, Timer.StartState.Full);
            // The kinds come one after another, not all in the same frame.
            SpawnTimer.Tick(Dice.Float(0, 2));
            var original = settings.objectTemplate.Original.Get<Resource>();
            Extents = original.Collider.Size * original.Transform.Scale / 2;
        }

        public ResourceSpawnSettings Settings { get; }

        public ViewPool<Resource> Pool { get; }

        public GridPointDistributor<ResourceSpawnPoint> Distributor { get; }

        public Timer SpawnTimer { get; }

        /// <summary>Half the size of one.</summary>
        public Vector3 Extents { get; }
    }
}
