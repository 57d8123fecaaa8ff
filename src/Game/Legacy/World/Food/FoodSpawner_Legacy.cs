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

    /// <summary>Every thing that was ever made.</summary>
    public Dictionary<SceneObject, Item> GOToItem { get; } = [];

    public HashSet<Item> SpawnedItems { get; } = [];

    /// <summary>Puts a thing into the world that never grew there.</summary>
    public Item SpawnAtPosition(ItemTypeId itemId, Vector3 spawnPosition, Quaternion spawnRotation) => throw new NotImplementedException();

    public void Unspawn(ItemSpawnData itemSpawnData) => throw new NotImplementedException();

    /// <summary>Moves food that would lie in the wrong place, if there is ground for it.</summary>
    /// <param name="foodSpawnData">What lies there.</param>
    /// <param name="direction">Of any length.</param>
    /// <param name="distance">Metres.</param>
    /// <param name="excludeInGraphicRange">Only where nobody sees it.</param>
    public void MoveFood(ItemSpawnData foodSpawnData, Vector3 direction, float distance, bool excludeInGraphicRange) => throw new NotImplementedException();

    protected override void InitialzeSpawner() => throw new NotImplementedException();

    protected override void FillPool() => throw new NotImplementedException();

    protected override void OnInitialized() => throw new NotImplementedException();

    protected override void OnSpawnerDestroy() => throw new NotImplementedException();

    protected override int GetMaxObjectsCount() => maximum;

    protected override float GetGraphicRangeMaximum() => FoodManager_Legacy.Instance.GraphicRange;

    protected override void OnSpawnerUpdate() => throw new NotImplementedException();

    protected override Item SpawnObject(ItemSpawnData record) => throw new NotImplementedException();

    protected override void UnspawnObject(Item view) => throw new NotImplementedException();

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
            : (CameraPosition - spawnPosition).IsShorter(FoodManager_Legacy.Instance.GraphicRange);

        public override void FillPositions(List<Vector3> positions) => positions.Add(spawnPosition);
    }

    public readonly record struct FoodDataSpawnedArgs(ItemSpawnData foodSpawnData);

    public readonly record struct FoodDataUnspawnedArgs(ItemSpawnData foodSpawnData);
}
