using Shoalkin.Engine.Animation;

namespace Shoalkin.Engine.Graphics;

/// <summary>Shows a mesh that bends with a skeleton.</summary>
public sealed class SkinnedMeshRenderer : MeshRenderer
{
    public Skeleton? Skeleton { get; set; }

    /// <summary>
    /// For each bone the way from the mesh at rest to the mesh as posed. The animator writes it; empty means at rest.
    /// </summary>
    public Matrix4x4[] BoneMatrices { get; set; } = [];
}
