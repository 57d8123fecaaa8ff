/// <summary>Keeps chests in the forest.</summary>
public sealed class ChestSpawner : Spawner_Legacy<ChestSpawner, ChestSpawner.ChestSpawnData, Chest>
{
    public static event EventHandler<SpawnChestEventArgs>? chestSpawned;

    public static event EventHandler<SpawnChestEventArgs>? chestUnspawned;

    public static event EventHandler<SpawnChestDataEventArgs>? chestDataSpawned;

    public static event EventHandler<SpawnChestDataEventArgs>? chestDataUnspawned;

    public Dictionary<SceneObject, Chest> GOToChest { get; } = [];

    /// <summary>A chest comes out of a heap.</summary>
    /// <returns>None where there is no ground for it.</returns>
    public ChestSpawnData? SpawnInHeap(Vector3 heapStartPosition) => throw new NotImplementedException();

    /// <summary>Takes the player to the nearest chest.</summary>
    public void TeleportToChest() => throw new NotImplementedException();

    protected override void InitialzeSpawner() => throw new NotImplementedException();

    protected override void FillPool() => throw new NotImplementedException();

    protected override void OnInitialized() => throw new NotImplementedException();

    protected override void OnSpawnerDestroy() => throw new NotImplementedException();

    protected override int GetMaxObjectsCount() => throw new NotImplementedException();

    protected override float GetGraphicRangeMaximum() => throw new NotImplementedException();

    protected override void OnSpawnerUpdate() => throw new NotImplementedException();

    protected override Chest SpawnObject(ChestSpawnData record) => throw new NotImplementedException();

    protected override void UnspawnObject(Chest view) => throw new NotImplementedException();

    /// <summary>One chest in the world, in sight or not.</summary>
    public sealed class ChestSpawnData : SpawnObjectData<Chest>, IMapObject
    {
        /// <summary>None for a chest that was dug out.</summary>
        public ChestSpawnPoint? spawnPoint;

        public Vector3 spawnPosition;

        public override bool CheckVisibility() => throw new NotImplementedException();

        public override void FillPositions(List<Vector3> positions) => positions.Add(spawnPosition);

        public Vector3 GetWorldPosition() => spawnPosition;
    }

    public readonly record struct SpawnChestEventArgs(Chest chest);

    public readonly record struct SpawnChestDataEventArgs(ChestSpawnData chestSpawnData);
}
