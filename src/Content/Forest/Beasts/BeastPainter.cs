using Shoalkin.Engine.Graphics;

namespace Shoalkin.Content;

/// <summary>Paints fur: the coat runs on from the trunk over the limbs, and each has its hair the way it grows.</summary>
internal sealed class BeastPainter(Blueprint plan, BeastKind kind, Flesh trunk, Tube[] tubes, Texture texture) : SkinPainter(plan, texture)
{
    private readonly float perUnit = 100 / kind.Length;

    protected override float GrainAt(in SkinPoint point)
    {
        // On the trunk hair lies back, on a limb it hangs down.
        float hair = 0;
        if (point.Ray < 1) { hair += (1 - point.Ray) * HairAt(point.Place); }
        if (point.Ray > 0) { hair += point.Ray * HairAt(new Vector3(point.Place.X, point.Place.Z, point.Place.Y)); }
        return 1 + (hair * kind.Shagginess);
    }

    private static float HairAt(Vector3 place) =>
        Noise.At(place * new Vector3(1.5f, 1.5f, 0.26f)) + (0.6f * Noise.At(place * new Vector3(3.4f, 3.4f, 0.5f))) - 0.8f;

    protected override void PaintSheet(int index, Atlas.Area area)
    {
        var (limb, tube) = (kind.Limbs[index], tubes[index]);
        Fill(area, along =>
        {
            var cut = tube.CutAt(along);
            return around =>
            {
                float turn = around - tube.Seam;
                var place = tube.Place(cut, turn);
                var spot = trunk.At(place);
                // The outside of a thigh goes on with the flank's colour, the inside with the belly's.
                float outside = Smooth.Step(-0.2f, 0.4f, MathF.Sin(turn * MathF.Tau)) * Smooth.Step(0, 4, spot.Distance * perUnit);
                float height = spot.Height + (MathF.Max(0.5f - spot.Height, 0) * outside);
                var point = new SkinPoint(place * perUnit, kind.Middle - (place.Z * perUnit), Math.Clamp(height, 0, 1), Smooth.Step(0.1f, 0.45f, along));
                var (color, light) = limb.IsBare ? (limb.Color ?? Color.White, 1) : PaintAt(point);
                if (limb.Color is { } own) { color = Marks.Over(color, own, Smooth.Step(0.2f, 0.6f, along)); }
                point = point with { Height = along, Ray = turn < 0 ? turn + 1 : turn };
                foreach (var mark in limb.Marks) { color = mark(point, color); }
                return Shade(color, light);
            };
        });
    }
}
