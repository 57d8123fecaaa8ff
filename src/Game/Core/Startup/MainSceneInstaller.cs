/// <summary>What lives as long as the main scene.</summary>
public sealed class MainSceneInstaller : Installer
{
    public override void InstallBindings()
    {
        // Only the order is given here; GameStarter itself is bound in ProjectInstaller, among the
        // services.
        Container.SetOrder<GameStarter>(100);

        Container.Bind<CreatureGrowth>().WithInterfaces();
        Container.Bind<TargetDistributor>().WithInterfaces();
        Container.Bind<RelationController>().WithInterfaces();

        Container.Bind<SquadStateFactory>();
        Container.Bind<PlayerCommandFactory>();
        Container.Bind<SquadFactory>().WithInterfaces();
        Container.Bind<FoodModelFactory>();
        Container.Bind<FoodFactory>();
        Container.Bind<PlayerFactory>();
        Container.Bind<VisibilityControllerFactory>();
        Container.Bind<ResourceFactory>();
        // Bound by its interface, with the manager looked up inside the delegate and not while the
        // bindings are being installed. Whoever needs resources can ask for IResourceManager and
        // need not know the singleton behind it.
        Container.Bind<IResourceManager>().From(static () => ResourceManager.Instance);
        Container.Bind<SquadModelFactory>();
        Container.Bind<NpcModelFactory>();
        Container.Bind<PlayerSkinFactory>();
        Container.Bind<FamilySkinFactory>();
    }
}
