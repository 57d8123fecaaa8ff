using Shoalkin.Engine.Graphics;

/// <summary>
/// Keeps views in the world for the records that can be seen from the camera, and for no others. The records are filed in
/// the cells of a grid over the terrain. Ten times a second the cells around the camera are looked through, and those
/// that it has left as long as they still show something.
/// </summary>
public sealed class CellStreaming<TRecord, TView>(Func<TRecord> makeRecord, Func<TRecord, TView> spawn, Action<TView> despawn)
    where TRecord : SpawnObjectData<TView>
    where TView : Component
{
    private const float updateCycleDuration = 0.1f;

    private readonly Timer updateTimer = new(updateCycleDuration, Timer.StartState.Expired);
    private readonly Stack<TRecord> dataPool = [];
    private readonly HashSet<TRecord> delayedGridRecalcDatas = [];
    private readonly HashSet<Vector2Int> cellsToStopProcessing = [];
    private readonly HashSet<TRecord> objectsToSpawn = [];
    private readonly HashSet<TRecord> objectsToUnspawn = [];
    private readonly List<Vector3> positions = [];
    private WorldSpaceGrid<HashSet<TRecord>> map = null!;
    private Vector2Int? prevCameraCellPosition;

    public HashSet<TRecord> SpawnDatas { get; } = [];

    public Dictionary<TView, TRecord> SpawnObjectToData { get; } = [];

    /// <param name="graphicRange">The farthest that anything is seen from: no cell is narrower, so that the camera's neighbours hold all that is in sight.</param>
    /// <param name="maxObjectsCount">The largest number of records to expect.</param>
    public void InitializeMapGrid(float graphicRange, int maxObjectsCount)
    {
        var bounds = Terrain.Active.Current?.WorldBounds ?? default;
        float side = Math.Min(bounds.Size.X, bounds.Size.Z);
        int mapSize = graphicRange > 0 ? Math.Max((int)(side / graphicRange), 1) : 1;
        map = new WorldSpaceGrid<HashSet<TRecord>>(mapSize, mapSize, bounds);
        map.Fill(() => new HashSet<TRecord>(Math.Max(2 * (maxObjectsCount / (mapSize * mapSize)), 2)));
        SpawnDatas.EnsureCapacity(maxObjectsCount);
        SpawnObjectToData.EnsureCapacity(maxObjectsCount);
    }

    /// <summary>Lays the grid anew when the range of sight or the terrain has changed. What is in the world stays there.</summary>
    public void RecalculateMapGrid(float graphicRange, int maxObjectsCount)
    {
        InitializeMapGrid(graphicRange, maxObjectsCount);
        prevCameraCellPosition = null;
        cellsToStopProcessing.Clear();
        foreach (var record in SpawnDatas)
        {
            record.OccupiedMapCells.Clear();
            RecalculateOccupiedMapCells(record);
            // It may be out of sight now, however far from the camera.
            if (record.IsObjectSpawned) { cellsToStopProcessing.UnionWith(record.OccupiedMapCells); }
        }
    }

    /// <summary>A record for something new. It is filed with the next update, so the caller has time to fill it in.</summary>
    public TRecord PullFromPool()
    {
        if (!dataPool.TryPop(out var record)) { record = makeRecord(); }
        record.IsInPool = false;
        SpawnDatas.Add(record);
        delayedGridRecalcDatas.Add(record);
        return record;
    }

    /// <summary>To be called when something out of sight has been put elsewhere.</summary>
    public void FileAnew(TRecord record) => delayedGridRecalcDatas.Add(record);

    /// <summary>Retires a record. Its view is forgotten, not despawned: whoever retires it deals with that.</summary>
    public void PushToPool(TRecord record)
    {
        if (!SpawnDatas.Remove(record)) { return; }
        if (record.spawnedObject is { } view) { Forget(record, view); }
        LeaveCells(record);
        // This may come from the midst of a pass over any of these.
        delayedGridRecalcDatas.Remove(record);
        objectsToSpawn.Remove(record);
        objectsToUnspawn.Remove(record);
        record.IsObjectUnspawnedInRange = false;
        record.IsInPool = true;
        dataPool.Push(record);
    }

    public bool SpawnObjectIfVisible(TRecord record)
    {
        if (record.IsObjectSpawned || !record.CheckVisibility()) { return false; }
        SpawnObject(record);
        return true;
    }

    /// <summary>Without a camera, and before there is a grid, nothing happens and the result is false.</summary>
    public bool Update()
    {
        if (map is null || Camera.Main is not { } camera) { return false; }
        foreach (var record in delayedGridRecalcDatas)
        {
            RecalculateOccupiedMapCells(record);
        }
        delayedGridRecalcDatas.Clear();

        updateTimer.Tick(Time.Delta);
        if (!updateTimer.Expired) { return true; }
        updateTimer.Restart();
        var cameraCell = GlobalToLocal(camera.Transform.Position);
        UpdateCameraCell(cameraCell);
        ProcessOldCells();
        UpdateCellsAroundCamera(cameraCell);
        return true;
    }

    /// <summary>What lies beyond the terrain belongs to the cells at its edge.</summary>
    public Vector2Int GlobalToLocal(Vector3 position) => map.NearestCell(position);

    /// <summary>Three cells each way, with the given one in the middle unless it is at an edge.</summary>
    public (Vector2Int First, Vector2Int Last) GetCellsAroundCenter(Vector2Int center)
    {
        var first = map.ClampLocalPosition(new Vector2Int(center.X - 1, center.Y - 1));
        return (first, map.ClampLocalPosition(new Vector2Int(first.X + 2, first.Y + 2)));
    }

    private void UpdateCameraCell(Vector2Int cameraCell)
    {
        if (prevCameraCellPosition is { } previous && previous != cameraCell)
        {
            var (first, last) = GetCellsAroundCenter(previous);
            for (int x = first.X; x <= last.X; x++)
            {
                for (int z = first.Y; z <= last.Y; z++)
                {
                    if (map[x, z].Count > 0) { cellsToStopProcessing.Add(new Vector2Int(x, z)); }
                }
            }
            (first, last) = GetCellsAroundCenter(cameraCell);
            for (int x = first.X; x <= last.X; x++)
            {
                for (int z = first.Y; z <= last.Y; z++)
                {
                    cellsToStopProcessing.Remove(new Vector2Int(x, z));
                }
            }
        }
        prevCameraCellPosition = cameraCell;
    }

    private void ProcessOldCells()
    {
        foreach (var cell in cellsToStopProcessing)
        {
            bool showsSomething = false;
            foreach (var record in map[cell.X, cell.Y])
            {
                if (!record.IsObjectSpawned) { continue; }
                showsSomething = true;
                if (!record.CheckVisibility()) { objectsToUnspawn.Add(record); }
            }
            if (!showsSomething) { cellsToStopProcessing.Remove(cell); }
        }
        DespawnObjects();
    }

    private void UpdateCellsAroundCamera(Vector2Int cameraCell)
    {
        var (first, last) = GetCellsAroundCenter(cameraCell);
        for (int x = first.X; x <= last.X; x++)
        {
            for (int z = first.Y; z <= last.Y; z++)
            {
                foreach (var record in map[x, z])
                {
                    bool isVisible = record.CheckVisibility();
                    if (isVisible == record.IsObjectSpawned) { continue; }
                    (isVisible ? objectsToSpawn : objectsToUnspawn).Add(record);
                }
            }
        }
        foreach (var record in objectsToSpawn)
        {
            SpawnObject(record);
        }
        objectsToSpawn.Clear();
        DespawnObjects();
    }

    private void SpawnObject(TRecord record)
    {
        var view = spawn(record);
        record.spawnedObject = view;
        record.IsObjectUnspawnedInRange = false;
        SpawnObjectToData[view] = record;
    }

    private void DespawnObjects()
    {
        foreach (var record in objectsToUnspawn)
        {
            DespawnObject(record, record.spawnedObject!);
        }
        objectsToUnspawn.Clear();
    }

    private void DespawnObject(TRecord record, TView view)
    {
        record.IsObjectUnspawnedInRange = true;
        despawn(view);
        // Despawning may have been the end of the thing itself.
        if (record.spawnedObject != view) { return; }
        Forget(record, view);
        // It may have moved while it was in the world.
        RecalculateOccupiedMapCells(record);
    }

    private void Forget(TRecord record, TView view)
    {
        SpawnObjectToData.Remove(view);
        record.spawnedObject = null;
    }

    private void RecalculateOccupiedMapCells(TRecord record)
    {
        LeaveCells(record);
        record.FillPositions(positions);
        foreach (var position in positions)
        {
            var cell = GlobalToLocal(position);
            map[cell.X, cell.Y].Add(record);
            record.OccupiedMapCells.Add(cell);
        }
        positions.Clear();
    }

    private void LeaveCells(TRecord record)
    {
        foreach (var cell in record.OccupiedMapCells)
        {
            map[cell.X, cell.Y].Remove(record);
        }
        record.OccupiedMapCells.Clear();
    }
}
