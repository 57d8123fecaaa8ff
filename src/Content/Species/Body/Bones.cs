/*
 * Builds the resting skeleton of a body and works out which bones pull a place on its skin, and
 * how strongly. The constructor adds the spine from its root outwards, then jaw, eyes, limbs, arms
 * and wings. Add turns each place in the mesh into a pose relative to its parent, which must
 * already be there. The mesh builders then ask At, OfArm and LimbOf for bones; these rely on the
 * borders, on the names and on the order of adding. EyeSocket gives the eye's bones and its mesh
 * the same position.
 */
using Shoalkin.Engine.Animation;

namespace Shoalkin.Content;

/// <summary>The skeleton of one body, and which of its bones move what.</summary>
internal class Bones
{
    private static readonly string[] sides = ["Left", "Right"];
    private static readonly string[] limbs = ["Fin", "Foot"];

    /// <summary>
    /// This list, joints and turns share one index. A bone holds its pose relative to its parent,
    /// while the other two keep place and rotation in the mesh's space, which Add needs for the
    /// children.
    /// </summary>
    private readonly List<Bone> bones = [];
    private readonly List<Vector3> joints = [];
    private readonly List<Quaternion> turns = [];
    /// <summary>
    /// The bone of each vertebra, from head to tail. It differs from the order in bones, which
    /// starts at the root.
    /// </summary>
    private readonly int[] spine;
    private Skeleton? skeleton;
    /// <summary>
    /// The z at which vertebra i hands over to vertebra i + 1, falling from head to tail. With five
    /// vertebrae and the root at 2, these are the joints of 0, 1, 3 and 4; the root's own joint is
    /// no border.
    /// </summary>
    private readonly float[] borders;
    private readonly float halfWidth;
    private readonly bool hasWings;
    /// <summary>
    /// Index of the first arm's root bone. The crown is directly before it, and the arms follow one
    /// after another with Joints bones each.
    /// </summary>
    private int firstArm;

    /// <summary>Where each joint is while the body rests.</summary>
    public IReadOnlyList<Vector3> Joints => joints;

    public Bones(Species species, Hull hull)
    {
        var gait = species.Gait;
        spine = new int[gait.Spine.Length];
        borders = new float[gait.Spine.Length - 1];
        // gait.Root must name a joint of gait.Spine: a miss gives -1, and indexing with it throws.
        int root = Array.FindIndex(gait.Spine, joint => joint.Name == gait.Root);
        // The root comes first and so becomes bone 0, which the shell and the flippers count on.
        // The spine then grows to the tail and after that to the head, so that each parent exists
        // before its child.
        for (int i = root; i < spine.Length; i++) { AddVertebra(i, i == root ? -1 : spine[i - 1]); }
        for (int i = root - 1; i >= 0; i--) { AddVertebra(i, spine[i + 1]); }

        void AddVertebra(int index, int parent)
        {
            var (name, at) = gait.Spine[index];
            var place = hull.RingAt(hull.Along(at)).Middle;
            spine[index] = Add(name, parent, place, Quaternion.Identity);
            // A vertebra moves what lies beyond its joint, seen from the root.
            if (index != root) { borders[index < root ? index : index - 1] = place.Z; }
        }

        Head = spine[0];
        // The corner of the mouth is on the side of the head; with x set to 0 the jaw swings about
        // the middle.
        var hinge = hull.Place(hull.CornerOfMouth, Hull.Lip);
        Jaw = Add("Jaw", Head, hinge with { X = 0 }, Quaternion.Identity);
        foreach (string side in sides)
        {
            var eye = EyeSocket.Of(species, hull, side == "Left");
            // Eye and lid share place and rotation but have a bone each, so that the lid can roll
            // while the eye stays. EyeBuilder finds them by these names.
            Add(side + "Eye", Head, eye.Middle, eye.Rotation);
            Add(side + "Lid", Head, eye.Middle, eye.Rotation);
        }

        int limb = 0;
        foreach (var fin in species.Fins)
        {
            // Pairs beyond gait.Limbs get no bone. That number must not exceed the names in limbs.
            if (!fin.IsPaired || limb == gait.Limbs) { continue; }
            foreach (string side in sides)
            {
                // The joint is at the middle of the fin's root, and hangs on the vertebra that
                // moves the trunk there.
                var place = hull.Place(hull.Along((fin.From + fin.To) / 2), (fin.Around.First + fin.Around.Last) / 2);
                if (side == "Left") { place.X = -place.X; }
                Add(side + limbs[limb], spine[VertebraAt(place.Z)], place, Quaternion.Identity);
            }
            limb++;
        }

        if (species.Arms is not null) { AddArms(species, hull); }

        hasWings = gait.HasWings;
        if (hasWings)
        {
            foreach (var section in species.Body) { halfWidth = MathF.Max(halfWidth, section.Width * species.Length / 100); }
            foreach (string side in sides)
            {
                float x = side == "Left" ? -halfWidth : halfWidth;
                // joints[0] is the root's place. The tip must be added right after its wing,
                // because WithWing takes the next index for it.
                int wing = Add(side + "Wing", spine[root], new Vector3(x * 0.28f, joints[0].Y, joints[0].Z), Quaternion.Identity);
                Add(side + "WingTip", wing, new Vector3(x * 0.62f, joints[0].Y, joints[0].Z), Quaternion.Identity);
            }
        }
    }

    /// <summary>
    /// Made at the first read and kept, so a subclass should have added its bones by then.
    /// </summary>
    public Skeleton Skeleton => skeleton ??= new Skeleton(bones);

    public int Head { get; }

    /// <summary>
    /// Bone indices are stored as bytes in the weights, which limits a skeleton to 256 bones.
    /// </summary>
    public int Jaw { get; }

    /// <summary>The bone of a pair of fins, the foremost being 0; -1 for a pair without bones.</summary>
    public int LimbOf(int pair, bool isLeft) => pair >= limbs.Length ? -1 : IndexOf((isLeft ? sides[0] : sides[1]) + limbs[pair]);

    public int IndexOf(string name) => bones.FindIndex(bone => bone.Name == name);

    public static BoneWeights Only(int bone) => new((byte)bone, 0, 0, 0, Vector4.UnitX);

    /// <summary>The second bone's share is so much.</summary>
    public static BoneWeights Between(int first, int second, float share) => new((byte)first, (byte)second, 0, 0, new Vector4(1 - share, share, 0, 0));

    /// <summary>The bones that move what belongs to the trunk.</summary>
    public BoneWeights At(Vector3 place)
    {
        // Blends the two vertebrae at the nearest border. With borders at 0.3, 0.1 and -0.1, a z
        // of 0.12 belongs to vertebra 1 but is nearest to the border at 0.1, so vertebrae 1 and 2
        // share it.
        int index = VertebraAt(place.Z);
        // The skin is drawn along by the next vertebra from half of the way to it.
        bool isAhead = index > 0 && (index == borders.Length || borders[index - 1] - place.Z < place.Z - borders[index]);
        int border = isAhead ? index - 1 : index;
        // Below half of the smaller gap, so that neighbouring blends never overlap: gaps of 0.2
        // give 0.096 to each side. At the ends of the spine the missing neighbour counts as
        // endlessly far.
        float reach = 0.48f * MathF.Min(
            border == 0 ? float.MaxValue : borders[border - 1] - borders[border],
            border + 1 == borders.Length ? float.MaxValue : borders[border] - borders[border + 1]);
        // The edges are given in reverse because z falls towards the tail: the rear vertebra's
        // share grows from +reach to -reach.
        var trunk = Between(spine[border], spine[border + 1], Smooth.Step(reach, -reach, place.Z - borders[border]));
        return hasWings ? WithWing(trunk, place) : trunk;
    }

    /// <summary>The bones that move a place so far along an arm. All roots are held by the crown.</summary>
    public BoneWeights OfArm(int arm, float way)
    {
        // Counts from the middle of one bone to the middle of the next. A way of 0.5 gives 2, the
        // middle of the third bone; 0.4 gives 1.5, the joint between the second and third. At the
        // root it is -0.5, where the crown takes part; at the tip both indices name the last bone,
        // so the weights still add up to 1.
        float joint = (way * Arms.Joints) - 0.5f;
        int before = (int)MathF.Floor(joint);
        int first = before < 0 ? firstArm - 1 : firstArm + (arm * Arms.Joints) + before;
        int second = firstArm + (arm * Arms.Joints) + Math.Min(before + 1, Arms.Joints - 1);
        return Between(first, second, Smooth.Step(0, 1, joint - before));
    }

    /// <summary>Gives the jaw a share in what other bones move.</summary>
    public BoneWeights WithJaw(BoneWeights trunk, float share) =>
        trunk with { Bone3 = (byte)Jaw, Weights = (trunk.Weights * (1 - share)) + new Vector4(0, 0, 0, share) };

    private BoneWeights WithWing(BoneWeights trunk, Vector3 place)
    {
        // Up to a tenth of the half width the trunk keeps its weights. From 0.46 on the wing's two
        // bones take over wholly, and from 0.82 on the tip alone. Only the heavier trunk bone is
        // kept, which leaves the fourth slot free for WithJaw.
        float aside = MathF.Abs(place.X) / halfWidth;
        float wing = Smooth.Step(0.1f, 0.46f, aside);
        if (wing <= 0) { return trunk; }
        float tip = Smooth.Step(0.42f, 0.82f, aside);
        int first = IndexOf(place.X < 0 ? "LeftWing" : "RightWing");
        return new BoneWeights(
            trunk.Weights.X >= trunk.Weights.Y ? trunk.Bone0 : trunk.Bone1,
            (byte)first,
            (byte)(first + 1),
            0,
            new Vector4(1 - wing, wing * (1 - tip), wing * tip, 0));
    }

    private int VertebraAt(float z)
    {
        // Relies on the borders falling. A place exactly on a border counts to the vertebra in
        // front of it.
        int index = 0;
        while (index < borders.Length && z < borders[index]) { index++; }
        return index;
    }

    private void AddArms(Species species, Hull hull)
    {
        int crown = Add(Arms.Crown, Head, hull.RingAt(hull.Along(species.Arms!.At)).Middle, Quaternion.Identity);
        // Has to be read right after the crown is added and before any arm, since OfArm finds the
        // crown at firstArm - 1.
        firstArm = bones.Count;
        for (int arm = 0; arm < Arms.Count; arm++)
        {
            var tentacle = new Tentacle(species, hull, arm);
            int parent = crown;
            for (int joint = 0; joint < Arms.Joints; joint++)
            {
                float way = joint / (float)Arms.Joints;
                // Each bone starts at its joint but takes its rotation from the middle of its
                // stretch: the first at way 0 is turned as the arm is at 0.1.
                parent = Add(Arms.NameOf(arm, joint), parent, tentacle.MiddleAt(way), tentacle.RotationAt(way + (0.5f / Arms.Joints)));
            }
        }
    }

    /// <param name="place">In the space of the mesh, as the rotation is.</param>
    protected int Add(string name, int parent, Vector3 place, Quaternion rotation)
    {
        // Undoes the parent's rotation for both the offset and the turn. Below an unturned parent
        // at z 0.1, a child at z -0.1 simply gets an offset of -0.2.
        var (from, turn) = parent < 0 ? (Vector3.Zero, Quaternion.Identity) : (joints[parent], Quaternion.Inverse(turns[parent]));
        bones.Add(new Bone(name, parent, new BonePose(Vector3.Transform(place - from, turn), turn * rotation, Vector3.One)));
        joints.Add(place);
        turns.Add(rotation);
        return bones.Count - 1;
    }
}

/// <summary>Where an eye sits: it looks along its own z axis, its top is y.</summary>
internal readonly record struct EyeSocket(Vector3 Middle, Quaternion Rotation, float Radius)
{
    public static EyeSocket Of(Species species, Hull hull, bool isLeft)
    {
        var eyes = species.Eyes;
        float along = hull.Along(eyes.At);
        float radius = eyes.Size * species.Length / 100;
        var outwards = hull.Normal(along, eyes.Around);
        // A Bulge of 0.75 puts the eye's centre on the skin; 1 moves it out by a quarter of its
        // radius, and less sinks it in.
        var middle = hull.Place(along, eyes.Around) + (outwards * (radius * (eyes.Bulge - 0.75f)));

        // An Ahead of 0 looks to the side, 90 straight forward.
        var (ahead, aside) = MathF.SinCos(eyes.Ahead * Angles.ToRadians);
        // Wherever they sit, eyes look to the horizon.
        var sight = Vector3.Normalize((Vector3.Normalize(new Vector3(outwards.X, outwards.Y * 0.35f, 0)) * aside) + (Vector3.UnitZ * ahead));
        // Mirrored before the axes are built, because a rotation cannot hold a reflection.
        if (isLeft) { (middle.X, sight.X) = (-middle.X, -sight.X); }
        var right = Vector3.Normalize(Vector3.Cross(Vector3.UnitY, sight));
        var top = Vector3.Cross(sight, right);
        var axes = new Matrix4x4(right.X, right.Y, right.Z, 0, top.X, top.Y, top.Z, 0, sight.X, sight.Y, sight.Z, 0, 0, 0, 0, 1);
        return new EyeSocket(middle, Quaternion.CreateFromRotationMatrix(axes), radius);
    }
}
