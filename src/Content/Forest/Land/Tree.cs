using Shoalkin.Engine.Graphics;

namespace Shoalkin.Content;

/// <summary>One shape of tree: its wood and its leaves, as they are nearby and far off.</summary>
/// <param name="CrownReach">Half the width of the crown.</param>
/// <param name="CrownFoot">Height from which on there are leaves.</param>
internal sealed record Tree(string Name, Mesh Wood, Mesh FarWood, Mesh Leaves, Mesh FarLeaves, Material Bark, Material Foliage, float TrunkRadius, float CrownReach, float CrownFoot);
