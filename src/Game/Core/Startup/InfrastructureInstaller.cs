/// <summary>Gathers the objects that outlive their scene and has them injected before all others. Does so once in a run.</summary>
public sealed class InfrastructureInstaller : Installer
{
    private static bool isInfrastructurePrepared;

    public override void InstallBindings() => PrepareInfrastructureForInject();

    private void PrepareInfrastructureForInject()
    {
        if (isInfrastructurePrepared) { return; }

        // Each is found and initialised by being asked for.
        Managers.InitializeInstance();
        _ = MainCanvas.Instance;
        _ = SocialPlatformManager.Instance;

        foreach (var root in new List<Transform>(SceneObject.Scene.Roots))
        {
            if (root.SceneObject.Find<CoreSceneObject>() is null || Transform.IsWithin(root)) { continue; }
            root.SetParent(Transform);
            Container.InjectLater(root.SceneObject);
        }
        isInfrastructurePrepared = true;
    }
}
