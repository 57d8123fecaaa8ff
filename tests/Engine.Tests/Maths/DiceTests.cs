/*
 * Checks the bounds of random draws, their repeatability after a reset, and that objects draw
 * independently of one another.
 */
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
            // The upper bound is exclusive: -1, 0 and 1 turn up, 2 does not.
            numbers.Add(Dice.Int(-1, 2));
            Assert.InRange(Dice.Float(-3, 5), -3, 5);
            float distance = Dice.PointInCircle().Length();
            Assert.InRange(distance, 0, 1.000001f);
            if (distance > 0.5f) { outside++; }
        }
        // Three quarters of the circle lie beyond half its radius.
        Assert.InRange(outside, 130, 170);
        Assert.Equal([-1, 0, 1], numbers.Order());

        ClassState.Reset();
        // The first draw after a reset must equal the first after another.
        float first = Dice.Float(0, 1);
        ClassState.Reset();
        Assert.Equal(first, Dice.Float(0, 1));
    }

    [Fact]
    public void Who_draws_more_changes_nobody_elses_luck()
    {
        var alone = Play("Hare", "Fox");
        var beside = Play("Goat", "Hare", "Goat", "Fox");
        // Hare and Fox stand at places 1 and 3 among the goats and must draw what they drew
        // without them.
        Assert.Equal(alone, [beside[1], beside[3]]);
        // Namesakes have luck of their own, too.
        Assert.Equal(4 * 4, beside.SelectMany(static draws => draws).Distinct().Count());

        List<float>[] Play(params string[] names)
        {
            // Both plays need a fresh world and the same seed, or their draws could not be
            // compared.
            EndProgram();
            Dice.Seed(7);
            var drawers = names.Select(static name => new SceneObject(name).Add(new Drawer())).ToArray();
            Frames(3);
            return [.. drawers.Select(static drawer => drawer.Draws)];
        }
    }

    private sealed class Drawer : Component
    {
        public List<float> Draws { get; } = [];

        /// <summary>
        /// One draw here and one in each of three updates make the four per drawer.
        /// </summary>
        protected override void OnCreate() => Draws.Add(Dice.Float(0, 1));

        protected override void OnUpdate() => Draws.Add(Dice.Float(0, 1));
    }
}
