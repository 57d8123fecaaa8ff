namespace Shoalkin.Content;

/// <summary>A solid thing, told by how far a place is from its surface: less than 0 inside.</summary>
internal abstract class Stone
{
    /// <summary>The box that it stands in.</summary>
    public abstract Bounds Bounds { get; }

    /// <summary>Of a ball around the middle of <see cref="Bounds"/> that holds all of it.</summary>
    public virtual float Radius => Bounds.Extents.Length();

    /// <summary>Takes away from the stones around instead of adding to them.</summary>
    public bool IsHollow { get; init; }

    public abstract float DistanceTo(Vector3 place);
}

/// <summary>An egg of any width, height and length, turned by any angle.</summary>
internal sealed class Boulder(Vector3 middle, Vector3 radii, float yaw = 0, float roll = 0) : Stone
{
    private readonly Quaternion toOwn = Quaternion.Inverse(Angles.FromEuler(0, yaw, roll));

    public override Bounds Bounds { get; } = new(middle, new Vector3(MathF.Max(radii.X, MathF.Max(radii.Y, radii.Z)) * 2));

    public override float Radius => Bounds.Extents.X;

    public override float DistanceTo(Vector3 place)
    {
        var own = Vector3.Transform(place - middle, toOwn) / radii;
        float share = own.Length();
        float slope = (own / radii).Length();
        return slope < 1e-4f ? -MathF.Min(radii.X, MathF.Min(radii.Y, radii.Z)) : share * (share - 1) / slope;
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
