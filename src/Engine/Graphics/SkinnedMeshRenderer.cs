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

    /// <summary>A rigid copy of the mesh in its present pose. Whoever asks for it releases it.</summary>
    public Mesh Bake()
    {
        var source = Mesh ?? throw new InvalidOperationException($"{this} has no mesh.");
        var baked = new Mesh
        {
            Name = source.Name,
            Vertices = (Vector3[])source.Vertices.Clone(),
            Normals = (Vector3[])source.Normals.Clone(),
            TextureCoordinates = source.TextureCoordinates,
            Colors = source.Colors,
            Triangles = source.Triangles,
        };
        if (BoneMatrices.Length == 0) { return baked; }

        for (int i = 0; i < source.BoneWeights.Length; i++)
        {
            var (bone0, bone1, bone2, bone3, weights) = source.BoneWeights[i];
            var matrix = (BoneMatrices[bone0] * weights.X) + (BoneMatrices[bone1] * weights.Y)
                + (BoneMatrices[bone2] * weights.Z) + (BoneMatrices[bone3] * weights.W);
            baked.Vertices[i] = Vector3.Transform(source.Vertices[i], matrix);
            if (baked.Normals.Length > 0) { baked.Normals[i] = Vector3.Normalize(Vector3.TransformNormal(source.Normals[i], matrix)); }
        }
        return baked;
    }
}
