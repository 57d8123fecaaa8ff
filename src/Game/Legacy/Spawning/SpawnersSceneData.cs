/// <summary>The object below which the older generation's enemy spawner finds its spawn points.</summary>
public sealed class SpawnersSceneData : Singleton<SpawnersSceneData>
{
    protected override void OnSingletonInitialize() { }

    protected override void OnSingletonDestroy() { }
}
