namespace Shoalkin.Engine.Interface;

/// <summary>
/// A form within closed chains of straight lines. Chains may overlap, as the strokes of letters do: what any of them
/// encloses is inside, unless one that runs the other way takes it out again.
/// </summary>
public sealed class OutlineShape : Shape
{
    private readonly List<(Vector2 From, Vector2 To)> lines = [];
    private readonly List<(Vector2 From, Vector2 To)> edges = [];

    public OutlineShape(IEnumerable<Vector2[]> contours)
    {
        foreach (var contour in contours)
        {
            for (int i = 0; i < contour.Length; i++)
            {
                var (from, to) = (contour[i], contour[(i + 1) % contour.Length]);
                if (from != to) { lines.Add((from, to)); }
                Bounds = lines.Count == 1 ? Rect.Between(from, from) : Rect.Between(Vector2.Min(Bounds.Min, from), Vector2.Max(Bounds.Max, from));
            }
        }
        FindEdges();
    }

    public Rect Bounds { get; }

    public override float Distance(Vector2 point)
    {
        float nearest = float.MaxValue;
        foreach (var (from, to) in edges)
        {
            nearest = MathF.Min(nearest, SquareDistance(point, from, to));
        }
        float distance = MathF.Sqrt(nearest);
        return Winding(point) != 0 ? -distance : distance;
    }

    internal static float SquareDistance(Vector2 point, Vector2 from, Vector2 to)
    {
        var line = to - from;
        var way = point - from;
        float along = Math.Clamp(Vector2.Dot(way, line) / line.LengthSquared(), 0, 1);
        return (way - (line * along)).LengthSquared();
    }

    /// <summary>Keeps the pieces of lines that have inside on one side only: the others lie within overlapping strokes.</summary>
    private void FindEdges()
    {
        var cuts = new List<float>();
        foreach (var (from, to) in lines)
        {
            cuts.Clear();
            cuts.Add(0);
            foreach (var (otherFrom, otherTo) in lines)
            {
                if (CrossingOf(from, to, otherFrom, otherTo) is { } place) { cuts.Add(place); }
            }
            cuts.Add(1);
            cuts.Sort();
            for (int i = 1; i < cuts.Count; i++)
            {
                if (cuts[i] - cuts[i - 1] < 1e-4f) { continue; }
                var (start, end) = (Vector2.Lerp(from, to, cuts[i - 1]), Vector2.Lerp(from, to, cuts[i]));
                var along = to - from;
                var aside = new Vector2(-along.Y, along.X) / along.Length() * (Bounds.Width + Bounds.Height) * 1e-4f;
                var middle = (start + end) / 2;
                if (Winding(middle + aside) == 0 || Winding(middle - aside) == 0) { edges.Add((start, end)); }
            }
        }
    }

    private static float? CrossingOf(Vector2 from, Vector2 to, Vector2 otherFrom, Vector2 otherTo)
    {
        var (line, other, gap) = (to - from, otherTo - otherFrom, otherFrom - from);
        float area = (line.X * other.Y) - (line.Y * other.X);
        if (area == 0) { return null; }
        float place = ((gap.X * other.Y) - (gap.Y * other.X)) / area;
        float otherPlace = ((gap.X * line.Y) - (gap.Y * line.X)) / area;
        return place is > 0 and < 1 && otherPlace is >= 0 and <= 1 ? place : null;
    }

    /// <summary>How often the lines run round a point, counted along a ray to its right.</summary>
    private int Winding(Vector2 point)
    {
        int turns = 0;
        foreach (var (from, to) in lines)
        {
            if (from.Y <= point.Y == to.Y <= point.Y) { continue; }
            float crossing = from.X + ((point.Y - from.Y) / (to.Y - from.Y) * (to.X - from.X));
            if (crossing > point.X) { turns += to.Y > from.Y ? 1 : -1; }
        }
        return turns;
    }
}
