/// <summary>What lives as long as the forest.</summary>
public sealed class ForestInstaller : Installer
{
    public override void InstallBindings()
    {
        Container.Bind<ForestStarter>().WithInterfaces();
        Container.Bind<PlayerFactory>();
        Container.Bind<VisibilityControllerFactory>();
        Container.Bind<ResourceFactory>();
        // The delegate puts off reading Instance until the container calls it, so the manager need
        // not exist while the bindings are made.
        Container.Bind<IResourceManager>().From(static () => ResourceManager_Legacy.Instance);
    }
}
