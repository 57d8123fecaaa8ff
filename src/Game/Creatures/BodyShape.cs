using Shoalkin.Engine.Graphics;

/// <summary>An animal's body taken for an ellipsoid, by which two of them are kept apart.</summary>
public readonly struct BodyShape
{
    /// <summary>Farther from the eye nobody sees whether bodies touch, metres.</summary>
    public const float Sight = 25;

    /// <summary>How quickly a body comes out of another.</summary>
    public const float PushRate = 16;

    /// <summary>The tips of fins are nothing to bump into.</summary>
    private static readonly Vector3 fullness = new(0.95f, 0.9f, 0.95f);

    /// <summary>Of the water that stays between two bodies half is this one's, metres.</summary>
    private const float berth = 0.07f;

    /// <summary>Metres.</summary>
    private const float leastAside = 0.03f;

    private readonly Vector3 center, side, up, ahead;

    /// <summary>At its place, however far it darts ahead from there.</summary>
    public BodyShape(MeshRenderer body) : this(body, body.Transform.ToWorld(body.LocalBounds.Center) - Lunge.OffsetOf(body)) { }

    private BodyShape(MeshRenderer body, Vector3 center)
    {
        var half = (body.LocalBounds.Extents * body.Transform.Scale * fullness) + new Vector3(berth);
        var rotation = body.Transform.Rotation;
        this.center = center;
        side = Vector3.Transform(Vector3.UnitX, rotation) * half.X;
        up = Vector3.Transform(Vector3.UnitY, rotation) * half.Y;
        ahead = Vector3.Transform(Vector3.UnitZ, rotation) * half.Z;
        Mass = half.X * half.Y * half.Z;
    }

    private float Mass { get; }

    /// <summary>Where one sees it: whoever strikes draws back and darts ahead, and the dead lie where they are.</summary>
    public static BodyShape AsSeen(MeshRenderer body) =>
        new(body, body.Transform.ToWorld(body is SkinnedMeshRenderer alive ? Lunge.MiddleOf(alive) : body.LocalBounds.Center));

    /// <summary>How much of the way out falls to this body: the heavier one moves less.</summary>
    public float ShareAgainst(in BodyShape other) => other.Mass / (Mass + other.Mass);

    /// <summary>The way on which this body soon comes out of another, or none if they are apart.</summary>
    public Vector3 WayOutOf(in BodyShape other)
    {
        var way = WayFrom(other);
        var outward = Weigh(way, other, way);
        // 0 in the middle, 1 where they touch.
        float place = MathF.Sqrt(Vector3.Dot(outward, way));
        return place < 1 ? outward * (place * (1 - place) / outward.LengthSquared()) : Vector3.Zero;
    }

    /// <summary>Metres that this body can go straight ahead until it touches another: below 0 if it does, endless if that is not in the way.</summary>
    public float FindGap(in BodyShape other)
    {
        var (way, forward) = (WayFrom(other), ahead.Normalized());
        var outward = Weigh(forward, other, way);
        float square = Vector3.Dot(outward, forward), half = Vector3.Dot(outward, way), outside = Vector3.Dot(Weigh(way, other, way), way) - 1;
        float root = (half * half) - (square * outside);
        return root < 0 || (half > 0 && outside > 0) ? float.PositiveInfinity : (-half - MathF.Sqrt(root)) / square;
    }

    /// <summary>A little aside, the lighter one to its right: whoever is straight ahead of another comes out at its side and not at its nose.</summary>
    private Vector3 WayFrom(in BodyShape other) =>
        center - other.center + (side.Normalized() * (Mass < other.Mass ? leastAside : -leastAside));

    /// <summary>
    /// Where the middle of this body cannot be for another one is an ellipsoid as well, near enough, whose matrix is the sum of
    /// theirs. This is a vector times its inverse.
    /// </summary>
    /// <param name="vector">Any.</param>
    /// <param name="other">The other body.</param>
    /// <param name="way">From its middle to that of this one, where the sum fits best.</param>
    private Vector3 Weigh(Vector3 vector, in BodyShape other, Vector3 way)
    {
        float ratio = other.ReachTo(way) / ReachTo(way);
        var (own, others) = (1 + ratio, 1 + (1 / ratio));
        var x = (Row(side.X, up.X, ahead.X) * own) + (other.Row(other.side.X, other.up.X, other.ahead.X) * others);
        var y = (Row(side.Y, up.Y, ahead.Y) * own) + (other.Row(other.side.Y, other.up.Y, other.ahead.Y) * others);
        var z = (Row(side.Z, up.Z, ahead.Z) * own) + (other.Row(other.side.Z, other.up.Z, other.ahead.Z) * others);
        var yz = Vector3.Cross(y, z);
        return ((yz * vector.X) + (Vector3.Cross(z, x) * vector.Y) + (Vector3.Cross(x, y) * vector.Z)) / Vector3.Dot(x, yz);
    }

    private Vector3 Row(float x, float y, float z) => (side * x) + (up * y) + (ahead * z);

    /// <summary>From its middle to the plane that touches it from a direction, as a share of that.</summary>
    private float ReachTo(Vector3 direction) =>
        new Vector3(Vector3.Dot(side, direction), Vector3.Dot(up, direction), Vector3.Dot(ahead, direction)).Length();
}
