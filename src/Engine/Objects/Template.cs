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
