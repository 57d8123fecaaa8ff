/// <summary>Brings the food of the older generation into the world.</summary>
public sealed class FoodSpawner_Legacy : Spawner_Legacy<FoodSpawner_Legacy, FoodSpawner_Legacy.ItemSpawnData, Item>
{
    /// <summary>Everything grows in one grid, and not each kind in its own.</summary>
    public bool useOneGrid;

    /// <summary>Seconds between two new things while there are neither few nor enough.</summary>
    public float cooldown = 60;

    /// <summary>Below this number things grow at once.</summary>
    public int minimum = 90;

    public int maximum = 170;

    /// <summary>Steepest ground that bears food, degrees.</summary>
    public float maxSpawnAngle = 30;

    public int maxSpawnAttempts = 5;
    public LayerMask spawnSurfaceLayerMask;
    public List<string> spawnSurfaceTags = [];
    public List<FoodPriority> targetFoodPriorities = [];

    /// <summary>Metres above and below food that is to be moved in which it looks for ground.</summary>
    private const float moveReach = 15;

    /// <summary>Seconds between two looks at what was dropped and is out of sight.</summary>
    private const float dropCheckPeriod = 10;

    private readonly Dictionary<Template, ViewPool<Item>> pools = [];
    private readonly List<ItemSpawnData> forgottenDrops = [];
    private readonly Timer dropTimer = new(dropCheckPeriod, Timer.StartState.Full);
    private readonly UnspawnHandler takeBack;
    private Stocking<FoodTemplate_Legacy, FoodSpawnPoint_Legacy> growth = null!;
    private SpawnGround ground = null!;
    private Container container = null!;
    private Transform spawnedObjectsParent = null!;
    private Transform poolParent = null!;

    /// <summary>It goes out of sight, and not out of the world.</summary>
    private Item? leavingSight;

    public FoodSpawner_Legacy() => takeBack = TakeBack;

    /// <param name="spawnPoint">Where it grew, if it did.</param>
    public delegate void UnspawnHandler(Item item, FoodSpawnPoint_Legacy? spawnPoint);

    /// <summary>A thing has come into sight.</summary>
    public static event Action<Item>? Spawned;

    /// <summary>A thing has gone out of sight or out of the world.</summary>
    public static event Action<Item>? Unspawned;

    /// <summary>There is something new in the world, in sight or not.</summary>
    public static event EventHandler<FoodDataSpawnedArgs>? DataSpawned;

    /// <summary>Something is gone for good.</summary>
    public static event EventHandler<FoodDataUnspawnedArgs>? DataUnspawned;

    public event Action? InitializeSpawnCompleted;

    /// <summary>Seconds that an area rests after its food is gone.</summary>
    public float SpawnPointsCooldown { get; set; } = 300;

    public bool IsInitializeSpawnCompleted { get; private set; }

    /// <summary>All that is in sight, whether it grew or was put there.</summary>
    public HashSet<Item> SpawnedItems { get; } = [];

    private static FoodManager_Legacy Tuning => FoodManager_Legacy.Required;

    public void Construct(Container container) => this.container = container;

    /// <summary>Puts a thing into the world that never grew there.</summary>
    public Item SpawnAtPosition(ItemTypeId itemId, Vector3 spawnPosition, Quaternion spawnRotation)
    {
        var kind = Tuning.IdToFoodTemplate[itemId];
        var template = kind.objectTemplates.Random()!;
        var item = Take(template);
        item.Joints.Spawn.Use(spawnPosition, spawnRotation, template.Original.Transform.LocalScale).ApplyTo(item.Transform);
        Show(item, kind, null);
        return item;
    }

    /// <summary>Takes something out of the world for good.</summary>
    public void Unspawn(ItemSpawnData itemSpawnData)
    {
        itemSpawnData.spawnedObject?.Unspawn();
        Retire(itemSpawnData);
    }

    /// <summary>Moves food that would lie in the wrong place, if there is ground for it.</summary>
    /// <param name="foodSpawnData">What lies there.</param>
    /// <param name="direction">Of any length.</param>
    /// <param name="distance">Metres.</param>
    /// <param name="excludeInGraphicRange">Only where nobody sees it.</param>
    public void MoveFood(ItemSpawnData foodSpawnData, Vector3 direction, float distance, bool excludeInGraphicRange)
    {
        if (excludeInGraphicRange && foodSpawnData.CheckVisibility()) { return; }
        var target = foodSpawnData.GetPosition() + (direction.Normalized() * distance);
        if (!TryAttachToGround(foodSpawnData.objectTemplate, target, moveReach, 0, out var pose)) { return; }
        if (excludeInGraphicRange && IsInGraphicRange(pose.Position)) { return; }
        foodSpawnData.spawnPosition = pose.Position;
        foodSpawnData.spawnedObject?.Move(pose.Position);
        Streaming.FileAnew(foodSpawnData);
    }

    protected override void InitialzeSpawner()
    {
        spawnedObjectsParent = Transform.FindChild("Spawned")!;
        poolParent = Transform.FindChild("Pool")!;
        ground = SpawnGround.OnLand(spawnSurfaceLayerMask, spawnSurfaceTags, maxSpawnAngle);
        var rules = new Stocking<FoodTemplate_Legacy, FoodSpawnPoint_Legacy>.Rules(minimum, maximum, cooldown, SpawnPointsCooldown, useOneGrid);
        var targets = targetFoodPriorities.ConvertAll(static target => (Tuning.IdToFoodTemplate[target.Id], target.Priority));
        growth = new(rules, targets, FoodSpawnPoint_Legacy.Instances, Timer.StartState.Full)
        {
            Suits = static (kind, point) => point.IsFree && (point.ItemIdMask & kind.Id) != 0,
            IsNextToPlayer = IsNextToPlayer,
            TryGrow = TryGrow,
        };
    }

    /// <summary>One of each look waits for its turn.</summary>
    protected override void FillPool()
    {
        if (!SceneObject.IsActive) { return; }
        foreach (var target in targetFoodPriorities)
        {
            foreach (var template in Tuning.IdToFoodTemplate[target.Id].objectTemplates) { PoolOf(template).Put(Take(template)); }
        }
    }

    protected override void OnInitialized()
    {
        if (PlayerSpawner_Legacy.IsPlayerSpawned) { InitializeSpawn(); }
        PlayerSpawner_Legacy.PlayerSpawned += InitializeSpawn;
    }

    protected override void OnSpawnerDestroy()
    {
        PlayerSpawner_Legacy.PlayerSpawned -= InitializeSpawn;
        if (ApplicationQuittingChecker.IsQuitting) { return; }
        foreach (var record in SpawnDatas) { record.spawnPoint?.Free(); }
    }

    protected override int GetMaxObjectsCount() => maximum;

    protected override float GetGraphicRangeMaximum() => Tuning.GraphicRange;

    protected override void OnSpawnerUpdate()
    {
        if (!IsInitializeSpawnCompleted || Time.Delta == 0) { return; }
        dropTimer.Tick(Time.Delta);
        if (dropTimer.Expired)
        {
            dropTimer.Restart();
            UnspawnForgottenDrops();
        }
        growth.Update(Time.Delta);
    }

    protected override Item SpawnObject(ItemSpawnData record)
    {
        var item = Take(record.objectTemplate);
        new ItemPose(record.spawnPosition, record.spawnRotation, record.spawnLocalScale).ApplyTo(item.Transform);
        Show(item, Tuning.IdToFoodTemplate[record.id], record.spawnPoint);
        if (record.wasDropped) { item.SetupRespawnDropped(record.dropTime); }
        return item;
    }

    /// <summary>It will be found where it lay. What is being carried or thrown is as good as gone.</summary>
    protected override void UnspawnObject(Item view)
    {
        var record = SpawnObjectToData[view];
        if (view.CurState is Item.ItemState.OnStartPosition or Item.ItemState.Dropped) { leavingSight = view; }
        var transform = view.Transform;
        (record.spawnPosition, record.spawnRotation, record.spawnLocalScale) = (transform.Position, transform.Rotation, transform.LocalScale);
        record.wasDropped = view.CurState == Item.ItemState.Dropped;
        record.dropTime = view.DropTime;
        view.Unspawn();
        leavingSight = null;
    }

    private static bool IsInGraphicRange(Vector3 position) => (CameraPosition - position).IsShorter(Tuning.GraphicRange);

    /// <summary>Some of the area is in sight.</summary>
    private static bool IsNextToPlayer(FoodSpawnPoint_Legacy point) =>
        PlayerSpawner_Legacy.Player.OrNull() is { } player
        && (point.Position - player.Transform.Position).IsShorter(point.Radius + Tuning.GraphicRange);

    /// <summary>Fills the land as soon as there is a player.</summary>
    private void InitializeSpawn()
    {
        using var chance = Dice.Of(this);
        if (IsInitializeSpawnCompleted) { return; }
        growth.Fill();
        IsInitializeSpawnCompleted = true;
        InitializeSpawnCompleted?.Invoke();
    }

    private bool TryGrow(FoodTemplate_Legacy kind, FoodSpawnPoint_Legacy point)
    {
        var template = kind.objectTemplates.Random()!;
        if (!TryAttachToGround(template, point.Position, point.Radius, maxSpawnAttempts, out var pose)) { return false; }
        var record = PullFromPool();
        (record.id, record.objectTemplate, record.spawnPoint) = (kind.Id, template, point);
        (record.spawnPosition, record.spawnRotation, record.spawnLocalScale) = pose;
        record.wasDropped = false;
        point.SetOwner(record);
        DataSpawned?.Invoke(this, new FoodDataSpawnedArgs(record));
        return true;
    }

    /// <summary>Where a thing would lie.</summary>
    /// <param name="template">The thing.</param>
    /// <param name="place">Its anchor's.</param>
    /// <param name="reach">How far up and down there may be ground. With 0 it lies exactly here.</param>
    /// <param name="attempts">Places to try within the same distance, or 0 for here.</param>
    /// <param name="pose">On the ground.</param>
    private bool TryAttachToGround(Template template, Vector3 place, float reach, int attempts, out ItemPose pose)
    {
        var model = template.Original.Get<Item>();
        pose = model.Joints.Spawn.Use(place, Quaternion.Identity, model.Transform.LocalScale);
        if (reach == 0) { return true; }
        var body = model.MeshRenderers[0];
        var extents = pose.Scale * body.LocalBounds.Extents * body.Transform.Scale;
        Vector3 found;
        bool isFound = attempts > 0
            ? ground.TryFindAround(place, reach, attempts, extents, pose.Rotation, out found)
            : ground.TryFindAt(place, reach, extents, pose.Rotation, out found);
        pose = pose with { Position = pose.Position + found - place };
        return isFound;
    }

    private ViewPool<Item> PoolOf(Template template)
    {
        if (!pools.TryGetValue(template, out var pool)) { pool = pools[template] = new ViewPool<Item>(poolParent); }
        return pool;
    }

    private Item Take(Template template) => PoolOf(template).Take() ?? container.Create(template, poolParent).Get<Item>();

    private void Show(Item item, FoodTemplate_Legacy kind, FoodSpawnPoint_Legacy? spawnPoint)
    {
        item.Transform.SetParent(spawnedObjectsParent);
        SpawnedItems.Add(item);
        item.FoodTemplate = kind;
        item.Spawn(spawnPoint, takeBack);
        Spawned?.Invoke(item);
    }

    /// <summary>However it left the world.</summary>
    private void TakeBack(Item item, FoodSpawnPoint_Legacy? spawnPoint)
    {
        if (item != leavingSight && SpawnObjectToData.TryGetValue(item, out var record)) { Retire(record); }
        SpawnedItems.Remove(item);
        Unspawned?.Invoke(item);
        PoolOf(item.SceneObject.Template!).Put(item);
    }

    private void Retire(ItemSpawnData record)
    {
        if (record.IsInPool) { return; }
        if (record.spawnPoint is { } point)
        {
            point.Free();
            growth.Remove(Tuning.IdToFoodTemplate[record.id], point);
            record.spawnPoint = null;
        }
        PushToPool(record);
        DataUnspawned?.Invoke(this, new FoodDataUnspawnedArgs(record));
    }

    /// <summary>What is in sight decides for itself.</summary>
    private void UnspawnForgottenDrops()
    {
        foreach (var record in SpawnDatas)
        {
            if (record is { wasDropped: true, IsObjectSpawned: false } && Time.Now > record.dropTime + Tuning.DropUnspawnTime) { forgottenDrops.Add(record); }
        }
        foreach (var record in forgottenDrops) { Unspawn(record); }
        forgottenDrops.Clear();
    }

    /// <param name="Id">The kind.</param>
    /// <param name="Priority">How much of all food it should be, compared with the others.</param>
    public readonly record struct FoodPriority(ItemTypeId Id, float Priority = 25);

    /// <summary>One thing in the world, in sight or not.</summary>
    public sealed class ItemSpawnData : SpawnObjectData<Item>
    {
        public ItemTypeId id;
        public Template objectTemplate = null!;
        public FoodSpawnPoint_Legacy? spawnPoint;
        public Vector3 spawnPosition;
        public Quaternion spawnRotation;
        public Vector3 spawnLocalScale;
        public bool wasDropped;

        /// <summary>Game time.</summary>
        public float dropTime;

        public Vector3 GetPosition() => spawnedObject?.Transform.Position ?? spawnPosition;

        /// <summary>The view shows itself to the player; until there is one, the camera must be near.</summary>
        public override bool CheckVisibility() => spawnedObject is { GraphicSwitcher: var switcher }
            ? switcher.CurIsVisible || switcher.TargetIsVisible
            : (CameraPosition - spawnPosition).IsShorter(FoodManager_Legacy.Required.GraphicRange);

        public override void FillPositions(List<Vector3> positions) => positions.Add(spawnPosition);
    }

    public readonly record struct FoodDataSpawnedArgs(ItemSpawnData foodSpawnData);

    public readonly record struct FoodDataUnspawnedArgs(ItemSpawnData foodSpawnData);
}
