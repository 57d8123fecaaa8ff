using System.Threading;

namespace Shoalkin.Engine;

/// <summary>A scene on its way: loading begins with the next frame.</summary>
public sealed class SceneLoad
{
    internal SceneLoad(string name) => Name = name;

    public string Name { get; }

    public bool IsDone { get; internal set; }

    public Scene? Scene { get; internal set; }

    /// <summary>Why the scene could not be built; it is not in the world then.</summary>
    public Exception? Fault { get; internal set; }
}

/// <summary>All loaded scenes. Any number may be loaded; one of them is active and takes in new objects.</summary>
public static class Scenes
{
    private static readonly Dictionary<string, Action<Scene>> builders = [];
    private static readonly Dictionary<string, Action> preparations = [];
    private static readonly List<Scene> loaded = [];
    private static readonly List<SceneLoad> requested = [];
    private static Scene? active;
    private static Scene? seen;

    /// <summary>Grows whenever somebody may have come into a loaded scene.</summary>
    [OutlivesWorld]
    private static int arrivals = 1;

    /// <summary>Told with the scene that was active before and the one that is now.</summary>
    public static event Action<Scene, Scene>? ActiveChanged;

    /// <summary>Raised when all objects of a scene exist and are wired up, and none has had a callback.</summary>
    public static event Action<Scene>? Built;

    public static IReadOnlyList<Scene> Loaded => loaded;

    public static Scene Active
    {
        get => active ??= Create("");
        set
        {
            if (active == value) { return; }
            var previous = Active;
            (active, seen) = (value, null);
            ActiveChanged?.Invoke(previous, value);
        }
    }

    /// <summary>The one whose eye, air and ears count: the active one, unless another is shown for a while.</summary>
    public static Scene Seen
    {
        get => seen is { IsLoaded: true } ? seen : Active;
        set => seen = value;
    }

    /// <summary>Where new objects without a parent go.</summary>
    internal static Scene Target => UnderConstruction ?? Active;

    internal static Scene? UnderConstruction { get; set; }

    /// <summary>Tells how a scene is built; loading it runs the builder.</summary>
    /// <param name="prepare">Begins in the background with what takes long and needs no scene.</param>
    public static void Register(string name, Action<Scene> builder, Action? prepare = null)
    {
        builders[name] = builder;
        if (prepare is not null) { preparations[name] = prepare; }
    }

    /// <summary>To be called as soon as it is known that the scene will be loaded, so that loading it is short.</summary>
    public static void Prepare(string name) => preparations.GetValueOrDefault(name)?.Invoke();

    public static IReadOnlyCollection<string> Names => builders.Keys;

    public static bool IsRegistered(string name) => builders.ContainsKey(name);

    /// <summary>An empty scene, loaded at once.</summary>
    public static Scene Create(string name)
    {
        var scene = new Scene(name) { IsLoaded = true };
        loaded.Add(scene);
        return scene;
    }

    public static Scene? Find(string name) => loaded.Find(scene => scene.Name == name);

    /// <summary>Adds a scene to the world at the start of the next frame. It does not become the active one by itself.</summary>
    public static SceneLoad LoadAsync(string name)
    {
        // A player who goes on at once has left no time for it before.
        Prepare(name);
        var load = new SceneLoad(name);
        requested.Add(load);
        return load;
    }

    /// <summary>Builds the scene, injects it, wakes it, all before returning.</summary>
    public static Scene Load(string name)
    {
        if (!builders.TryGetValue(name, out var builder)) { throw new ArgumentException($"There is no scene named \"{name}\"."); }

        using var turn = GameThread.Enter();
        var scene = new Scene(name);
        var outer = UnderConstruction;
        loaded.Add(scene);
        // The program's first scene is the active one while it is still being wired up.
        active ??= scene;
        using (Lifecycle.Build())
        {
            UnderConstruction = scene;
            try
            {
                builder(scene);
                SceneWiring.Wire(scene);
                Built?.Invoke(scene);
            }
            catch
            {
                // Still within the construction, so that nothing half-built ever wakes.
                Unload(scene);
                throw;
            }
            finally
            {
                UnderConstruction = outer;
            }
        }
        scene.IsLoaded = true;
        return scene;
    }

    public static void Unload(Scene scene)
    {
        while (scene.RootList.Count > 0)
        {
            scene.RootList[^1].SceneObject.DestroyNow();
        }
        loaded.Remove(scene);
        scene.IsLoaded = false;
        if (active == scene) { active = loaded.Count > 0 ? loaded[0] : null; }
    }

    /// <summary>The first component of a type in all loaded scenes, in hierarchy order.</summary>
    public static T? FindFirst<T>(bool inactive = false) where T : class
    {
        int now = arrivals;
        if (inactive && Missed<T>.At == now) { return null; }
        foreach (var scene in loaded)
        {
            foreach (var root in scene.RootList)
            {
                if (root.SceneObject.FindInChildren<T>(inactive) is { } found) { return found; }
            }
        }
        if (inactive) { Missed<T>.At = now; }
        return null;
    }

    public static void FindAll<T>(List<T> results, bool inactive = false) where T : class
    {
        foreach (var scene in loaded)
        {
            scene.FindAll(results, inactive);
        }
    }

    public static List<T> FindAll<T>(bool inactive = false) where T : class
    {
        var results = new List<T>();
        FindAll(results, inactive);
        return results;
    }

    /// <summary>A component has been added, or has come from another scene.</summary>
    internal static void CountArrival() => Interlocked.Increment(ref arrivals);

    internal static void FinishLoads()
    {
        if (requested.Count == 0) { return; }
        var loads = requested.ToArray();
        requested.Clear();
        foreach (var load in loads)
        {
            try
            {
                load.Scene = Load(load.Name);
            }
            catch (Exception exception)
            {
                load.Fault = exception;
                Log.Exception(exception, $"Loading scene \"{load.Name}\"");
            }
            load.IsDone = true;
        }
    }

    /// <summary>Many ask in every frame for somebody who is not there: they need not be looked for again before somebody has come.</summary>
    [OutlivesWorld]
    private static class Missed<T>
    {
        public static int At;
    }
}
