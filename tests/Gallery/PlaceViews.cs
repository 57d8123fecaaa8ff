using System.Diagnostics;
using Shoalkin.Content;

namespace Shoalkin.Gallery;

/// <summary>The main scene as a swimmer sees it, and the forest as a wolf does, from places all over them.</summary>
internal static class PlaceViews
{
    /// <summary>Who swims before the eye there. Figures are taken without them.</summary>
    private static readonly Dictionary<string, Postcards.Guest[]> guests = new()
    {
        ["kelp"] = [new(Heroes.Garibaldi, new(-0.5f, -0.3f, 3.3f), 222), new(Heroes.Garibaldi, new(0.55f, -0.75f, 3.7f), 235, Scale: 0.55f), new(Heroes.Garibaldi, new(-0.2f, -1.05f, 2.9f), 218, Scale: 0.5f)],
    };

    public static void AddTo(Dictionary<string, Action<Scene>> scenes)
    {
        foreach (var (name, view) in Viewpoint.Forest)
        {
            scenes.Add($"forest-{name}", _ => Build(view, ForestScene.BuildPlace));
        }
        scenes.Add("forest-map", _ =>
        {
            Load(ForestScene.BuildPlace);
            var air = Scenes.FindFirst<Atmosphere>()!;
            (air.FogStart, air.FogEnd) = (800, 2000);
            LookDown(new Vector3(0, 290, -40), 82);
        });
        foreach (var (name, view) in Viewpoint.Reef)
        {
            scenes.Add($"place-{name}", _ =>
            {
                var eye = Build(view);
                foreach (var guest in guests.GetValueOrDefault(name, [])) { guest.Enter(eye); }
            });
        }
        scenes.Add("place-map", _ => BuildMap());
    }

    public static void Build(string name) => Build(Viewpoint.Reef[name]);

    /// <returns>The eye. It is not the main camera before the scene wakes.</returns>
    private static Transform Build(Viewpoint view, Action? build = null)
    {
        Load(build ?? MainScene.BuildPlace);
        var eye = AddCamera().Transform;
        view.Show(eye);
        return eye;
    }

    /// <summary>All of it from high above, through water as clear as air.</summary>
    private static void BuildMap()
    {
        Load(MainScene.BuildPlace);
        var sea = Scenes.FindFirst<Atmosphere>()!;
        // Only the water's own component changes its colours.
        foreach (var component in sea.SceneObject.Components) { component.Enabled = component == sea; }
        (sea.SurfaceHeight, sea.HalfLightDepth, sea.FogStart, sea.FogEnd, sea.Caustics) = (600, 10000, 800, 2000, 0);
        LookDown(new Vector3(0, 480, -60), 83);
    }

    private static void Load(Action build)
    {
        // As most players have it.
        Screen.AntiAliasing = 2;
        long start = Stopwatch.GetTimestamp();
        var work = Environment.CpuUsage.TotalTime;
        build();
        work = Environment.CpuUsage.TotalTime - work;
        Console.WriteLine($"built in {Stopwatch.GetElapsedTime(start).TotalMilliseconds:0} ms, {work.TotalMilliseconds:0} ms of work");
    }

    private static void LookDown(Vector3 place, float pitch)
    {
        var camera = AddCamera();
        camera.Transform.SetPose(place, Angles.FromEuler(pitch, 0));
        camera.Far = 2000;
    }

    private static Camera AddCamera()
    {
        new SceneObject("Meter").Add<Meter>();
        return new SceneObject("Camera").Add<Camera>();
    }
}
