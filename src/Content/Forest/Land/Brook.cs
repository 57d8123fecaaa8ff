namespace Shoalkin.Content;

/// <summary>The brook: it runs level for some metres and then over a step, from the rocks into the pond and on into the swamp.</summary>
internal static class Brook
{
    public const float HalfWidth = 2.1f;

    /// <summary>Of the water in the middle.</summary>
    public const float Depth = 0.62f;

    public const float PondLevel = 9.6f;
    public const float SwampLevel = 8.4f;

    /// <summary>Metres from its middle.</summary>
    public const int SwampReach = 36;

    /// <summary>Metres along which it runs level.</summary>
    private const float PoolLength = 11.5f;

    /// <summary>Metres over which it falls from one pool to the next.</summary>
    private const float StepLength = 1.8f;

    private static readonly Vector2[] upper = Bend([new(84, 146), new(66, 142), new(49, 138), new(38, 126), new(34, 108), new(41, 90), new(30, 72), new(35, 54), new(46, 38), new(48, 20), new(53, 6)]);
    private static readonly Vector2[] lower = Bend([new(58, 0), new(66, -16), new(60, -32), new(70, -46), new(74, -66)]);

    /// <summary>The two parts, each with its points, the level at its beginning and the drop of each of its steps.</summary>
    public static readonly Part[] Parts = [new(upper, PondLevel, 1.5f), new(lower, SwampLevel, 0.3f)];

    /// <summary>Of the pond or the swamp, where one of them could be; elsewhere below any ground.</summary>
    public static float StillLevelAt(Vector2 place) =>
        LandShape.PondAt(place) < 1.3f ? PondLevel
        : Vector2.Distance(place, ForestMap.Swamp) < SwampReach ? SwampLevel
        : float.MinValue;

    /// <summary>Of whatever water there is at a place; elsewhere below any ground.</summary>
    public static float LevelAt(Vector2 place)
    {
        var (distance, part, way) = Nearest(place);
        return distance < HalfWidth + 1 ? part.LevelAt(way) : StillLevelAt(place);
    }

    public sealed class Part
    {
        private readonly float end;
        private readonly float drop;

        public Part(Vector2[] points, float end, float drop)
        {
            (Points, this.end, this.drop) = (points, end, drop);
            for (int i = 1; i < points.Length; i++) { Length += Vector2.Distance(points[i - 1], points[i]); }
        }

        public Vector2[] Points { get; }

        public float Length { get; }

        /// <summary>Metres from the level of one pool to that of the next.</summary>
        public float Drop => drop;

        /// <summary>It falls from pool to pool, and does not just run a little faster.</summary>
        public bool IsSteep => drop > 0.5f;

        /// <summary>Height of the water so many metres from the beginning.</summary>
        /// <param name="evenness">How gently it gets from one pool to the next: 0 as the water does, 1 in one long slope.</param>
        public float LevelAt(float way, float evenness = 0)
        {
            // The last pool has the level of what the brook runs into.
            float pools = MathF.Max((Length - way) / PoolLength - 1, 0);
            float whole = MathF.Floor(pools);
            return end + ((whole + Smooth.Step(1 - float.Lerp(StepLength / PoolLength, 1, evenness), 1, pools - whole)) * drop);
        }

        /// <summary>
        /// Which part of the way the water has got to there, and its height. It does not come over an edge in one line: in some
        /// places it shoots further out, in others it has sunk before.
        /// </summary>
        /// <param name="side">From bank to bank, -1..1.</param>
        public (float Way, float Height) SpillAt(float way, float side)
        {
            if (!IsSteep) { return (way, LevelAt(way)); }
            float fall = MathF.Floor((Length - way + (PoolLength / 2)) / PoolLength);
            float waves = MathF.Sin((side * 4.1f) + (fall * 2.3f)) + (0.6f * MathF.Sin((side * 9.7f) - (fall * 1.7f)));
            float own = way - (0.3f * (1 - (side * side))) - (0.16f * waves);
            return (own, LevelAt(own) - (ThinnessAt(way) * (0.1f + (0.06f * waves))));
        }

        /// <summary>Where it falls from one pool to the next, and which way.</summary>
        public IEnumerable<(Vector2 Place, Vector2 Along)> Falls()
        {
            float way = 0;
            for (int i = 1; i < Points.Length; i++)
            {
                float length = Vector2.Distance(Points[i - 1], Points[i]);
                float pools = (Length - way) / PoolLength;
                float left = (pools - MathF.Floor(pools)) * PoolLength;
                if (left < length && pools > 2) { yield return (Vector2.Lerp(Points[i - 1], Points[i], left / length), (Points[i] - Points[i - 1]) / length); }
                way += length;
            }
        }

        /// <summary>How white the water is where it falls, 0..1. It takes some way to calm down again.</summary>
        public float FoamAt(float way) => LeftOfPool(way) is { } left ? Smooth.Step(0.74f, 0.86f, left) * (IsSteep ? 1 : 0.5f) : 0;

        /// <summary>
        /// How thin the water is where it runs over the edge, 0..1. Seen from upstream there is more water behind it, and both
        /// together were a bright band from bank to bank.
        /// </summary>
        public float ThinnessAt(float way)
        {
            if (LeftOfPool(way) is not { } left) { return 0; }
            // Once it has come down for the last time, it only runs on.
            bool fallsAgain = Length - way > PoolLength * 2;
            return MathF.Max(Smooth.Step(0.92f, 0.98f, left), fallsAgain ? Smooth.Step(0.08f, 0.02f, left) : 0);
        }

        /// <summary>How much of the water is in the air there, 0..1.</summary>
        public float AirborneAt(float way) =>
            IsSteep && (1 - LeftOfPool(way)) * PoolLength is { } beyondEdge ? Smooth.Step(0.1f, 0.4f, beyondEdge) * Smooth.Step(StepLength + 0.3f, StepLength - 0.2f, beyondEdge) : 0;

        /// <summary>How much the bed has risen to the edge of a fall, 0..1.</summary>
        public float SillAt(float way) => IsSteep && LeftOfPool(way) is { } left ? Smooth.Step(2.6f, 0.5f, left * PoolLength) : 0;

        /// <summary>From the edge over which the water comes, 1, to the next one, 0. The last pool has none.</summary>
        private float? LeftOfPool(float way)
        {
            float pools = ((Length - way) / PoolLength) - 1;
            return pools < 0 ? null : pools - MathF.Floor(pools);
        }
    }

    /// <summary>The nearest place of the brook: how far it is, the part of the brook and how far along it lies.</summary>
    public static (float Distance, Part Part, float Way) Nearest(Vector2 place)
    {
        var best = (Distance: float.MaxValue, Part: Parts[0], Way: 0f);
        foreach (var part in Parts)
        {
            float way = 0;
            for (int i = 1; i < part.Points.Length; i++)
            {
                var (from, to) = (part.Points[i - 1], part.Points[i]);
                float distance = ForestMap.DistanceToLine(place, from, to, out float share);
                float length = Vector2.Distance(from, to);
                if (distance < best.Distance) { best = (distance, part, way + (length * share)); }
                way += length;
            }
        }
        return best;
    }

    /// <summary>What the land around a part of the brook slopes down to: within a bend both of its ends count.</summary>
    public static float LevelAround(Vector2 place, Part part)
    {
        float way = 0, sum = 0, all = 0;
        for (int i = 1; i < part.Points.Length; i++)
        {
            float length = Vector2.Distance(part.Points[i - 1], part.Points[i]);
            float distance = ForestMap.DistanceToLine(place, part.Points[i - 1], part.Points[i], out float share);
            float near = length / (1 + (distance * distance * distance));
            sum += near * part.LevelAt(way + (length * share), evenness: 1);
            all += near;
            way += length;
        }
        return sum / all;
    }

    /// <summary>Rounds the bends off.</summary>
    private static Vector2[] Bend(Vector2[] points)
    {
        const int Steps = 5;
        var line = new List<Vector2>();
        for (int i = 0; i + 1 < points.Length; i++)
        {
            var (before, from, to, after) = (points[Math.Max(i - 1, 0)], points[i], points[i + 1], points[Math.Min(i + 2, points.Length - 1)]);
            for (int step = 0; step < Steps; step++)
            {
                float t = step / (float)Steps;
                line.Add(0.5f * ((2 * from) + ((to - before) * t) + (((2 * before) - (5 * from) + (4 * to) - after) * (t * t)) + (((3 * from) - before - (3 * to) + after) * (t * t * t))));
            }
        }
        line.Add(points[^1]);
        return [.. line];
    }
}
