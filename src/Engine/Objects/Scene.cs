namespace Shoalkin.Engine;

/// <summary>A set of object trees that came together and stays until it is unloaded.</summary>
public sealed class Scene
{
    internal readonly List<Transform> RootList = [];

    internal Scene(string name) => Name = name;

    public string Name { get; }

    /// <summary>The builder has run and everything in the scene is awake.</summary>
    public bool IsLoaded { get; internal set; }

    public IReadOnlyList<Transform> Roots => RootList;

    /// <summary>Serves whatever comes to life in the scene, if the scene has one of its own.</summary>
    internal Container? Container { get; set; }

    /// <summary>Adds all components of a type in hierarchy order to the caller's list.</summary>
    public void FindAll<T>(List<T> results, bool inactive = false) where T : class
    {
        foreach (var root in RootList)
        {
            root.SceneObject.FindAllInChildren(results, inactive);
        }
    }

    public override string ToString() => Name;
}
