namespace Shoalkin.Engine;

/// <summary>
/// A smooth line through keys that never swings beyond them. Before the first key and after the last it stays level.
/// </summary>
public sealed class Curve
{
    private readonly (float Time, float Value)[] keys;
    private readonly float[] slopes;

    /// <param name="keys">By rising time.</param>
    public Curve(params (float Time, float Value)[] keys)
    {
        if (keys.Length == 0) { throw new ArgumentException("A curve needs a key."); }
        for (int i = 1; i < keys.Length; i++)
        {
            if (keys[i].Time <= keys[i - 1].Time) { throw new ArgumentException($"Key {i} of the curve does not come after the one before it."); }
        }
        this.keys = keys;
        slopes = new float[keys.Length];
        for (int i = 0; i < keys.Length; i++)
        {
            float before = Slope(Math.Max(i - 1, 0));
            float after = Slope(Math.Min(i, keys.Length - 2));
            // Three times the gentler side is the steepest that does not overshoot; a peak is level.
            float steepest = 3 * MathF.Min(MathF.Abs(before), MathF.Abs(after));
            slopes[i] = before * after <= 0 ? 0 : Math.Clamp((before + after) / 2, -steepest, steepest);
        }
    }

    public float Start => keys[0].Time;

    public float End => keys[^1].Time;

    public float At(float time)
    {
        if (time <= Start) { return keys[0].Value; }
        if (!(time < End)) { return keys[^1].Value; }

        int next = 1;
        while (keys[next].Time <= time) { next++; }
        var (fromTime, from) = keys[next - 1];
        var (toTime, to) = keys[next];
        float span = toTime - fromTime;
        float t = (time - fromTime) / span;
        float left = 1 - t;
        return (left * left * (((1 + (2 * t)) * from) + (t * span * slopes[next - 1])))
            + (t * t * (((1 + (2 * left)) * to) - (left * span * slopes[next])));
    }

    private float Slope(int key) =>
        key < 0 || key + 1 >= keys.Length ? 0 : (keys[key + 1].Value - keys[key].Value) / (keys[key + 1].Time - keys[key].Time);
}
