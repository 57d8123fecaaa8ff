namespace Shoalkin.Content;

/// <summary>
/// A turtle's house: a dome whose brim overhangs the body. A place on its right half is told by two numbers: turn, from 0 in
/// front to 1 behind, and way, from 0 on the crown over the brim to 1 on the belly. Sizes are in hundredths of the body's length.
/// </summary>
/// <param name="From">Where its brim begins behind the snout.</param>
/// <param name="Width">From the middle to the brim.</param>
public sealed record Carapace(float From, float To, float Width, float Top, float Bottom)
{
    /// <summary>The way that the brim's edge is at.</summary>
    public const float Edge = 0.6f;

    /// <summary>Plates on each side of the brim.</summary>
    public const int Plates = 8;

    /// <summary>The shares of its picture that show it from above and from below. Between them the colours of the brim go on.</summary>
    private const float Above = 0.75f, Below = 0.2f;

    /// <summary>Its flanks are steep, and need the more of the picture.</summary>
    private const float Steepness = 0.95f;

    /// <summary>How far from the middle it is, as a share of the brim's distance.</summary>
    private static readonly Curve spread = new((0, 0), (0.1f, 0.28f), (0.2f, 0.54f), (0.3f, 0.74f), (0.4f, 0.86f), (0.5f, 0.95f), (0.56f, 0.99f), (Edge, 1), (0.63f, 0.985f), (0.7f, 0.9f), (0.8f, 0.74f), (0.9f, 0.54f), (1, 0));

    /// <summary>How high, as a share of the top; below 0 of the bottom.</summary>
    private static readonly Curve height = new((0, 1), (0.1f, 0.955f), (0.2f, 0.81f), (0.3f, 0.57f), (0.4f, 0.32f), (0.5f, 0.15f), (0.56f, 0.075f), (Edge, 0.015f), (0.63f, -0.1f), (0.7f, -0.2f), (0.8f, -0.5f), (0.9f, -0.88f), (1, -1));

    private float Middle => (From + To) / 2;

    private float Reach => (To - From) / 2;

    internal Vector3 Place(float turn, float way)
    {
        var (ahead, aside) = GroundOf(turn, way);
        float up = height.At(way);
        // It is an egg, with the blunt end in front, where the brim rises over the neck. Behind it hangs down.
        return new Vector3(
            aside * Width * (1 + (0.16f * ahead)),
            (up * (up > 0 ? Top : -Bottom)) + (3 * Smooth.Step(0.4f, 1, ahead)) - (1.5f * Smooth.Step(0.3f, 1, -ahead)),
            50 - Middle + (ahead * Reach));
    }

    internal Vector3 Normal(float turn, float way)
    {
        const float Step = 0.01f;
        if (way is 0 or 1) { return way == 0 ? Vector3.UnitY : -Vector3.UnitY; }
        var back = Place(turn + Step, way) - Place(turn - Step, way);
        var down = Place(turn, way + Step) - Place(turn, way - Step);
        return Vector3.Normalize(Vector3.Cross(down, back));
    }

    /// <summary>The turn and the way of a place on the dome.</summary>
    /// <param name="at">How far behind the snout.</param>
    /// <param name="around">From 0 on the back to 0.5 on the brim.</param>
    internal (float Turn, float Way) Find(float at, float around)
    {
        float ahead = (Middle - at) / Reach;
        float aside = MathF.Sin(around * MathF.PI) * MathF.Sqrt(1 - (ahead * ahead));
        float distance = new Vector2(ahead, aside).Length(), way = 0;
        while (spread.At(way) < distance) { way += 0.01f; }
        return (MathF.Atan2(aside, ahead) / MathF.PI, way);
    }

    /// <summary>Where its picture shows a place, 0..1: from straight above, or the crown would be drawn out to a star.</summary>
    internal Vector2 PictureOf(float turn, float way, bool isAbove)
    {
        var (ahead, aside) = GroundOf(turn, way);
        if (!isAbove) { return new Vector2((1 - ahead) / 2, 1 - (aside * Below)); }
        float distance = spread.At(way), wider = distance == 0 ? 1 : MathF.Asin(distance * Steepness) / (MathF.Asin(Steepness) * distance);
        return new Vector2((1 - (ahead * wider)) / 2, aside * wider * Above);
    }

    /// <summary>What a place in its picture shows.</summary>
    internal SkinPoint PointAt(float x, float y)
    {
        bool isAbove = y < (1 + Above - Below) / 2;
        var ground = new Vector2(1 - (2 * x), isAbove ? y / Above : (1 - y) / Below);
        float wide = ground.Length();
        if (isAbove && wide > 0) { ground *= MathF.Sin(MathF.Min(wide * MathF.Asin(Steepness), MathF.PI / 2)) / (Steepness * wide); }
        float distance = ground.Length();
        var place = new Vector3(ground.Y * Width, 0, 50 - Middle + (ground.X * Reach));
        return new SkinPoint(place, 50 - place.Z, isAbove ? 1 - (distance / 2) : distance / 2, MathF.Atan2(ground.Y, ground.X) / MathF.PI);
    }

    private (float Ahead, float Aside) GroundOf(float turn, float way)
    {
        var (aside, ahead) = MathF.SinCos(turn * MathF.PI);
        float distance = spread.At(way);
        return (ahead * distance, aside * distance);
    }
}
