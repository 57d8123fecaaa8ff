/*
 * Checks where on the screen a point is shown when it is out of sight, and how far a scrolling
 * texture has moved.
 */
using Shoalkin.Engine.Graphics;

namespace Shoalkin.Game.Tests.Foundation;

public class CameraUtilsTests : WorldTest
{
    /// <summary>
    /// With 90 degrees of view and a height of 400, a point 10 ahead moves by 20 pixels per metre,
    /// so (1, 1) is seen at 400 + 20 and 200 + 20. One 50 to the right would be at 1400 and is held
    /// at 800.
    /// </summary>
    [Theory]
    [InlineData(1, 1, 10, 420, 220)]
    // Straight behind it goes to the left.
    [InlineData(0, 0, -10, 0, 200)]
    [InlineData(50, 0, 10, 800, 200)]
    [InlineData(5, 0, -10, 800, 200)]
    [InlineData(0, -30, 10, 400, 0)]
    public void What_is_out_of_sight_is_shown_at_the_edge_of_the_screen(float x, float y, float z, float seenX, float seenY)
    {
        // Of another size before: the edges follow.
        Assert.Equal(1280, CameraUtils.ScreenBoundSegment[0].endPoint.X);
        Screen.Resize(800, 400);
        var camera = new SceneObject("eye").Add(new Camera { FieldOfView = 90 });
        camera.Transform.SetPose(new Vector3(3, 2, 1), Angles.FromEuler(0, 90));
        Assert.Same(camera, CameraUtils.MainCamera);

        // The points are given as the camera sees them, so its own place and turn must not change
        // the result.
        var place = camera.Transform.ToWorld(new Vector3(x, y, z));
        var seen = CameraUtils.WorldToScreenBounded(camera, place);
        Assert.True(Vector3.Distance(new Vector3(seenX, seenY, 0), seen) < 0.1f, $"{seen}");
    }

    [Theory]
    [InlineData(true, 0.2f)]
    [InlineData(false, 0.21f)]
    public void A_texture_drifts_with_the_steps_or_with_the_frames(bool useFixedUpdate, float expected)
    {
        var water = new SceneObject("water");
        var renderer = water.Add<MeshRenderer>();
        water.Add(new TextureScroll { useFixedUpdate = useFixedUpdate, speedX = 1, speedY = 0 });
        // The first frame only starts it.
        Frames(1, 0);
        // 0.21 s pass. The fixed steps have covered 0.2 s of that, and the rest waits for the next
        // step.
        Frames(3, 0.07f);
        Assert.Equal(expected, renderer.Material.TextureOffset.X, 0.001f);
        // The scroll has to move a material of the renderer's own, not the default one.
        Assert.Equal(0, Material.Default.TextureOffset.X);
    }
}
