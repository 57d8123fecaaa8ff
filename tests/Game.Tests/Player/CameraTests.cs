namespace Shoalkin.Game.Tests;

public class CameraTests : SwimTest
{
    private float Distance => Vector3.Distance(Camera.Transform.Position, Position);

    private float Yaw => Camera.Transform.EulerAngles.Y;

    [Fact]
    public void It_stays_before_walls_and_looks_past_weed()
    {
        PlaceOn((_, _) => 5);
        float whole = Distance;
        var wall = AddWall(Position + new Vector3(0, 0, -4), new Vector3(20, 20, 1));
        Frames(1);
        Assert.InRange(Camera.Transform.Position.Z, -3.5f, -2.5f);

        wall.Tag = "Weed";
        Frames(1);
        Assert.Equal(whole, Distance, 2);

        wall.Tag = "";
        wall.Transform.Position = Position + new Vector3(0, 0, -0.9f);
        Frames(1);
        Assert.InRange(Camera.Transform.Position.Z, -0.4f, 0.1f);
    }

    [Fact]
    public void Below_an_overhang_it_does_not_look_from_within_the_rock()
    {
        PlaceOn((_, _) => 5);
        var rock = AddWall(Position + new Vector3(0, 1.5f, 0), new Vector3(30, 1.6f, 30));
        Frames(5);
        Assert.True(Camera.Transform.Position.Y < rock.Transform.Position.Y - 0.8f);
        Assert.True(Distance > 4);

        // Whoever looked down still sees the fish.
        Drag(new Vector2(0, -80));
        Frames(5);
        var way = Vector3.Normalize(Position - Camera.Transform.Position);
        Assert.InRange(Vector3.Dot(way, Camera.Transform.Forward), MathF.Cos(20 * Angles.ToRadians), 1);
    }

    [Fact]
    public void It_keeps_its_bearing_until_it_is_dragged_round()
    {
        PlaceOn((_, _) => 5);
        Movement.Rotation = Angles.FromEuler(0, 90);
        Frames(30);
        Assert.Equal(0, Angles.Delta(0, Yaw), 2);

        Drag(new Vector2(40, 0));
        Assert.Equal(40, Yaw, 1);
        Assert.Equal(90, Angles.ToEuler(Movement.Rotation).Y, 2);

        // Who swims turns along.
        Swim(0.5f, ahead: 1);
        float heading = Angles.ToEuler(Movement.Rotation).Y;
        Drag(new Vector2(20, 0));
        Assert.Equal(heading + 20, Angles.ToEuler(Movement.Rotation).Y, 1);
    }

    [Fact]
    public void It_tilts_within_its_range_and_goes_back_after_a_while()
    {
        PlaceOn((_, _) => 5);
        Assert.Equal(10, Camera.Transform.EulerAngles.X, 2);
        Drag(new Vector2(0, -80));
        Assert.Equal(50, Camera.Transform.EulerAngles.X, 1);
        Frames(14 * 60);
        Assert.Equal(50, Camera.Transform.EulerAngles.X, 1);
        Frames(6 * 60);
        Assert.Equal(10, Camera.Transform.EulerAngles.X, 0);
    }

    [Fact]
    public void With_the_plain_joystick_it_stays_behind_the_body()
    {
        PlaceOn((_, _) => 5);
        Controls.MoveModeProperty = DualStickControlManager.MoveMode.Joystick;
        Swim(0.45f, right: 1);
        Swim(2);
        Assert.Equal(90, Yaw, 0);
        Assert.InRange(Camera.Transform.Position.X, -8, -6);
    }

    private void Drag(Vector2 degrees)
    {
        Tovik.Input.smoothTouchDragDelta = degrees;
        Tovik.Input.InvokeSmoothTouchDragging(this);
        Frames(1);
        Tovik.Input.smoothTouchDragDelta = Vector2.Zero;
        Frames(1);
    }
}
