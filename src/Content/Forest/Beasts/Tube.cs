namespace Shoalkin.Content;

/// <summary>The smooth surface of a limb. A pair's is the right one; the left is its mirror.</summary>
internal sealed class Tube
{
    private readonly Curve x;
    private readonly Curve y;
    private readonly Curve z;
    private readonly Curve depth;
    private readonly Curve width;
    private readonly float front;

    public Tube(BeastKind kind, BeastLimb limb)
    {
        var knots = limb.Knots;
        Knots = new float[knots.Length];
        for (int i = 1; i < knots.Length; i++)
        {
            var way = new Vector3(knots[i].At - knots[i - 1].At, knots[i].Height - knots[i - 1].Height, knots[i].Aside - knots[i - 1].Aside);
            // What closes the end gets rings enough to be round.
            Knots[i] = Knots[i - 1] + MathF.Pow(way.Length(), 0.8f);
        }
        float total = Knots[^1];
        for (int i = 1; i < knots.Length; i++) { Knots[i] /= total; }

        Curve Line(Func<Knot, float> part)
        {
            var keys = new (float, float)[knots.Length];
            for (int i = 0; i < keys.Length; i++) { keys[i] = (Knots[i], part(knots[i]) * kind.Length / 100); }
            return new Curve(keys);
        }
        x = Line(knot => knot.Aside);
        y = Line(knot => knot.Height);
        z = Line(knot => kind.Middle - knot.At);
        depth = Line(knot => knot.Depth);
        width = Line(knot => knot.Width);
        front = 1 - (2 * limb.Hollow);
        Seam = limb.Hollow > 0 ? 0.25f : 0;

        var cuts = new Cut[24];
        for (int i = 0; i < cuts.Length; i++) { cuts[i] = CutAt(i / (cuts.Length - 1f)); }
        Flesh = new Flesh(cuts);
        for (int i = 1; i < cuts.Length; i++) { Length += Vector3.Distance(cuts[i - 1].Middle, cuts[i].Middle); }
    }

    /// <summary>Where each knot is, from 0 to 1.</summary>
    public float[] Knots { get; }

    public Flesh Flesh { get; }

    /// <summary>In metres.</summary>
    public float Length { get; }

    /// <summary>How far from the upper side the skin's picture begins: at the edge of an ear.</summary>
    public float Seam { get; }

    /// <summary>Where to cut it so that joints keep their shape: mostly at its knots.</summary>
    /// <param name="part">So much of all cuts come before.</param>
    public float CutsAt(float part)
    {
        float knot = part * (Knots.Length - 1);
        int before = Math.Min((int)knot, Knots.Length - 2);
        float even = Knots[before] + ((Knots[before + 1] - Knots[before]) * (knot - before));
        return (part * 0.4f) + (even * 0.6f);
    }

    public Vector3 LineAt(float along) => new(x.At(along), y.At(along), z.At(along));

    public Cut CutAt(float along)
    {
        const float Step = 0.055f;
        var onwards = Vector3.Normalize(LineAt(MathF.Min(along + Step, 1)) - LineAt(MathF.Max(along - Step, 0)));
        var aside = Vector3.Normalize(Vector3.UnitX - (onwards * onwards.X));
        return new Cut(along, LineAt(along), onwards, Vector3.Cross(aside, onwards), aside, depth.At(along), width.At(along));
    }

    /// <param name="turn">All around, from 0 on the upper side over the right one to 1.</param>
    public Vector3 Place(in Cut cut, float turn)
    {
        var (sin, cos) = MathF.SinCos(turn * MathF.Tau);
        var place = cut.Middle + (cut.Aside * (sin * cut.Width)) + (cut.Up * (cos * cut.Depth * (cos > 0 ? front : 1)));
        // Soles are flat.
        place.Y = MathF.Max(place.Y, 0);
        return place;
    }

    /// <param name="from">The normal is that of a piece of the way around: a sharp edge has another one on each side.</param>
    public Vector3 Normal(float along, float turn, float from = float.MinValue, float to = float.MaxValue)
    {
        const float Step = 0.01f;
        turn = Math.Clamp(turn, from + (2 * Step), to - (2 * Step));
        var (before, after, here) = (CutAt(MathF.Max(along - Step, 0)), CutAt(MathF.Min(along + Step, 1)), CutAt(along));
        var normal = Vector3.Cross(Place(here, turn + Step) - Place(here, turn - Step), Place(after, turn) - Place(before, turn));
        return normal.LengthSquared() > 1e-16f ? Vector3.Normalize(normal) : here.Onwards;
    }
}
