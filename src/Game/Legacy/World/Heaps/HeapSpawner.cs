/// <summary>Keeps heaps in the forest.</summary>
public sealed class HeapSpawner : Spawner_Legacy<HeapSpawner, HeapSpawner.HeapSpawnData, Heap>
{
    public static event Action<Heap>? heapSpawned;

    public static event Action<Heap>? heapUnspawned;

    public static event EventHandler<SpawnDataEventArgs>? heapDataSpawned;

    public static event EventHandler<SpawnDataEventArgs>? heapDataUnspawned;

    public Dictionary<SceneObject, Heap> GOToHeap { get; } = [];

    protected override void InitialzeSpawner() => throw new NotImplementedException();

    protected override void FillPool() => throw new NotImplementedException();

    protected override void OnInitialized() => throw new NotImplementedException();

    protected override void OnSpawnerDestroy() => throw new NotImplementedException();

    protected override int GetMaxObjectsCount() => throw new NotImplementedException();

    protected override float GetGraphicRangeMaximum() => throw new NotImplementedException();

    protected override void OnSpawnerUpdate() => throw new NotImplementedException();

    protected override Heap SpawnObject(HeapSpawnData record) => throw new NotImplementedException();

    protected override void UnspawnObject(Heap view) => throw new NotImplementedException();

    /// <summary>One heap in the world, in sight or not.</summary>
    public sealed class HeapSpawnData : SpawnObjectData<Heap>, IMapObject
    {
        public HeapSpawnPoint spawnPoint = null!;
        public Vector3 spawnPosition;
        public HeapType heapType;

        public override bool CheckVisibility() => throw new NotImplementedException();

        public override void FillPositions(List<Vector3> positions) => positions.Add(spawnPosition);

        public Vector3 GetWorldPosition() => spawnPosition;
    }

    public readonly record struct SpawnDataEventArgs(HeapSpawnData spawnData);
}
