namespace Shoalkin.Content;

/// <summary>Tells how deep a place lies within a trunk or a limb, so that one can grow smoothly out of the other.</summary>
internal sealed class Flesh(Cut[] cuts)
{
    public IReadOnlyList<Cut> Cuts => cuts;

    public static Flesh Of(Hull hull)
    {
        var cuts = new Cut[64];
        for (int i = 0; i < cuts.Length; i++)
        {
            float along = i / (cuts.Length - 1f);
            var ring = hull.RingAt(along);
            var (up, ahead) = MathF.SinCos(ring.Rise);
            cuts[i] = new Cut(along, ring.Middle, new Vector3(0, -up, -ahead), new Vector3(0, ahead, -up), Vector3.UnitX, (ring.Top - ring.Bottom) / 2, ring.Width);
        }
        return new Flesh(cuts);
    }

    /// <param name="Distance">From the surface, less than 0 within it.</param>
    /// <param name="Height">From 0 on the lower side to 1 on the upper one, and beyond.</param>
    /// <param name="Middle">Of the cut on which the place lies.</param>
    /// <param name="Around">From 0 on the upper side over either flank to 1 on the lower one.</param>
    public readonly record struct Spot(float Distance, float Along, float Height, Vector3 Middle, float Around = 0);

    public Spot At(Vector3 place)
    {
        float before = Vector3.Dot(place - cuts[0].Middle, cuts[0].Onwards);
        var end = cuts[before < 0 ? 0 : ^1];
        var nearest = new Spot(float.MaxValue, end.Along, 0.5f, end.Middle);
        for (int i = 1; i < cuts.Length; i++)
        {
            float after = Vector3.Dot(place - cuts[i].Middle, cuts[i].Onwards);
            if (before >= 0 && after < 0)
            {
                var spot = Between(cuts[i - 1], cuts[i], before / (before - after), place);
                if (spot.Distance < nearest.Distance) { nearest = spot; }
            }
            before = after;
        }
        return nearest;
    }

    /// <summary>The last cut before a place along it, 0..1.</summary>
    public Cut CutAt(float along) => cuts[(int)(along * (cuts.Length - 1))];

    /// <summary>The way out.</summary>
    public Vector3 Normal(Vector3 place, float step)
    {
        float here = At(place).Distance;
        var way = new Vector3(
            At(place + (Vector3.UnitX * step)).Distance - here,
            At(place + (Vector3.UnitY * step)).Distance - here,
            At(place + (Vector3.UnitZ * step)).Distance - here);
        float length = way.Length();
        return length is > 0 and < float.MaxValue ? way / length : Vector3.Zero;
    }

    private static Spot Between(in Cut first, in Cut second, float part, Vector3 place)
    {
        var middle = Vector3.Lerp(first.Middle, second.Middle, part);
        float depth = first.Depth + ((second.Depth - first.Depth) * part);
        float width = first.Width + ((second.Width - first.Width) * part);
        var offset = place - middle;
        float up = Vector3.Dot(offset, Vector3.Lerp(first.Up, second.Up, part));
        float aside = Vector3.Dot(offset, Vector3.Lerp(first.Aside, second.Aside, part));
        float away = MathF.Sqrt((up * up) + (aside * aside));
        float round = new Vector2(up / MathF.Max(depth, 1e-5f), aside / MathF.Max(width, 1e-5f)).Length();
        float distance = away < 1e-6f ? -MathF.Min(depth, width) : away - (away / round);
        up /= MathF.Max(depth, 1e-5f);
        float around = MathF.Atan2(MathF.Abs(aside) / MathF.Max(width, 1e-5f), up) / MathF.PI;
        return new Spot(distance, first.Along + ((second.Along - first.Along) * part), (up + 1) / 2, middle, around);
    }
}
