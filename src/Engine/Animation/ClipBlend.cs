namespace Shoalkin.Engine.Animation;

/// <summary>
/// What a state plays: one clip, or several that one or two parameters mix. Mixed clips keep step, each in the same part
/// of its course.
/// </summary>
[OutlivesWorld]
public sealed class ClipBlend
{
    private readonly Vector2[] places;

    private ClipBlend(string[] parameters, Vector2[] places, AnimationClip[] clips)
    {
        if (clips.Length == 0) { throw new ArgumentException("A blend needs a clip."); }
        for (int i = 1; i < places.Length; i++)
        {
            bool isNew = parameters.Length == 1 ? places[i].X > places[i - 1].X : Array.IndexOf(places, places[i]) == i;
            if (!isNew) { throw new ArgumentException($"\"{clips[i].Name}\" has no place of its own in the blend."); }
        }
        Parameters = parameters;
        this.places = places;
        Clips = clips;
    }

    public AnimationClip[] Clips { get; }

    public static implicit operator ClipBlend(AnimationClip clip) => new([], [default], [clip]);

    /// <summary>None for a single clip, else one or two.</summary>
    internal string[] Parameters { get; }

    /// <summary>Mixes the two clips between whose values the parameter is.</summary>
    /// <param name="clips">By rising value.</param>
    public static ClipBlend Over(string parameter, params (float Value, AnimationClip Clip)[] clips) => new(
        [parameter],
        Array.ConvertAll(clips, entry => new Vector2(entry.Value, 0)),
        Array.ConvertAll(clips, entry => entry.Clip));

    /// <summary>Mixes the clips that are nearest to the point of both parameters.</summary>
    public static ClipBlend Over(string x, string y, params (float X, float Y, AnimationClip Clip)[] clips) => new(
        [x, y],
        Array.ConvertAll(clips, entry => new Vector2(entry.X, entry.Y)),
        Array.ConvertAll(clips, entry => entry.Clip));

    /// <summary>Finds each clip's part in the whole; together they make 1.</summary>
    internal void Weigh(Vector2 point, Span<float> weights)
    {
        if (places.Length == 1) { weights[0] = 1; }
        else if (Parameters.Length == 1) { WeighLine(point.X, weights); }
        else { WeighPlane(point, weights); }
    }

    private void WeighLine(float value, Span<float> weights)
    {
        weights.Clear();
        int next = 0;
        while (next < places.Length && places[next].X <= value) { next++; }
        if (next == 0) { weights[0] = 1; }
        else if (next == places.Length) { weights[^1] = 1; }
        else
        {
            weights[next] = (value - places[next - 1].X) / (places[next].X - places[next - 1].X);
            weights[next - 1] = 1 - weights[next];
        }
    }

    /// <summary>A clip's part falls to nothing on the way from its own place to each of the others.</summary>
    private void WeighPlane(Vector2 point, Span<float> weights)
    {
        float sum = 0;
        for (int i = 0; i < places.Length; i++)
        {
            float weight = 1;
            for (int other = 0; other < places.Length; other++)
            {
                if (other == i) { continue; }
                var way = places[other] - places[i];
                weight = MathF.Min(weight, 1 - (Vector2.Dot(point - places[i], way) / way.LengthSquared()));
            }
            weights[i] = MathF.Max(weight, 0);
            sum += weights[i];
        }
        for (int i = 0; i < places.Length; i++)
        {
            weights[i] /= sum;
        }
    }
}
