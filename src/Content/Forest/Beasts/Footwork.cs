using Shoalkin.Engine.Animation;

namespace Shoalkin.Content;

/// <summary>Where a foot is.</summary>
/// <param name="Offset">From its place on the ground when the animal just stands: outwards, up, ahead. In metres.</param>
/// <param name="Heel">Degrees by which the foot stands up on its toes; less than 0 lays it on the ground.</param>
/// <param name="Toes">Degrees by which the toes hang down.</param>
internal readonly record struct Foot(Vector3 Offset, float Heel = 0, float Toes = 0);

/// <summary>Bends the legs of a body so that each foot comes to its place, wherever the trunk is.</summary>
internal sealed class Footwork
{
    /// <summary>The order in which all feet are told.</summary>
    public const int LeftFore = 0, RightFore = 1, LeftHind = 2, RightHind = 3;

    private readonly Leg[] legs;
    private readonly Vector3 root;

    private sealed record Leg(string Parent, string[] Bones, Vector3[] Joints, Vector3 ParentJoint, int Side);

    public Footwork(BeastBones bones)
    {
        root = JointOf("Body");
        legs = [Make("Left", "Fore", "Chest"), Make("Right", "Fore", "Chest"), Make("Left", "Hind", "Hips"), Make("Right", "Hind", "Hips")];

        Vector3 JointOf(string bone) => bones.Joints[bones.IndexOf(bone)];
        Leg Make(string side, string pair, string parent)
        {
            string[] names = [side + pair, $"{side}{pair}Shin", $"{side}{pair}Foot", $"{side}{pair}Toes"];
            return new Leg(parent, names, Array.ConvertAll(names, JointOf), JointOf(parent), side == "Left" ? -1 : 1);
        }
    }

    /// <summary>Metres from the hip to the ground.</summary>
    public float LegLength => legs[LeftHind].Joints[0].Y;

    /// <summary>Metres from the hind feet to the forefeet.</summary>
    public float Spread => legs[LeftFore].Joints[3].Z - legs[LeftHind].Joints[3].Z;

    /// <summary>Metres from the middle of the body to a hind foot.</summary>
    public float HalfTrack => legs[RightHind].Joints[3].X;

    /// <param name="share">How much of the bend the legs really get.</param>
    public void Stand(Pose pose, int index, in Foot foot, float share = 1)
    {
        var leg = legs[index];
        var (hip, knee, ankle, toes) = (leg.Joints[0], leg.Joints[1], leg.Joints[2], leg.Joints[3]);
        var (place, turn) = FrameOf(pose, leg);

        var (sin, cos) = MathF.SinCos(foot.Heel * Angles.ToRadians);
        var instep = toes - ankle;
        instep = new Vector3(instep.X, (instep.Y * cos) - (instep.Z * sin), (instep.Y * sin) + (instep.Z * cos));
        var goal = toes + (foot.Offset * new Vector3(leg.Side, 1, 1)) - instep;
        var way = Vector3.Transform(goal - place, Quaternion.Inverse(turn)) - (hip - leg.ParentJoint);

        var (thigh, shin) = (knee - hip, ankle - knee);
        var (upper, lower) = (Length(thigh), Length(shin));
        float aside = way.X - thigh.X - shin.X;
        float reach = Math.Clamp(new Vector3(aside, way.Y, way.Z).Length(), MathF.Abs(upper - lower) + (0.03f * upper), (upper + lower) * 0.998f);
        float roll = MathF.Asin(Math.Clamp(aside / reach, -0.9f, 0.9f)) * Angles.ToDegrees;

        // Knees go on bending the way they are bent already.
        float bend = MathF.Acos(Math.Clamp(((upper * upper) + (reach * reach) - (lower * lower)) / (2 * upper * reach), -1, 1));
        float direction = Angle(way);
        float first = direction + (MathF.CopySign(bend, Angles.Delta(Angle(thigh + shin) * Angles.ToDegrees, Angle(thigh) * Angles.ToDegrees)));
        var fromKnee = new Vector3(0, (MathF.Cos(direction) * reach) - (MathF.Cos(first) * upper), (MathF.Sin(direction) * reach) - (MathF.Sin(first) * upper));
        float thighTurn = Angles.Delta(Angle(thigh) * Angles.ToDegrees, first * Angles.ToDegrees);
        float shinTurn = Angles.Delta(Angle(shin) * Angles.ToDegrees, Angle(fromKnee) * Angles.ToDegrees);
        float trunkTurn = -MathF.Asin(Math.Clamp(Vector3.Transform(Vector3.UnitZ, turn).Y, -1, 1)) * Angles.ToDegrees;

        pose.Turn(leg.Bones[0]) += new Vector3(thighTurn, 0, roll) * share;
        pose.Turn(leg.Bones[1]).X += (shinTurn - thighTurn) * share;
        pose.Turn(leg.Bones[2]).X += Angles.Delta(0, foot.Heel - trunkTurn - shinTurn) * share;
        pose.Turn(leg.Bones[3]).X += (foot.Toes - foot.Heel) * share;
    }

    /// <summary>Where the part of the trunk is that a leg hangs on.</summary>
    private (Vector3 Place, Quaternion Turn) FrameOf(Pose pose, Leg leg)
    {
        var trunk = Angles.FromEuler(pose.Turn("Body"));
        var place = root + pose.Move("Body") + Vector3.Transform(leg.ParentJoint - root + pose.Move(leg.Parent), trunk);
        return (place, trunk * Angles.FromEuler(pose.Turn(leg.Parent)));
    }

    // Legs bend in the plane of the body's length; their angles grow the way in which pitch turns.
    private static float Angle(Vector3 way) => MathF.Atan2(way.Z, way.Y);

    private static float Length(Vector3 way) => new Vector2(way.Y, way.Z).Length();
}
