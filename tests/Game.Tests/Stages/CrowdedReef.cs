/*
 * Loads the main scene under the given seed, tops up its habitats, fixes the squad limits and
 * steps the game until the first spawning is complete, then hands the spawner to the caller.
 */
using Shoalkin.Content;

namespace Shoalkin.Game.Tests;

/// <summary>The real game with many more squads than it has, all of them in the world at once.</summary>
internal static class CrowdedReef
{
    public const int SquadCount = 50;

    public static EnemySpawner Start(int seed, int squads = SquadCount)
    {
        // Must precede AddHabitat, which draws its places from the same dice.
        Dice.Seed(seed);
        GameScenes.Register();
        Scenes.Active = Scenes.Load(GameScenes.Main);
        for (int i = HabitatArea.Instances.Count; i < squads + 8; i++)
        {
            AddHabitat();
        }
        var spawner = Scenes.FindFirst<EnemySpawner>()!;
        spawner.squadCountMin = squads;
        spawner.squadCountMax = new IntPBI(squads, squads);
        NpcManager.Required.graphicConfig.graphicRange = 1000;
        while (!spawner.InitialSpawnCompleted)
        {
            Loop.Step(1 / 60f);
        }
        return spawner;
    }

    private static void AddHabitat()
    {
        var place = new Vector3(Dice.Float(-200, 200), 0, Dice.Float(-200, 200));
        // The drawn point is only a start: the habitat stands on the nearest navigable ground
        // within 200.
        Navigation.FindNearest(place, 200, out var ground);
        var habitat = new SceneObject("Habitat") { Transform = { Position = ground.Position, LocalScale = new Vector3(30, 1, 30) } };
        habitat.Add<NPCPatrolZone>();
        habitat.Add<HabitatArea>();
    }
}
