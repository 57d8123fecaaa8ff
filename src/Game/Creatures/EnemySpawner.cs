/// <summary>Keeps the sea full of enemies that are a match for the player and the family.</summary>
public sealed class EnemySpawner : Spawner<SquadModel, Squad>
{
    public static event EventHandler? FullRespawnOccurred;

    public bool InitialSpawnCompleted { get; private set; }

    public void PerformInitialSpawn() => throw new NotImplementedException();

    public void FullRespawn() => throw new NotImplementedException();
}
