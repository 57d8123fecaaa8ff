/// <summary>
/// Keeps the models that were registered with it, and their views in the world as long as they are near the camera.
/// </summary>
public abstract class Spawner<TModel, TView> : Component
    where TModel : class
    where TView : Component
{
    public HashSet<TView> SpawnedObjects { get; } = [];

    public bool IsInitialized { get; private set; }

    public void Initialize() => throw new NotImplementedException();

    public void RegisterSpawnObjectModel(TModel model) => throw new NotImplementedException();

    public void UnregisterSpawnObjectModel(TModel model) => throw new NotImplementedException();
}
