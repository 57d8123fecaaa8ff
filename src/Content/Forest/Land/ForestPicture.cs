/*
 * Draws the forest map once, from the finished plan, and keeps it as a texture. The heights and
 * rocks give the relief, and burrows, stone ring, compass, reeds and trees become signs upon it.
 * Distances to paths and brook are first measured into two grids, which the wash then reads as it
 * mixes the colour of each place from its woods, paths and waters.
 */
using System.Linq;
using Shoalkin.Engine.Graphics;
using Shoalkin.Engine.Interface;

namespace Shoalkin.Content;

/// <summary>The forest drawn on parchment, with its paths and waters: what the map shows.</summary>
[OutlivesWorld]
internal static class ForestPicture
{
    private static readonly MapStyle style = new(Color.Hex(0x5C4428), Color.Hex(0xFFF6DC), Steepness: 1.1f, ContourStep: 3);

    private static readonly Vector3 meadow = Parts(0xE6DCA0);
    private static readonly Vector3 oaks = Parts(0xBFC48A);
    private static readonly Vector3 birches = Parts(0xD8D494);
    private static readonly Vector3 pines = Parts(0xC8C294);
    private static readonly Vector3 spruces = Parts(0x9DB292);
    private static readonly Vector3 bog = Parts(0xB2B68E);
    private static readonly Color path = Color.Hex(0xF8ECCB);
    private static readonly Color water = Color.Hex(0x86B4BC);
    private static readonly Color murk = Color.Hex(0x7FA39A);
    private static readonly Color shore = Color.Hex(0x48707C);

    /// <summary>
    /// Has to stay below the style and the colours: static fields are set from top to bottom, and
    /// Paint reads them. Paint's input waits for the whole plan, so whichever thread runs it is
    /// held until then.
    /// </summary>
    public static Texture Texture { get; } = MapPainter.Prepare("Forest map", static () => Paint(ForestPlan.Make().Result));

    private static byte[] Paint(ForestPlan plan)
    {
        var relief = new MapRelief(ForestMap.MapReach, place => ForestMap.HeightAt(plan.Field, place), plan.Rocks.Select(static rock => (rock.Place, rock.Mesh)));
        var signs = new MapSigns();
        foreach (var burrow in Burrows.Plans) { signs.Add(MapTrees.Burrow, 15, burrow.Place - new Vector2(0, 4)); }
        signs.Add(MapTrees.StoneRing, 15, ForestMap.StoneRing - new Vector2(0, 5));
        signs.Add(MapSigns.Compass(style.Ink, style.Light), 27, new Vector2(-108, -122));
        // The place in the list of herbs is also the place in HerbPlaces. First throws if no herb
        // has this name.
        int reeds = plan.Herbs.Index().First(static herb => herb.Item.Name == "Reeds").Index;
        signs.Add(MapTrees.Reeds, 8, plan.HerbPlaces[reeds], apart: 9, static _ => true);
        foreach (var (i, stand) in plan.Stands.Index())
        {
            // Each kind stands for the wood that it is most at home in.
            if (MapTrees.Find(stand.Tree.Name) is { } sign) { signs.Add(sign, 10.5f, plan.Trees[i], apart: 8.5f, place => IsFree(place) && stand.Likes.Of(ForestMap.WoodlandAt(place)) > 0.5f); }
        }
        var (toPath, toBrook) = (Measure(ForestMap.DistanceToPath), Measure(static place => Brook.Nearest(place).Distance));
        return MapPainter.Paint(ForestMap.MapReach, relief, style, (place, height) => WashAt(place, height, Read(toPath, place), Read(toBrook, place)), signs.InOrder());
    }

    /// <summary>Neither water nor a path is behind a tree with its foot there.</summary>
    private static bool IsFree(Vector2 foot)
    {
        var crown = foot + new Vector2(0, 5);
        // The crown is drawn over what lies 5 metres north of the foot, so water and path are
        // looked for there. The foot itself only keeps off the 2.5 metres that WashAt colours as
        // path.
        return ForestMap.DistanceToPath(crown) > 5 && ForestMap.DistanceToPath(foot) > 2.5f && Brook.Nearest(crown).Distance > 7 && LandShape.PondAt(crown) > 1.3f;
    }

    /// <summary>Finds a distance out for each metre only: between them it changes evenly, and each pixel by itself would take seconds.</summary>
    private static HeightField Measure(Func<Vector2, float> distanceAt)
    {
        // One point more than there are metres, so that both borders have one: 131 metres each way
        // give 263 points, from -131 to 131.
        int points = (int)(ForestMap.MapReach * 2) + 1;
        var distances = new HeightField(points, points, 1);
        ParallelWork.For(0, points, row =>
        {
            for (int column = 0; column < points; column++) { distances[column, row] = distanceAt(new Vector2(column, row) - new Vector2(ForestMap.MapReach)); }
        });
        return distances;
    }

    /// <summary>
    /// Undoes the shift in Measure: the middle of the forest lies MapReach metres into the grid.
    /// </summary>
    private static float Read(HeightField distances, Vector2 place) => distances.HeightAt(place.X + ForestMap.MapReach, place.Y + ForestMap.MapReach);

    private static Color WashAt(Vector2 place, float height, float toPath, float toBrook)
    {
        var wood = ForestMap.WoodlandAt(place);
        // The shares add up to 1, so this is a weighted mean of the six colours.
        var mix = (meadow * wood.Meadow) + (oaks * wood.Oak) + (birches * wood.Birch) + (pines * wood.Pine) + (spruces * wood.Spruce) + (bog * wood.Swamp);
        var color = new Color(mix.X, mix.Y, mix.Z);
        // A faint line of ink along both edges of the path. The path is laid on after it and
        // covers its inner side.
        color = Color.Lerp(color, style.Ink, 0.35f * Smooth.Step(0.5f, 0, MathF.Abs(toPath - 2.4f)));
        color = Color.Lerp(color, path, Smooth.Step(2.5f, 2.1f, toPath));
        if (Vector2.Distance(place, ForestMap.Swamp) < Brook.SwampReach) { color = Color.Lerp(color, murk, Smooth.Step(0.1f, -0.15f, height - Brook.SwampLevel)); }
        // Metres to the nearest bank, less than 0 in the water. The pond's are about as steep as this, and end where the brook begins.
        float toPond = MathF.Max((height - Brook.PondLevel) * 3, (LandShape.PondAt(place) - 1.06f) * 20);
        // Water is where either the brook or the pond has it. The pond needs both low ground and
        // nearness: half a metre below its level, but at 1.1 by PondAt, the larger of -1.5 and 0.8
        // counts, which is land.
        float toShore = MathF.Min(toBrook - Brook.HalfWidth, toPond);
        color = Color.Lerp(color, water, Smooth.Step(0.3f, -0.3f, toShore));
        return Color.Lerp(color, shore, 0.8f * Smooth.Step(0.6f, 0.1f, MathF.Abs(toShore)));
    }

    private static Vector3 Parts(uint rgb)
    {
        var color = Color.Hex(rgb);
        return new Vector3(color.R, color.G, color.B);
    }
}
