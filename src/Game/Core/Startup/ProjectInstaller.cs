/*
 * Fills the container with what is shared beyond a single scene. InstallBindings goes through five
 * groups, and most entries that depend on another are delegates which resolve it only when they
 * are run. That is why models may name a factory that is bound after them, and records a manager.
 * The window of the game is the exception: it is searched for during installation.
 */
using Game.Application;

/// <summary>What the whole program shares: the state models, the managers with their records, services and factories.</summary>
public sealed class ProjectInstaller : Installer
{
    public override void InstallBindings()
    {
        InstallInterface();
        InstallServices();
        InstallModels();
        InstallManagers();
        InstallFactories();
    }

    /// <summary>
    /// The argument is evaluated at once, so the main canvas must be there by now; without one,
    /// null is handed to the binding. The search includes inactive objects, so a closed window is
    /// found too.
    /// </summary>
    private void InstallInterface() =>
        Container.Bind<GameWindow>().From(MainCanvas.Instance?.SceneObject.FindInChildren<GameWindow>(inactive: true));

    /// <summary>They are initialised in this order: the saved state comes first.</summary>
    private void InstallServices()
    {
        // Its constructor takes the root model, SaveManager, FamilySaveApplyService and
        // PlayerModelFactory, all bound further down. GameStarter, next in the list, takes this
        // coordinator and polls its IsReady, so both must get the same one.
        Container.Bind<GameSessionCoordinator>().WithInterfaces();
        Container.Bind<GameStarter>().WithInterfaces();
        Container.Bind<VfxTargetRegistry>();
        Container.Bind<NpcRegistry>();
        Container.Bind<FoodRegistry>();
        Container.Bind<CombatEntityRegistry>();
        Container.Bind<PlayerLevelController>();
        Container.Bind<PlayerXpEventsHandler>().WithInterfaces().AtStart();
        Container.Bind<ChampionPrizes>().WithInterfaces().AtStart();
        Container.Bind<ChildBirthController>().WithInterfaces().AtStart();
        Container.Bind<ChildLevelController>();
        Container.Bind<FishCheats>();
        Container.Bind<ChildXpEventsHandler>().WithInterfaces().AtStart();
        Container.Bind<FamilySatietyController>().WithInterfaces().AtStart();
        Container.Bind<IJsonPopulateService>().From(static () => new JsonPopulateService());
        Container.Bind<FamilySaveApplyService>();
        Container.Bind<ProgressSaver>().WithInterfaces().AtStart();
        Container.Bind<IAdvertisingService>().FromScenes();
        Container.Bind<IOnlineServices>().To<LocalOnlineServices>();
    }

    private void InstallModels()
    {
        // The coordinator writes the saved state into the root model that it is given. The parts
        // below are read from the resolved root as well, so a second root would leave their users
        // with a state that was never loaded.
        Container.Bind<RootModel>().From(() => Container.Resolve<RootModelFactory>().Create());
        BindModel(root => root.npcSystem);
        BindModel(root => root.foodSystem);
        BindModel(root => root.currencySystem);
        BindModel(root => root.player);
        BindModel(root => root.player.movement);
        BindModel(root => root.player.movementStateProvider);
        BindModel(root => root.player.charController);
        BindModel(root => root.player.combat);
        BindModel(root => root.player.satiety);
        BindModel(root => root.player.progress);
        BindModel(root => root.player.family);
    }

    /// <summary>
    /// T is inferred from the declared type of the member that the lambda returns, and that type is
    /// the key of the binding. Changing the declaration of root.player.family, for example, also
    /// changes what its users must ask for.
    /// </summary>
    private void BindModel<T>(Func<RootModel, T> part) where T : class =>
        Container.Bind<T>().From(() => part(Container.Resolve<RootModel>()));

    private void InstallManagers()
    {
        Container.Bind<PlayerManager>().FromScenes();
        Container.Bind<DualStickControlManager>().FromScenes();
        // The manager is resolved inside the delegate, so a record may stand anywhere in this
        // list: PlayerMovementConfig comes last, though its PlayerManager is bound first.
        BindRecord<DualStickControlManager, PlayerTargetSelectionConfig>(manager => manager.targetSelectionConfig);
        BindRecord<PlayerManager, PlayerCombatConfig>(manager => manager.combatConfig);
        BindRecord<PlayerManager, PlayerSatietyConfig>(manager => manager.satietyConfig);
        Container.Bind<NpcManager>().FromScenes();
        BindRecord<NpcManager, NpcPatrolConfig>(manager => manager.patrolConfig);
        BindRecord<NpcManager, TargetDistributionConfig>(manager => manager.targetDistributionConfig);
        BindRecord<NpcManager, NpcTargetDetectionConfig>(manager => manager.npcTargetDetectionConfig);
        Container.Bind<MightManager>().FromScenes();
        BindRecord<NpcManager, EscortPlayerConfig>(manager => manager.escortPlayerConfig);
        BindRecord<NpcManager, NpcGraphicConfig>(manager => manager.graphicConfig);
        BindRecord<NpcManager, NpcMoveConfig>(manager => manager.moveConfig);
        BindRecord<NpcManager, NpcCombatConfig>(manager => manager.npcCombatConfig);
        Container.Bind<UIManager>().FromScenes();
        Container.Bind<SaveManager>().FromScenes();
        Container.Bind<FoodManager>().FromScenes();
        Container.Bind<FamilyManager>().FromScenes();
        Container.Bind<EnemyManager>().FromScenes();
        Container.Bind<TalentManager>().FromScenes();
        Container.Bind<SkinManager>().FromScenes();
        BindRecord<PlayerManager, PlayerMovementConfig>(manager => manager.movementConfig);
    }

    /// <summary>The very record that the manager holds, so that a change made through either is seen by both.</summary>
    private void BindRecord<TManager, TRecord>(Func<TManager, TRecord> record) where TManager : class where TRecord : class =>
        Container.Bind<TRecord>().From(() => record(Container.Resolve<TManager>()));

    /// <summary>
    /// RootModelFactory must stay bound for InstallModels, whose root delegate resolves it, and
    /// PlayerModelFactory for the coordinator, which calls it after a save has been applied.
    /// </summary>
    private void InstallFactories()
    {
        Container.Bind<ExternalPanelFactory>();
        Container.Bind<RootModelFactory>();
        Container.Bind<PlayerModelFactory>().WithInterfaces();
        Container.Bind<FamilyMemberModelFactory>();
        Container.Bind<DamageTextFactory>();
    }
}
