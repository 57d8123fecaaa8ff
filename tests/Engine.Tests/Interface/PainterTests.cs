/*
 * Checks what the painter makes of the widgets on a canvas, mostly by its vertices, of which four
 * in a row form a quad. Paint runs the painter and reduces each quad to a box in pixels and an
 * opacity, in drawing order. Tests change a widget and paint again, with no frame needed in
 * between. The last two look at allocation and at the distance to an outline made of several
 * strokes.
 */
using System.Linq;
using Shoalkin.Engine.Interface;

namespace Shoalkin.Engine.Tests.Interface;

public class PainterTests : CanvasTest
{
    private readonly Painter painter = new();

    /// <summary>What was drawn: the box around each quad, and its opacity.</summary>
    private List<(Rect Place, float Alpha)> Paint()
    {
        painter.Paint();
        var quads = new List<(Rect, float)>();
        for (int i = 0; i < painter.Vertices.Length; i += 4)
        {
            // Copied to an array because LINQ does not work on a span.
            var corners = painter.Vertices.Slice(i, 4).ToArray().Select(vertex => vertex.Position).ToArray();
            // The highest byte of the packed colour is the opacity, from 0 to 255.
            quads.Add((Rect.Between(corners.Aggregate(Vector2.Min), corners.Aggregate(Vector2.Max)), (painter.Vertices[i].Color >> 24) / 255f));
        }
        return quads;
    }

    [Fact]
    public void Groups_fade_while_enabled_and_what_is_transparent_costs_nothing()
    {
        var group = Add<CanvasGroup>("group", new Rect(0, 0, 100, 100));
        group.Alpha = 0.6f;
        var image = Add<Image>("image", new Rect(0, 0, 100, 100), group);
        // The group's 0.6 survives the trip through a byte, since 0.6 × 255 is 153.
        Assert.Equal((new Rect(0, 0, 200, 200), 0.6f), Assert.Single(Paint()));
        group.Enabled = false;
        Assert.Equal(1, Assert.Single(Paint()).Alpha);
        image.Color = image.Color.WithAlpha(0);
        Assert.Empty(Paint());
        image.Color = Color.White;
        // The image is opaque again here, so it is the scale alone that leaves nothing to draw.
        image.Transform.LocalScale = Vector3.Zero;
        Assert.Empty(Paint());
    }

    [Fact]
    public void Later_siblings_are_drawn_later()
    {
        Add<Image>("a", new Rect(0, 0, 10, 10));
        var b = Add<Image>("b", new Rect(50, 0, 10, 10));
        // The order of the list is the order of drawing, and 50 units are 100 pixels.
        Assert.Equal([0f, 100f], Paint().Select(quad => quad.Place.X));
        b.Transform.SiblingIndex = 0;
        Assert.Equal([100f, 0f], Paint().Select(quad => quad.Place.X));
    }

    [Fact]
    public void A_mask_shows_only_the_part_of_its_children_that_its_own_fill_covers()
    {
        // The trail of a falling bar: from the new value to the old one.
        var mask = Add<Image>("mask", new Rect(0, 0, 100, 10));
        (mask.Color, mask.Fill, mask.FillAmount) = (Color.Clear, ImageFill.FromRight, 0.6f);
        // The clip follows the fill of the image on the same object, even though that image is
        // clear and draws no quad itself.
        mask.SceneObject.Add<ClipArea>();
        var trail = Add<Image>("trail", new Rect(0, 0, 100, 10), mask);
        (trail.Fill, trail.FillAmount) = (ImageFill.FromLeft, 0.7f);
        var place = Assert.Single(Paint()).Place;
        // The mask covers 40 to 100 units and the trail 0 to 70. They share 40 to 70, which is 80
        // to 140 pixels.
        Assert.Equal(80, place.X, 3);
        Assert.Equal(140, place.Right, 3);
    }

    [Theory]
    [InlineData(ImageFill.FromLeft, 0, 20)]
    [InlineData(ImageFill.FromRight, 180, 200)]
    public void The_last_bit_of_a_strip_is_seen_and_nothing_is_not(ImageFill fill, float from, float to)
    {
        var strip = Add<Image>("strip", new Rect(0, 0, 100, 10));
        (strip.Fill, strip.SmallestFill, strip.FillAmount) = (fill, 10, 0.001f);
        // A share of 0.001 would be 0.1 units wide. SmallestFill raises it to 10 units, or 20
        // pixels, at the side where the fill begins.
        var place = Assert.Single(Paint()).Place;
        Assert.Equal((from, to), (place.X, place.Right));
        // Zero is not raised to the smallest fill, so an empty strip vanishes.
        strip.FillAmount = 0;
        Assert.Empty(Paint());
    }

    /// <summary>
    /// Sums the area of the quads and compares it with the full square of 200 × 200 pixels.
    /// Quarters must agree to four decimals, 0.4 only to one.
    /// </summary>
    [Theory]
    [InlineData(0.25f, 0.25f)]
    [InlineData(0.4f, 0.4f)]
    [InlineData(0.75f, 0.75f)]
    [InlineData(1, 1)]
    [InlineData(0, 0)]
    public void A_dial_covers_its_share_of_the_area(float amount, float share)
    {
        var dial = Add<Image>("dial", new Rect(0, 0, 100, 100));
        foreach (var fill in new[] { ImageFill.Clockwise, ImageFill.CounterClockwise })
        {
            (dial.Fill, dial.FillAmount) = (fill, amount);
            painter.Paint();
            float area = 0;
            for (int i = 0; i < painter.Vertices.Length; i += 4)
            {
                var quad = painter.Vertices.Slice(i, 4);
                for (int j = 0; j < 4; j++)
                {
                    var (a, b) = (quad[j].Position, quad[(j + 1) % 4].Position);
                    // The shoelace formula gives a signed area, positive for corners that run
                    // counter-clockwise with Y upward. Both fill directions must therefore yield
                    // quads wound the same way, or the sum would shrink or turn negative.
                    area += ((a.X * b.Y) - (a.Y * b.X)) / 2;
                }
            }
            // A square's corners reach beyond the circle, so only quarters are exact.
            Assert.Equal(share, area / 40000, share % 0.25f == 0 ? 4 : 1);
        }
    }

    [Fact]
    public void Painting_the_same_again_allocates_nothing()
    {
        var label = Add<Label>("label", new Rect(0, 0, 400, 100));
        (label.Text, label.Style) = ("Плыви!", new TextStyle { OutlineWidth = 0.05f, ShadowColor = Color.Black });
        // The scene mixes an outlined and shadowed text, a dial inside a clip and a sprite with
        // borders, so that several ways of painting are measured together.
        Add<ClipArea>("clip", new Rect(0, 0, 300, 100)).SceneObject.AddChild("dial").Add<Image>().Fill = ImageFill.Clockwise;
        Add<Image>("panel", new Rect(0, 0, 99, 99)).Sprite = new Sprite("panel", new Vector2(9), new SpriteLayer(Shape.Circle(4, 4, 4), Color.White)) { Border = new Edges(4) };
        Frames(3);
        // The frames and this first painting come before the measurement, so that buffers which
        // grow on first use are not counted.
        painter.Paint();
        // Counts this thread only, so tests running on other threads do not disturb the result.
        long before = GC.GetAllocatedBytesForCurrentThread();
        painter.Paint();
        Frames(1);
        Assert.Equal(0, GC.GetAllocatedBytesForCurrentThread() - before);
    }

    [Fact]
    public void Overlapping_strokes_have_no_edge_inside()
    {
        Vector2[] Square(float x) => [new(x, 0), new(x, 10), new(x + 10, 10), new(x + 10, 0)];
        var shape = new OutlineShape([Square(0), Square(5)]);
        // The squares span 0 to 10 and 5 to 15. The point lies on the left side of the second, yet
        // the distance is -5, to the outer edge, and not 0.
        Assert.Equal(-5, shape.Distance(new Vector2(5, 5)), 3);
        Assert.Equal(-5, shape.Distance(new Vector2(10, 5)), 3);
        // The joined shape ends at 15, so 17 is 2 outside.
        Assert.Equal(2, shape.Distance(new Vector2(17, 5)), 3);
    }
}
