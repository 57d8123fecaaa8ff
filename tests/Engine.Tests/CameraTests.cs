/*
 * Checks how a camera maps between world and screen, and how the main camera is chosen. The
 * projection tests place a camera with SetPose and compare its results with values worked out by
 * hand or with a trip there and back. The last test switches scenes, objects and components and
 * reads Camera.Main after each step.
 */
using Shoalkin.Engine.Graphics;

namespace Shoalkin.Engine.Tests;

public class CameraTests : WorldTest
{
    [Fact]
    public void A_point_is_found_on_the_screen_and_again_along_the_ray_through_its_pixel()
    {
        Screen.Resize(800, 400);
        var camera = new SceneObject("eye").Add(new Camera { FieldOfView = 90 });
        camera.Transform.SetPose(new Vector3(5, 2, -3), Angles.FromEuler(0, 90));

        // Looking along +x, the world's -z is to the right.
        var seen = camera.WorldToScreen(new Vector3(15, 7, -8));
        // With 90 degrees over a height of 400, one unit at distance 1 is 200 pixels. The offset
        // is 10 ahead, 5 right and 5 up, so the pixel is 400 + 100, 200 + 100, and Z is the depth.
        Assert.True(Vector3.Distance(new Vector3(500, 300, 10), seen) < 0.01f, $"{seen}");
        var (origin, direction) = camera.ScreenToRay(new Vector2(seen.X, seen.Y));
        // The point is √(10² + 5² + 5²) = √150 away, so this also needs a direction of length 1.
        Assert.True(Vector3.Distance(new Vector3(15, 7, -8), origin + (direction * MathF.Sqrt(150))) < 0.01f);

        // The mirrored point falls on the same pixel; only the negative depth tells that it is
        // behind.
        var behind = camera.WorldToScreen(new Vector3(-5, -3, 2));
        Assert.True(Vector3.Distance(new Vector3(500, 300, -10), behind) < 0.01f, $"{behind}");
        // At depth 0 there is nothing to divide by, and the middle of the screen is given.
        Assert.Equal(new Vector3(400, 200, 0), camera.WorldToScreen(camera.Transform.Position));
    }

    [Fact]
    public void The_view_turns_the_world_into_what_lies_right_above_and_ahead()
    {
        var camera = new SceneObject("eye").Add<Camera>();
        camera.Transform.SetPose(new Vector3(1, 2, 3), Angles.FromEuler(20, 130, 10));
        var place = camera.Transform.ToWorld(new Vector3(4, 5, 6));
        Assert.True(Vector3.Distance(new Vector3(4, 5, 6), Vector3.Transform(place, camera.View)) < 1e-4f);
    }

    [Fact]
    public void The_main_camera_is_one_that_is_on_and_best_in_the_active_scene()
    {
        var menu = new SceneObject("menu camera").Add<Camera>();
        var game = new SceneObject("game camera");
        var main = Scenes.Create("Main");
        game.MoveTo(main);
        var gameCamera = game.Add<Camera>();
        Assert.Same(menu, Camera.Main);

        Scenes.Active = main;
        Assert.Same(gameCamera, Camera.Main);
        game.SetActive(false);
        // A camera of another scene serves when the active scene has none that is on.
        Assert.Same(menu, Camera.Main);
        menu.Enabled = false;
        Assert.Null(Camera.Main);
    }
}
