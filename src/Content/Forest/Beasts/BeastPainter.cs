using Shoalkin.Engine.Graphics;

namespace Shoalkin.Content;

/// <summary>Paints fur: the coat runs on from the trunk over the limbs, and each has its hair the way it grows.</summary>
internal sealed class BeastPainter(Blueprint plan, BeastKind kind, Flesh trunk, Tube[] tubes, Texture texture) : SkinPainter(plan, texture)
{
    private readonly float perUnit = 100 / kind.Length;
    private readonly float cornerOfMouth = plan.Hull.CornerOfMouth;

    /// <summary>How far hair has grown back from the snout at each place along the trunk, in hundredths of its length.</summary>
    private readonly Curve way = WayAlong(trunk, 100 / kind.Length);

    protected override float GrainAt(in SkinPoint point)
    {
        // On the face hair is short and even, and grows longer towards the neck, first of all on the cheeks.
        float back = point.At + (kind.Face > 0 ? 8 * Smooth.Step(0.3f, 0.5f, point.Trunk.X) : 0);
        float length = kind.HairLength * Smooth.Step(9, 22, back);
        float strength = (0.36f + (0.64f * Smooth.Step(12, 26, back))) * kind.Shagginess * (1 - point.Ray);
        // Around the tail, where the trunk ends, its locks would run together into rings.
        strength *= Smooth.Step(1, 0.9f, point.Trunk.Y);
        // Bones catch the light, and hollows lose it, however few corners the mesh has there.
        float relief = 1;
        foreach (var swelling in kind.Swellings)
        {
            float height = swelling.At(point.At, point.Trunk.X);
            relief += (height > 0 ? 0.16f : 0.28f) * height / (0.6f + MathF.Abs(height));
        }
        if (strength <= 0) { return relief; }
        float along = way.At(point.Trunk.Y), shorn = kind.Face > 0 ? Smooth.Step(34, 24, back) * (1 - point.Ray) : 0;
        float hair = shorn < 1 ? HairAt(point.Trunk.X * 36, along, length) * strength : 0;
        if (shorn > 0)
        {
            // On the blunt end of a snout it grows outwards.
            float outwards = trunk.CutAt(point.Trunk.Y).Depth * perUnit * Smooth.Step(4, 2, point.At);
            // Locks on a muzzle would look like scales.
            hair += (ShortHairAt(point.Trunk.X * 24, (along + outwards) / 5, Smooth.Step(8, 17, back)) - hair) * shorn;
        }
        return relief * (1 + hair);
    }

    /// <summary>Colours run into each other hair by hair, in short ones on the face.</summary>
    protected override SkinPoint Fray(in SkinPoint point)
    {
        float across = point.Trunk.X * 36, along = way.At(point.Trunk.Y);
        float hair = Noise.At(new Vector3(across * 0.8f, along * 0.14f, 11)) + (0.5f * Noise.At(new Vector3(across * 2.2f, along * 0.3f, 13))) - 0.75f;
        hair *= (0.3f + (0.7f * kind.HairLength)) * (0.12f + (0.88f * Smooth.Step(9, 26, point.At)));
        return point with { At = point.At + (5 * hair), Height = point.Height + (0.2f * hair) };
    }

    /// <summary>Dark lips that fade into the fur. On the narrow end of a snout they are as broad as elsewhere.</summary>
    protected override float LipsAt(float along, float around)
    {
        if (kind.Face > 0) { return ShadeOfLips(along, around - Hull.Lip); }
        float away = around - Hull.Lip, breadth = MathF.Max(trunk.CutAt(along).Width / (0.03f * kind.Length), 0.14f);
        // The lower one lies in the shade of the upper, most of all at the corner.
        float dark = Smooth.Step(away > 0 ? 0.2f : 0.08f, 0.02f, MathF.Abs(away) * breadth);
        dark *= Smooth.Step(-0.3f * cornerOfMouth, 0.7f * cornerOfMouth, along) * Smooth.Step(cornerOfMouth, 0.7f * cornerOfMouth, along);
        return base.LipsAt(along, Hull.Lip + (away * MathF.Min(breadth, 1))) * (1 - (0.72f * dark));
    }

    /// <summary>The upper lip hangs over the lower, which is bare and dark and lies in its shade. Both run out in the fur at the corner.</summary>
    private float ShadeOfLips(float along, float below)
    {
        float way = along / cornerOfMouth;
        float lips = Smooth.Step(1.03f, 0.6f, way), shade = Smooth.Step(1.25f, 0.75f, way) * Smooth.Step(0, 0.3f, way);
        float cleft = lips * Smooth.Step(0.022f, 0.006f, MathF.Abs(below));
        float bare = lips * Smooth.Step(-0.004f, 0.004f, below) * Smooth.Step(0.06f, 0.02f, below);
        float hidden = shade * (below > 0 ? Smooth.Step(0.3f, 0, below) : 0.5f * Smooth.Step(-0.06f, 0, below));
        return (1 - (0.75f * cleft)) * (1 - (0.5f * bare)) * (1 - (0.28f * hidden));
    }

    /// <summary>The light and dark of hair that lies in locks, each over the next.</summary>
    /// <param name="across">In hundredths of the body's length, as is the way along.</param>
    /// <param name="length">0 for hair too short for locks.</param>
    private static float HairAt(float across, float along, float length)
    {
        const float Width = 2.2f, Length = 15;
        float hair = 0.6f * (Noise.At(new Vector3(across * 1.6f, along * 0.26f, 0)) + (0.6f * Noise.At(new Vector3(across * 3.6f, along * 0.5f, 7))) - 0.8f);
        if (length <= 0) { return hair; }
        // No lock is quite like the next, nor quite in its place.
        float chance = Noise.At(new Vector3(across * 0.2f, along * 0.07f, 3));
        float column = (across / Width) + (chance * 1.6f);
        float row = (along / Length) + (chance * 1.3f) + (0.5f * (MathF.Floor(column) % 2));
        float aside = MathF.Abs(column - MathF.Floor(column) - 0.5f) * 2;
        row += aside * aside * 0.5f;
        row -= MathF.Floor(row);
        float tips = ((Smooth.Step(0, 0.7f, row) - Smooth.Step(0.8f, 1, row)) * (1 - (0.7f * aside * aside))) - 0.35f;
        return hair + (tips * length * 0.6f);
    }

    /// <summary>The same of short hair, as on faces and legs.</summary>
    /// <param name="across">In locks, as is the way along.</param>
    /// <param name="length">0 for hair too short for locks.</param>
    private float ShortHairAt(float across, float along, float length = 1) => 0.5f * kind.HairLength * HairAt(across * 2.2f, along * 15, length);

    /// <summary>Clear and deep: dark below the lid, lit from within opposite the sun, whose light stands in it once.</summary>
    protected override Color EyeAt(Vector2 place)
    {
        var eyes = kind.Eyes;
        if (eyes.Corners == 90) { return base.EyeAt(place); }
        float iris = eyes.Corners / 100, pupil = eyes.Pupil * iris;
        float away = place.Length(), angle = MathF.Atan2(place.Y, place.X);
        float fibres = (0.6f * Noise.At(new Vector3(MathF.Cos(angle) * 9, MathF.Sin(angle) * 9, away * 3))) + (0.4f * Noise.At(new Vector3(MathF.Cos(angle) * 22, MathF.Sin(angle) * 22, away * 5))) - 0.5f;
        float glow = Smooth.Step(0.4f * iris, -0.7f * iris, place.Y + (0.35f * place.X)) * Smooth.Step(pupil, iris * 0.75f, away);
        var color = Color.Lerp(eyes.Iris, eyes.IrisEdge, Math.Clamp(Smooth.Step(iris * 0.62f, iris, away) + (Smooth.Step(0, 0.6f * iris, place.Y) * 0.7f), 0, 1));
        color = Shade(color, (1 + (0.5f * fibres)) * (0.85f + (0.75f * glow)));
        color = Marks.Over(color, Color.Hex(0x0C0808), Smooth.Step(pupil + 0.03f, pupil - 0.02f, away));
        color = Marks.Over(color, Color.Hex(0x140D0C), Smooth.Step(iris * 0.9f, iris * 1.02f, away));
        return Marks.Over(color, new Color(1, 1, 1, 0), Smooth.Step(0.2f * iris, 0.13f * iris, Vector2.Distance(place, new Vector2(0.25f, 0.27f) * iris)));
    }

    private static Curve WayAlong(Flesh trunk, float perUnit)
    {
        var keys = new (float, float)[trunk.Cuts.Count];
        float way = 0;
        for (int i = 0; i < keys.Length; i++)
        {
            if (i > 0) { way += Vector3.Distance(trunk.Cuts[i - 1].Middle, trunk.Cuts[i].Middle) * perUnit; }
            keys[i] = (trunk.Cuts[i].Along, way);
        }
        return new Curve(keys);
    }

    protected override void PaintSheet(int index, Atlas.Area area)
    {
        var (limb, tube) = (kind.Limbs[index], tubes[index]);
        var middle = tube.CutAt(0.6f);
        float girth = (middle.Depth + middle.Width) * MathF.PI * perUnit;
        float length = tube.Length * perUnit, locks = kind.HairLength * Smooth.Step(18, 50, girth);
        bool grows = limb.Merge > 0 && !limb.IsBare;
        Fill(area, along =>
        {
            var cut = tube.CutAt(along);
            return around =>
            {
                float turn = around - tube.Seam;
                var place = tube.Place(cut, turn);
                var spot = trunk.At(place);
                // The trunk may be thicker there than its sections.
                float at = kind.Middle - (place.Z * perUnit), away = spot.Distance * perUnit;
                foreach (var swelling in kind.Swellings) { away -= swelling.At(at, spot.Around); }
                // The outside of a thigh goes on with the flank's colour, the inside with the belly's.
                float outside = Smooth.Step(-0.7f, 0, MathF.Sin(turn * MathF.Tau)) * Smooth.Step(0, 4, away);
                float height = spot.Height + (MathF.Max(0.5f - spot.Height, 0) * outside);
                // Where it comes out of the trunk it has the trunk's own colours: no seam shows.
                float own = grows ? Smooth.Step(0, limb.Merge, away) : 1;
                var point = new SkinPoint(place * perUnit, at, Math.Clamp(height, 0, 1), own * Smooth.Step(0.1f, 0.45f, along), new Vector2(spot.Around, spot.Along));
                var (color, light) = limb.IsBare ? (limb.Color ?? Color.White, 1) : PaintAt(point);
                // From the trunk on it hangs down the limb.
                if (limb.Toes > 0) { light += (1.35f - (0.8f * Smooth.Step(0.8f, 0.9f, along))) * point.Ray * ShortHairAt(turn * girth / 0.9f, along * length / 6); }
                else if (!limb.IsBare) { light += point.Ray * kind.Shagginess * HairAt(turn * girth, along * length, locks); }
                var coat = color;
                if (limb.Color is { } dye) { color = Marks.Over(color, dye, Smooth.Step(0.2f, 0.6f, along)); }
                point = point with { Height = along, Ray = turn < 0 ? turn + 1 : turn };
                foreach (var mark in limb.Marks) { color = mark(point, color); }
                return Shade(Color.Lerp(coat, color, own), light);
            };
        });
    }
}
