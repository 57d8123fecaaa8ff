/*
 * Checks that DisplayRange switches the renderers of an object and its children by their distance
 * from the camera, and leaves off one that was off before.
 */
using Shoalkin.Engine.Graphics;

namespace Shoalkin.Game.Tests;

public class DisplayRangeTests : WorldTest
{
    [Fact]
    public void Draws_what_is_near_the_camera_and_leaves_alone_what_was_off()
    {
        var camera = new SceneObject("Camera").Add<Camera>().Transform;
        var weed = new SceneObject("Weed");
        var stem = weed.Add<MeshRenderer>();
        var leaf = weed.AddChild("Leaf").Add<MeshRenderer>();
        var hidden = weed.AddChild("Hidden").Add(new MeshRenderer { Enabled = false });
        weed.Add(new DisplayRange { MaxRange = 10 });

        Frames(2);
        Assert.True(stem.Enabled && leaf.Enabled);
        // A distance of exactly MaxRange already counts as too far, while 9 is near enough again.
        camera.Position = new Vector3(0, 10, 0);
        Frames(1);
        Assert.False(stem.Enabled || leaf.Enabled);
        camera.Position = new Vector3(0, 9, 0);
        Frames(1);
        Assert.True(stem.Enabled && leaf.Enabled);
        Assert.False(hidden.Enabled);
    }
}
