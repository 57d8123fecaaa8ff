/// <summary>Takes its object to the scene that is never unloaded.</summary>
public sealed class CoreSceneObject : Component
{
    public const string sceneName = "Core_Scene";

    protected override void OnStart() => throw new NotImplementedException();
}
