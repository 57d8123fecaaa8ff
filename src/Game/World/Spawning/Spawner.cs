/// <summary>
/// Keeps the models that were registered with it, and their views in the world as long as they are near the camera.
/// </summary>
public abstract class Spawner<TSpawnObjectModel, TSpawnObject> : Component
    where TSpawnObjectModel : class
    where TSpawnObject : Component
{
    private readonly Dictionary<TSpawnObjectModel, SpawnObjectData> modelToData = [];

    protected Spawner() => Streaming = new(() => new SpawnObjectData(this), record => SpawnObject(record.model), DespawnObject);

    public HashSet<SpawnObjectData> SpawnDatas => Streaming.SpawnDatas;

    public Dictionary<TSpawnObject, SpawnObjectData> SpawnObjectToData => Streaming.SpawnObjectToData;

    public bool IsInitialized { get; private set; }

    /// <summary>The middle of the world while there is no camera.</summary>
    protected static Vector3 CameraPosition => CameraUtils.MainCamera?.Transform.Position ?? default;

    protected CellStreaming<SpawnObjectData, TSpawnObject> Streaming { get; }

    /// <summary>Happens once, when the spawner starts or is first needed.</summary>
    public void Initialize()
    {
        if (IsInitialized) { return; }
        Streaming.InitializeMapGrid(GetGraphicRangeMaximum(), GetMaxObjectsCount());
        OnInitializeSpawner();
        FillPool();
        OnInitialized();
        IsInitialized = true;
    }

    /// <summary>To be called when the range of sight has changed.</summary>
    public void RecalculateMapGrid() => Streaming.RecalculateMapGrid(GetGraphicRangeMaximum(), GetMaxObjectsCount());

    public void RegisterSpawnObjectModel(TSpawnObjectModel model)
    {
        var record = Streaming.PullFromPool();
        record.model = model;
        modelToData.Add(model, record);
    }

    /// <summary>A view of the model is forgotten, not despawned: whoever takes the model out deals with that.</summary>
    public void UnregisterSpawnObjectModel(TSpawnObjectModel model)
    {
        if (!modelToData.Remove(model, out var record)) { return; }
        Streaming.PushToPool(record);
        record.model = null!;
    }

    /// <summary>The model's view while it has one.</summary>
    public TSpawnObject? FindView(TSpawnObjectModel model) => modelToData.GetValueOrDefault(model)?.spawnedObject;

    protected override void OnStart() => Initialize();

    protected sealed override void OnUpdate()
    {
        if (Streaming.Update()) { OnSpawnerUpdate(); }
    }

    protected override void OnDestroy() => OnDestroySpawner();

    protected abstract void OnInitializeSpawner();

    protected abstract void OnDestroySpawner();

    protected virtual void OnInitialized() { }

    /// <summary>Makes views ahead of time.</summary>
    protected virtual void FillPool() { }

    /// <summary>The largest number of models to expect.</summary>
    protected abstract int GetMaxObjectsCount();

    /// <summary>The farthest that any view is seen from.</summary>
    protected abstract float GetGraphicRangeMaximum();

    /// <summary>Whether the model should have a view now.</summary>
    protected abstract bool IsVisible(TSpawnObjectModel model);

    /// <summary>Adds every place in the world that the model takes up.</summary>
    protected abstract void FillPositions(TSpawnObjectModel model, List<Vector3> positions);

    /// <summary>Called every frame, after the views have been dealt with, as long as there is a camera.</summary>
    protected abstract void OnSpawnerUpdate();

    protected abstract TSpawnObject SpawnObject(TSpawnObjectModel model);

    /// <summary>Takes the view out of the world. The model stays.</summary>
    protected abstract void DespawnObject(TSpawnObject view);

    /// <summary>Stands for one model.</summary>
    public sealed class SpawnObjectData(Spawner<TSpawnObjectModel, TSpawnObject> spawner) : SpawnObjectData<TSpawnObject>
    {
        public TSpawnObjectModel model = null!;

        public override bool CheckVisibility() => spawner.IsVisible(model);

        public override void FillPositions(List<Vector3> positions) => spawner.FillPositions(model, positions);
    }
}
