using Shoalkin.Engine.Interface;

namespace Shoalkin.Content;

/// <summary>The forest, where the older generation's game is played. Each part of it stands in a file of its own.</summary>
public static class ForestScene
{
    /// <summary>Begins in the background with what takes long.</summary>
    public static void Prepare()
    {
        GarbageCollection.PutOff();
        Land.Prepare();
        ForestKinds.Prepare().Forget();
        BackgroundThreads.Run(WarmUp).Forget();
    }

    /// <summary>For counting the first squads, and for a cub's first wish: everybody watches as the cub appears.</summary>
    private static void WarmUp()
    {
        JitWarmUp.Compile(typeof(Dictionary<EnemyRank, int>));
        JitWarmUp.Compile(typeof(Dictionary<ItemTypeId, int>));
        FamilyMemberDemandsController.IsFoodDemand(nameof(ItemTypeId.Mushroom));
    }

    public static void Build(Scene scene)
    {
        BuildRules();
        DistanceFieldWarmUp.PrepareNow<GameWindow_Legacy>();
        DistanceFieldWarmUp.PrepareNow<HintsWindow>();
        new SceneObject("Menu ahead").Add<MenuAhead>();
        BuildPlace();
        ForestPlayer.AddSpawner();
        ForestLife.AddSpawners();
        ForestFinds.AddSpawners();
        ForestQuests.AddSpawner();
        new SceneObject("Known caves").Add(new KnownCaves { Refuge = new SceneObject("Refuge").Add<SpruceRefuge>() });
    }

    /// <summary>What makes a game of the place: tests of the rules do without the woods.</summary>
    public static void BuildRules()
    {
        CoreObjects.Build(ForestGame.Generation);
        Scenes.Register(GameScenes.ForestMenu, ForestMenuScene.Build);

        var context = new SceneObject("Scene");
        context.Add<SceneContext>();
        context.Add<ForestInstaller>();
        Effects.AddPool();
    }

    /// <summary>The woods with all that belongs to them, before anybody plays there.</summary>
    public static void BuildPlace()
    {
        var forest = new SceneObject("Forest");
        Land.Prepare();
        ForestAir.Build(forest.Transform, ForestPlan.Make().Result.Shade);
        Land.Build(forest);
    }

    /// <summary>Has the menu built under the curtain, before the player comes: whoever turns to it later need not wait.</summary>
    private sealed class MenuAhead : Component
    {
        protected override void OnCreate() => SceneChanger.activeSceneChanged += BuildMenu;

        protected override void OnDestroy() => SceneChanger.activeSceneChanged -= BuildMenu;

        private static void BuildMenu(SceneChanger.SceneId active) => SceneChanger.Required.LoadScene(SceneChanger.SceneId.Menu, async: false);
    }
}
