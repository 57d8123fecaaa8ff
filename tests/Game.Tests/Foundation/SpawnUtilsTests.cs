/*
 * Checks attaching points and boxes to surfaces, and the directions and forces with which things
 * are thrown. The constructor builds a floor and a shelf above it for the attaching tests. The
 * throwing tests treat each force as a starting velocity and work out the landing point
 * themselves, so random results are checked against limits and not exact values.
 */
namespace Shoalkin.Game.Tests.Foundation;

public class SpawnUtilsTests : WorldTest
{
    /// <summary>A floor with its surface at 0, and a shelf with its own at 2.</summary>
    private readonly SceneObject shelf;

    public SpawnUtilsTests()
    {
        AddBox("floor", -0.5f);
        shelf = AddBox("shelf", 1.5f);
    }

    /// <summary>
    /// The boxes are 1 high, so the shelf fills 1 to 2. From 1.6 its top is 0.4 away and the floor
    /// 1.6. From 6 nothing is found, though the shelf lies 4 below, so the 5 passed is not a reach
    /// straight down; the point then comes back unmoved.
    /// </summary>
    [Theory]
    [InlineData(2.4f, "shelf", 2)]
    // Within the shelf, but nearer to its surface than to the floor's.
    [InlineData(1.6f, "shelf", 2)]
    [InlineData(0.2f, "floor", 0)]
    [InlineData(6, null, 6)]
    public void A_point_goes_to_the_nearest_surface_above_or_below(float height, string? expected, float expectedHeight)
    {
        var (isFound, position, hit) = PhysicsUtils.AttachPoint(new Vector3(0, height, 0), -Vector3.UnitY, 5, LayerMask.All);
        Assert.Equal((expected is not null, expected), (isFound, hit.Collider?.Name));
        Assert.Equal(expectedHeight, position.Y, 0.001f);
    }

    [Fact]
    public void A_box_comes_to_rest_on_what_it_may_touch()
    {
        var extents = new Vector3(0.25f);
        // The extents are half sizes, so the box rests with its centre at 2 + 0.25. The direction
        // is 7 long, which does not change the result.
        var (isFound, position, _) = PhysicsUtils.AttachBox(new Vector3(0, 3, 0), extents, Quaternion.Identity, -Vector3.UnitY * 7, 8, LayerMask.All);
        Assert.True(isFound);
        Assert.Equal(2.25f, position.Y, 0.01f);

        (_, position, var hit) = PhysicsUtils.AttachBox(
            new Vector3(0, 3, 0), extents, Quaternion.Identity, -Vector3.UnitY, 8, LayerMask.All, hit => hit.Collider.SceneObject != shelf);
        // The filter refuses the shelf, and the box goes on through it to the floor.
        Assert.Equal("floor", hit.Collider.Name);
        Assert.Equal(0.25f, position.Y, 0.01f);
    }

    [Fact]
    public void Directions_fan_out_around_the_middle_and_point_up()
    {
        Assert.Empty(SpawnUtils.GetRandomDirectionsInArc(Vector3.UnitX, 0, 30));
        var directions = SpawnUtils.GetRandomDirectionsInArc(new Vector3(2, 5, 0), 8, 30, 90);
        Assert.Equal(8, directions.Count);
        Assert.All(directions, direction =>
        {
            // The height of 5 in the given direction is dropped; the rise comes from the 30
            // degrees alone, whose sine is 0.5.
            Assert.Equal(0.5f, direction.Y, 0.001f);
            Assert.Equal(1, direction.Length(), 0.001f);
            Assert.InRange(MathF.Atan2(direction.Z, direction.X) * Angles.ToDegrees, -45, 45);
        });
    }

    [Fact]
    public void What_is_thrown_lands_in_the_sector_towards_the_thrower()
    {
        var (source, center) = (new Vector3(0, 1, 0), new Vector3(10, 1, 0));
        foreach (var force in SpawnUtils.CalculateDropForcesByMaxHeight(6, source, center, 1, 3, 5, -10, 120))
        {
            // Up for a second, down for another one.
            Assert.Equal(10, force.Y, 0.001f);
            // Two seconds of flight hold because source and centre are equally high.
            var landing = source + (force with { Y = 0 } * 2) - center;
            Assert.InRange(landing.Length(), 0.999f, 3.001f);
            // The sector of 120 degrees opens towards the source, which lies at lower x, hence the
            // minus sign and 60 degrees to each side.
            Assert.InRange(MathF.Atan2(landing.Z, -landing.X) * Angles.ToDegrees, -60.1f, 60.1f);
        }
    }

    [Fact]
    public void What_is_thrown_at_an_even_speed_lands_on_the_circle()
    {
        var (source, center) = (new Vector3(0, 4, 0), new Vector3(10, 1, 0));
        foreach (var force in SpawnUtils.CalculateDropForcesByHorizontalSpeed(5, source, center, 2, 5, -10))
        {
            Assert.Equal(5, (force with { Y = 0 }).Length(), 0.001f);
            // The source is 3 higher than the centre, so the flight time is the positive root of 5
            // * t * t - force.Y * t - 3 = 0.
            float time = (force.Y + MathF.Sqrt((force.Y * force.Y) + (2 * 10 * 3))) / 10;
            var landing = source + (force * time) - (Vector3.UnitY * 5 * time * time);
            Assert.Equal(2, Vector3.Distance(landing, center), 0.01f);
        }
    }

    private static SceneObject AddBox(string name, float height)
    {
        var box = new SceneObject(name);
        box.Transform.Position = new Vector3(0, height, 0);
        box.Add(new BoxCollider { Size = new Vector3(10, 1, 10) });
        return box;
    }
}
