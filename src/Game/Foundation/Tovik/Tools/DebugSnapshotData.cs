namespace Tovik.Tools;

/// <summary>Where somebody is who looks at a snapshot.</summary>
public sealed class DebugSnapshotData
{
    public string openedFilePath = "";

    /// <summary>The places among their siblings, from the top of the scene down to the selected object.</summary>
    public List<int> selectedGOHierarchyPath = [];

    public string selectedGOName = "";

    public List<TreeNode<DebugSnapshot.HierarchyNode>>? rootNodes;
}
