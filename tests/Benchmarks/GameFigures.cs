/*
 * Times the whole game, both stepped without a window and drawn in one. Each public method resets
 * the class state and sets the game up for itself, so none needs another to have run. MeasureWorld
 * and MeasureCrowd enter the game thread and step through Figures.Frames; MeasurePicture and
 * MeasureMenu hand Host a set-up callback with a component that takes time stamps, and read these
 * after Run has returned. Within MeasureWorld the order matters: its median frame is what
 * MeasureCreatures subtracts.
 */
using System.Diagnostics;
using System.Linq;
using Shoalkin.Content;
using Shoalkin.Desktop;
using Shoalkin.Game.Tests;

namespace Shoalkin.Benchmarks;

/// <summary>What the real game costs, from its start on.</summary>
internal static class GameFigures
{
    public static void MeasureWorld(string dataFolder)
    {
        ClassState.Reset();
        Application.Data = new DataFolder(dataFolder);
        using var turn = GameThread.Enter();
        // Taken after the reset and the choice of the data folder, so the figure covers
        // registering, loading and the steps until the session is ready.
        long start = Stopwatch.GetTimestamp();
        GameScenes.Register();
        Scenes.Active = Scenes.Load(GameScenes.Main);
        var session = ProjectContext.Container!.Resolve<GameSessionCoordinator>();
        // Steps are taken as fast as they go, so this counts the work of starting and not the
        // sixtieths of a second that are simulated.
        while (!session.IsReady)
        {
            Loop.Step(1 / 60f);
        }
        Figures.Print("start to ready", Stopwatch.GetElapsedTime(start).TotalMilliseconds, "ms");

        // Of 2000 sorted times, index 1000 is the median and index 1980 leaves only 19 slower ones
        // above it. Grazing happens before the clock of each frame starts.
        var (times, bytes) = Figures.Frames(2000, Graze());
        Figures.Print("one simulated frame of the main scene, median", times[1000], "ms");
        Figures.Print("one simulated frame of the main scene, 99th percentile", times[1980], "ms");
        Figures.Print("allocated in a steady frame of the main scene", bytes, "bytes");
        MeasureCreatures(times[1000]);
        MeasureSaving();
    }

    /// <summary>With fifty squads in the world at once.</summary>
    public static void MeasureCrowd(string dataFolder)
    {
        ClassState.Reset();
        Application.Data = new DataFolder(dataFolder);
        using var turn = GameThread.Enter();
        CrowdedReef.Start();
        var (times, bytes) = Figures.Frames(2000);
        Figures.Print($"one simulated frame with {CrowdedReef.SquadCount} squads in the world, median", times[1000], "ms");
        Figures.Print($"one simulated frame with {CrowdedReef.SquadCount} squads in the world, 99th percentile", times[1980], "ms");
        Figures.Print($"allocated in a steady frame with {CrowdedReef.SquadCount} squads in the world", bytes, "bytes");
    }

    /// <summary>Somebody who is always hungry and swims from meal to meal.</summary>
    private static Action Graze()
    {
        // The container must already hold the model, so this can be called only once the game is
        // set up.
        var root = ProjectContext.Container!.Resolve<RootModel>();
        var somebody = new SimplePlayer(root);
        PlayerManager.Instance.deadpool = true;
        return () =>
        {
            // Put back to half before each frame, whatever the last one ate or used up: with a
            // maximum of 100 it is 50 again, so hunger neither ends nor grows over thousands of
            // frames.
            root.player.satiety.CurSatiety = root.player.satiety.maxSatiety / 2;
            somebody.Act();
        };
    }

    /// <summary>Lets many more creatures swim through the reef than there ever are.</summary>
    private static void MeasureCreatures(double frameWithout)
    {
        const int count = 240;
        var creatures = new Npc[count];
        for (int i = 0; i < count; i++)
        {
            // Going round the list mixes the kinds as evenly as the count allows.
            creatures[i] = Newcomer.Add(Cast.Wild[i % Cast.Wild.Count].Id, AnyPlace());
            creatures[i].NavAgent.SetDestination(AnyPlace(), asyncPathCalculation: true, samplePosition: true);
        }
        var (times, bytes) = Figures.Frames(600);
        // The difference of two medians, shared out and turned from milliseconds into
        // microseconds: 5 ms with the creatures and 2 ms without give 3 / 240 * 1000 = 12.5 us.
        Figures.Print("one creature for a frame", (times[300] - frameWithout) / count * 1000, "us");
        Figures.Print($"allocated in a steady frame with {count} creatures", bytes, "bytes");
        // They have to go before MeasureSaving, which runs next in the same world.
        foreach (var creature in creatures)
        {
            creature.Despawn(withDestroy: true);
        }

        static Vector3 AnyPlace() => new(Dice.Float(-150, 150), 0, Dice.Float(-150, 150));
    }

    private static void MeasureSaving()
    {
        var saves = SaveManager.Instance;
        var model = ProjectContext.Container!.Resolve<RootModel>();
        // One call makes a batch, and with the ten batches for warming up the game is saved 41
        // times. The loading below reads what the last of them wrote.
        Figures.Print("saving the game", Figures.Microseconds(_ => saves.SaveToLocal(), 1) / 1000, "ms");
        Figures.Print("loading the game", Figures.Microseconds(_ =>
        {
            saves.LoadFromLocal();
            saves.ApplyJsonToModel(Application.Data.ReadText($"{saves.rootModelSaveFileName}.json"), model);
        }, 1) / 1000, "ms");
        // Adds up the bytes of whatever the data folder lists under the two save names, so it must
        // come after a save.
        long size = Application.Data.List(saves.managersSaveFileName).Concat(Application.Data.List(saves.rootModelSaveFileName)).Sum(name => Application.Data.Read(name).LongLength);
        Figures.Print("size of a saved game", size, "bytes");
    }

    /// <summary>Opens the window and draws the game in it.</summary>
    public static void MeasurePicture(string dataFolder)
    {
        ClassState.Reset();
        var meter = new FrameMeter();
        Action? graze = null;
        long start = Stopwatch.GetTimestamp();
        // The number of frames must stay well above the 130 that FrameMeter passes over; with an
        // empty list the median below would fail.
        new Host(Options.Parse(["--frames", "330", "--data", dataFolder])).Run(() =>
        {
            GameScenes.Register();
            Scenes.Active = Scenes.Load(GameScenes.Main);
            new SceneObject("meter").Add(meter);
            Loop.FrameBegins += () =>
            {
                // Nothing is done until the player is there. Then one act is made and kept, since
                // each call of Graze would make another SimplePlayer.
                if (PlayerSpawner.IsPlayerSpawned) { (graze ??= Graze())(); }
            };
        });
        var times = meter.Milliseconds;
        Figures.Print("window open to the first frame of play", Stopwatch.GetElapsedTime(start, meter.FirstFrame).TotalMilliseconds, "ms");
        times.Sort();
        Figures.Print("drawn frame at 1280 x 720, median", times[times.Count / 2], "ms");
    }

    /// <summary>Opens the program as a player does, stays in the menu for three seconds and goes to the sea.</summary>
    public static void MeasureMenu(string dataFolder)
    {
        ClassState.Reset();
        var visitor = new Visitor();
        long start = Stopwatch.GetTimestamp();
        // The visitor quits by itself when it has seen the sea. The frames must suffice for that,
        // as a stamp that is not reached stays zero and spoils its figure.
        new Host(Options.Parse(["--frames", "2000", "--data", dataFolder])).Run(() =>
        {
            GameScenes.Register();
            Scenes.Active = Scenes.Load(GameScenes.First);
            new SceneObject("visitor").Add(visitor);
        });
        var times = visitor.MenuFrames;
        Figures.Print("window open to the menu", Stopwatch.GetElapsedTime(start, visitor.Arrival).TotalMilliseconds, "ms");
        Figures.Print("longest frame in the menu", times.Max(), "ms");
        times.Sort();
        Figures.Print("drawn frame of the menu at 1280 x 720, median", times[times.Count / 2], "ms");
        Figures.Print("from the menu to the sea", Stopwatch.GetElapsedTime(visitor.Departure, visitor.End).TotalMilliseconds, "ms");
    }

    /// <summary>
    /// Goes through the visit in three steps, each told by which stamps are still zero: waiting for
    /// the menu, staying in it, waiting for the sea. It has to update in the menu as well as in the
    /// sea.
    /// </summary>
    private sealed class Visitor : Component
    {
        private long last;

        public long Arrival { get; private set; }

        public long Departure { get; private set; }

        public long End { get; private set; }

        public List<double> MenuFrames { get; } = [];

        protected override void OnUpdate()
        {
            long now = Stopwatch.GetTimestamp();
            if (Arrival == 0 && MenuWindow.Instance is { IsOpened: true }) { Arrival = now; }
            else if (Arrival != 0 && Departure == 0)
            {
                // The time since the previous update, so the first entry is the frame after the
                // one that saw the menu open. Noted before the check of the three seconds, so the
                // last frame of the stay counts too.
                MenuFrames.Add(Stopwatch.GetElapsedTime(last, now).TotalMilliseconds);
                if (Stopwatch.GetElapsedTime(Arrival, now).TotalSeconds > 3)
                {
                    // Once this is set the branch is closed, so Play is called only once.
                    Departure = now;
                    MenuWindow.Instance.Play();
                }
            }
            else if (Departure != 0 && PlayerSpawner.IsPlayerSpawned && GameWindow.Instance.IsOpened)
            {
                // The second time the picture of the first frame is on the screen.
                if (End != 0) { Application.Quit(); }
                // Set on the first pass without quitting, and moved on by the second, which quits.
                // The figure thus ends one update after the player and the window were first
                // there.
                End = now;
            }
            last = now;
        }
    }

    /// <summary>
    /// Measures from update to update, so a time holds the drawing in between and not just the
    /// game's own step.
    /// </summary>
    private sealed class FrameMeter : Component
    {
        private long last;

        public long FirstFrame { get; private set; }

        public List<double> Milliseconds { get; } = [];

        protected override void OnUpdate()
        {
            long now = Stopwatch.GetTimestamp();
            if (FirstFrame == 0) { FirstFrame = now; }
            // It begins in a cave, and what is seen for the first time is uploaded first.
            if (Time.Frame > 130) { Milliseconds.Add(Stopwatch.GetElapsedTime(last, now).TotalMilliseconds); }
            last = now;
        }
    }
}
