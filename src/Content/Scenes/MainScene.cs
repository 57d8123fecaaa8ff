using System.Threading.Tasks;
using Shoalkin.Engine.Graphics;

namespace Shoalkin.Content;

/// <summary>The open sea, where the game is played.</summary>
public static class MainScene
{
    public static void Build(Scene scene)
    {
        BuildRules();
        BuildPlace();
        PlayerBody.AddSpawner();
        FoodKinds.AddSpawner();
        FoodKinds.AddMeatSpawner();
    }

    /// <summary>What makes a game of the place: tests of the rules do without the reef.</summary>
    public static void BuildRules()
    {
        CoreObjects.Build();

        var context = new SceneObject("Scene");
        context.Add<SceneContext>();
        context.Add<MainSceneInstaller>();
    }

    /// <summary>The reef with all that belongs to it, before anybody plays there.</summary>
    public static void BuildPlace()
    {
        var reef = new SceneObject("Reef");
        reef.Add<SceneSwitchGraphicTag>();

        // Much can be made at the same time: this is the longest part of the program's start.
        var plants = Task.Run(PlantList.Make);
        Waters.Build(reef.Transform);
        var field = GroundShape.Make();
        var rock = new RockMass(field, [.. Landmarks.Stones(field), .. Caves.Stones(field), .. Vents.Stones(field), .. Overhangs.Stones(field), .. Boulders.Stones(field)]);
        Ground.Build(reef.Transform, field, rock);
        var stone = new Material { Texture = GroundPictures.Stone(), IsTextureProjected = true, TextureScale = new Vector2(0.22f) };
        var rocks = Rocks.Build(reef.Transform, rock, stone);
        Landmarks.BuildColumns(reef.Transform, field, stone);
        Gardens.Build(reef.Transform, plants.Result, rock, rocks);
        Caves.BuildBeams(reef.Transform, field);
        Vents.Build(reef.Transform, field);
        SmallLife.Build(reef.Transform, rock);
        BakeNavigation(reef);
        Border.Build(reef.Transform);
        Wanderers.Build(reef.Transform);
        Markers.Build(field);
    }

    private static void BakeNavigation(SceneObject reef) => reef.Add(new NavSurface
    {
        Layers = Layers.Solid,
        Settings = new NavSettings
        {
            AgentRadius = 0.9f,
            // Creatures swim up to three metres above the ground.
            AgentHeight = 4,
            MaxSlope = 42,
            // Fine enough for the ways into the caves.
            CellSize = GroundShape.CellSize / 2,
            // Leaves out the tops of rocks and what lies behind the border.
            SmallestIsland = 60_000,
        },
    }).Build();
}
