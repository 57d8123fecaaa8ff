namespace Shoalkin.Desktop.Drawing;

/// <summary>
/// Occlusion culling among trees. Knows roughly how much can be seen between the trees that stand nearer, so that the depth of a wood need not be drawn
/// where hardly a pixel of it shows.
/// </summary>
internal sealed class TreeOcclusion
{
    private const int Across = 80;
    private const int Down = 45;

    /// <summary>What shows less of itself is left out: no more than 25 pixels, in parts of the picture ...</summary>
    private const float Least = 0.1f;

    /// <summary>... or a hundredth of the whole.</summary>
    private const float LeastShare = 0.01f;

    /// <summary>The share of each part of the picture that is still free, from the lower left.</summary>
    private readonly float[] free = new float[Across * Down];

    public void Clear() => Array.Fill(free, 1);

    /// <summary>Hides what comes later behind a copy of something flat that faces the eye.</summary>
    /// <returns>Whether enough of it shows between all that came before.</returns>
    public bool Add(in Placement copy, Impostor view, in ViewFrustum eye)
    {
        if (!TryFind(copy.ToWorld(view.Low), eye, out var low) || !TryFind(copy.ToWorld(view.High), eye, out var high)) { return true; }
        // A mirrored one has its left on the right.
        float left = MathF.Max(MathF.Min(low.X, high.X), 0), right = MathF.Min(MathF.Max(low.X, high.X), Across);
        float bottom = MathF.Max(low.Y, 0), top = MathF.Min(high.Y, Down);
        var size = high - low;
        float seen = 0, all = 0;
        for (int y = (int)bottom; y < top; y++)
        {
            float height = MathF.Min(y + 1, top) - MathF.Max(y, bottom);
            for (int x = (int)left; x < right; x++)
            {
                float width = MathF.Min(x + 1, right) - MathF.Max(x, left);
                float part = width * height * view.ShareAt((x + 0.5f - low.X) / size.X, (y + 0.5f - low.Y) / size.Y);
                ref float rest = ref free[(y * Across) + x];
                all += part;
                seen += part * rest;
                rest *= 1 - part;
            }
        }
        return seen >= MathF.Max(Least, all * LeastShare);
    }

    private static bool TryFind(Vector3 place, in ViewFrustum eye, out Vector2 found)
    {
        var seen = Vector4.Transform(new Vector4(place, 1), eye.ViewProjection);
        found = (new Vector2(seen.X, seen.Y) / seen.W + Vector2.One) / 2 * new Vector2(Across, Down);
        return seen.W > 0;
    }
}
