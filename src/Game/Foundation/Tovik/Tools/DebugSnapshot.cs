namespace Tovik.Tools;

/// <summary>Keeps what stood in the loaded scenes at one moment.</summary>
public static class DebugSnapshot
{
    /// <summary>One tree for each scene, with the scene itself at the top.</summary>
    public static List<TreeNode<HierarchyNode>> MakeSnapshot()
    {
        var scenes = new List<TreeNode<HierarchyNode>>();
        foreach (var scene in Scenes.Loaded)
        {
            var root = new TreeNode<HierarchyNode>(new HierarchyNode(0, scene.Name, "", 0));
            scenes.Add(root);
            AddAll(root, scene.Roots);
        }
        return scenes;
    }

    private static void AddAll(TreeNode<HierarchyNode> parent, IReadOnlyList<Transform> transforms)
    {
        for (int i = 0; i < transforms.Count; i++)
        {
            var node = new HierarchyNode(i, transforms[i].Name, DebugUtils.ToJson(transforms[i].SceneObject), parent.Data.depth + 1);
            AddAll(parent.AddChild(node), transforms[i].Children);
        }
    }

    /// <param name="siblingIndex">The object's place below its parent.</param>
    /// <param name="objectName">Of the object or the scene.</param>
    /// <param name="jsonData">What its components say.</param>
    /// <param name="depth">0 for a scene.</param>
    public sealed record HierarchyNode(int siblingIndex, string objectName, string jsonData, int depth)
    {
    }
}
