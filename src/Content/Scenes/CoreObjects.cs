/*
 * Puts together in code the root objects Project, System, Managers and Interface, and fills them
 * with components and child objects. Build leaves at once if the core scene is already there;
 * otherwise it makes the project context with its installers, then runs BuildSystem, BuildManagers
 * and BuildInterface in that order. What differs between the generations comes from the Generation
 * record that is handed to each step, as values or as functions called on the way. The managers of
 * the older generation are made whichever record is given, and the older player manager takes its
 * configs from the newer one.
 */
using System.Linq;
using Shoalkin.Engine.Interface;

namespace Shoalkin.Content;

/// <summary>
/// The objects that live as long as the program: the managers with their tuning, the services and the canvas. The
/// scene that the program starts in brings them.
/// </summary>
public static class CoreObjects
{
    /// <summary>
    /// Generation is internal, so a public method cannot ask for one: callers from outside the
    /// assembly get the reef's.
    /// </summary>
    public static void Build() => Build(ReefGame.Generation);

    internal static void Build(Generation generation)
    {
        // A second call adds nothing, even with another generation: the first to build the core
        // scene decides.
        if (Scenes.Find(CoreSceneObject.sceneName) is not null) { return; }

        var context = new SceneObject("Project");
        context.Add<ProjectContext>();
        context.Add<InfrastructureInstaller>();
        context.Add<ProjectInstaller>();

        BuildSystem(generation);
        BuildManagers(generation);
        BuildInterface(generation);
    }

    /// <summary>
    /// Of all that is made here only the list of scenes depends on the generation.
    /// </summary>
    private static void BuildSystem(Generation generation)
    {
        var system = new SceneObject("System");
        system.Add<CoreSceneObject>();
        system.Add<SystemRoot>();
        // The list is filled before Add, so the changer has its scenes by the time it joins the
        // object.
        system.AddChild("Scenes").Add(new SceneChanger { AllScenes = [.. generation.Scenes.Select(static scene => new SceneChanger.SceneData(scene.Name, scene.Id))] });
        system.AddChild("Scene graphics").Add<SceneGraphicSwitcher>();
        system.AddChild("Guide").Add<GuideSystem>();

        var services = system.AddChild("Services");
        services.Add<ServiceLoader>();
        services.Add<AdsController>();
        services.Add<TipCards>();
        services.Add<OnlineServicesController>();
        services.Add<RemoteSettingsLoader>();

        var settings = system.AddChild("Settings");
        settings.Add<AntiAliasingSetting>();
        settings.Add<FpsLockSetting>();
        settings.Add<ResolutionSetting>();
        settings.Add<JoystickSetting>();
        settings.Add<MusicVolumeSetting>();
        settings.Add<EffectsVolumeSetting>();
    }

    private static void BuildManagers(Generation generation)
    {
        var managers = new SceneObject("Managers");
        managers.Add<CoreSceneObject>();
        managers.Add<Managers>();

        // Kept in a variable because AddOlderManagers reads the configs and the luck back from it.
        // A generation that sets no Combat gets a plain new config.
        var player = managers.AddChild(nameof(PlayerManager)).Add(new PlayerManager
        {
            movementConfig = generation.Movement(),
            levelUpExperience = PlayerTuning.LevelUpExperience,
            combatConfig = generation.Combat(),
            satietyConfig = PlayerTuning.Satiety(),
        });
        managers.AddChild(nameof(DualStickControlManager)).Add(generation.Controls());
        // Add hands back the component, and SceneObject leads from it to the child just made, so
        // that the creatures go below their manager.
        WildLife.AddTo(managers.AddChild(nameof(NpcManager)).Add(CreatureTuning.Manager()).SceneObject);
        managers.AddChild(nameof(MightManager)).Add(new MightManager { mightPerAttackPower = 0.6f, minibossReinforceCoeff = 2.2f, simpleReinforceMaxCoeff = 3 });
        managers.AddChild(nameof(UIManager)).Add(PanelTuning.Make());
        managers.AddChild(nameof(SaveManager)).Add(new SaveManager { cloudSaveName = generation.CloudSaveName });
        Add<SaveManager_Legacy>();
        Add<SocialPlatformManager>();
        FoodKinds.AddTo(Add<FoodManager>());
        FamilyLife.AddTo(Add<FamilyManager>());
        managers.AddChild(nameof(EnemyManager)).Add(new EnemyManager { DropResources = Coins.CommonDrops() });
        Talents.AddTo(Add<TalentManager>());
        Skins.AddTo(managers.AddChild(nameof(SkinManager)).Add(new SkinManager { charControllerRadiusMult = 0.7f }).SceneObject);
        // There are keys to swim by, as the hints say: the sticks are there for whoever touches them.
        managers.AddChild(nameof(SettingsManager)).Add(new SettingsManager { fpsLock = false, antiAliasing = true, unneededControls = [.. SwimControls.Sticks] });
        // Unless the generation brings quests, this leaves the manager without any from here.
        generation.AddQuests(Add<QuestManager>().SceneObject);
        managers.AddChild(nameof(ResourceManager)).Add(Coins.Manager());
        Music.AddTo(managers, generation.Songs);
        Effects.AddTo(managers);
        // How one could have escaped stands where one reads of the defeat. Nobody wants another card then.
        Add<AdManager>().deathAd = false;
        generation.AddAchievements(Add<AchievementManager>().SceneObject);
        GuideMarks.Tune(Add<GuideManager>());
        // One flag for both managers below, so that they agree: a release build with Cheats on
        // gets Development mode and allows cheats, too.
        bool isForDevelopers = Application.IsDebugBuild || ServiceSettings.Current.Cheats;
        managers.AddChild(nameof(DebugManager)).Add(new DebugManager { DebugMode = isForDevelopers ? DebugManager.Mode.Development : DebugManager.Mode.Release });
        managers.AddChild(nameof(CheatManager)).Add(new CheatManager { allowCheatsInBuild = isForDevelopers });
        var older = managers.AddChild("Older generation");
        AddOlderManagers(older, player);
        // Has to follow AddOlderManagers: the function looks for the managers among the children
        // of this object, which would be empty before.
        generation.TuneOlderManagers(older);

        // Names the child after its type, as the nameof calls above do, and returns the component
        // so that a caller can go on to fill or tune it.
        T Add<T>() where T : Component, new() => managers.AddChild(typeof(T).Name).Add<T>();
    }

    /// <summary>They keep what players of the older game saved.</summary>
    private static void AddOlderManagers(SceneObject group, PlayerManager newerPlayer)
    {
        var player = group.AddChild(nameof(PlayerManager_Legacy)).Add(new PlayerManager_Legacy
        {
            level = 1,
            movementConfig = newerPlayer.movementConfig,
            combatConfig = newerPlayer.combatConfig,
            luck = newerPlayer.luck,
            ColliderLayerMask = Layers.Solid,
            WaterLayerMask = LayerMask.Of(Layers.Water),
        });
        // It lasts for a long evening: a hunt is no time to be told to rest. Whoever plays on gets it back within an hour.
        player.SceneObject.AddChild("Cheerfulness").Add(new CheerfulBuff { cheerfulTimeRec = 60, cheerfulMax = new(15000, 45000) });
        // These start with their own defaults. Numbers for them come afterwards, from
        // TuneOlderManagers.
        Add<TalentManager_Legacy>();
        Add<SpellManager>();
        Add<SkinManager_Legacy>();
        Add<FamilyManager_Legacy>();
        Add<NPCManager_Legacy>();
        Add<EnemyManager_Legacy>();
        Add<AllyManager>();
        Add<ResourceManager_Legacy>();
        Add<ChestManager>();
        Add<FoodManager_Legacy>();
        Add<VFXManager_Legacy>();
        Add<QuestManager_Legacy>();
        Add<GuideManager_Legacy>();
        Add<AdManager_Legacy>();

        void Add<T>() where T : Component, new() => group.AddChild(typeof(T).Name).Add<T>();
    }

    private static void BuildInterface(Generation generation)
    {
        var root = new SceneObject("Interface");
        root.Add<CoreSceneObject>();
        root.Add<MainCanvas>();
        root.Add<Canvas>();
        root.Add<UIInitializer>();
        root.AddChild("Sounds").Add<InterfaceSounds>();
        generation.BuildScreens(root);
        // Comes after BuildScreens, so that the root already holds the windows when it is handed
        // over.
        DistanceFieldWarmUp.Prepare(root);
    }
}
