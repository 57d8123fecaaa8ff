using System.Linq;

namespace Shoalkin.Content;

/// <summary>The skeleton of a four-legged body: a spine as all animals have it, and the limbs that hang on it.</summary>
internal sealed class BeastBones : Bones
{
    private readonly LimbBones[] limbs;
    private readonly int ribs;
    private readonly float ribsReach;

    /// <summary>The bones of a limb follow each other.</summary>
    private readonly record struct LimbBones(int Parent, int Left, int Right, float[] Joints);

    public BeastBones(BeastKind kind, Hull hull, Tube[] tubes) : base(kind, hull)
    {
        var (chest, body) = (Joints[IndexOf("Chest")], Joints[IndexOf("Body")]);
        ribs = Add("Ribs", IndexOf("Body"), (chest + body) / 2, Quaternion.Identity);
        ribsReach = (chest.Z - body.Z) * 0.85f;
        limbs = new LimbBones[tubes.Length];
        for (int i = 0; i < tubes.Length; i++)
        {
            var (limb, tube) = (kind.Limbs[i], tubes[i]);
            int parent = IndexOf(limb.Parent);
            int left = limb.IsPaired ? Grow(limb, tube, parent, "Left", new Vector3(-1, 1, 1)) : -1;
            int right = Grow(limb, tube, parent, limb.IsPaired ? "Right" : "", Vector3.One);
            limbs[i] = new LimbBones(parent, left, right, [.. tube.Knots.Where((_, knot) => limb.Knots[knot].Joint is not null)]);
        }
    }

    /// <summary>The soles, each with the bone that moves it.</summary>
    public (int Bone, Vector3 Place)[] Feet
    {
        get
        {
            string[] toes = ["LeftForeToes", "RightForeToes", "LeftHindToes", "RightHindToes"];
            return Array.ConvertAll(toes, name => (IndexOf(name), Joints[IndexOf(name)] with { Y = 0 }));
        }
    }

    /// <summary>Gives the ribs their share in what no limb moves: they widen with each breath.</summary>
    public BoneWeights WithRibs(BoneWeights trunk, Vector3 place)
    {
        float away = (place.Z - Joints[ribs].Z) / ribsReach;
        if (trunk.Weights.Z + trunk.Weights.W > 0 || away * away >= 1) { return trunk; }
        float share = 0.8f * (1 - (away * away)) * (1 - (away * away));
        return trunk with { Bone2 = (byte)ribs, Weights = (trunk.Weights * (1 - share)) + new Vector4(0, 0, share, 0) };
    }

    /// <summary>How much of what lies here a limb's own bones move: nothing at its root, soon all.</summary>
    public float ShareOf(int limb, float along)
    {
        float[] joints = limbs[limb].Joints;
        if (joints.Length == 0) { return 0; }
        float next = joints.Length > 1 ? joints[1] : 1;
        return Smooth.Step(joints[0] - ((next - joints[0]) * 0.15f), joints[0] + ((next - joints[0]) * 0.6f), along);
    }

    /// <summary>The bones that move a place along a limb.</summary>
    /// <param name="trunk">Those that would if it belonged to the trunk.</param>
    public BoneWeights Of(int limb, bool isLeft, float along, BoneWeights trunk, float share)
    {
        var (parent, left, right, joints) = limbs[limb];
        if (joints.Length == 0) { return Only(parent); }
        int first = isLeft ? left : right;
        int next = 1;
        while (next + 1 < joints.Length && along > (joints[next] + joints[next + 1]) / 2) { next++; }
        float bent = 0;
        if (joints.Length > 1)
        {
            float reach = 0.4f * MathF.Min(joints[next] - joints[next - 1], (next + 1 < joints.Length ? joints[next + 1] : 1) - joints[next]);
            bent = Smooth.Step(joints[next] - reach, joints[next] + reach, along);
        }
        return new BoneWeights(
            trunk.Bone0,
            trunk.Bone1,
            (byte)(first + next - 1),
            (byte)(first + (joints.Length > 1 ? next : 0)),
            new Vector4(trunk.Weights.X * (1 - share), trunk.Weights.Y * (1 - share), share * (1 - bent), share * bent));
    }

    private int Grow(BeastLimb limb, Tube tube, int parent, string side, Vector3 mirror)
    {
        int first = -1;
        for (int i = 0; i < limb.Knots.Length; i++)
        {
            if (limb.Knots[i].Joint is not { } joint) { continue; }
            parent = Add(side + joint, parent, tube.LineAt(tube.Knots[i]) * mirror, Quaternion.Identity);
            if (first < 0) { first = parent; }
        }
        return first;
    }
}
