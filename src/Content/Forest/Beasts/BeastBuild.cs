using System.Linq;
using Shoalkin.Engine.Animation;

namespace Shoalkin.Content;

/// <summary>What movements have to know of a body.</summary>
internal sealed class BeastBuild
{
    private readonly BeastBones bones;
    private readonly (Vector3 Place, BoneWeights Bones)[] skin;

    /// <param name="mesh">Tells where the skin is; a coarse one will do.</param>
    public BeastBuild(BeastKind kind, BeastBones bones, Hull hull, Mesh mesh)
    {
        this.bones = bones;
        // Tails may trail.
        int tail = bones.IndexOf("Tail");
        skin = [.. mesh.Vertices.Select((place, i) => (place, mesh.BoneWeights[i])).Where(corner => corner.Item2.Bone2 < tail)];
        int end = bones.IndexOf("TailEnd");
        var hanging = end < 0 ? default : bones.Joints[tail] - bones.Joints[end];
        TailHang = end < 0 ? 58 : MathF.Atan2(hanging.Y, hanging.Z) * Angles.ToDegrees;
        (Height, Manner, Skeleton) = (kind.Height, kind.Manner, bones.Skeleton);
        Lid = kind.Eyes.Lid + 48;
        Newborn = kind.Newborn;
        Footwork = new Footwork(bones);
        var ring = hull.RingAt(hull.Along(kind.Gait.Spine[3].At));
        Belly = ring.Bottom / kind.Height;
        var (chest, hips) = (hull.RingAt(hull.Along(kind.Gait.Spine[2].At)), hull.RingAt(hull.Along(kind.Gait.Spine[4].At)));
        Waist = MathF.Atan((hips.Bottom - chest.Bottom) / (chest.Z - hips.Z)) * Angles.ToDegrees;
        Fall = (ring.Middle.Y - ring.Width) / kind.Height;
        var head = hull.RingAt(hull.Along(kind.Eyes.At));
        float neck = Vector3.Distance(head.Middle, bones.Joints[bones.IndexOf("Neck")]);
        Droop = MathF.Asin(Math.Clamp((ring.Width - head.Width) / neck, 0, 0.5f)) * Angles.ToDegrees;
        Neck = bones.Joints[bones.IndexOf("Head")] - bones.Joints[bones.IndexOf("Neck")];
        (Reach, MouthAhead, SipTurn) = FindGround(bones, hull);
    }

    /// <summary>Metres.</summary>
    public float Height { get; }

    public Manner Manner { get; }

    public Skeleton Skeleton { get; }

    public Footwork Footwork { get; }

    /// <summary>Degrees that a lid turns to close an eye.</summary>
    public float Lid { get; }

    public Newborn Newborn { get; }

    /// <summary>How high the belly is above the ground, as a share of the height.</summary>
    public float Belly { get; }

    /// <summary>Degrees by which the belly rises from the chest to the hips.</summary>
    public float Waist { get; }

    /// <summary>Degrees by which its tail hangs; a short one counts as a wolf's.</summary>
    public float TailHang { get; }

    /// <summary>How far the middle comes down when it falls on its side.</summary>
    public float Fall { get; }

    /// <summary>Degrees that the neck of a body on its side hangs down until the head is on the ground.</summary>
    public float Droop { get; }

    /// <summary>How far the spine has to go down until the mouth is on the ground, see <see cref="TurnsOf"/>.</summary>
    public float Reach { get; }

    /// <summary>How far before the body's middle its mouth comes to the ground, in metres.</summary>
    public float MouthAhead { get; }

    /// <summary>From the neck to the head, for one that stretches it by its full length.</summary>
    public Vector3 Neck { get; }

    /// <summary>Degrees by which body and neck of one that drinks rise to <see cref="BeastMovements.HighestSip"/>.</summary>
    public float SipTurn { get; }

    /// <summary>How deep a pose would sink into the ground, in metres.</summary>
    public float DepthOf(Pose pose)
    {
        var skeleton = bones.Skeleton;
        Span<Matrix4x4> matrices = stackalloc Matrix4x4[skeleton.Bones.Count];
        Span<Vector4> rows = stackalloc Vector4[matrices.Length];
        for (int i = 0; i < matrices.Length; i++)
        {
            var bone = skeleton.Bones[i];
            matrices[i] = Matrix4x4.CreateFromQuaternion(Angles.FromEuler(pose.Turn(bone.Name))) * Matrix4x4.CreateTranslation(bone.Rest.Position + pose.Move(bone.Name));
            if (bone.Parent >= 0) { matrices[i] *= matrices[bone.Parent]; }
            // All that is asked of a place is how high it comes to be.
            var way = new Vector3(matrices[i].M12, matrices[i].M22, matrices[i].M32);
            rows[i] = new Vector4(way, matrices[i].M42 - Vector3.Dot(way, bones.Joints[i]));
        }
        float lowest = 0;
        foreach (var (place, weights) in skin)
        {
            var point = new Vector4(place, 1);
            var heights = new Vector4(
                Vector4.Dot(rows[weights.Bone0], point),
                Vector4.Dot(rows[weights.Bone1], point),
                Vector4.Dot(rows[weights.Bone2], point),
                Vector4.Dot(rows[weights.Bone3], point));
            lowest = MathF.Min(lowest, Vector4.Dot(heights, weights.Weights));
        }
        return -lowest;
    }

    private (float Degrees, float Ahead, float SipTurn) FindGround(BeastBones bones, Hull hull)
    {
        var mouth = hull.Place(hull.FrontOfMouth, 0.8f) with { X = 0 };
        var (body, chest, neck, head) = (bones.Joints[bones.IndexOf("Body")], bones.Joints[bones.IndexOf("Chest")], bones.Joints[bones.IndexOf("Neck")], bones.Joints[bones.IndexOf("Head")]);
        float degrees = 0;
        while (degrees < 110 && MouthAt(degrees).Y > 0.04f * Height) { degrees++; }
        float sip = 0;
        while (sip < 80 && MouthAt(degrees, sip).Y < BeastMovements.HighestSip * Height) { sip++; }
        return (degrees, MouthAt(degrees).Z, sip);

        Vector3 MouthAt(float down, float raised = 0)
        {
            var (up, pitch, first, second, third, stretch) = TurnsOf(down);
            var place = Turn(head, mouth - head, third) + (Neck * stretch);
            place = Turn(neck, place - neck, second - (0.85f * raised));
            place = Turn(chest, place - chest, first);
            return Turn(body, place - body, pitch - (0.15f * raised)) + new Vector3(0, up * Height, 0);
        }

        static Vector3 Turn(Vector3 joint, Vector3 way, float pitch) => joint + Vector3.Transform(way, Angles.FromEuler(pitch, 0));
    }

    /// <summary>What each part does to bring the mouth down: the shoulders sink, the rump stays high, the neck stretches, and the head goes on looking ahead a little.</summary>
    public static (float Up, float Body, float Chest, float Neck, float Head, float Stretch) TurnsOf(float down) =>
        (-0.0014f * down, 0.15f * down, 0.08f * down, 0.72f * down, -0.34f * down, 0.005f * down);
}
