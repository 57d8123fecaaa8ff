/*
 * Checks keeping shapes within bounds, ray hits, spread angles and grid cells with numbers that
 * can be worked out by hand. Rectangles and boxes are given by centre and full size, so a size of
 * 10 reaches 5 to each side. The panel and point tests share the static screen; the others build
 * their own shapes.
 */
namespace Shoalkin.Game.Tests.Foundation;

public class GeometryTests : WorldTest
{
    private static readonly BoundingRect screen = new(Vector2.Zero, new Vector2(10, 10));

    /// <summary>
    /// A panel of width 2 stops with its centre at 5 - 1 = 4. ClosestPoint moves each axis on its
    /// own, while Center pulls the panel along the line to the middle, so (8, 4) becomes (4, 2). A
    /// panel wider than the screen is centred on that axis.
    /// </summary>
    [Theory]
    [InlineData(9, 0, 2, BoundingRect.BoundDirection.ClosestPoint, 4, 0)]
    [InlineData(9, 3, 20, BoundingRect.BoundDirection.ClosestPoint, 0, 3)]
    [InlineData(9, 9, 2, BoundingRect.BoundDirection.Center, 4, 4)]
    [InlineData(8, 4, 2, BoundingRect.BoundDirection.Center, 4, 2)]
    [InlineData(9, 3, 20, BoundingRect.BoundDirection.Center, 0, 0)]
    [InlineData(3, 4, 2, BoundingRect.BoundDirection.Center, 3, 4)]
    public void A_panel_is_kept_on_the_screen(float x, float y, float width, BoundingRect.BoundDirection direction, float toX, float toY)
    {
        var panel = new BoundingRect(new Vector2(x, y), new Vector2(width, 2));
        var moved = screen.Bound(panel, direction).Bounds;
        Assert.Equal(0, (moved.Center - new Vector3(toX, toY, 0)).Length(), 4);
        Assert.Equal(panel.Bounds.Size, moved.Size);
    }

    [Fact]
    public void A_point_is_brought_to_the_edge_and_keeps_its_depth() =>
        Assert.Equal(new Vector3(5, 0, 7), screen.BoundPoint(new Vector3(10, 0, 7)));

    /// <summary>
    /// Along the parent's own axis a centre may lie between -4 and 4. Beyond either limit it ends
    /// at -4; within them it stays.
    /// </summary>
    [Theory]
    [InlineData(9, -4)]
    [InlineData(-9, -4)]
    [InlineData(3, 3)]
    public void A_box_that_sticks_out_goes_to_the_lower_end(float x, float expected)
    {
        // The parent is turned, so that its own x axis is the world's z axis, backwards.
        var turn = Angles.FromEuler(0, 90);
        var child = new Bounds(new Vector3(0, 0, -x), new Vector3(2));
        BoundsUtils.BoundByParent(ref child, new Bounds(Vector3.Zero, new Vector3(10)), turn);
        Assert.Equal(0, (child.Center - new Vector3(0, 0, -expected)).Length(), 4);
    }

    [Fact]
    public void A_turned_box_knows_its_inside_and_where_a_ray_enters()
    {
        var box = new OrientedBoundingBox(new Vector3(10, 0, 0), new Vector3(2), Angles.FromEuler(0, 45));
        var alongBox = Vector3.Transform(Vector3.UnitX, box.rotation);
        Assert.True(box.Contains(box.center + (alongBox * 0.9f)));
        // An unturned box of this size would contain the point, both offsets being 0.92, so the
        // check fails if the rotation is ignored.
        Assert.False(box.Contains(box.center + (alongBox * 1.3f)));

        Assert.True(box.IntersectRay(Vector3.Zero, new Vector3(5, 0, 0), out float distance));
        // The ray meets an upright edge, half a diagonal before the centre. Its direction is 5
        // long, yet the distance is in world units.
        Assert.Equal(10 - MathF.Sqrt(2), distance, 4);
        Assert.False(box.IntersectRay(Vector3.Zero, -Vector3.UnitX, out _));
        Assert.True(box.IntersectRay(box.center, Vector3.Zero, out distance));
        Assert.Equal(0, distance);
    }

    /// <summary>
    /// At a height of 0.8 the sphere is met at 5 - 0.6 = 4.4, but the cylinder, 1 high, reaches up
    /// to 0.5. From the centre the sphere gives 0 and the cylinder the way to its wall, 1.
    /// </summary>
    [Theory]
    [InlineData(0, 0, 4f, 4f)]
    [InlineData(0.8f, 0, 4.4f, null)]
    [InlineData(0, 5, 0f, 1f)]
    [InlineData(0, 7, null, null)]
    public void A_ray_enters_a_sphere_and_passes_the_side_of_a_cylinder(float y, float z, float? toSphere, float? toCylinder)
    {
        var (center, origin) = (new Vector3(0, 0, 5), new Vector3(0, y, z));
        bool meetsSphere = new BoundingSphere(center, 1).IntersectRay(origin, Vector3.UnitZ, out float sphere);
        bool meetsCylinder = new BoundingCylinder(center, 1, 1).IntersectRay(origin, Vector3.UnitZ, out float cylinder);

        Assert.Equal((toSphere is not null, toCylinder is not null), (meetsSphere, meetsCylinder));
        Assert.Equal((toSphere ?? 0, toCylinder ?? 0), (MathF.Round(sphere, 4), MathF.Round(cylinder, 4)));
    }

    [Fact]
    public void Angles_are_spread_into_the_widest_gaps()
    {
        Assert.Equal([22.5f, 45, 67.5f], GeometryUtils.GetSectorRandomAngles(3, 90, 0));
        Assert.Empty(GeometryUtils.GetSectorRandomAngles(0, 90, 0.5f));
    }

    [Theory]
    [InlineData(1.9f, 6.1f, 0, 3)]
    [InlineData(8, 8, 4, 4)]
    [InlineData(-3, 2, 0, 1)]
    public void A_position_in_the_world_has_a_cell(float x, float z, int row, int column)
    {
        // Cells are 2 wide; x picks the row, z the column, and height is ignored. WorldToLocal
        // lifts -3 to row 0 but lets 8 become 4, one past the end, which ClampLocalPosition cuts
        // to 3.
        var grid = new WorldSpaceGrid<int>(4, 4, Bounds.Between(Vector3.Zero, new Vector3(8, 1, 8)));
        var cell = grid.WorldToLocal(new Vector3(x, 5, z));
        Assert.Equal(new Vector2Int(row, column), cell);
        Assert.Equal(new Vector2Int(Math.Min(row, 3), Math.Min(column, 3)), grid.ClampLocalPosition(cell));
    }
}
