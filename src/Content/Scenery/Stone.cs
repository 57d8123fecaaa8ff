namespace Shoalkin.Content;

/// <summary>A solid thing, told by how far a place is from its surface: less than 0 inside.</summary>
internal abstract class Stone
{
    /// <summary>The box that it stands in.</summary>
    public abstract Bounds Bounds { get; }

    /// <summary>Of a ball around the middle of <see cref="Bounds"/> that holds all of it.</summary>
    public virtual float Radius => Bounds.Extents.Length();

    /// <summary>Metres around it within which it melts into its neighbours.</summary>
    public float Softness { get; protected init; } = 2.5f;

    /// <summary>The share of the weather's relief that it gets. All of it leaves nothing of a slim one's shape.</summary>
    public float Wear { get; init; } = 1;

    /// <summary>Takes away from the stones around instead of adding to them.</summary>
    public bool IsHollow { get; init; }

    public abstract float DistanceTo(Vector3 place);
}

/// <summary>An egg of any width, height and length, turned by any angle.</summary>
internal sealed class Boulder(Vector3 middle, Vector3 radii, float yaw = 0, float roll = 0) : Stone
{
    private readonly Quaternion toOwn = Quaternion.Inverse(Angles.FromEuler(0, yaw, roll));

    /// <summary>The ball that each face is a part of, with its radius as w.</summary>
    private readonly Vector4[] faces = [];

    /// <summary>Parts of it have broken off, and the sea has worn the faces and their edges round.</summary>
    public bool IsBroken
    {
        init
        {
            if (!value) { return; }
            faces = Break(middle, radii);
            Softness = 1.6f;
        }
    }

    /// <summary>Below this height it goes straight down into the ground: on its tip it would seem to hover.</summary>
    public float Base { get; init; } = float.MinValue;

    public override Bounds Bounds { get; } = new(middle, new Vector3(MathF.Max(radii.X, MathF.Max(radii.Y, radii.Z)) * 2));

    public override float Radius => Bounds.Extents.X;

    public override float DistanceTo(Vector3 place)
    {
        place.Y = MathF.Max(place.Y, Base);
        var own = Vector3.Transform(place - middle, toOwn) / radii;
        float share = own.Length();
        float slope = (own / radii).Length();
        float distance = slope < 1e-4f ? -MathF.Min(radii.X, MathF.Min(radii.Y, radii.Z)) : share * (share - 1) / slope;
        own *= radii;
        foreach (var face in faces) { distance = -Smooth.Min(-distance, face.W - Vector3.Distance(own, face.AsVector3()), 1.2f); }
        return distance;
    }

    /// <summary>Steep faces all around, and a slanting one on top. The same stone always breaks in the same way.</summary>
    private static Vector4[] Break(Vector3 middle, Vector3 radii)
    {
        const int Sides = 6;
        var random = new Random((int)((middle.X * 53) + (middle.Z * 97)));
        var faces = new Vector4[Sides + 1];
        for (int i = 0; i < faces.Length; i++)
        {
            float turn = (i + (random.NextSingle() * 0.7f)) * MathF.Tau / Sides;
            float rise = i == Sides ? 3 : (random.NextSingle() * 0.9f) - 0.15f;
            var way = Vector3.Normalize(new Vector3(MathF.Cos(turn), rise, MathF.Sin(turn)));
            // As far as the egg reaches that way, less what has broken off.
            float reach = (way * radii).Length() * (0.66f + (0.26f * random.NextSingle()));
            // A flat one would look sawn.
            float bend = 1.2f * MathF.Max(radii.X, radii.Z);
            faces[i] = new Vector4(way * (reach - bend), bend);
        }
        return faces;
    }
}

/// <summary>Balls along a line, melted into one: an arch, a spire, a tunnel.</summary>
/// <param name="balls">The middle of each ball, with its radius as w.</param>
internal sealed class Limb(params Vector4[] balls) : Stone
{
    public override Bounds Bounds { get; } = BoundsOf(balls);

    public override float DistanceTo(Vector3 place)
    {
        float nearest = float.MaxValue;
        for (int i = 1; i < balls.Length; i++)
        {
            var from = balls[i - 1];
            var along = balls[i] - from;
            var way = along.AsVector3();
            float share = Math.Clamp(Vector3.Dot(place - from.AsVector3(), way) / way.LengthSquared(), 0, 1);
            var ball = from + (along * share);
            nearest = MathF.Min(nearest, Vector3.Distance(place, ball.AsVector3()) - ball.W);
        }
        return nearest;
    }

    private static Bounds BoundsOf(Vector4[] balls)
    {
        var (min, max) = (new Vector3(float.MaxValue), new Vector3(float.MinValue));
        foreach (var ball in balls)
        {
            min = Vector3.Min(min, ball.AsVector3() - new Vector3(ball.W));
            max = Vector3.Max(max, ball.AsVector3() + new Vector3(ball.W));
        }
        return Bounds.Between(min, max);
    }
}
