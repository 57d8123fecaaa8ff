using Shoalkin.Content;
using Shoalkin.Engine.Interface;

namespace Shoalkin.Game.Tests;

/// <summary>What a hand on the keyboard feels, with the numbers that the game ships with.</summary>
public class FeelTests : WorldTest
{
    private static Player Player => PlayerSpawner.Player!;

    private static Vector3 Place => Player.Transform.Position;

    private static float CameraYaw => Player.PersonCamera.Transform.EulerAngles.Y;

    public FeelTests()
    {
        Field.Start(400, PlayerBody.AddSpawner);
        Frames(60);
    }

    [Fact]
    public void It_is_quick_to_start_and_comes_softly_to_a_stop()
    {
        Keys.Press(KeyCode.W);
        Frames(36);
        float speed = Speed();
        Assert.InRange(speed, 6.9f, 7.1f);

        Keys.Release(KeyCode.W);
        Assert.InRange(Speed(), speed * 0.85f, speed);
        var before = Place;
        Frames(15);
        Assert.Equal(0, Speed());
        Assert.InRange(Vector3.Distance(before, Place), 0.3f, 1);
    }

    [Fact]
    public void The_body_turns_at_once_and_the_camera_at_leisure()
    {
        Keys.Press(KeyCode.W);
        Frames(60);
        Keys.Release(KeyCode.W);
        Keys.Press(KeyCode.D);
        Frames(24);
        Assert.InRange(Player.GraphicGo.Transform.EulerAngles.Y - CameraYaw, 70, 90);

        Frames(30);
        float yaw = CameraYaw;
        for (int i = 0; i < 60; i++)
        {
            Frames(1);
            var seen = Engine.Graphics.Camera.Main!.WorldToScreen(Player.GraphicGo.Transform.Position);
            Assert.InRange(seen.X / Engine.Graphics.Screen.Width, 0.4f, 0.6f);
            Assert.InRange(seen.Y / Engine.Graphics.Screen.Height, 0.3f, 0.6f);
        }
        Assert.InRange(Angles.Delta(yaw, CameraYaw), 40, 80);
    }

    private static float Speed()
    {
        var before = Place;
        Frames(1);
        return Vector3.Distance(before, Place) * 60;
    }
}
