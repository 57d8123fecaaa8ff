/*
 * Checks the numeric helpers: rounding, percentages, roots, smoothing, curve lengths, angles,
 * speeds, crossings and time. The expected values are worked out by hand or, for smoothing, by a
 * second way to the same result. Vectors are mostly compared by the length of their difference,
 * which leaves room for rounding errors.
 */
namespace Shoalkin.Game.Tests.Foundation;

public class MathUtilsTests : WorldTest
{
    /// <summary>
    /// Halves go up, so 2.5 becomes 3, where Math.Round would give 2 by default. Below zero the
    /// result is not the nearest step: -2.7 becomes -2.
    /// </summary>
    [Theory]
    [InlineData(7, 5, 5)]
    [InlineData(7.5f, 5, 10)]
    [InlineData(2.5f, 1, 3)]
    [InlineData(-2.7f, 1, -2)]
    public void Rounding_goes_to_the_nearest_step_and_cuts_what_is_negative(float value, float step, float expected) =>
        Assert.Equal(expected, MathUtils.Round(value, step));

    [Fact]
    public void Percentages_are_added_taken_off_and_grow_with_the_level()
    {
        Assert.Equal(60, MathUtils.Modify(50, 20));
        // Undoes Modify by dividing, 60 / 1.2 = 50; taking 20 percent off 60 would give 48.
        Assert.Equal(50, MathUtils.RemoveModifier(60, 20));
        // Level 1 is the plain value, so level 3 adds 10 percent twice, without compounding. Level
        // 0 does not go below the plain value.
        Assert.Equal(120, MathUtils.CalculcatePBF(100, 10, 3));
        Assert.Equal(100, MathUtils.CalculcatePBF(100, 10, 0));
    }

    /// <summary>
    /// The number of roots follows the discriminant: -4 gives none, 0 one, 1 two. The greater root
    /// comes first, and the comparison depends on that order.
    /// </summary>
    [Theory]
    [InlineData(1, 0, 1, new float[0])]
    [InlineData(1, 2, 1, new float[] { -1 })]
    [InlineData(1, -3, 2, new float[] { 2, 1 })]
    public void A_quadratic_equation_has_up_to_two_roots(float a, float b, float c, float[] roots) =>
        Assert.Equal(roots, MathUtils.SolveQuadraticEquation(a, b, c));

    [Fact]
    public void Smoothing_comes_as_near_in_many_frames_as_in_one()
    {
        float value = 0;
        for (int i = 0; i < 10; i++)
        {
            value = MathUtils.LerpByExpDecay(value, 8, 3, 0.05f);
        }
        // The part of the way still left shrinks by a factor per step, and ten factors for 0.05
        // multiply to the one for 0.5. A plain Lerp with a fixed share would depend on the frame
        // rate.
        Assert.Equal(MathUtils.LerpByExpDecay(0, 8, 3, 0.5f), value, 4);
    }

    [Fact]
    public void Places_on_a_curve_are_found_by_the_way_covered()
    {
        // Starts slowly and grows faster: half of the way lies behind at a parameter of 0.707.
        var table = new MathUtils.CurveLengthTable(t => new Vector3(10 * t * t, 0, 0));

        Assert.Equal(10, table.TotalLength, 3);
        Assert.Equal(0.7071f, table.GetTAtLength(5), 3);
        // Lengths outside the curve are held at its ends.
        Assert.Equal((0, 1), (table.GetTAtLength(-1), table.GetTAtLength(11)));
        Assert.Equal(4, MathUtils.GetBezierCurveLength(Vector3.Zero, new Vector3(2, 0, 0), new Vector3(4, 0, 0)), 4);
    }

    /// <summary>
    /// Exactly half a turn keeps its sign, so both 180 and -180 can come back.
    /// </summary>
    [Theory]
    [InlineData(180, 180)]
    [InlineData(-180, -180)]
    [InlineData(540, 180)]
    [InlineData(-190, 170)]
    [InlineData(725, 5)]
    public void The_lowest_angle_goes_the_shorter_way_round(float angle, float expected) =>
        Assert.Equal(expected, EulerUtils.ToLowestAngle(angle));

    /// <summary>
    /// For a half turn either way round is equally short and the two directions give no axis, so
    /// the axis passed in is needed. A negative limit allows no turn at all.
    /// </summary>
    [Theory]
    [InlineData(90, 30, 30)]
    [InlineData(90, 200, 90)]
    [InlineData(-90, 30, -30)]
    [InlineData(180, 30, 30)]
    [InlineData(180, 360, 180)]
    [InlineData(0, 30, 0)]
    [InlineData(90, -5, 0)]
    public void A_turn_goes_no_further_than_allowed(float wanted, float most, float expected)
    {
        // Also from a direction that is not straight ahead.
        foreach (float start in new[] { 0f, 70f, 200f })
        {
            var from = VectorUtils.GetVectorFromAngle(start);
            // The factor of 3 shows that the length of a direction does not matter.
            var rotation = QuaternionUtils.GetRotation(from * 3, VectorUtils.GetVectorFromAngle(start + wanted), most, Vector3.UnitY);
            Assert.Equal(0, (Vector3.Transform(from, rotation) - VectorUtils.GetVectorFromAngle(start + expected)).Length(), 4);
            Assert.Equal(0, (Vector3.Transform(Vector3.UnitY, rotation) - Vector3.UnitY).Length(), 4);
        }
    }

    /// <summary>
    /// In the first row the limit of 5 is reached after 0.3 seconds, so the mean is (0.3 * 3.5 +
    /// 0.2 * 5) / 0.5 = 4.1, not the 3.5 halfway between start and end. With no time passed, a
    /// speed above the limit is left as it is.
    /// </summary>
    [Theory]
    [InlineData(2, 0.5f, 10, 5, 4.1f)]
    [InlineData(2, 0.5f, -2, 1, 1.5f)]
    [InlineData(9, 0, 10, 9, 9)]
    public void The_speed_of_a_frame_is_its_mean(float speed, float seconds, float acceleration, float after, float mean)
    {
        MovementUtils.CalculateSpeed(ref speed, out float frameSpeed, seconds, acceleration, 0, 5);
        Assert.Equal((after, mean), (speed, frameSpeed));
    }

    [Theory]
    [InlineData(2, 2, true)]
    [InlineData(1, 1, true)]
    [InlineData(0.9f, 0.9f, false)]
    public void Segments_cross_up_to_their_ends(float endX, float endY, bool expected)
    {
        bool isCrossed = VectorUtils.GetSegmentsIntersection(Vector2.Zero, new(endX, endY), new(0, 2), new(2, 0), out var crossing);
        // Without a crossing the out value is zero, so the result has to be checked first.
        Assert.Equal((expected, expected ? Vector2.One : Vector2.Zero), (isCrossed, crossing));
    }

    [Fact]
    public void Seconds_are_split_into_hours_minutes_and_seconds()
    {
        TimeUtils.SecondsToHMS(3725, out int hours, out int minutes, out int seconds);
        Assert.Equal((1, 2, 5), (hours, minutes, seconds));
    }
}
