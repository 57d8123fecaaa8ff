/// <summary>
/// Keeps records of what is in the world, and shows those near the camera. The derived records hold all that a view needs.
/// </summary>
public abstract class Spawner_Legacy<TSpawner, TSpawnObjectData, TSpawnObject> : Singleton<TSpawner>
    where TSpawner : Spawner_Legacy<TSpawner, TSpawnObjectData, TSpawnObject>
    where TSpawnObjectData : SpawnObjectData<TSpawnObject>, new()
    where TSpawnObject : Component
{
    protected Spawner_Legacy() => Streaming = new(static () => new TSpawnObjectData(), SpawnObject, UnspawnObject);

    public HashSet<TSpawnObjectData> SpawnDatas => Streaming.SpawnDatas;

    public Dictionary<TSpawnObject, TSpawnObjectData> SpawnObjectToData => Streaming.SpawnObjectToData;

    public Dictionary<TSpawnObject, TSpawnObjectData>.KeyCollection SpawnedObjects => SpawnObjectToData.Keys;

    /// <summary>The middle of the world while there is no camera.</summary>
    protected static Vector3 CameraPosition => CameraUtils.MainCamera?.Transform.Position ?? default;

    protected CellStreaming<TSpawnObjectData, TSpawnObject> Streaming { get; }

    /// <summary>To be called when the range of sight has changed.</summary>
    public void RecalculateMapGrid() => Streaming.RecalculateMapGrid(GetGraphicRangeMaximum(), GetMaxObjectsCount());

    /// <summary>A record for something new, to be filled in at once.</summary>
    protected TSpawnObjectData PullFromPool() => Streaming.PullFromPool();

    /// <summary>Retires a record. Its view is forgotten, not unspawned: the derived spawner deals with that.</summary>
    protected void PushToPool(TSpawnObjectData record) => Streaming.PushToPool(record);

    /// <summary>Does not wait for the next look around. Says whether there is a new view.</summary>
    protected bool SpawnObjectIfVisible(TSpawnObjectData record) => Streaming.SpawnObjectIfVisible(record);

    protected override void OnSingletonInitialize()
    {
        Streaming.InitializeMapGrid(GetGraphicRangeMaximum(), GetMaxObjectsCount());
        InitialzeSpawner();
        FillPool();
        OnInitialized();
    }

    protected override void OnSingletonDestroy() => OnSpawnerDestroy();

    protected sealed override void OnUpdate()
    {
        if (Streaming.Update()) { OnSpawnerUpdate(); }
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
