/// <summary>Scatters coins and other finds, and drops those of the dead.</summary>
public sealed class ResourceSpawner : Singleton<ResourceSpawner>
{
    public bool IsInitialized { get; private set; }

    public bool IsInitialSpawnCompleted { get; private set; }

    public void PerformInitialSpawn() => throw new NotImplementedException();

    protected override void OnSingletonInitialize() => throw new NotImplementedException();

    protected override void OnSingletonDestroy() => throw new NotImplementedException();
}
