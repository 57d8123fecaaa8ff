using Shoalkin.Engine.Interface;

namespace Shoalkin.Content;

/// <summary>Chooses a few of all that grows, to stand for the rest on a map.</summary>
internal sealed class MapSigns
{
    private readonly List<MapSign> signs = [];

    /// <summary>A rose that points north, which is up.</summary>
    public static Sprite Compass(Color ink, Color light)
    {
        var star = Shape.Polygon(At(0, 42), At(45, 9), At(90, 34), At(135, 9), At(180, 34), At(225, 9), At(270, 34), At(315, 9));
        var shade = Shape.Polygon(At(0, 0), At(0, 42), At(45, 9)) | Shape.Polygon(At(0, 0), At(90, 34), At(135, 9)) | Shape.Polygon(At(0, 0), At(180, 34), At(225, 9)) | Shape.Polygon(At(0, 0), At(270, 34), At(315, 9));
        return new Sprite(
            "compass",
            new Vector2(100),
            new SpriteLayer(Shape.Circle(50, 40, 27).Rim(1.8f) | Shape.Circle(50, 40, 23).Rim(0.9f), ink.WithAlpha(0.7f)),
            new SpriteLayer(star.Grown(1), ink),
            new SpriteLayer(star, light),
            new SpriteLayer(shade, ink.WithAlpha(0.8f)),
            // The letter.
            new SpriteLayer(Shape.Line(2.6f, new(46, 86), new(46, 97), new(54, 86), new(54, 97)), ink));

        static Vector2 At(float degrees, float distance)
        {
            var (sin, cos) = MathF.SinCos(degrees * Angles.ToRadians);
            return new Vector2(50, 40) + (new Vector2(sin, cos) * distance);
        }
    }

    /// <summary>A mound with a dark way into it.</summary>
    public static Sprite Cave(Color ink, Color top, Color bottom, Color inside)
    {
        var mound = Shape.Curve(new(5, 11), new(21, 55), new(50, 71), new(79, 55), new(95, 11), new(50, 7));
        return new Sprite(
            "cave",
            new Vector2(100),
            new SpriteLayer(mound, ink),
            new SpriteLayer(mound.Grown(-4), top, bottom),
            new SpriteLayer(Shape.Circle(50, 18, 20) & Shape.Box(new Rect(0, 12, 100, 60)), inside));
    }

    /// <summary>From north to south, so that nearer ones stand before those behind them.</summary>
    public IReadOnlyList<MapSign> InOrder()
    {
        signs.Sort(static (a, b) => b.Place.Y.CompareTo(a.Place.Y));
        return signs;
    }

    /// <param name="size">Metres along the sides of the picture of a plant as large as usual.</param>
    /// <param name="copies">Where it grows. Those that were there first count more.</param>
    /// <param name="apart">Metres to the next sign, whatever that is.</param>
    /// <param name="isWanted">Asked for each place that is far enough from all others.</param>
    public void Add(Sprite sprite, float size, Matrix4x4[] copies, float apart, Func<Vector2, bool> isWanted)
    {
        foreach (var copy in copies)
        {
            var place = new Vector2(copy.M41, copy.M43);
            float scale = new Vector3(copy.M11, copy.M12, copy.M13).Length();
            if (IsFree(place, apart) && isWanted(place)) { signs.Add(new MapSign(sprite, place, size * Math.Clamp(scale, 0.8f, 1.25f))); }
        }
    }

    public void Add(Sprite sprite, float size, Vector2 place) => signs.Add(new MapSign(sprite, place, size));

    private bool IsFree(Vector2 place, float apart)
    {
        foreach (var sign in signs)
        {
            if (Vector2.DistanceSquared(sign.Place, place) < apart * apart) { return false; }
        }
        return true;
    }
}
