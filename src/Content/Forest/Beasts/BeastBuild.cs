using Shoalkin.Engine.Animation;

namespace Shoalkin.Content;

/// <summary>What movements have to know of a body.</summary>
internal sealed class BeastBuild
{
    public BeastBuild(BeastKind kind, BeastBones bones, Hull hull)
    {
        (Height, Manner, Skeleton) = (kind.Height, kind.Manner, bones.Skeleton);
        Lid = kind.Eyes.Lid + 48;
        Footwork = new Footwork(bones);
        var ring = hull.RingAt(hull.Along(kind.Gait.Spine[3].At));
        Belly = ring.Bottom / kind.Height;
        Fall = (ring.Middle.Y - ring.Width) / kind.Height;
        Reach = FindGround(bones, hull);
    }

    /// <summary>Metres.</summary>
    public float Height { get; }

    public Manner Manner { get; }

    public Skeleton Skeleton { get; }

    public Footwork Footwork { get; }

    /// <summary>Degrees that a lid turns to close an eye.</summary>
    public float Lid { get; }

    /// <summary>How high the belly is above the ground, as a share of the height.</summary>
    public float Belly { get; }

    /// <summary>How far the middle comes down when it falls on its side.</summary>
    public float Fall { get; }

    /// <summary>How far the spine has to go down until the mouth is on the ground, see <see cref="TurnsOf"/>.</summary>
    public float Reach { get; }

    private float FindGround(BeastBones bones, Hull hull)
    {
        var mouth = hull.Place(hull.FrontOfMouth, 0.8f) with { X = 0 };
        var (body, chest, neck, head) = (bones.Joints[bones.IndexOf("Body")], bones.Joints[bones.IndexOf("Chest")], bones.Joints[bones.IndexOf("Neck")], bones.Joints[bones.IndexOf("Head")]);
        float degrees = 0;
        while (degrees < 110 && HeightAt(degrees) > 0.04f * Height) { degrees++; }
        return degrees;

        float HeightAt(float down)
        {
            var (up, pitch, first, second, third) = TurnsOf(down);
            var place = Turn(head, mouth - head, third);
            place = Turn(neck, place - neck, second);
            place = Turn(chest, place - chest, first);
            return Turn(body, place - body, pitch).Y + (up * Height);
        }

        static Vector3 Turn(Vector3 joint, Vector3 way, float pitch) => joint + Vector3.Transform(way, Angles.FromEuler(pitch, 0));
    }

    /// <summary>What each part does to bring the mouth down: forelegs give way, and the head goes on looking ahead a little.</summary>
    public static (float Up, float Body, float Chest, float Neck, float Head) TurnsOf(float down) =>
        (-0.0017f * down, 0.14f * down, 0.16f * down, 0.66f * down, -0.12f * down);
}
