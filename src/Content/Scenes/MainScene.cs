using Shoalkin.Engine.Graphics;
using Shoalkin.Engine.Interface;

namespace Shoalkin.Content;

/// <summary>The open sea, where the game is played.</summary>
public static class MainScene
{
    public static void Build(Scene scene)
    {
        BuildRules();
        DistanceFieldWarmUp.PrepareNow<GameWindow>();
        BuildPlace();
        PlayerBody.AddSpawner();
        FamilyLife.AddSpawner();
        FoodKinds.AddSpawner();
        FoodKinds.AddMeatSpawner();
        var enemies = EnemySquads.AddSpawner();
        new SceneObject("Blow signs").Add<BlowSigns>();
        Coins.AddSpawner();
        Quests.AddSpawner();
        new SceneObject("Known caves").Add(new KnownCaves { Refuge = QuietSpot.Add(), Enemies = enemies });
    }

    /// <summary>What makes a game of the place: tests of the rules do without the reef.</summary>
    public static void BuildRules()
    {
        CoreObjects.Build();

        var context = new SceneObject("Scene");
        context.Add<SceneContext>();
        context.Add<MainSceneInstaller>();
        Effects.AddPool();
    }

    /// <summary>Begins in the background with what takes long, for a player who is on the way here.</summary>
    public static void Prepare()
    {
        GarbageCollection.PutOff();
        BackgroundThreads.Hurry();
        PrepareAtLeisure();
    }

    /// <summary>The same for a player who may come here later.</summary>
    public static void PrepareAtLeisure()
    {
        ReefPlan.Make();
        Cast.Prepare().Forget();
    }

    /// <summary>The reef with all that belongs to it, before anybody plays there.</summary>
    public static void BuildPlace()
    {
        var reef = new SceneObject("Reef");
        reef.Add<SceneSwitchGraphicTag>();

        // The longest part of the way into the game.
        BackgroundThreads.Hurry();
        var plan = ReefPlan.Make().Result;
        Waters.Build(reef.Transform);
        Ground.Build(reef.Transform, plan.Field, plan.Layers, plan.Cover, plan.Tint);
        var stone = new Material { Texture = Sandstone.Cliff, IsTextureProjected = true, IsCutAway = true, TextureScale = new Vector2(0.1f), Color = Sandstone.Tint };
        Rocks.Build(reef.Transform, plan.Blocks, stone);
        Colonnade.Build(reef.Transform, plan.Ruin);
        Gardens.Build(reef.Transform, plan.Plants, plan.Copies);
        SeaBeams.Build(reef.Transform, plan.Field);
        Vents.Build(reef.Transform, plan.Field);
        plan.SmallLife.Build(reef.Transform);
        BakeNavigation(reef);
        Border.Build(reef.Transform);
        Markers.Build(plan.Field);
        MapPainter.PaintSoon(MapPicture.Texture);
    }

    private static void BakeNavigation(SceneObject reef) => reef.Add(new NavSurface
    {
        Layers = Layers.Solid,
        Settings = new NavSettings
        {
            AgentRadius = 0.9f,
            // Creatures swim up to three metres above the ground.
            AgentHeight = 4,
            // Low stones are no obstacles to them.
            StepHeight = 1,
            MaxSlope = 42,
            // Fine enough for the ways into the caves.
            CellSize = GroundShape.CellSize / 2,
            // Leaves out the tops of rocks and what lies behind the border.
            SmallestIsland = 60_000,
        },
    }).SceneObject.Add<NavMeshBaker>().Bake();
}
