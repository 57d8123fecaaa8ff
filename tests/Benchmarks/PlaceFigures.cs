/*
 * Draws a land from a row of viewpoints in a real window and prints time, processor work and
 * triangles for each picture or their means. Travel registers a scene with the land and a camera,
 * runs it in Host and hooks Tour.GoOn to the beginning of each frame. GoOn alone decides when to
 * warm up, to measure, to move on and to quit. Its lists get one entry a place, in the order of
 * the views, and are read after Run has returned.
 */
using System.Diagnostics;
using System.Linq;
using Shoalkin.Content;
using Shoalkin.Desktop;
using Shoalkin.Desktop.Drawing;
using Shoalkin.Engine.Graphics;
using Shoalkin.Gallery;

namespace Shoalkin.Benchmarks;

/// <summary>What a picture takes at 1280 x 720, from places all over the world.</summary>
internal static class PlaceFigures
{
    private const int FewCores = 4;

    public static void MeasureReef(string dataFolder) => Measure("the reef", Viewpoint.Reef, MainScene.BuildPlace, dataFolder);

    public static void MeasureForest(string dataFolder) => Measure("the forest", Viewpoint.Forest, ForestScene.BuildPlace, dataFolder);

    /// <summary>Six of the reef's places as a smaller machine draws them.</summary>
    public static void MeasureOnFewCores(string dataFolder)
    {
        if (Environment.ProcessorCount > FewCores)
        {
            // Starts the program again, held to processors 0 to 3. There the count is no more than
            // four, so the new process passes this check and measures instead of starting yet
            // another.
            Figures.RunAgain(["taskset", "--cpu-list", $"0-{FewCores - 1}"], "few-cores");
            return;
        }
        string[] some = ["garden", "cave", "anemones", "kelp", "canyon", "deep"];
        var tour = Travel(some.Select(name => Viewpoint.Reef[name]), MainScene.BuildPlace, dataFolder);
        Figures.Print($"a picture on {Environment.ProcessorCount} cores, mean of six places", tour.Times.Average(), "ms");
    }

    private static void Measure(string land, IReadOnlyDictionary<string, Viewpoint> views, Action build, string dataFolder)
    {
        var tour = Travel(views.Values, build, dataFolder);
        // Names and times belong together by index only, because Travel went through the values of
        // the same dictionary.
        foreach (var (i, name) in views.Keys.Index()) { Figures.Print($"a picture of {land}, {name}", tour.Times[i], "ms"); }
        Figures.Print($"a picture of {land}, mean of {views.Count} places", tour.Times.Average(), "ms");
        Figures.Print($"a picture of {land}, slowest of them", tour.Times.Max(), "ms");
        // Summed over threads, so it can exceed the time of a picture: four threads busy for 5 ms
        // each make 20 ms.
        Figures.Print($"work of the painting threads on it, mean of {views.Count} places", tour.Work.Average(), "ms");
        Figures.Print($"work of the game's thread on it, mean of {views.Count} places", tour.GameThread.Average(), "ms");
        Figures.Print($"triangles in it, mean of {views.Count} places", tour.Triangles.Average(), "");
    }

    private static Tour Travel(IEnumerable<Viewpoint> views, Action build, string dataFolder)
    {
        var tour = new Tour([.. views]);
        Scenes.Register("places", _ =>
        {
            build();
            tour.Eye = new SceneObject("Camera").Add<Camera>().Transform;
        });
        new Host(Options.Parse(["--frames", "1000000", "--data", dataFolder])).Run(() =>
        {
            Scenes.Active = Scenes.Load("places");
            // Hooked only after loading, which builds the scene and sets the Eye that GoOn moves.
            Loop.FrameBegins += tour.GoOn;
        });
        return tour;
    }

    /// <summary>Stays at each place for a while, at the first one until the code is fast.</summary>
    private sealed class Tour(Viewpoint[] views)
    {
        private readonly List<double> frames = [];
        /// <summary>
        /// Zero until the first place is shown, which GoOn takes as a stay without end.
        /// </summary>
        private long arrival;
        private long last;
        private TimeSpan workBefore;
        private TimeSpan gameThreadBefore;

        public Transform Eye { get; set; } = null!;

        /// <summary>Of the median picture at each place, in milliseconds.</summary>
        public List<double> Times { get; } = [];

        public List<double> Triangles { get; } = [];

        /// <summary>What the renderer's threads took for a picture, all together, in milliseconds. None with a card.</summary>
        public List<double> Work { get; } = [];

        public List<double> GameThread { get; } = [];

        /// <summary>
        /// The first call only shows the first place. After that a place is left after its warm-up
        /// and one second of measuring: 3 seconds for the first, 1.3 for the others. It must run on
        /// the game's thread, as Painters.GameThread reads the thread that asks.
        /// </summary>
        public void GoOn()
        {
            long now = Stopwatch.GetTimestamp();
            double stay = arrival == 0 ? double.MaxValue : Stopwatch.GetElapsedTime(arrival, now).TotalSeconds;
            double warmUp = Times.Count == 0 ? 2 : 0.3;
            if (stay > warmUp && frames.Count == 0) { (workBefore, gameThreadBefore) = (Painters.Work, Painters.GameThread); }
            if (stay > warmUp) { frames.Add(Stopwatch.GetElapsedTime(last, now).TotalMilliseconds); }
            last = now;
            if (stay < warmUp + 1) { return; }

            if (arrival != 0)
            {
                // The work is first read when the first time is noted, at the end of that frame,
                // so 61 times span the work of only 60 pictures. At least one keeps the division
                // valid.
                int pictures = Math.Max(frames.Count - 1, 1);
                Work.Add((Painters.Work - workBefore).TotalMilliseconds / pictures);
                GameThread.Add((Painters.GameThread - gameThreadBefore).TotalMilliseconds / pictures);
                frames.Sort();
                Times.Add(frames[frames.Count / 2]);
                Triangles.Add(WorldPicture.Triangles);
            }
            frames.Clear();
            arrival = now;
            // The number of finished places is also the index of the next one: none finished shows
            // view 0. Arrival is set before quitting, so a frame that still begins shortly after
            // returns early.
            if (Times.Count == views.Length) { Application.Quit(); }
            else { views[Times.Count].Show(Eye); }
        }
    }
}
