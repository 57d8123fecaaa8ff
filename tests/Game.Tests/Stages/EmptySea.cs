/*
 * Loads the main scene, runs it for ten frames, then sets the spawner's limits to zero and
 * respawns.
 */
using Shoalkin.Content;

namespace Shoalkin.Game.Tests;

/// <summary>The real reef, in which no wild creature lives.</summary>
internal static class EmptySea
{
    public static void Enter()
    {
        GameScenes.Register();
        Scenes.Active = Scenes.Load(GameScenes.Main);
        for (int i = 0; i < 10; i++) { Loop.Step(1 / 60f); }
        var sea = Scenes.FindFirst<EnemySpawner>()!;
        (sea.squadCountMin, sea.squadCountMax, sea.minibossCountMax) = (0, new IntPBI(0, 0), new IntPBI(0, 0));
        // Comes after the limits, so that the new spawning goes by the zeros.
        sea.FullRespawnEditor();
    }
}
