/// <summary>Removes its object as soon as it starts: for what only helps whoever builds the scene.</summary>
public sealed class SelfDestroy : Component
{
    public DestroyTime destroyTime = DestroyTime.Everyting;

    public enum DestroyTime
    {
        /// <summary>Stays in the finished game.</summary>
        OnEditorPlay = 0,
        OnBuildPlay = 1,
        Everyting = 2,
    }

    protected override void OnStart()
    {
        if (destroyTime != DestroyTime.OnEditorPlay) { SceneObject.Destroy(); }
    }
}
