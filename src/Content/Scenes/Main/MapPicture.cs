/*
 * Paints the chart of the reef from the plan that also holds its ground, rocks and plants. Paint
 * waits for the plan, makes a relief of the ground with the rock meshes, gathers the signs and
 * hands all this to MapPainter, with WashAt to give the colour for a place and its height. The
 * relief must come before the plants' signs, since IsLevel asks it where they may stand.
 */
using System.Linq;
using Shoalkin.Engine.Graphics;
using Shoalkin.Engine.Interface;

namespace Shoalkin.Content;

/// <summary>The reef as a chart of its depths: what the map shows.</summary>
[OutlivesWorld]
internal static class MapPicture
{
    private static readonly MapStyle style = new(Color.Hex(0x0F3558), Color.Hex(0xF4FBF0), Steepness: 1.6f, ContourStep: 4);

    /// <summary>From the floor of the deep to what comes near the surface.</summary>
    private static readonly (float Height, Color Color)[] depths =
    [
        (6, Color.Hex(0x143F70)),
        (20, Color.Hex(0x20659A)),
        (34, Color.Hex(0x3F97BC)),
        (43, Color.Hex(0x74C1CC)),
        (52, Color.Hex(0xA6DCD4)),
        (61, Color.Hex(0xE2E6C6)),
        (68, Color.Hex(0xF0DEB2)),
    ];

    /// <summary>What grows on the ground shines through the water.</summary>
    private static readonly (Region Region, Color Color)[] grounds =
    [
        (Region.Garden, Color.Hex(0x9CD6D2)),
        (Region.Kelp, Color.Hex(0x4E9E82)),
        (Region.Sand, Color.Hex(0xCDEBD2)),
        (Region.Canyon, Color.Hex(0x5C8CBC)),
        (Region.Deep, Color.Hex(0x2C72A8)),
    ];

    private static readonly Color canyonWalls = Color.Hex(0xE2AE8A);

    /// <summary>
    /// Stands below the colours because static members are set in written order and Paint reads
    /// them. Result blocks whoever paints until the plan is made.
    /// </summary>
    public static Texture Texture { get; } = MapPainter.Prepare("Map", static () => Paint(ReefPlan.Make().Result));

    private static byte[] Paint(ReefPlan plan)
    {
        var relief = new MapRelief(ReefMap.MapReach, place => GroundAt(plan.Field, place), plan.Blocks.Select(static block => (block.Place, block.Mesh)));
        var signs = new MapSigns();
        signs.Add(MapSigns.Compass(style.Ink, style.Light), 52, new Vector2(186, -216));
        foreach (var cave in Caves.Plans) { signs.Add(MapGrowth.Cave, 27, cave.Place - new Vector2(0, 8)); }
        signs.Add(MapGrowth.Arch, 30, ReefMap.GreatArch - new Vector2(0, 8));
        signs.Add(MapGrowth.Needles, 30, ReefMap.Pinnacle - new Vector2(0, 10));
        signs.Add(MapGrowth.Columns, 30, ReefMap.FallenColumns - new Vector2(0, 10));
        signs.Add(MapGrowth.Anemone, 24, ReefMap.AnemoneMeadow - new Vector2(0, 10));
        // Plants and Copies run side by side: a kind's number in the one finds its places in the
        // other. A change to a kind's Likes can therefore move its signs, too.
        foreach (var (i, plant) in plan.Plants.Index())
        {
            if (MapGrowth.Find(plant.Name) is { } sign) { signs.Add(sign, 15, plan.Copies[i], apart: 26, place => plant.Likes.Of(ReefMap.SharesAt(place)) > 0.7f && IsLevel(relief, place)); }
        }
        return MapPainter.Paint(ReefMap.MapReach, relief, style, WashAt, signs.InOrder());
    }

    private static bool IsLevel(MapRelief relief, Vector2 place) =>
        ReefMap.DistanceFromMiddle(new Vector3(place.X, 0, place.Y)) < ReefMap.Reach && relief.At(place) is { Height: < 52 } here && here.Slope.Length() < 0.5f;

    /// <summary>The canyon's walls are a crust with nothing behind it: nobody looks down on them but the map, where they are hills.</summary>
    private static float GroundAt(HeightField ground, Vector2 place) =>
        Strata.InwardsAt(place) is > 1 and var inwards ? ReefMap.SurfaceHeight + (inwards * 0.6f) : ground.HeightAt(place.X + (ReefMap.Side / 2), place.Y + (ReefMap.Side / 2));

    private static Color WashAt(Vector2 place, float height)
    {
        int i = 1;
        // Starts at 1 and stops at the last entry, so that there are two depths to mix: 27 lies
        // between 20 and 34 and takes half of each. Below 6 and above 68 the clamp keeps the end
        // colour.
        while (i < depths.Length - 1 && height > depths[i].Height) { i++; }
        var (below, above) = (depths[i - 1], depths[i]);
        var water = Color.Lerp(below.Color, above.Color, Math.Clamp((height - below.Height) / (above.Height - below.Height), 0, 1));
        var shares = ReefMap.SharesAt(place);
        var color = Vector3.Zero;
        // A mean weighted by the shares, true as long as they add up to one; with less the tint
        // would darken.
        foreach (var (region, ground) in grounds) { color += new Vector3(ground.R, ground.G, ground.B) * shares[region]; }
        // Both tints are nothing at 57, so no line shows where the branches meet. Going down, the
        // ground's tint grows to a half at 50; going up, the walls' colour grows to 0.8 at 66
        // where all is canyon.
        return height < 57
            ? Color.Lerp(water, new Color(color.X, color.Y, color.Z), 0.5f * Smooth.Step(57, 50, height))
            : Color.Lerp(water, canyonWalls, 0.8f * shares.Canyon * Smooth.Step(57, 66, height));
    }
}
