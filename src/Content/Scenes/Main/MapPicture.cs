using Shoalkin.Engine.Graphics;

namespace Shoalkin.Content;

/// <summary>The reef from high above, as if there were no water: what the map shows.</summary>
[OutlivesWorld]
internal static class MapPicture
{
    private static readonly (Region Region, Color Color)[] grounds =
    [
        (Region.Garden, Color.Hex(0xFFE2C4)),
        (Region.Kelp, Color.Hex(0xB0B45C)),
        (Region.Sand, Color.Hex(0xFFF2CC)),
        (Region.Canyon, Color.Hex(0xF0A070)),
        (Region.Deep, Color.Hex(0x8CC0DC)),
    ];

    public static Texture Texture { get; } = new(MapPainter.Size, MapPainter.Size, "Map", static () => Paint(ReefPlan.Make().Result)) { Repeats = false, HasMipMaps = false };

    // What lies deeper is bluer.
    private static byte[] Paint(ReefPlan plan) => MapPainter.Paint(ReefMap.MapReach, relief: 0.2f, static (height, color) => Color.Lerp(Color.Hex(0x11508C), color, Math.Clamp(MathF.Exp((height - 47) / 24), 0, 1)), painter =>
    {
        painter.LayGround(place => (plan.Field.HeightAt(place.X + (ReefMap.Side / 2), place.Y + (ReefMap.Side / 2)), GroundAt(place)));
        foreach (var block in plan.Blocks) { painter.AddMesh(block.Place, block.Mesh); }
        for (int i = 0; i < plan.Plants.Count; i++) { painter.AddDots(plan.Plants[i].Far, plan.Copies[i], radius: 0.8f, cover: 0.55f); }
    });

    private static Color GroundAt(Vector2 place)
    {
        var shares = ReefMap.SharesAt(place);
        var color = Vector3.Zero;
        foreach (var (region, ground) in grounds) { color += new Vector3(ground.R, ground.G, ground.B) * shares[region]; }
        return new Color(color.X, color.Y, color.Z);
    }
}
