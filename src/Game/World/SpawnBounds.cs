/// <summary>The box over which spawn points are spread. The object stands in its middle and its scale is the size.</summary>
public sealed class SpawnBounds : Singleton<SpawnBounds>
{
    public Bounds Bounds => new(Transform.Position, Transform.Scale);

    protected override void OnSingletonInitialize() { }

    protected override void OnSingletonDestroy() { }
}
