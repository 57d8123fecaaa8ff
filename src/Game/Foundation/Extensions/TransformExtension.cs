public static class TransformExtension
{
    /// <summary>Follows a path of names, separated by slashes, from child to child.</summary>
    public static Transform? FindByPath(this Transform sourceTransform, string path)
    {
        Transform? found = sourceTransform;
        foreach (string name in path.Split('/'))
        {
            found = found.FindChild(name);
            if (found is null) { break; }
        }
        return found;
    }

    /// <summary>Each child, followed by all below it.</summary>
    /// <param name="root">Not among the results.</param>
    /// <param name="skipDisabled">Leaves out what is switched off, with all below it.</param>
    public static IEnumerable<Transform> IterateAllChildren(this Transform root, bool skipDisabled = false)
    {
        foreach (var child in root.Children)
        {
            if (skipDisabled && !child.SceneObject.IsActiveSelf) { continue; }
            yield return child;
            foreach (var descendant in child.IterateAllChildren(skipDisabled))
            {
                yield return descendant;
            }
        }
    }

    /// <summary>Each child, followed by all below it.</summary>
    /// <param name="root">Not among the results.</param>
    /// <param name="skipChildrenCallback">Leaves out what is below a transform; asked once the transform was handed out.</param>
    public static IEnumerable<Transform> IterateAllChildrenVertically(this Transform root, Func<Transform, bool>? skipChildrenCallback = null)
    {
        foreach (var child in root.Children)
        {
            yield return child;
            if (skipChildrenCallback?.Invoke(child) == true) { continue; }
            foreach (var descendant in child.IterateAllChildrenVertically(skipChildrenCallback))
            {
                yield return descendant;
            }
        }
    }

    /// <summary>All children, then all of their children, and so on.</summary>
    /// <param name="root">Not among the results.</param>
    /// <param name="skipChildrenPredicate">Leaves out what is below a transform; asked once the transform was handed out.</param>
    public static IEnumerable<Transform> IterateAllChildrenHorizontally(this Transform root, Func<Transform, bool>? skipChildrenPredicate = null)
    {
        var parents = new Queue<Transform>([root]);
        while (parents.TryDequeue(out var parent))
        {
            foreach (var child in parent.Children)
            {
                yield return child;
                if (skipChildrenPredicate?.Invoke(child) != true) { parents.Enqueue(child); }
            }
        }
    }

    /// <summary>The names from the topmost ancestor down, separated by backslashes: for messages to developers.</summary>
    public static string GetFullPath(this Transform transform) =>
        transform.Parent is null ? transform.Name : $@"{transform.Parent.GetFullPath()}\{transform.Name}";
}
