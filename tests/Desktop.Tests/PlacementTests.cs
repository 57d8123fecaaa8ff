/*
 * Checks that Placement.Facing turns a scaled and rotated copy towards an eye about the vertical
 * only, leaving its place and size alone.
 */
using Shoalkin.Desktop.Drawing;

namespace Shoalkin.Desktop.Tests;

public class PlacementTests
{
    [Theory]
    [InlineData(0, 1)]
    [InlineData(80, 1)]
    [InlineData(100, -1)]
    [InlineData(200, -1)]
    public void What_faces_the_eye_shows_it_all_its_width_and_stands_upright_where_it_stood(float yaw, int side)
    {
        var place = new Vector3(5, 2, 10);
        var copy = new Placement(Matrix4x4.CreateScale(2) * Matrix4x4.CreateRotationY(yaw * Angles.ToRadians) * Matrix4x4.CreateTranslation(place));

        // To the north of it and above.
        var turned = copy.Facing(place + new Vector3(0, 30, 7));

        Close(place, turned.ToWorld(Vector3.Zero));
        // The side is the one its own x axis leaned to: cos 80° is above zero, cos 100° and cos
        // 200° are below.
        Close(place + new Vector3(2 * side, 0, 0), turned.ToWorld(Vector3.UnitX));
        Close(place + new Vector3(0, 2, 0), turned.ToWorld(Vector3.UnitY));

        static void Close(Vector3 expected, Vector3 actual) => Assert.True(Vector3.Distance(expected, actual) < 1e-4f, $"{actual} instead of {expected}");
    }
}
