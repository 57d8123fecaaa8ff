/// <summary>A coin or another find in the forest.</summary>
public class Resource_Legacy : Component
{
    public delegate void PickEndCallback(Resource_Legacy resource);

    public event Action? StateChanged;

    public event EventHandler? Spawned;

    public enum State : byte
    {
        Unspawned = 0,
        Dropping = 1,
        Picking = 2,
        Idle = 3,
    }

    public ResourceType Type { get; init; }

    public State CurState { get; private set; }

    public ResourceOrigin Origin { get; private set; }

    /// <summary>What the spawner remembers of the find that this object shows now.</summary>
    public ResourceSpawner_Legacy.ResourceSpawnData? SpawnObjectData { get; private set; }
}
