using Shoalkin.Content;

namespace Shoalkin.Game.Tests;

/// <summary>The forest's game with the player's wolf in it, on ground of any shape instead of the woods.</summary>
internal static class Clearing
{
    /// <summary>Metres between neighbouring heights.</summary>
    private const float Cell = 0.5f;

    public static Player_Legacy Wolf => PlayerSpawner_Legacy.Player!;

    /// <summary>Begins the game. The wolf stands in the middle of the world and looks north.</summary>
    /// <param name="height">Of the ground at a place.</param>
    /// <param name="fill">Adds what the test is about.</param>
    /// <param name="side">Length and width of the place.</param>
    public static Player_Legacy Start(Func<float, float, float>? height = null, Action? fill = null, float side = 60)
    {
        Scenes.Register(GameScenes.Forest, _ => Build(height ?? (static (_, _) => 0), fill, side));
        Scenes.Active = Scenes.Load(GameScenes.Forest);
        SkipIntroduction();
        while (!PlayerSpawner_Legacy.IsPlayerSpawned) { Loop.Step(1 / 60f); }
        // Time would stand still at each new level until somebody has chosen.
        TalentManager_Legacy.Required.lastTalentChooseLevel = int.MaxValue;
        return Wolf;
    }

    /// <summary>Whoever has just loaded the forest has read what a newcomer is told.</summary>
    public static void SkipIntroduction()
    {
        GuideManager_Legacy.Required.shownHints.Add(GuideManager_Legacy.Required.introductionHint);
        GuideManager_Legacy.Required.shownHints.Add(FirstFights.Lesson);
        // Nor does the game wait after the first drink until it is explained.
        GuideManager_Legacy.Required.shownEffectInfos.Add("Freshness");
    }

    /// <param name="middle">Of the surface.</param>
    /// <param name="size">Length, depth and width.</param>
    /// <param name="isSwamp">Nobody drinks there.</param>
    public static Water AddPond(Vector3 middle, Vector3 size, bool isSwamp = false)
    {
        var pond = new SceneObject("Pond") { Layer = Layers.Water, Transform = { Position = middle } };
        pond.Add(new BoxCollider { Size = size, Center = new Vector3(0, -size.Y / 2, 0), IsTrigger = true });
        return pond.Add(new Water { IsSwamp = isSwamp });
    }

    private static void Build(Func<float, float, float> height, Action? fill, float side)
    {
        ForestScene.BuildRules();
        int points = (int)(side / Cell) + 1;
        var field = new HeightField(points, points, Cell);
        for (int i = 0; i < field.Heights.Length; i++)
        {
            field.Heights[i] = height((i % points * Cell) - (side / 2), (i / points * Cell) - (side / 2));
        }
        var ground = new SceneObject("Ground") { Layer = Layers.Ground, Tag = Tags.Ground, Transform = { Position = new Vector3(-side / 2, 0, -side / 2) } };
        ground.Add(new Terrain { Field = field });
        new SceneObject("Bounds") { Transform = { LocalScale = new Vector3(side) } }.Add<SpawnBounds>();

        var burrow = new SceneObject("Burrow") { Transform = { Position = new Vector3(0, 50, 0) } };
        burrow.Add(new Cave { PlayerSpawnPoint = burrow.AddChild("Way out").Add<PlayerSpawnPoint>() });
        ForestPlayer.AddSpawner();
        fill?.Invoke();
    }
}
