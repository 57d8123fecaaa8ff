namespace Shoalkin.Content;

/// <summary>
/// The smooth surface through a row of sections. A place on it is told by two numbers: along, from 0 at the snout to 1 at
/// the tail, and around, from 0 on the back over the right flank to 1 on the belly. The left side is its mirror.
/// </summary>
internal sealed class Hull
{
    /// <summary>The lips run along this line, wherever they are on the head.</summary>
    public const float Lip = 0.6f;

    private readonly Curve at;
    private readonly Curve top;
    private readonly Curve bottom;
    private readonly Curve width;
    private readonly Curve? rise;
    private readonly Mouth? mouth;
    private readonly Swelling[] swellings;
    private readonly float length;
    private readonly float thinness;
    private readonly float middle;

    /// <param name="length">In metres.</param>
    /// <param name="thinness">0 for round flanks; above 1 they run out into thin edges.</param>
    /// <param name="middle">The place along the body where its object is, in hundredths of its length.</param>
    /// <param name="swellings">What stands out from between the sections.</param>
    /// <param name="face">Up to here it is made of more rings.</param>
    public Hull(Section[] sections, float length, float thinness = 0, Mouth? mouth = null, float middle = 50, Swelling[]? swellings = null, float face = 0)
    {
        this.swellings = swellings ?? [];
        this.length = length;
        this.thinness = thinness;
        this.mouth = mouth;
        this.middle = middle / 100;

        var places = new float[sections.Length];
        for (int i = 1; i < places.Length; i++)
        {
            var (a, b) = (sections[i - 1], sections[i]);
            float way = new Vector3(b.At - a.At, (b.Top - b.Bottom - a.Top + a.Bottom) / 2, b.Width - a.Width).Length();
            // On a neck the way goes up, too.
            if (a.Rise != 0 || b.Rise != 0) { way = new Vector2(way, (b.Top + b.Bottom - a.Top - a.Bottom) / 2).Length(); }
            // Small steps, as on the snout, get more than their share of the rings.
            places[i] = places[i - 1] + (MathF.Pow(way, 0.7f) * (b.At <= face ? 2 : 1));
        }
        Curve Line(Func<Section, float> part)
        {
            var keys = new (float, float)[places.Length];
            for (int i = 0; i < keys.Length; i++) { keys[i] = (places[i] / places[^1], part(sections[i]) / 100); }
            return new Curve(keys);
        }
        at = Line(section => section.At);
        top = Line(section => section.Top);
        bottom = Line(section => section.Bottom);
        width = Line(section => section.Width);
        if (Array.Exists(sections, section => section.Rise != 0)) { rise = Line(section => section.Rise * 100); }

        if (mouth is null) { return; }
        FrontOfMouth = mouth.Front > 0 ? Along(mouth.Front) : 0;
        CornerOfMouth = Along(mouth.Corner);
    }

    public float FrontOfMouth { get; }

    public float CornerOfMouth { get; }

    public Vector3 Place(float along, float around)
    {
        var ring = RingAt(along);
        if (swellings.Length == 0) { return ring.Place(around); }
        var place = ring.Upright(around);
        var outwards = place with { Y = place.Y - ring.Middle.Y, Z = 0 };
        if (outwards.LengthSquared() > 1e-10f) { place += Vector3.Normalize(outwards) * SwellingAt(ring, around); }
        return ring.Lean(place);
    }

    /// <summary>How far the surface stands out from where its sections would have it, in metres.</summary>
    public float SwellingAt(in Ring ring, float around)
    {
        float at = (middle - (ring.Z / length)) * 100, height = 0;
        foreach (var swelling in swellings) { height += swelling.At(at, around); }
        return height * length / 100;
    }

    public Ring RingAt(float along)
    {
        var (high, low, wide) = (top.At(along), bottom.At(along), width.At(along));
        return new Ring(
            high * length,
            low * length,
            wide * length,
            (middle - at.At(along)) * length,
            rise is null ? 0 : rise.At(along) * Angles.ToRadians,
            // The head and the tail of a flat body are round.
            thinness == 0 ? 0 : thinness * (0.05f + (0.95f * Smooth.Step(0.5f, 4, wide * 2 / MathF.Max(high - low, 1e-5f)))),
            mouth is null ? Lip * MathF.PI : LipAngle(along));
    }

    public Vector3 Normal(float along, float around)
    {
        const float Step = 0.004f;
        var back = Place(MathF.Min(along + Step, 1), around) - Place(MathF.Max(along - Step, 0), around);
        var down = Place(along, MathF.Min(around + Step, 1)) - Place(along, MathF.Max(around - Step, 0));
        var normal = Vector3.Cross(down, back);
        if (along < Step / 2) { return Vector3.UnitZ; }
        if (around is 0 or 1) { normal.X = 0; }
        // A flat body looks down below its edge, even where lips bend the lines beside them.
        if (thinness > 0 && around >= 0.5f) { normal.Y = around == 0.5f ? 0 : -MathF.Abs(normal.Y); }
        return normal.LengthSquared() > 0 ? Vector3.Normalize(normal) : -Vector3.UnitZ;
    }

    /// <summary>The place along the body that is so many hundredths of its length behind the snout.</summary>
    public float Along(float hundredths)
    {
        var (from, to) = (0f, 1f);
        for (int i = 0; i < 20; i++)
        {
            float middle = (from + to) / 2;
            if (at.At(middle) * 100 < hundredths) { from = middle; }
            else { to = middle; }
        }
        return (from + to) / 2;
    }

    private float LipAngle(float along)
    {
        float way = (along - FrontOfMouth) / (CornerOfMouth - FrontOfMouth);
        float part = Math.Clamp(way, 0, 1);
        float height = mouth!.FrontHeight + ((mouth.CornerHeight - mouth.FrontHeight) * MathF.Pow(part, 1 + mouth.Smile)) - (mouth.Flews * MathF.Sin(MathF.PI * MathF.Sqrt(part)));
        float angle = MathF.Acos((2 * height) - 1);
        // Behind the mouth the lines go back to even distances.
        float behind = Math.Clamp(MathF.Max((way - 1) * 1.2f, -way * 2), 0, 1);
        return angle + (((Lip * MathF.PI) - angle) * behind * behind * (3 - (2 * behind)));
    }
}

/// <summary>The surface all around at one place along a hull.</summary>
internal readonly record struct Ring(float Top, float Bottom, float Width, float Z, float Rise, float Thinness, float LipAngle)
{
    public Vector3 Middle => new(0, (Top + Bottom) / 2, Z);

    public Vector3 Place(float around) => Lean(Upright(around));

    /// <summary>Leans a place on an upright cut back with the ring.</summary>
    public Vector3 Lean(Vector3 place)
    {
        if (Rise == 0) { return place; }
        float height = place.Y - ((Top + Bottom) / 2);
        var (back, up) = MathF.SinCos(Rise);
        return new Vector3(place.X, place.Y + (height * (up - 1)), place.Z - (height * back));
    }

    /// <summary>The place as it would be if the body were level here.</summary>
    public Vector3 Upright(float around)
    {
        float angle = around < Hull.Lip
            ? AboveLips(around)
            : LipAngle + ((around - Hull.Lip) / (1 - Hull.Lip) * (MathF.PI - LipAngle));
        var (sin, cos) = MathF.SinCos(angle);
        // Backs are narrower than bellies.
        float x = Width * sin * (1 - (0.12f * cos));
        float y = ((Top + Bottom) / 2) + ((Top - Bottom) / 2 * cos * (Thinness == 0 ? 1 : MathF.Pow(MathF.Abs(cos), Thinness)));
        return new Vector3(x, y, Z);
    }

    private float AboveLips(float around)
    {
        const float Edge = MathF.PI / 2;
        if (Thinness == 0) { return around / Hull.Lip * LipAngle; }
        // A flat body keeps its edge in one line, wherever its lips are.
        return around < 0.5f ? around * 2 * Edge : Edge + ((around - 0.5f) / (Hull.Lip - 0.5f) * (LipAngle - Edge));
    }
}
