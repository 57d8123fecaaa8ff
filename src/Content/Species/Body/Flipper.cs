namespace Shoalkin.Content;

/// <summary>
/// The surface of the right one of two flippers: an arm that grows out of the shoulder and flattens into a blade. A place on it is
/// told by its way from the shoulder to the tip, and by how far around it is: 0 and 1 on the edge in front, 0.5 on the one behind.
/// </summary>
internal sealed class Flipper
{
    private const int Steps = 24;

    /// <summary>How deep its root lies in the body, in hundredths of its length.</summary>
    private const float Sunk = 6;

    /// <summary>From here on the tip is round.</summary>
    private const float Tip = 0.84f;

    private readonly Fin fin;
    private readonly Vector3 outwards;
    private readonly Curve widths;
    private readonly Vector3[] line = new Vector3[Steps + 1];

    public Flipper(Species species, Hull hull, Fin fin)
    {
        this.fin = fin;
        var keys = new (float, float)[fin.Rays.Length];
        for (int i = 0; i < keys.Length; i++) { keys[i] = (i / (keys.Length - 1f), fin.Rays[i]); }
        widths = new Curve(keys);

        float along = hull.Along((fin.From + fin.To) / 2), around = (fin.Around.First + fin.Around.Last) / 2;
        outwards = Vector3.Normalize(hull.Normal(along, around) with { Z = 0 });
        line[0] = (hull.Place(along, around) * (100 / species.Length)) - (outwards * Sunk);
        for (int i = 0; i < Steps; i++) { line[i + 1] = line[i] + (AxesAt((i + 0.5f) / Steps).Way * ((fin.Reach + Sunk) / Steps)); }
    }

    /// <summary>In hundredths of the body's length.</summary>
    public Vector3 Place(float way, float around)
    {
        float part = PartAt(way);
        var (_, ahead, up) = AxesAt(part);
        var (high, front) = MathF.SinCos(around * MathF.Tau);
        float tip = MathF.Max(part - Tip, 0) / (1 - Tip);
        // The arm swells out of the shoulder.
        float round = MathF.Sqrt(MathF.Max(1 - (tip * tip), 0)) * (0.55f + (0.45f * Smooth.Step(0, 0.24f, part)));
        // An arm is as thick as it is wide; a blade is thick in front only.
        float blade = Smooth.Step(0, 0.5f, part);
        float thickness = fin.Thickness * (1 - (0.72f * blade)) * (1 + (0.5f * blade * front));
        return MiddleAt(part) + (((ahead * (front * widths.At(part) / 2)) + (up * (high * thickness))) * round);
    }

    public Vector3 Normal(float way, float around)
    {
        const float Step = 0.01f;
        var along = Place(MathF.Min(way + Step, 1), around) - Place(MathF.Max(way - Step, 0), around);
        var onwards = Place(way, around + Step) - Place(way, around - Step);
        var normal = Vector3.Cross(along, onwards);
        return normal.LengthSquared() > 1e-8f ? Vector3.Normalize(normal) : AxesAt(1).Way;
    }

    /// <summary>The same place if the skin were laid out flat: how far from the shoulder, how far behind the edge in front.</summary>
    public Vector2 Flat(float way, float around)
    {
        float part = PartAt(way);
        return new Vector2(part * fin.Reach, (1 - MathF.Cos(around * MathF.Tau)) * widths.At(part) / 2);
    }

    /// <summary>What is round needs more corners.</summary>
    private static float PartAt(float way) => 1 - MathF.Pow(1 - way, 1.5f);

    private Vector3 MiddleAt(float part)
    {
        int step = Math.Min((int)(part * Steps), Steps - 1);
        return Vector3.Lerp(line[step], line[step + 1], (part * Steps) - step);
    }

    private (Vector3 Way, Vector3 Ahead, Vector3 Up) AxesAt(float part)
    {
        var (back, aside) = MathF.SinCos((fin.FirstLean + ((fin.LastLean - fin.FirstLean) * Smooth.Step(0.1f, 0.8f, part))) * Angles.ToRadians);
        var drooping = Vector3.Normalize(Vector3.Lerp(outwards, -Vector3.UnitY, fin.Droop * (0.4f + part) / 90));
        var way = (drooping * aside) - (Vector3.UnitZ * back);
        var ahead = (drooping * back) + (Vector3.UnitZ * aside);
        return (way, ahead, Vector3.Cross(ahead, way));
    }
}
