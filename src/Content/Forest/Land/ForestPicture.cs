using System.Linq;
using Shoalkin.Engine.Graphics;

namespace Shoalkin.Content;

/// <summary>The forest from high above, with its paths and waters: what the map shows.</summary>
[OutlivesWorld]
internal static class ForestPicture
{
    private static readonly Color meadow = Color.Hex(0xB4C46A);
    private static readonly Color litter = Color.Hex(0x8E8A50);
    private static readonly Color bog = Color.Hex(0x7C8A50);
    private static readonly Color path = Color.Hex(0xE8D2A0);
    private static readonly Color water = Color.Hex(0x58AECB);
    private static readonly Color murk = Color.Hex(0x5E7A4A);

    public static Texture Texture { get; } = new(MapPainter.Size, MapPainter.Size, "Forest map", static () => Paint(ForestPlan.Make().Result)) { Repeats = false, HasMipMaps = false };

    private static byte[] Paint(ForestPlan plan) => MapPainter.Paint(ForestMap.MapReach, relief: 0.5f, static (_, color) => color, painter =>
    {
        painter.LayGround(place => GroundAt(plan.Field, place));
        foreach (var (place, mesh) in plan.Rocks) { painter.AddMesh(place, mesh); }
        foreach (var (i, stand) in plan.Stands.Index())
        {
            // Crowns are drawn smaller than they are, so that one sees the ways between them.
            painter.AddDots(stand.Tree.Leaves, plan.Trees[i], stand.Tree.CrownReach * 0.75f, cover: 0.9f, height: stand.Tree.CrownReach * 0.45f);
        }
    });

    private static (float Height, Color Color) GroundAt(HeightField field, Vector2 place)
    {
        float height = ForestMap.HeightAt(field, place);
        var wood = ForestMap.WoodlandAt(place);
        var color = Color.Lerp(Color.Lerp(litter, bog, wood.Swamp), meadow, wood.Meadow);
        color = Color.Lerp(color, path, Smooth.Step(2.4f, 1, ForestMap.DistanceToPath(place)));
        float still = Brook.StillLevelAt(place);
        var (toBrook, part, way) = Brook.Nearest(place);
        if (still == Brook.PondLevel && height < still) { return (still, water); }
        if (toBrook < Brook.HalfWidth + 0.6f && height < part.LevelAt(way)) { return (part.LevelAt(way), water); }
        return height < still ? (still, murk) : (height, color);
    }
}
