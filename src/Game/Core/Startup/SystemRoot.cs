/// <summary>Marks the root of the objects that outlive their scene. A scene that brings a second set loses it at once.</summary>
public sealed class SystemRoot : Singleton<SystemRoot>
{
    protected override void OnCreate()
    {
        if (Instance == this) { return; }
        SceneObject.SetActive(false);
        SceneObject.Destroy();
    }

    protected override void OnSingletonInitialize() { }

    protected override void OnSingletonDestroy() { }
}
