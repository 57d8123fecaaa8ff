/// <summary>What a spawner remembers of one thing that it can show: its view while there is one, and where it is filed.</summary>
public abstract class SpawnObjectData<TView> where TView : Component
{
    public TView? spawnedObject;

    /// <summary>A cell is listed once for each position within it.</summary>
    public List<Vector2Int> OccupiedMapCells { get; } = [];

    public bool IsObjectSpawned => spawnedObject is not null;

    /// <summary>The view went because it was out of sight, and nothing else has happened to the record since.</summary>
    public bool IsObjectUnspawnedInRange { get; internal set; }

    /// <summary>Retired: the record stands for nothing and waits to be used again.</summary>
    public bool IsInPool { get; internal set; }

    /// <summary>Whether there should be a view now.</summary>
    public abstract bool CheckVisibility();

    /// <summary>Adds every place in the world that the thing takes up.</summary>
    public abstract void FillPositions(List<Vector3> positions);
}
