namespace Tovik;

/// <summary>Percentages, smoothing, curves and their lengths. Percentages are numbers such as 15 for 15 %.</summary>
public static class MathUtils
{
    public const float partToPercent = 100;

    public const float SectorMaxAngle = 360;

    /// <summary>Raises a value by a percentage.</summary>
    public static float Modify(float source, float modPerc) => source + (source * modPerc / partToPercent);

    /// <summary>Takes a percentage off again that a value was raised by.</summary>
    public static float RemoveModifier(float source, float modPerc) =>
        source.NearlyEqual(0) ? source : source / (modPerc + partToPercent) * partToPercent;

    /// <summary>Raises a value by so many percent for each level above the first.</summary>
    public static float CalculcatePBF(float value, float pbf, int level) => Modify(value, Math.Max(level - 1, 0) * pbf);

    /// <summary>The real roots of ax² + bx + c, of two the one with the positive square root first.</summary>
    public static float[] SolveQuadraticEquation(float a, float b, float c)
    {
        float discriminant = (b * b) - (4 * a * c);
        if (discriminant < 0) { return []; }
        if (discriminant.NearlyEqual(0)) { return [-b / (2 * a)]; }
        float root = MathF.Sqrt(discriminant);
        return [(root - b) / (2 * a), (-b - root) / (2 * a)];
    }

    /// <summary>The nearest multiple of a step; a negative value goes to the next one towards 0.</summary>
    public static float Round(float value, float precision = 1)
    {
        float rest = value % precision;
        return value - rest + (rest >= precision * 0.5f ? precision : 0);
    }

    /// <summary>From 0 to 1, level at both ends.</summary>
    public static float SinSmoothing(float normalizedValue) => Easing.EaseInOutSine(Math.Clamp(normalizedValue, 0, 1));

    /// <summary>Nearer to the goal by at most a step, and there if that is enough.</summary>
    public static float MoveTowards(float value, float goal, float step) =>
        MathF.Abs(goal - value) <= step ? goal : value + MathF.CopySign(step, goal - value);

    /// <summary>The same along the straight line between two places.</summary>
    public static Vector3 MoveTowards(Vector3 value, Vector3 goal, float step)
    {
        var way = goal - value;
        return way.IsShorter(step) || way == Vector3.Zero ? goal : value + (Vector3.Normalize(way) * step);
    }

    /// <summary>An arch from 0 over 1 back to 0.</summary>
    public static float LerpByParabola(float x) => 4 * (x - (x * x));

    /// <summary>Comes nearer to the end value, as near after many short frames as after few long ones.</summary>
    /// <param name="curValue">Where it is now.</param>
    /// <param name="endValue">Where it goes.</param>
    /// <param name="rate">In one second all but e^-rate of the way is done.</param>
    /// <param name="deltaTime">Seconds.</param>
    public static float LerpByExpDecay(float curValue, float endValue, float rate, float deltaTime) =>
        curValue + ((endValue - curValue) * Math.Clamp(1 - MathF.Exp(-rate * deltaTime), 0, 1));

    public static Vector3 LerpByBezier(Vector3 p1, Vector3 p2, Vector3 p3, float t)
    {
        float u = 1 - t;
        return (p1 * (u * u)) + (p2 * (2 * u * t)) + (p3 * (t * t));
    }

    public static Vector3 LerpByCubicBezier(Vector3 p0, Vector3 p1, Vector3 p2, Vector3 p3, float t)
    {
        float u = 1 - t;
        return (p0 * (u * u * u)) + (p1 * (3 * u * u * t)) + (p2 * (3 * u * t * t)) + (p3 * (t * t * t));
    }

    public static float GetBezierCurveLength(Vector3 p1, Vector3 p2, Vector3 p3, int resolution = 10) =>
        ApproximateCurveLength(t => LerpByBezier(p1, p2, p3, t), resolution);

    public static float ApproximateCurveLength(Func<float, Vector3> curveFunction, int steps = 20) =>
        ApproximateCurveLength(curveFunction, 0, 1, steps);

    /// <summary>The length of the curve between two of its parameters, measured along so many chords.</summary>
    public static float ApproximateCurveLength(Func<float, Vector3> curveFunc, float tStart, float tEnd, int steps = 10)
    {
        float length = 0;
        var previous = curveFunc(tStart);
        for (int i = 1; i <= steps; i++)
        {
            var point = curveFunc(tStart + ((tEnd - tStart) * i / steps));
            length += Vector3.Distance(previous, point);
            previous = point;
        }
        return length;
    }

    /// <summary>Finds the places along a curve by the way covered, for moving along it at an even speed.</summary>
    public sealed class CurveLengthTable
    {
        /// <summary>The way covered at each of the evenly spaced parameters.</summary>
        private readonly float[] lengths;

        public CurveLengthTable(Func<float, Vector3> curveFunc, int steps = 50)
        {
            lengths = new float[steps + 1];
            var previous = curveFunc(0);
            for (int i = 1; i <= steps; i++)
            {
                var point = curveFunc((float)i / steps);
                lengths[i] = lengths[i - 1] + Vector3.Distance(previous, point);
                previous = point;
            }
        }

        public float TotalLength => lengths[^1];

        /// <summary>The curve's parameter at which so much of its length lies behind.</summary>
        public float GetTAtLength(float s)
        {
            if (s <= 0) { return 0; }
            if (s >= TotalLength) { return 1; }
            int next = 1;
            while (lengths[next] < s) { next++; }
            float part = (s - lengths[next - 1]) / (lengths[next] - lengths[next - 1]);
            return (next - 1 + part) / (lengths.Length - 1);
        }
    }
}
