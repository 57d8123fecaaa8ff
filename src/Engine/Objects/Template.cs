namespace Shoalkin.Engine;

/// <summary>
/// A way to make an object tree again and again. The builder function makes both the copies and
/// <see cref="Original"/>, a live but inactive object whose components can be asked questions.
/// </summary>
public sealed class Template(string name, Action<SceneObject> build)
{
    private static readonly Scene shelf = new("Templates");
    private static SceneObject? holder;
    private SceneObject? original;

    public string Name { get; } = name;

    public SceneObject Original
    {
        get
        {
            if (original.Exists()) { return original; }
            using (Lifecycle.Build())
            {
                if (!holder.Exists())
                {
                    holder = new SceneObject("Templates", active: false);
                    holder.MoveTo(shelf);
                }
                original = BuildBelow(holder.Transform);
            }
            return original;
        }
    }

    /// <summary>
    /// Makes a copy. <paramref name="prepare"/> sees the whole tree before any of its callbacks: the moment to inject.
    /// When this returns the creation callbacks have run and the start callbacks have not.
    /// </summary>
    public SceneObject Create(Transform? parent = null, Vector3? position = null, Quaternion? rotation = null, Action<SceneObject>? prepare = null)
    {
        using (Lifecycle.Build())
        {
            var copy = BuildBelow(parent);
            if (position is { } place) { copy.Transform.Position = place; }
            if (rotation is { } turn) { copy.Transform.Rotation = turn; }
            prepare?.Invoke(copy);
            return copy;
        }
    }

    /// <summary>Copies the tree that a template's component stands in and returns the component's twin.</summary>
    public static T Copy<T>(T component, Transform? parent = null, Vector3? position = null, Quaternion? rotation = null, Action<SceneObject>? prepare = null)
        where T : Component
    {
        var root = component.Transform;
        var path = new Stack<int>();
        while (root.SceneObject.Template is null)
        {
            path.Push(root.SiblingIndex);
            root = root.Parent ?? throw new ArgumentException($"{component} does not belong to a template.");
        }

        var twin = root.SceneObject.Template.Create(parent, position, rotation, prepare).Transform;
        foreach (int index in path)
        {
            twin = twin.Children[index];
        }
        return (T)twin.SceneObject.Components[component.SceneObject.ComponentList.IndexOf(component)];
    }

    private SceneObject BuildBelow(Transform? parent)
    {
        var root = new SceneObject(Name, parent) { Template = this };
        try
        {
            build(root);
        }
        catch
        {
            root.DestroyNow();
            throw;
        }
        return root;
    }
}
