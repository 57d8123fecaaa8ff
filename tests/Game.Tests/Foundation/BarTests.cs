/*
 * Checks how a bar moves from one value to another: what jumps, what takes time, how the number is
 * written and when the bar pulses. MakeBar connects a Bar to plain images on the canvas, Seconds
 * lets time pass in frames of 0.05 s, and Trail reads the two fills that bound the visible trail.
 * In most tests SetValueInstantly gives the starting point and SetValue begins the movement.
 */
using Shoalkin.Engine.Interface;
using Tovik.UI;

namespace Shoalkin.Game.Tests;

public class BarTests : WorldTest
{
    private readonly SceneObject canvas = new SceneObject("canvas").Add<Canvas>().SceneObject;

    [Fact]
    public void A_loss_leaves_a_trail_that_shrinks_with_time()
    {
        var bar = MakeBar();
        bar.SetValueInstantly(100, 100);
        bar.SetValue(40, 100);
        Assert.Equal("40", bar.valueText!.Text);
        Seconds(0.3f);
        Assert.Equal(0.4f, bar.MainMask.FillAmount, 3);
        // Half of the way from 100 to 40 is 70, so the strip reaches 0.7 from the left. The mask
        // reaches 0.6 from the right, down to the new value, so the trail is seen between 0.4 and
        // 0.7.
        Assert.Equal((0.7f, 0.6f), Trail(bar.DecreaseMask!));
        Seconds(0.35f);
        Assert.Equal(40, bar.CurValue);
    }

    [Fact]
    public void A_gain_is_previewed_before_it_fills_up()
    {
        var bar = MakeBar();
        bar.SetValueInstantly(40, 100);
        bar.SetValue(100, 100);
        Seconds(0.4f);
        Assert.Equal(0.4f, bar.MainMask.FillAmount, 3);
        // The strip already reaches the new value while the main fill still waits at 0.4, so the
        // whole gain is seen in advance.
        Assert.Equal((1, 0.6f), Trail(bar.IncreaseMask!));
        Seconds(0.4f);
        Assert.Equal(70, bar.CurValue, tolerance: 6f);

        bar.SetValueInstantly(40, 100);
        bar.SetValue(100, 100, withoutDelay: true);
        // Without the delay 0.3 s lead as far as 0.8 s did before, so the wait takes about half a
        // second.
        Seconds(0.3f);
        Assert.Equal(70, bar.CurValue, tolerance: 6f);
    }

    [Fact]
    public void Without_its_trail_a_bar_jumps()
    {
        var bar = MakeBar();
        bar.DecreaseMask!.SceneObject.SetActive(false);
        bar.SetValue(30, 100);
        Assert.Equal((30, 0.3f), (bar.CurValue, bar.MainMask.FillAmount));
    }

    [Fact]
    public void With_a_new_maximum_the_strip_moves_on_from_where_it_is()
    {
        var bar = MakeBar();
        bar.SetValueInstantly(80, 100);
        bar.SetValue(80, 200);
        // The fill stays at 0.8, which is 160 on the new scale of 200. From there the bar has to
        // come down to 80.
        Assert.Equal(160, bar.CurValue, 3);
    }

    /// <summary>
    /// Up means towards the higher number, so -2.5 becomes -2, and 37 of 120 (30.8 percent) becomes
    /// 31. The maximum of a ratio is written as it is.
    /// </summary>
    [Theory]
    [InlineData(Bar.ValueDisplay.Value, 12.2f, 100, "13")]
    [InlineData(Bar.ValueDisplay.Value, -2.5f, 100, "-2")]
    [InlineData(Bar.ValueDisplay.Percent, 37, 120, "31%")]
    [InlineData(Bar.ValueDisplay.Ratio, 12.2f, 50.5f, "13/50.5")]
    public void Numbers_are_rounded_up(Bar.ValueDisplay display, float value, float maximum, string expected)
    {
        var bar = MakeBar();
        bar.valueDisplay = display;
        bar.SetValueInstantly(value, maximum);
        Assert.Equal(expected, bar.valueText!.Text);
    }

    [Fact]
    public void A_low_bar_pulses_in_whole_periods()
    {
        var bar = MakeBar();
        bar.SetValueInstantly(4, 100);
        Seconds(0.9f);
        Assert.False(bar.CurBlinkState);
        Seconds(0.6f);
        Assert.Equal(bar.blinkColor, bar.blinkImage!.Color);
        // The value recovers 1.5 s after the start, in the middle of a pulse. That pulse is played
        // out: it is still on at 1.7 s and white again by 2.1 s.
        bar.SetValueInstantly(50, 100);
        Seconds(0.2f);
        Assert.True(bar.CurBlinkState);
        Seconds(0.4f);
        Assert.Equal(Color.White, bar.blinkImage.Color);
    }

    /// <summary>
    /// A cast alone would lose a frame whenever the product falls just short of a whole number.
    /// </summary>
    private static void Seconds(float seconds) => Frames((int)MathF.Round(seconds * 20), 0.05f);

    /// <summary>How far the trail's strip reaches from the left, and its mask from the right.</summary>
    private static (float Strip, float Mask) Trail(Image mask) =>
        (MathF.Round(mask.SceneObject.Transform.Children[0].SceneObject.Get<Image>().FillAmount, 3), MathF.Round(mask.FillAmount, 3));

    private Bar MakeBar()
    {
        var blinkImage = AddImage(canvas);
        // The parts are set before Add, so that the bar has them when it joins the scene.
        return canvas.AddChild("bar").Add(new Bar
        {
            MainMask = AddImage(canvas),
            DecreaseMask = AddMask(),
            IncreaseMask = AddMask(),
            valueText = canvas.AddChild("text").Add<Label>(),
            blinkImage = blinkImage,
        });
    }

    /// <summary>
    /// Trail relies on the strip being the first child of its mask.
    /// </summary>
    private Image AddMask()
    {
        var mask = AddImage(canvas);
        AddImage(mask.SceneObject);
        return mask;
    }

    private static Image AddImage(SceneObject parent) => parent.AddChild("image").Add<Image>();
}
