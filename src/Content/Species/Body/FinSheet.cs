namespace Shoalkin.Content;

/// <summary>The surface of one fin on the right side or in the middle of a body.</summary>
internal sealed class FinSheet
{
    private readonly Hull hull;
    private readonly Curve lengths;
    private readonly float unit;
    private readonly float from;
    private readonly float to;

    public FinSheet(Species species, Hull hull, Fin fin)
    {
        this.hull = hull;
        Fin = fin;
        unit = species.Length / 100;
        (from, to) = (hull.Along(fin.From), hull.Along(fin.To));
        var keys = new (float, float)[fin.Rays.Length];
        for (int i = 0; i < keys.Length; i++)
        {
            keys[i] = (i / MathF.Max(keys.Length - 1f, 1), fin.Rays[i]);
            LongestRay = MathF.Max(LongestRay, fin.Rays[i]);
        }
        lengths = new Curve(keys);
    }

    public Fin Fin { get; }

    /// <summary>In hundredths of the body's length.</summary>
    public float LongestRay { get; }

    public bool IsSmall => LongestRay < 15;

    /// <summary>Long and narrow, like a pennant.</summary>
    public bool IsStreamer => Fin.Place == FinPlace.Back && LongestRay > 12 * (Fin.To - Fin.From);

    /// <param name="ray">From 0 at the first ray to 1 at the last.</param>
    /// <param name="way">From 0 at the root to 1 at the edge.</param>
    /// <param name="face">1 or -1 for the two faces, 0 for the sheet between them.</param>
    public (Vector3 Place, Vector3 Normal) At(float ray, float way, int face)
    {
        if (face == 0 || !Fin.IsSolid) { return OnSkin(ray, way, face); }
        const float Step = 0.02f;
        var along = OnFlesh(MathF.Min(ray + Step, 1), way, face) - OnFlesh(MathF.Max(ray - Step, 0), way, face);
        var outwards = OnFlesh(ray, MathF.Min(way + Step, 1), face) - OnFlesh(ray, way - Step, face);
        var normal = Vector3.Cross(along, outwards) * face;
        return (OnFlesh(ray, way, face), normal.LengthSquared() > 0 ? Vector3.Normalize(normal) : Vector3.UnitX * face);
    }

    private Vector3 OnFlesh(float ray, float way, int face)
    {
        var (middle, normal) = OnSkin(ray, way, 0);
        // Both edges of a tail lead, of other fins only the first.
        float front = Fin.Place == FinPlace.Tail ? MathF.Abs((2 * ray) - 1) : 1 - MathF.Min(ray * 2.5f, 1);
        float towardsRim = (1 - MathF.Pow(ray, 4)) * (1 - (MathF.Max(way, 0) * way));
        float thickness = MathF.Sqrt(MathF.Max(1 - (front * front), 0)) * towardsRim;
        return middle + (normal * (thickness * Fin.Thickness * unit * face));
    }

    private (Vector3 Place, Vector3 Normal) OnSkin(float ray, float way, int face)
    {
        const float Step = 0.01f;
        var middle = Middle(ray, way);
        var along = Middle(MathF.Min(ray + Step, 1), way) - Middle(MathF.Max(ray - Step, 0), way);
        var outwards = Middle(ray, way + Step) - Middle(ray, way - Step);
        var normal = Vector3.Cross(along, outwards);
        normal = normal.LengthSquared() > 0 ? Vector3.Normalize(normal) : Vector3.UnitX;
        if (face == 0) { return (middle, normal); }

        // Thick where it grows out of the body, and drawn out to nothing at the first ray's edge and at the rim.
        float thickness = Fin.Thickness * unit * (1 - way) * MathF.Sqrt(MathF.Max(1 - MathF.Pow((2 * ray) - 1, 4), 0));
        return (middle + (normal * (thickness * face)), normal * face);
    }

    private Vector3 Middle(float ray, float way)
    {
        float length = lengths.At(ray);
        if (Fin.Spines.Count > 0) { length *= 1 - (Fin.Spines.Notch * MathF.Abs(MathF.Sin(ray * Fin.Spines.Count * MathF.PI))); }
        else if (!Fin.IsSolid && !IsSmall && !IsStreamer) { length *= 1 - (0.05f * MathF.Abs(MathF.Cos(ray * Fin.SoftRays * MathF.PI))); }
        // What is soft has round corners.
        float corner = MathF.Pow(MathF.Abs((2 * ray) - 1), 5);
        length *= 1 - ((IsStreamer ? 0.06f : Fin.Sheer) * corner);
        var (root, outwards) = RootOf(ray);
        // The root lies a little inside the body, so that no gap shows when it bends.
        float sunk = Fin.Place == FinPlace.Tail ? 0 : 0.9f;
        return root + (((WayOf(ray, way, outwards) * (way * (length + sunk))) - (outwards * sunk)) * unit);
    }

    private (Vector3 Place, Vector3 Outwards) RootOf(float ray)
    {
        float along = from + ((to - from) * ray);
        switch (Fin.Place)
        {
            case FinPlace.Tail:
                var stem = hull.RingAt(from);
                return (new Vector3(0, stem.Top + ((stem.Bottom - stem.Top) * (0.08f + (ray * 0.84f))), stem.Z), -Vector3.UnitZ);

            case FinPlace.Back:
                return (hull.Place(along, 0), Vector3.UnitY);

            case FinPlace.Belly:
                return (hull.Place(along, 1), -Vector3.UnitY);

            default:
                float around = Fin.Around.First + ((Fin.Around.Last - Fin.Around.First) * ray);
                return (hull.Place(along, around), Vector3.Normalize(hull.Normal(along, around) with { Z = 0 }));
        }
    }

    /// <summary>The direction in which a ray grows.</summary>
    private Vector3 WayOf(float ray, float way, Vector3 outwards)
    {
        bool isFan = Fin.Place is FinPlace.Tail or FinPlace.Fans;
        float lean = Fin.FirstLean + ((Fin.LastLean - Fin.FirstLean) * ray);
        lean += isFan ? -lean * way * Fin.Curl / 90 : Fin.Curl * way;
        var (sin, cos) = MathF.SinCos(lean * Angles.ToRadians);
        switch (Fin.Place)
        {
            case FinPlace.Wings:
                // What is thick hangs in a bow.
                float droop = Fin.Droop * (Fin.IsSolid ? 0.4f + way : 1);
                var drooping = Vector3.Normalize(Vector3.Lerp(outwards, -Vector3.UnitY, droop / 90));
                return (drooping * cos) - (Vector3.UnitZ * sin);

            case FinPlace.Fans:
                var (aside, back) = MathF.SinCos(Fin.Spread * Angles.ToRadians);
                var rising = new Vector3(-outwards.Y, outwards.X, 0);
                return (((outwards * aside) - (Vector3.UnitZ * back)) * cos) + (rising * sin);

            case FinPlace.Tail:
                return (outwards * cos) + (Vector3.UnitY * sin) + (Vector3.UnitX * (Fin.Twist * way * (1.7f - (2.2f * ray))));

            default:
                return (outwards * cos) - (Vector3.UnitZ * sin);
        }
    }
}
