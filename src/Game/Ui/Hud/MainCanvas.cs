using Shoalkin.Engine.Interface;

/// <summary>Marks the canvas that holds the whole interface.</summary>
public sealed class MainCanvas : Singleton<MainCanvas>
{
    public Canvas? Canvas { get; private set; }

    protected override void OnSingletonInitialize() => Canvas = SceneObject.FindInChildren<Canvas>(inactive: true);

    protected override void OnSingletonDestroy() { }
}
