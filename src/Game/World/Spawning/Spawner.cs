/// <summary>
/// Keeps the models that were registered with it, and their views in the world as long as they are near the camera.
/// </summary>
public abstract class Spawner<TModel, TView> : Component
    where TModel : class
    where TView : Component
{
    private readonly Dictionary<TModel, SpawnObjectData> modelToData = [];
    private readonly CellStreaming<SpawnObjectData, TView> streaming;

    protected Spawner() =>
        streaming = new(() => new SpawnObjectData(this), record => SpawnObject(record.model), DespawnObject);

    public HashSet<SpawnObjectData> SpawnDatas => streaming.SpawnDatas;

    public Dictionary<TView, SpawnObjectData> SpawnObjectToData => streaming.SpawnObjectToData;

    public bool IsInitialized { get; private set; }

    /// <summary>Happens once, when the spawner starts or is first needed.</summary>
    public void Initialize()
    {
        if (IsInitialized) { return; }
        streaming.InitializeMapGrid(GetGraphicRangeMaximum(), GetMaxObjectsCount());
        OnInitializeSpawner();
        IsInitialized = true;
    }

    public void RegisterSpawnObjectModel(TModel model)
    {
        var record = streaming.PullFromPool();
        record.model = model;
        modelToData.Add(model, record);
    }

    /// <summary>A view of the model is forgotten, not despawned: whoever takes the model out deals with that.</summary>
    public void UnregisterSpawnObjectModel(TModel model)
    {
        if (!modelToData.Remove(model, out var record)) { return; }
        streaming.PushToPool(record);
        record.model = null!;
    }

    /// <summary>The model's view while it has one.</summary>
    public TView? FindView(TModel model) => modelToData.GetValueOrDefault(model)?.spawnedObject;

    protected override void OnStart() => Initialize();

    protected sealed override void OnUpdate()
    {
        if (streaming.Update()) { OnSpawnerUpdate(); }
    }

    protected override void OnDestroy() => OnDestroySpawner();

    protected abstract void OnInitializeSpawner();

    protected abstract void OnDestroySpawner();

    /// <summary>The largest number of models to expect.</summary>
    protected abstract int GetMaxObjectsCount();

    /// <summary>The farthest that any view is seen from.</summary>
    protected abstract float GetGraphicRangeMaximum();

    /// <summary>Whether the model should have a view now.</summary>
    protected abstract bool IsVisible(TModel model);

    /// <summary>Adds every place in the world that the model takes up.</summary>
    protected abstract void FillPositions(TModel model, List<Vector3> positions);

    /// <summary>Called every frame, after the views have been dealt with, as long as there is a camera.</summary>
    protected abstract void OnSpawnerUpdate();

    protected abstract TView SpawnObject(TModel model);

    /// <summary>Takes the view out of the world. The model stays.</summary>
    protected abstract void DespawnObject(TView view);

    /// <summary>Stands for one model.</summary>
    public sealed class SpawnObjectData(Spawner<TModel, TView> spawner) : SpawnRecord<TView>
    {
        public TModel model = null!;

        public override bool CheckVisibility() => spawner.IsVisible(model);

        public override void FillPositions(List<Vector3> positions) => spawner.FillPositions(model, positions);
    }
}
