/*
 * Loads the forest, adds habitats until there are at least twelve more than squads, sets both
 * squad limits to the wanted number and steps the game until that many have spawned.
 */
using Shoalkin.Content;

namespace Shoalkin.Game.Tests;

/// <summary>The real forest with many more squads than it has, all of them in the world at once.</summary>
internal static class CrowdedForest
{
    public static void Start(int squads)
    {
        Dice.Seed(1);
        GameScenes.Register();
        Scenes.Active = Scenes.Load(GameScenes.Forest);
        GuideManager_Legacy.Required.shownHints.Add(GuideManager_Legacy.Required.introductionHint);
        // The count is read once, before the first is added: 20 habitats and 30 squads make 22
        // more.
        for (int i = HabitatArea_Legacy.Instances.Count; i < squads + 12; i++) { AddHabitat(); }
        var spawner = Scenes.FindFirst<EnemySpawner_Legacy>()!;
        spawner.squadCountMin = spawner.squadCountMax = new IntPBI(squads, squads);
        NPCManager_Legacy.Required.GraphicRange = 1000;
        // Nothing else ends this loop, so the limits and habitats must be set before it.
        while (spawner.SpawnedSquads.Count < squads) { Loop.Step(1 / 60f); }
    }

    private static void AddHabitat()
    {
        var place = new Vector3(Dice.Float(-90, 90), 20, Dice.Float(-90, 90));
        Navigation.FindNearest(place, 200, out var ground);
        var habitat = new SceneObject("Habitat") { Transform = { Position = ground.Position, LocalScale = new Vector3(16, 6, 16) } };
        habitat.Add<NPCPatrolZone>();
        habitat.Add<HabitatArea_Legacy>();
    }
}
