namespace Shoalkin.Engine.Animation;

/// <summary>A bone's place relative to its parent.</summary>
public record struct BonePose(Vector3 Position, Quaternion Rotation, Vector3 Scale)
{
    public static readonly BonePose Identity = new(Vector3.Zero, Quaternion.Identity, Vector3.One);
}

/// <summary>One bone at rest. Parents come before their children; the root's parent is -1.</summary>
public sealed record Bone(string Name, int Parent, BonePose Rest);

/// <summary>The bones of one kind of body, shared by all that have such a body.</summary>
[OutlivesWorld]
public sealed class Skeleton
{
    private readonly Dictionary<string, int> indices = [];

    public Skeleton(IReadOnlyList<Bone> bones)
    {
        Bones = bones;
        Rests = new BonePose[bones.Count];
        Parents = new int[bones.Count];
        FromMesh = new Matrix4x4[bones.Count];
        var toMesh = new Matrix4x4[bones.Count];
        for (int i = 0; i < bones.Count; i++)
        {
            indices.TryAdd(bones[i].Name, i);
            Rests[i] = bones[i].Rest;
            Parents[i] = bones[i].Parent;
            var (position, rotation, scale) = bones[i].Rest;
            toMesh[i] = Matrix4x4.CreateScale(scale) * Matrix4x4.CreateFromQuaternion(rotation) * Matrix4x4.CreateTranslation(position);
            if (bones[i].Parent >= 0) { toMesh[i] *= toMesh[bones[i].Parent]; }
            Matrix4x4.Invert(toMesh[i], out FromMesh[i]);
        }
    }

    public IReadOnlyList<Bone> Bones { get; }

    /// <summary>For each bone the way from the space of the mesh at rest into the bone's own.</summary>
    public Matrix4x4[] FromMesh { get; }

    // The bones' places and parents side by side, for posing.
    internal BonePose[] Rests { get; }
    internal int[] Parents { get; }

    public int IndexOf(string bone) => indices.GetValueOrDefault(bone, -1);
}
