using System.Linq;

namespace Shoalkin.Engine.Tests.Maths;

public class DiceTests : WorldTest
{
    [Fact]
    public void Every_draw_stays_within_its_bounds_and_a_new_world_draws_alike()
    {
        var numbers = new HashSet<int>();
        int outside = 0;
        for (int i = 0; i < 200; i++)
        {
            numbers.Add(Dice.Int(-1, 2));
            Assert.InRange(Dice.Float(-3, 5), -3, 5);
            Assert.InRange(Dice.PointInCircle().Length(), 0, 1.000001f);
            var point = Dice.PointInSphere();
            Assert.InRange(point.Length(), 0, 1.000001f);
            if (point.Length() > 0.5f) { outside++; }
        }
        // Seven eighths of the sphere lie beyond half its radius.
        Assert.InRange(outside, 160, 190);
        Assert.Equal([-1, 0, 1], numbers.Order());

        ClassState.Reset();
        float first = Dice.Float(0, 1);
        ClassState.Reset();
        Assert.Equal(first, Dice.Float(0, 1));
    }
}
