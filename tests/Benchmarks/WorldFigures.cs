/*
 * Measures what simulating the game costs in time and memory, and what saving and loading take.
 * Each public method takes a turn on the game's thread through Begin, fills the world, and lets
 * PrintFrames step it and print the figures. MeasureReef then goes on in the same world: its
 * median is the baseline that MeasureCreatures subtracts, and MeasureSaving comes last.
 */
using System.Diagnostics;
using System.Linq;
using Shoalkin.Content;
using Shoalkin.Game.Tests;

namespace Shoalkin.Benchmarks;

/// <summary>What the real game costs without a picture of it.</summary>
internal static class WorldFigures
{
    public static void MeasureReef(string dataFolder)
    {
        using var turn = Begin(dataFolder);
        long start = Stopwatch.GetTimestamp();
        Scenes.Active = Scenes.Load(GameScenes.Main);
        AwaitStart();
        Figures.Print("start to ready", Stopwatch.GetElapsedTime(start).TotalMilliseconds, "ms");

        double median = PrintFrames("one simulated frame of the reef", Players.Graze());
        MeasureCreatures(median);
        MeasureSaving();
    }

    public static void MeasureForest(string dataFolder)
    {
        using var turn = Begin(dataFolder);
        Scenes.Active = Scenes.Load(GameScenes.Forest);
        // Counts the introduction as shown before the session starts. A newcomer would meet a card
        // first, and no act is passed below that would close it.
        GuideManager_Legacy.Required.shownHints.Add(GuideManager_Legacy.Required.introductionHint);
        AwaitStart();
        PrintFrames("one simulated frame of the forest");
    }

    /// <summary>With many more squads in the world than it ever has, all of them seen.</summary>
    public static void MeasureCrowds(string dataFolder)
    {
        foreach (int squads in (int[])[50, 500])
        {
            // Outside any turn: that of the round before ended with its block. Begin then sets the
            // data folder and registers the scenes anew.
            ClassState.Reset();
            using var turn = Begin(dataFolder);
            CrowdedReef.Start(seed: 1, squads);
            PlayerManager.Required.deadpool = true;
            PrintFrames($"one simulated frame with {squads} squads", Players.GoOn);
        }
        ClassState.Reset();
        using var forest = Begin(dataFolder);
        CrowdedForest.Start(50);
        PlayerManager_Legacy.Required.deadpool = true;
        PrintFrames("one simulated frame of the forest with 50 squads", Players.GoOn);
    }

    /// <summary>
    /// The caller holds the turn with a using, so that it ends with the measurement.
    /// </summary>
    private static GameThread.Turn Begin(string dataFolder)
    {
        Application.Data = new DataFolder(dataFolder);
        GameScenes.Register();
        return GameThread.Enter();
    }

    /// <summary>
    /// Steps the loop by a sixtieth of a second at a time and returns only when the session reports
    /// that it is ready.
    /// </summary>
    private static void AwaitStart()
    {
        var session = ProjectContext.Container!.Resolve<GameSessionCoordinator>();
        while (!session.IsReady) { Loop.Step(1 / 60f); }
    }

    /// <returns>The median in milliseconds.</returns>
    private static double PrintFrames(string name, Action? act = null)
    {
        // The fixed indexes need the times in ascending order: of 2000, number 1000 is the middle
        // and 1980 is 0.99 * 2000. Whoever changes the count must change them too.
        var (times, bytes) = Figures.Frames(2000, act);
        Figures.Print($"{name}, median", times[1000], "ms");
        Figures.Print($"{name}, 99th percentile", times[1980], "ms");
        Figures.Print($"{name}, allocated", bytes, "bytes");
        return times[1000];
    }

    /// <summary>Lets many more creatures swim through the reef than there ever are.</summary>
    private static void MeasureCreatures(double frameWithout)
    {
        const int Count = 240;
        var creatures = new Npc[Count];
        for (int i = 0; i < Count; i++)
        {
            // The remainder goes through the wild kinds in turn, so that their numbers differ by
            // one at most.
            creatures[i] = Newcomer.Add(Cast.Wild[i % Cast.Wild.Count].Id, AnyPlace());
            creatures[i].NavAgent.SetDestination(AnyPlace(), asyncPathCalculation: true, samplePosition: true);
        }
        var (times, bytes) = Figures.Frames(600, Players.GoOn);
        // From milliseconds for all to microseconds for one: 10 ms with them and 4 ms without give
        // 6 / 240 * 1000 = 25 us.
        Figures.Print("one creature for a frame", (times[300] - frameWithout) / Count * 1000, "us");
        Figures.Print($"allocated in a steady frame with {Count} creatures", bytes, "bytes");
        // They go before MeasureSaving runs in the same world.
        foreach (var creature in creatures)
        {
            creature.Despawn(withDestroy: true);
        }

        static Vector3 AnyPlace() => new(Dice.Float(-150, 150), 0, Dice.Float(-150, 150));
    }

    private static void MeasureSaving()
    {
        var saves = SaveManager.Required;
        var model = ProjectContext.Container!.Resolve<RootModel>();
        // Saving comes first, so that there is something to load and to weigh below.
        Figures.Print("saving the game", Figures.Microseconds(_ => saves.SaveToLocal(), 1) / 1000, "ms");
        Figures.Print("loading the game", Figures.Microseconds(_ =>
        {
            saves.LoadFromLocal();
            saves.ApplyJsonToModel(Application.Data.ReadText($"{saves.rootModelSaveFileName}.json"), model);
        }, 1) / 1000, "ms");
        long size = Application.Data.List(saves.managersSaveFileName).Concat(Application.Data.List(saves.rootModelSaveFileName)).Sum(name => Application.Data.Read(name).LongLength);
        Figures.Print("size of a saved game", size, "bytes");
    }
}
