using System.Runtime.CompilerServices;

namespace Shoalkin.Engine.Interface;

/// <summary>
/// A form within closed chains of straight lines. Chains may overlap, as the strokes of letters do: what any of them
/// encloses is inside, unless one that runs the other way takes it out again.
/// </summary>
public sealed class OutlineShape : Shape
{
    private readonly Lines lines;
    private readonly Lines edges;

    public OutlineShape(IReadOnlyList<Vector2[]> contours)
    {
        var all = new List<(Vector2 From, Vector2 To)>();
        var (min, max) = (new Vector2(float.MaxValue), new Vector2(float.MinValue));
        foreach (var contour in contours)
        {
            for (int i = 0; i < contour.Length; i++)
            {
                var (from, to) = (contour[i], contour[(i + 1) % contour.Length]);
                if (from != to) { all.Add((from, to)); }
                (min, max) = (Vector2.Min(min, from), Vector2.Max(max, from));
            }
        }
        Bounds = all.Count > 0 ? Rect.Between(min, max) : default;
        lines = new Lines(all);
        edges = new Lines(FindEdges(all));
    }

    public Rect Bounds { get; }

    public override float Distance(Vector2 point)
    {
        float distance = MathF.Sqrt(edges.SquareDistance(point));
        return lines.Winding(point) != 0 ? -distance : distance;
    }

    /// <summary>Keeps the pieces of lines that have inside on one side only: the others lie within overlapping strokes.</summary>
    private List<(Vector2 From, Vector2 To)> FindEdges(List<(Vector2 From, Vector2 To)> all)
    {
        var found = new List<(Vector2, Vector2)>(all.Count);
        var cuts = new List<float>();
        float step = (Bounds.Width + Bounds.Height) * 1e-4f;
        foreach (var (from, to) in all)
        {
            cuts.Clear();
            cuts.Add(0);
            foreach (var (otherFrom, otherTo) in all)
            {
                if (CrossingOf(from, to, otherFrom, otherTo) is { } place) { cuts.Add(place); }
            }
            cuts.Add(1);
            cuts.Sort();
            var along = to - from;
            var aside = new Vector2(-along.Y, along.X) / along.Length() * step;
            for (int i = 1; i < cuts.Count; i++)
            {
                if (cuts[i] - cuts[i - 1] < 1e-4f) { continue; }
                var (start, end) = (Vector2.Lerp(from, to, cuts[i - 1]), Vector2.Lerp(from, to, cuts[i]));
                var middle = (start + end) / 2;
                if (lines.Winding(middle + aside) == 0 || lines.Winding(middle - aside) == 0) { found.Add((start, end)); }
            }
        }
        return found;
    }

    /// <summary>Where along the first line the second one crosses it, 0..1.</summary>
    [MethodImpl(MethodImplOptions.AggressiveOptimization)]
    private static float? CrossingOf(Vector2 from, Vector2 to, Vector2 otherFrom, Vector2 otherTo)
    {
        if (MathF.Max(from.X, to.X) < MathF.Min(otherFrom.X, otherTo.X) || MathF.Min(from.X, to.X) > MathF.Max(otherFrom.X, otherTo.X)) { return null; }
        var (line, other, gap) = (to - from, otherTo - otherFrom, otherFrom - from);
        float area = (line.X * other.Y) - (line.Y * other.X);
        if (area == 0) { return null; }
        float place = ((gap.X * other.Y) - (gap.Y * other.X)) / area;
        float otherPlace = ((gap.X * line.Y) - (gap.Y * line.X)) / area;
        return place is > 0 and < 1 && otherPlace is >= 0 and <= 1 ? place : null;
    }

    /// <summary>Lines in a form that lets the processor work on several at once: letters are measured some million times.</summary>
    private sealed class Lines
    {
        private readonly Vector<float>[] fromX;
        private readonly Vector<float>[] fromY;
        private readonly Vector<float>[] alongX;
        private readonly Vector<float>[] alongY;
        private readonly Vector<float>[] inverseSquareLength;

        public Lines(List<(Vector2 From, Vector2 To)> all)
        {
            // Places that are left over hold points far away, which nothing crosses.
            fromX = Pack(all, 1e9f, static (from, to) => from.X);
            fromY = Pack(all, 1e9f, static (from, to) => from.Y);
            alongX = Pack(all, 0, static (from, to) => to.X - from.X);
            alongY = Pack(all, 0, static (from, to) => to.Y - from.Y);
            inverseSquareLength = Pack(all, 0, static (from, to) => 1 / Vector2.DistanceSquared(from, to));
        }

        // At its best from the first call on: most of the calls come in the first seconds.
        [MethodImpl(MethodImplOptions.AggressiveOptimization)]
        public float SquareDistance(Vector2 point)
        {
            var (x, y) = (new Vector<float>(point.X), new Vector<float>(point.Y));
            var nearest = new Vector<float>(float.MaxValue);
            for (int i = 0; i < fromX.Length; i++)
            {
                var (wayX, wayY) = (x - fromX[i], y - fromY[i]);
                var share = ((wayX * alongX[i]) + (wayY * alongY[i])) * inverseSquareLength[i];
                share = Vector.Min(Vector<float>.One, Vector.Max(Vector<float>.Zero, share));
                wayX -= alongX[i] * share;
                wayY -= alongY[i] * share;
                nearest = Vector.Min(nearest, (wayX * wayX) + (wayY * wayY));
            }
            float result = float.MaxValue;
            for (int i = 0; i < Vector<float>.Count; i++)
            {
                result = MathF.Min(result, nearest[i]);
            }
            return result;
        }

        /// <summary>How often the lines run round a point, counted along a ray to its right.</summary>
        [MethodImpl(MethodImplOptions.AggressiveOptimization)]
        public int Winding(Vector2 point)
        {
            var (x, y) = (new Vector<float>(point.X), new Vector<float>(point.Y));
            var turns = Vector<int>.Zero;
            for (int i = 0; i < fromX.Length; i++)
            {
                var startsBelow = Vector.LessThanOrEqual(fromY[i], y);
                var endsBelow = Vector.LessThanOrEqual(fromY[i] + alongY[i], y);
                // On which side of the line the point is, without dividing.
                var side = ((x - fromX[i]) * alongY[i]) - ((y - fromY[i]) * alongX[i]);
                // All bits set is -1.
                var up = startsBelow & ~endsBelow & Vector.LessThan(side, Vector<float>.Zero);
                var down = endsBelow & ~startsBelow & Vector.GreaterThan(side, Vector<float>.Zero);
                turns += down - up;
            }
            return Vector.Sum(turns);
        }

        private static Vector<float>[] Pack(List<(Vector2 From, Vector2 To)> all, float rest, Func<Vector2, Vector2, float> part)
        {
            int lanes = Vector<float>.Count;
            var packed = new Vector<float>[(all.Count + lanes - 1) / lanes];
            float[] values = new float[lanes];
            for (int i = 0; i < packed.Length; i++)
            {
                for (int lane = 0; lane < lanes; lane++)
                {
                    int index = (i * lanes) + lane;
                    values[lane] = index < all.Count ? part(all[index].From, all[index].To) : rest;
                }
                packed[i] = new Vector<float>(values);
            }
            return packed;
        }
    }
}
