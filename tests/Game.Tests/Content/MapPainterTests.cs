/*
 * Checks MapRelief and MapPainter with scenes simple enough to work out by hand. The first test
 * asks a relief for height and slope on a tilted plain and on one rock lying on it. The second
 * paints a whole map and reads single pixels back by their place in the world, through a local
 * helper that turns east and north into column and row.
 */
using Shoalkin.Content;
using Shoalkin.Engine.Interface;

namespace Shoalkin.Game.Tests;

public class MapPainterTests
{
    /// <summary>
    /// The map runs from -100 to 100 both ways, so its full width is Reach * 2.
    /// </summary>
    private const float Reach = 100;

    private static readonly MapStyle style = new(Color.Black, Color.White, Steepness: 1, ContourStep: 1000);

    [Fact]
    public void Slopes_are_the_same_all_over_a_plain_hillside_and_rocks_rise_from_it()
    {
        var roof = new Mesh { Vertices = [new(-50, 10, -50), new(0, 60, 50), new(50, 10, -50)], Triangles = [0, 1, 2] };
        var relief = new MapRelief(Reach, static place => place.X * 0.2f, [(new Vector3(0, 5, 0), roof)]);
        foreach (var place in (Vector2[])[new(-90, -80), new(-60, 70), new(0, 90), new(80, -95), new(77.7f, 3.1f)])
        {
            var (height, slope) = relief.At(place);
            Assert.Equal(place.X * 0.2f, height, 0.01f);
            Assert.Equal(0, Vector2.Distance(new Vector2(0.2f, 0), slope), 0.01f);
        }
        // The roof climbs from 10 to 60 between z -50 and 50. At z -10 that is 10 + 50 * 0.4 = 30,
        // and the rock's own offset of 5 makes it 35; the slope is 50 / 100.
        var (top, rise) = relief.At(new Vector2(0, -10));
        Assert.Equal(35, top, 0.05f);
        Assert.Equal(0, Vector2.Distance(new Vector2(0, 0.5f), rise), 0.01f);
    }

    [Fact]
    public void Everything_is_painted_where_the_windows_marks_would_stand()
    {
        var relief = new MapRelief(Reach, static _ => 0, []);
        var post = new Sprite("post", new Vector2(100), new SpriteLayer(Shape.Box(new Rect(40, 0, 20, 100)), Color.Hex(0x00FF00)));
        byte[] pixels = MapPainter.Paint(Reach, relief, style, static (place, _) => place is { X: > 0, Y: > 0 } ? Color.Hex(0xFF0000) : Color.Hex(0x0000FF), [new MapSign(post, new Vector2(-50, -60), 20)]);
        Assert.Equal("red", At(50, 60));
        Assert.Equal("blue", At(-50, 60));
        Assert.Equal("blue", At(50, -60));
        // It stands on its foot.
        Assert.Equal("green", At(-50, -59));
        // The sign is 20 high with its foot at -60, so it ends at -40. Its post fills a fifth of
        // the width, from -52 to -48, which is why -55 is blue.
        Assert.Equal("green", At(-50, -41));
        Assert.Equal("blue", At(-50, -61));
        Assert.Equal("blue", At(-55, -50));

        string At(float east, float north)
        {
            // Rows count from the north: 60 north is row 0.2 * Size.
            var (column, row) = ((int)((east + Reach) / (Reach * 2) * MapPainter.Size), (int)((Reach - north) / (Reach * 2) * MapPainter.Size));
            var parts = pixels.AsSpan(((row * MapPainter.Size) + column) * 4, 3);
            return parts[0] > 200 ? "red" : parts[1] > 200 ? "green" : parts[2] > 200 ? "blue" : "dark";
        }
    }
}
