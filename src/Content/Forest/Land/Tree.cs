using Shoalkin.Engine.Graphics;

namespace Shoalkin.Content;

/// <summary>One shape of tree: its wood and its leaves.</summary>
/// <param name="CrownReach">Half the width of the crown.</param>
/// <param name="CrownFoot">Height from which on there are leaves.</param>
internal sealed record Tree(string Name, Mesh Wood, Mesh Leaves, Material Bark, Material Foliage, float TrunkRadius, float CrownReach, float CrownFoot)
{
    /// <summary>Metres beyond which a tree is a picture of itself: there that has as many pixels as are seen.</summary>
    public const float PictureFrom = 24;

    /// <summary>As it is seen from far away.</summary>
    public TreePicture Picture { get; } = new(Name, Wood, Leaves, Bark, Foliage);
}
