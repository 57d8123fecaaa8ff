/*
 * Checks that a curve meets its keys, stays level outside them, does not overshoot and refuses two
 * keys at one time.
 */
namespace Shoalkin.Engine.Tests;

public class CurveTests
{
    [Fact]
    public void Meets_its_keys_and_stays_level_outside_them()
    {
        var curve = new Curve((1, 2), (2, 5), (4, 5), (5, -1));
        Assert.Equal((2f, 2f, 5f, 5f, -1f, -1f), (curve.At(-9), curve.At(1), curve.At(2), curve.At(4), curve.At(5), curve.At(9)));
        // Two keys give a straight line: a quarter of the way to 12 is 3.
        Assert.Equal(3, new Curve((0, 0), (4, 12)).At(1), 5);
        Assert.Equal(7, new Curve((3, 7)).At(0));
    }

    [Fact]
    public void Never_swings_beyond_its_keys()
    {
        // The steep rise from 0.1 to 10 tempts a smooth curve to overshoot. The loop ends at 3,
        // before the fall to 9.
        var curve = new Curve((0, 0), (1, 0.1f), (1.1f, 10), (3, 10), (4, 9));
        float last = 0;
        for (float time = 0; time < 3; time += 0.01f)
        {
            float value = curve.At(time);
            Assert.InRange(value, last - 1e-5f, 10 + 1e-5f);
            last = value;
        }
    }

    [Fact]
    public void Keys_out_of_order_are_refused() => Assert.Throws<ArgumentException>(() => new Curve((0, 0), (0, 1)));
}
