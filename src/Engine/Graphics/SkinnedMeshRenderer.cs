using Shoalkin.Engine.Animation;

namespace Shoalkin.Engine.Graphics;

/// <summary>Shows a mesh that bends with a skeleton.</summary>
public sealed class SkinnedMeshRenderer : MeshRenderer
{
    private Matrix4x4[] boneMatrices = [];

    public Skeleton? Skeleton { get; set; }

    /// <summary>What it stands on: places in the mesh at rest, each with the bone that moves it. The ground is dark below them.</summary>
    public (int Bone, Vector3 Place)[] Feet { get; set; } = [];

    /// <summary>
    /// For each bone the way from the mesh at rest to the mesh as posed; empty means at rest. An animator works its pose
    /// out when somebody looks here, so that bodies out of sight cost nothing.
    /// </summary>
    public Matrix4x4[] BoneMatrices
    {
        get
        {
            Animator?.Pose();
            Pose?.Invoke();
            return boneMatrices;
        }
        set => boneMatrices = value;
    }

    /// <summary>Brings the bones into place for whoever has no animator. Called when somebody looks, too.</summary>
    public Action? Pose { get; set; }

    internal Animator? Animator { get; set; }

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
        var bones = BoneMatrices;
        if (bones.Length == 0) { return baked; }

        for (int i = 0; i < source.BoneWeights.Length; i++)
        {
            var (bone0, bone1, bone2, bone3, weights) = source.BoneWeights[i];
            var matrix = (bones[bone0] * weights.X) + (bones[bone1] * weights.Y) + (bones[bone2] * weights.Z) + (bones[bone3] * weights.W);
            baked.Vertices[i] = Vector3.Transform(source.Vertices[i], matrix);
            if (baked.Normals.Length > 0) { baked.Normals[i] = Vector3.Normalize(Vector3.TransformNormal(source.Normals[i], matrix)); }
        }
        return baked;
    }
}
