/*
 * Checks the projection, the depth order and the visibility test of ViewFrustum with numbers that
 * can be worked out by hand. Two of the tests share an eye at x = 100 that looks along +x, with a
 * near distance of 1, a farthest of 50 and a picture twice as wide as high.
 */
using Shoalkin.Desktop.Drawing;
using Shoalkin.Engine.Graphics;

namespace Shoalkin.Desktop.Tests;

public class ViewFrustumTests
{
    private readonly ViewFrustum eye;

    public ViewFrustumTests()
    {
        var camera = new SceneObject("eye").Add(new Camera { FieldOfView = 90, Near = 1 });
        camera.Transform.SetPose(new Vector3(100, 0, 0), Angles.FromEuler(0, 90));
        eye = new ViewFrustum(camera, aspect: 2, farthest: 50);
    }

    [Fact]
    public void What_is_up_and_to_the_right_in_the_world_is_so_in_the_picture()
    {
        // Looking along +x: to the right is -z.
        var seen = Vector4.Transform(new Vector4(110, 5, -10, 1), eye.ViewProjection);
        // At 10 m and 90 degrees the picture reaches 10 m up and 20 m aside, so 5 m up and 10 m to
        // the right are both half way.
        Assert.Equal(10, seen.W, 3);
        Assert.Equal(0.5f, seen.X / seen.W, 3);
        Assert.Equal(0.5f, seen.Y / seen.W, 3);

        float Depth(float distance)
        {
            var point = Vector4.Transform(new Vector4(100 + distance, 0, 0, 1), eye.ViewProjection);
            return point.Z / point.W;
        }
        Assert.Equal(-1, Depth(1), 3);
        Assert.Equal(1, Depth(50), 3);
        Assert.True(Depth(10) < Depth(20));
    }

    /// <summary>What fades is drawn from the farthest to the nearest: a faint plant that came first would cut a hole into a fish behind it.</summary>
    [Theory]
    [InlineData(0)]
    [InlineData(20)]
    [InlineData(45)]
    public void A_plant_before_a_fish_is_nearer_however_far_below_its_foot_is(float pitch)
    {
        var camera = new SceneObject("eye").Add(new Camera());
        camera.Transform.Rotation = Angles.FromEuler(pitch, 0);
        var lookingDown = new ViewFrustum(camera, aspect: 2, farthest: 50);
        var fish = lookingDown.Forward * 3;
        // The foot is 4 m below the fish. At a pitch of 45 degrees its plain depth would be about
        // 5.7 m, behind the fish at 3 m, so the height has to be left out.
        Assert.InRange(lookingDown.DepthOfUpright(fish + new Vector3(0, -4, -0.2f)), 2, 2.99f);
        Assert.InRange(lookingDown.DepthOfUpright(fish + new Vector3(0, -4, 0.2f)), 3.01f, 4);
    }

    /// <summary>
    /// The boxes are 2 m wide, so one at 150.5 still begins within reach. The last two lie well
    /// inside the picture's sides, at 47 m and 57 m from the eye: the limit of 50 is a distance
    /// around the eye, not a depth.
    /// </summary>
    [Theory]
    [InlineData(110, 0, 0, true)]
    [InlineData(110, 10.5f, 0, true)]
    [InlineData(110, 12.5f, 0, false)]
    [InlineData(110, 0, 20.5f, true)]
    [InlineData(110, 0, -23, false)]
    [InlineData(98, 0, 0, false)]
    [InlineData(150.5f, 0, 0, true)]
    [InlineData(152, 0, 0, false)]
    [InlineData(136, 0, 30, true)]
    [InlineData(140, 0, 40, false)]
    public void A_box_is_seen_when_any_of_it_may_be_in_the_picture(float x, float y, float z, bool isSeen) =>
        Assert.Equal(isSeen, eye.Sees(new Bounds(new Vector3(x, y, z), new Vector3(2))));
}
