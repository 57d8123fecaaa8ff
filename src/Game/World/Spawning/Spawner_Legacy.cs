/// <summary>
/// Keeps records of what is in the world, and shows those near the camera. The derived records hold all that a view needs.
/// </summary>
public abstract class Spawner_Legacy<TSpawner, TSpawnObjectData, TSpawnObject> : Singleton<TSpawner>
    where TSpawner : Spawner_Legacy<TSpawner, TSpawnObjectData, TSpawnObject>
    where TSpawnObjectData : SpawnRecord<TSpawnObject>, new()
    where TSpawnObject : Component
{
    private readonly CellStreaming<TSpawnObjectData, TSpawnObject> streaming;

    protected Spawner_Legacy() => streaming = new(static () => new TSpawnObjectData(), SpawnObject, UnspawnObject);

    public HashSet<TSpawnObjectData> SpawnDatas => streaming.SpawnDatas;

    public Dictionary<TSpawnObject, TSpawnObjectData> SpawnObjectToData => streaming.SpawnObjectToData;

    public Dictionary<TSpawnObject, TSpawnObjectData>.KeyCollection SpawnedObjects => streaming.SpawnObjectToData.Keys;

    /// <summary>A record for something new, to be filled in at once.</summary>
    protected TSpawnObjectData PullFromPool() => streaming.PullFromPool();

    /// <summary>Retires a record. Its view is forgotten, not unspawned: the derived spawner deals with that.</summary>
    protected void PushToPool(TSpawnObjectData record) => streaming.PushToPool(record);

    protected bool SpawnObjectIfVisible(TSpawnObjectData record) => streaming.SpawnObjectIfVisible(record);

    protected override void OnSingletonInitialize()
    {
        streaming.InitializeMapGrid(GetGraphicRangeMaximum(), GetMaxObjectsCount());
        InitialzeSpawner();
        FillPool();
        OnInitialized();
    }

    protected override void OnSingletonDestroy() => OnSpawnerDestroy();

    protected sealed override void OnUpdate()
    {
        if (streaming.Update()) { OnSpawnerUpdate(); }
    }

    protected abstract void InitialzeSpawner();

    protected abstract void OnSpawnerDestroy();

    protected abstract void OnInitialized();

    /// <summary>Makes views ahead of time.</summary>
    protected abstract void FillPool();

    /// <summary>The largest number of records to expect.</summary>
    protected abstract int GetMaxObjectsCount();

    /// <summary>The farthest that any view is seen from.</summary>
    protected abstract float GetGraphicRangeMaximum();

    /// <summary>Called every frame, after the views have been dealt with, as long as there is a camera.</summary>
    protected abstract void OnSpawnerUpdate();

    protected abstract TSpawnObject SpawnObject(TSpawnObjectData record);

    protected abstract void UnspawnObject(TSpawnObject view);
}
