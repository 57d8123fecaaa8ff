/*
 * Checks how rectangles on a canvas turn anchors, offsets and pivots into pixels and back. The
 * tests place widgets, then change the screen, the pivot, the parent or the position, and compare
 * ScreenRect in pixels with AnchoredPosition in canvas units. The scale is 2 pixels to a unit
 * unless a test resizes the screen or the reference resolution.
 */
using Shoalkin.Engine.Graphics;
using Shoalkin.Engine.Interface;

namespace Shoalkin.Engine.Tests.Interface;

public class RectangleTransformTests : CanvasTest
{
    [Fact]
    public void Position_is_a_pixel_of_the_screen_and_the_anchors_hold_when_the_window_changes()
    {
        var corner = Add<Image>("corner", default).Rectangle.PinTo(Vector2.One, new Vector2(-10, -20), new Vector2(100, 50));
        var bar = Add<Image>("bar", default).Rectangle.Fill(new Edges(10, 20, 30, 40));
        // The upper right corner of the canvas is (1000, 500) units. With the offset that is (990,
        // 480), or (1980, 960) pixels, and the rectangle extends left and down from there.
        Assert.Equal(new Vector3(1980, 960, 0), corner.Transform.Position);
        Assert.Equal(new Rect(1780, 860, 200, 100), corner.ScreenRect);
        // The edges are left, bottom, right and top: 1000 - 10 - 30 = 960 units wide and 500 - 20
        // - 40 = 440 high.
        Assert.Equal(new Rect(20, 40, 1920, 880), bar.ScreenRect);

        Screen.Resize(1000, 1000);
        Frames(1);
        // The smaller ratio counts: 1000 / 1000 in width against 1000 / 500 in height. The canvas
        // is then 1000 units high, and the corner moves up with it.
        Assert.Equal(1, Canvas.ScaleFactor);
        Assert.Equal(new Rect(890, 930, 100, 50), corner.ScreenRect);
        Assert.Equal(new Rect(10, 20, 960, 940), bar.ScreenRect);
        Assert.Equal(new Vector2(-10, -20), corner.AnchoredPosition);

        Canvas.ReferenceResolution = new Vector2(500, 250);
        // The scale is 2 again, on a canvas of 500 × 500 units, and it applies without a frame in
        // between.
        Assert.Equal(new Rect(780, 860, 200, 100), corner.ScreenRect);
    }

    [Fact]
    public void A_pixel_written_to_the_position_shows_in_the_anchored_position_and_the_other_way_round()
    {
        var panel = Add<Image>("panel", new Rect(100, 100, 200, 100));
        var icon = Add<Image>("icon", new Rect(0, 0, 20, 20), panel).Rectangle;
        icon.Transform.Position = new Vector3(300, 260, 0);
        // The panel starts at 200 pixels, so the icon is (100, 60) pixels from its corner, or (50,
        // 30) units.
        Assert.Equal(new Vector2(50, 30), icon.AnchoredPosition);

        icon.Pivot = new Vector2(0.5f);
        Assert.Equal(new Rect(-10, -10, 20, 20), icon.Rect);
        Assert.Equal(new Vector2(10, 0), icon.ToLocal(new Vector2(320, 260)));
        // The lower left edge belongs to the rectangle and the right edge does not, so a pixel
        // between two neighbours is in one of them only.
        Assert.True(icon.Contains(new Vector2(280, 240)));
        Assert.False(icon.Contains(new Vector2(320, 260)));

        // The size and pivot of the parent change, but the child's offset from its anchor stays as
        // it was.
        panel.Rectangle.SizeDelta *= 2;
        panel.Rectangle.Pivot = Vector2.One;
        Assert.Equal(new Vector2(50, 30), icon.AnchoredPosition);
    }

    [Fact]
    public void A_new_parent_leaves_the_rectangle_where_it_is_unless_it_is_to_move_along()
    {
        var left = Add<Image>("left", new Rect(0, 0, 100, 100));
        var right = Add<Image>("right", new Rect(500, 0, 300, 300));
        var icon = Add<Image>("icon", new Rect(10, 10, 20, 20), left).Rectangle;
        icon.Transform.SetParent(right.Transform);
        Assert.Equal(new Rect(20, 20, 40, 40), icon.ScreenRect);
        // The icon stays at 10 units on the canvas and its new parent starts at 500, so the offset
        // is 10 - 500.
        Assert.Equal(new Vector2(-490, 10), icon.AnchoredPosition);

        // Going back restores the offset of (10, 10), which the next move then keeps instead of
        // the place on the screen.
        icon.Transform.SetParent(left.Transform);
        icon.Transform.SetParent(right.Transform, keepWorldPose: false);
        Assert.Equal(new Vector2(10, 10), icon.AnchoredPosition);
        Assert.Equal(new Rect(1020, 20, 40, 40), icon.ScreenRect);
    }

    [Fact]
    public void Rectangles_in_a_template_are_placed_in_every_copy()
    {
        var template = new Template("panel", panel =>
        {
            panel.Add<RectangleTransform>().SizeDelta = new Vector2(200, 100);
            panel.AddChild("icon").Add<Image>().Rectangle.PinTo(Vector2.One, Vector2.Zero, new Vector2(10));
        });
        var copy = template.Create(Canvas.Transform);
        copy.Transform.Position = new Vector3(1000, 500, 0);
        // The panel is 400 × 200 pixels around its position, and the icon is pinned to its upper
        // right corner, which is 200 and 100 further on.
        Assert.Equal(new Vector3(1200, 600, 0), copy.Transform.FindChild("icon")!.Position);
    }
}
