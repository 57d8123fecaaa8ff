/// <summary>Scatters finds over the forest, and flings them out of the defeated and out of heaps.</summary>
public sealed class ResourceSpawner_Legacy
    : Spawner_Legacy<ResourceSpawner_Legacy, ResourceSpawner_Legacy.ResourceSpawnData, Resource_Legacy>
{
    public delegate void SpawnHandler(Resource_Legacy resource);

    public delegate void UnspawnHandler(Resource_Legacy resource, ResourceSpawnPoint_Legacy? spawnPoint);

    /// <summary>A find came into sight.</summary>
    public static event SpawnHandler? resourceSpawnEvent;

    /// <summary>A find went out of sight or out of the world.</summary>
    public static event UnspawnHandler? resourceUnspawnEvent;

    /// <summary>There is a new find in the world, in sight or not.</summary>
    public static event EventHandler<DataSpawnedEventArgs>? resourceDataSpawned;

    /// <summary>A find is gone for good.</summary>
    public static event EventHandler<DataSpawnedEventArgs>? resourceDataUnspawned;

    public event Action? initializeSpawnCompletedEvent;

    public bool IsInitializeSpawnCompleted { get; private set; }

    /// <summary>Fills the forest when the game begins.</summary>
    public void InitializeSpawn() => throw new NotImplementedException();

    /// <summary>Flings finds from one place to the near side of another.</summary>
    public void DropResourcesInSector(Dictionary<ResourceType, int> amounts, Vector3 dropStart, Vector3 target, ResourceOrigin origin) =>
        throw new NotImplementedException();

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
        throw new NotImplementedException();

    public void DropGems(int count, Vector3 spawnPosition, Vector3 dropEndCenter) => throw new NotImplementedException();

    protected override void InitialzeSpawner() => throw new NotImplementedException();

    protected override void FillPool() => throw new NotImplementedException();

    protected override void OnInitialized() => throw new NotImplementedException();

    protected override void OnSpawnerDestroy() => throw new NotImplementedException();

    protected override int GetMaxObjectsCount() => throw new NotImplementedException();

    protected override float GetGraphicRangeMaximum() => throw new NotImplementedException();

    protected override void OnSpawnerUpdate() => throw new NotImplementedException();

    protected override Resource_Legacy SpawnObject(ResourceSpawnData record) => throw new NotImplementedException();

    protected override void UnspawnObject(Resource_Legacy view) => throw new NotImplementedException();

    /// <summary>One find in the world, in sight or not.</summary>
    public sealed class ResourceSpawnData : SpawnObjectData<Resource_Legacy>
    {
        public ResourceType type;
        public ResourceOrigin resourceOrigin;
        public Vector3 spawnPosition;

        /// <summary>The spell that a scroll grants.</summary>
        public SpellManager.ScrollData? scrollData;

        public override bool CheckVisibility() => throw new NotImplementedException();

        public override void FillPositions(List<Vector3> positions) => positions.Add(spawnPosition);
    }

    public readonly record struct DataSpawnedEventArgs(ResourceSpawnData spawnData);
}
