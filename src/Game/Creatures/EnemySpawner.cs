/// <summary>Keeps the sea full of enemies that are a match for the player and the family.</summary>
public sealed class EnemySpawner : Spawner<SquadModel, Squad>
{
    /// <summary>
    /// Belongs to the class and not to one spawner: a handler stays attached, and keeps its object
    /// alive, until it is taken off again.
    /// </summary>
    public static event EventHandler? FullRespawnOccurred;

    /// <summary>
    /// False from construction on, and nobody outside this class can change it.
    /// </summary>
    public bool InitialSpawnCompleted { get; private set; }

    public void PerformInitialSpawn() => throw new NotImplementedException();

    public void FullRespawn() => throw new NotImplementedException();

    protected override void OnInitializeSpawner() => throw new NotImplementedException();

    protected override void OnDestroySpawner() => throw new NotImplementedException();

    protected override int GetMaxObjectsCount() => throw new NotImplementedException();

    protected override float GetGraphicRangeMaximum() => throw new NotImplementedException();

    protected override bool IsVisible(SquadModel model) => throw new NotImplementedException();

    /// <summary>
    /// There is no return value: positions can reach the caller only through the list it hands in.
    /// </summary>
    protected override void FillPositions(SquadModel model, List<Vector3> positions) => throw new NotImplementedException();

    protected override void OnSpawnerUpdate() => throw new NotImplementedException();

    /// <summary>
    /// Turns the model into the squad that stands for it in the world; DespawnObject takes that
    /// squad, not the model.
    /// </summary>
    protected override Squad SpawnObject(SquadModel model) => throw new NotImplementedException();

    protected override void DespawnObject(Squad view) => throw new NotImplementedException();
}
