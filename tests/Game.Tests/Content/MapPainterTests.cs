using System.Linq;
using Shoalkin.Content;

namespace Shoalkin.Game.Tests;

public class MapPainterTests
{
    [Fact]
    public void A_map_has_no_seams_where_its_strips_meet()
    {
        var roof = new Mesh { Vertices = [new(-50, 30, -90), new(0, 30, 90), new(50, 30, -90)], Colors = [Color.White, Color.White, Color.White], Triangles = [0, 1, 2] };
        byte[] pixels = MapPainter.Paint(reach: 100, relief: 1, static (_, color) => color, painter =>
        {
            painter.LayGround(static place => (place.Y * 0.2f, Color.White * 0.5f));
            painter.AddMesh(default, roof);
        });
        var rows = pixels.Chunk(MapPainter.Size * 4).ToArray();

        // The slope is the same everywhere, and so is the light on it. Nothing lies beyond the last row.
        Assert.Single(rows[..^1].Select(static row => row[0]).Distinct());
        // From its top, the roof grows by half a pixel with each row.
        int[] widths = [.. rows.Select(static row => row.Where(static (part, i) => i % 4 == 0 && part == 255).Count()).SkipWhile(static width => width == 0).TakeWhile(static width => width > 0)];
        Assert.InRange(widths.Length, 900, 930);
        Assert.All(widths.Zip(widths.Skip(1)), static pair => Assert.InRange(pair.Second - pair.First, 0, 2));
    }
}
