namespace Shoalkin.Engine.Interface;

/// <summary>
/// A form without pixels, told by how far any point is from its edge. Forms are joined with |, cut out of each other
/// with - and cut to each other with &amp;.
/// </summary>
public abstract class Shape
{
    /// <summary>The way to the edge: negative inside.</summary>
    public abstract float Distance(Vector2 point);

    public static Shape From(Func<Vector2, float> distance) => new FunctionShape(distance);

    public static Shape Circle(float x, float y, float radius)
    {
        var center = new Vector2(x, y);
        return From(point => Vector2.Distance(point, center) - radius);
    }

    public static Shape Box(Rect rect, float cornerRadius = 0)
    {
        var extents = (rect.Size / 2) - new Vector2(cornerRadius);
        return From(point =>
        {
            var beyond = Vector2.Abs(point - rect.Center) - extents;
            return Vector2.Max(beyond, Vector2.Zero).Length() + MathF.Min(MathF.Max(beyond.X, beyond.Y), 0) - cornerRadius;
        });
    }

    /// <summary>A stroke with round ends and corners.</summary>
    public static Shape Line(float thickness, params Vector2[] points) => From(point =>
    {
        float nearest = float.MaxValue;
        for (int i = 1; i < points.Length; i++)
        {
            nearest = MathF.Min(nearest, SquareDistance(point, points[i - 1], points[i]));
        }
        return MathF.Sqrt(nearest) - (thickness / 2);
    });

    /// <summary>Straight edges from corner to corner.</summary>
    public static Shape Polygon(params Vector2[] corners) => new OutlineShape([corners]);

    /// <summary>A closed curve that runs smoothly through all points.</summary>
    public static Shape Curve(params Vector2[] points)
    {
        const int Steps = 8;
        var line = new Vector2[points.Length * Steps];
        for (int i = 0; i < line.Length; i++)
        {
            int start = i / Steps;
            float t = i % Steps / (float)Steps;
            line[i] = Smooth(
                points[(start + points.Length - 1) % points.Length],
                points[start],
                points[(start + 1) % points.Length],
                points[(start + 2) % points.Length],
                t);
        }
        return new OutlineShape([line]);
    }

    public static Shape operator |(Shape a, Shape b) => From(point => MathF.Min(a.Distance(point), b.Distance(point)));

    public static Shape operator &(Shape a, Shape b) => From(point => MathF.Max(a.Distance(point), b.Distance(point)));

    public static Shape operator -(Shape a, Shape b) => From(point => MathF.Max(a.Distance(point), -b.Distance(point)));

    /// <summary>The form with its edge moved outwards, and its corners rounded by it.</summary>
    public Shape Grown(float by) => From(point => Distance(point) - by);

    /// <summary>Only a line of that thickness along the edge, inside of it.</summary>
    public Shape Rim(float thickness) => this - Grown(-thickness);

    /// <summary>Turned counter-clockwise about a point.</summary>
    public Shape Turned(float degrees, Vector2 about)
    {
        var back = Matrix3x2.CreateRotation(-degrees * Angles.ToRadians, about);
        return From(point => Distance(Vector2.Transform(point, back)));
    }

    public Shape Moved(float x, float y) => From(point => Distance(point - new Vector2(x, y)));

    private static float SquareDistance(Vector2 point, Vector2 from, Vector2 to)
    {
        var line = to - from;
        float along = Math.Clamp(Vector2.Dot(point - from, line) / line.LengthSquared(), 0, 1);
        return Vector2.DistanceSquared(point, from + (line * along));
    }

    private static Vector2 Smooth(Vector2 before, Vector2 from, Vector2 to, Vector2 after, float t)
    {
        var (leaving, arriving) = ((to - before) / 2, (after - from) / 2);
        float t2 = t * t;
        float t3 = t2 * t;
        return (((2 * t3) - (3 * t2) + 1) * from) + ((t3 - (2 * t2) + t) * leaving) + (((3 * t2) - (2 * t3)) * to) + ((t3 - t2) * arriving);
    }

    private sealed class FunctionShape(Func<Vector2, float> distance) : Shape
    {
        public override float Distance(Vector2 point) => distance(point);
    }
}
