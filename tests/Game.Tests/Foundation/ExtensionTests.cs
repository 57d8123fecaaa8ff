/*
 * Checks the vector helpers and the walks through a tree of transforms against values worked out
 * by hand. The tree test builds one small family of objects and turns each walk into a string of
 * names, so that order and omissions show in a single comparison.
 */
using System.Linq;

namespace Shoalkin.Game.Tests.Foundation;

public class ExtensionTests : WorldTest
{
    [Theory]
    [InlineData(5, 3, 5)]
    [InlineData(-2, 3, 0)]
    [InlineData(14, -1, 10)]
    public void A_point_is_projected_within_the_ends_of_a_segment(float x, float y, float expected) =>
        Assert.Equal(new Vector3(expected, 0, 0), new Vector3(x, y, 0).ProjectOnLineSegment(Vector3.Zero, new Vector3(10, 0, 0)));

    [Fact]
    public void A_vector_turns_right_about_the_vertical_and_a_flat_one_turns_left()
    {
        Assert.Equal(0, (Vector3.UnitZ.Rotate(90, Vector3.UnitY) - Vector3.UnitX).Length(), 5);
        Assert.Equal(0, (Vector2.UnitY.Rotate(90) + Vector2.UnitX).Length(), 5);
    }

    [Fact]
    public void Walks_below_an_object_differ_in_order_and_in_what_they_leave_out()
    {
        var reef = new SceneObject("Reef");
        var cave = reef.AddChild("Cave");
        var crab = cave.AddChild("Crab");
        reef.AddChild("Den", active: false).AddChild("Eel");
        var root = reef.Transform;

        Assert.Equal("Cave Crab Den Eel", Names(root.IterateAllChildren()));
        Assert.Equal("Cave Crab", Names(root.IterateAllChildren(skipDisabled: true)));
        // The predicate marks where a walk stops going down: Cave itself is listed, but Crab below
        // it is not.
        Assert.Equal("Cave Den Eel", Names(root.IterateAllChildrenVertically(child => child.Name == "Cave")));
        Assert.Equal("Cave Den Crab Eel", Names(root.IterateAllChildrenHorizontally()));
        Assert.Equal("Cave Den Crab", Names(root.IterateAllChildrenHorizontally(child => child.Name == "Den")));

        // The full path starts with the root's own name and uses backslashes, whereas FindByPath
        // takes forward slashes and starts below the root.
        Assert.Equal(@"Reef\Cave\Crab", crab.Transform.GetFullPath());
        Assert.Same(crab.Transform, root.FindByPath("Cave/Crab"));
        Assert.Null(root.FindByPath("Hut/Crab"));
    }

    private static string Names(IEnumerable<Transform> transforms) => string.Join(' ', transforms.Select(child => child.Name));
}
