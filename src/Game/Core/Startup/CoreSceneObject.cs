/// <summary>Marks a tree that outlives the scene it came with: its object moves to a scene that is never unloaded.</summary>
public sealed class CoreSceneObject : Component
{
    public const string sceneName = "Core_Scene";

    protected override void OnStart()
    {
        Transform.SetParent(null);
        SceneObject.MoveTo(Scenes.Find(sceneName) ?? Scenes.Create(sceneName));
    }
}
