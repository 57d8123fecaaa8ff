/*
 * Shows that a packed texture returns the pixels its callback gave at Prepare, through both Pixels
 * and CopyPixels, even after the source array has been cleared.
 */
using System.Linq;
using Shoalkin.Engine.Graphics;

namespace Shoalkin.Engine.Tests;

public class TextureTests
{
    [Fact]
    public void A_packed_picture_shows_each_time_what_was_painted_though_the_canvas_is_painted_over()
    {
        byte[] canvas = new byte[96 * 40 * 4];
        // Of the 15360 bytes 6000 are noise and the rest stay zero, so the packing meets both
        // kinds of content.
        new Random(5).NextBytes(canvas.AsSpan(0, 6000));
        byte[] painted = [.. canvas];
        var picture = new Texture(96, 40, "skin", () => canvas) { IsPacked = true };

        picture.Prepare();
        Array.Clear(canvas);

        Assert.Equal(painted, picture.Pixels);
        byte[] copy = new byte[painted.Length];
        picture.CopyPixels(copy);
        Assert.True(copy.SequenceEqual(painted));
    }
}
