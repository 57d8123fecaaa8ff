using Shoalkin.Engine.Graphics;

namespace Shoalkin.Content;

/// <summary>Shows the trees of the forest.</summary>
internal static class Woods
{
    public static void Show(Transform place, Tree tree, Matrix4x4[] copies)
    {
        var stand = new SceneObject(tree.Name, place);
        stand.Add(new ScatterRenderer { Mesh = tree.Wood, FarMesh = tree.FarWood, FarFrom = 26, Material = tree.Bark, Places = copies, VisibleRange = 200, HasShadow = false });
        stand.Add(new ScatterRenderer { Mesh = tree.Leaves, FarMesh = tree.FarLeaves, FarFrom = 32, Material = tree.Foliage, Places = copies, VisibleRange = 200, HasShadow = false });
    }
}
