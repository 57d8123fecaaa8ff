/// <summary>Marks the canvas that holds the whole interface.</summary>
public sealed class MainCanvas : Singleton<MainCanvas>
{
    protected override void OnSingletonInitialize() => throw new NotImplementedException();

    protected override void OnSingletonDestroy() { }
}
