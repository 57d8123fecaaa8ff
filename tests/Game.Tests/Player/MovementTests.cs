/*
 * Checks how the player's movement turns a course into speed, heading, height and body pitch. Each
 * test first lays ground with PlaceOn, which also lets the body settle, then moves it with Swim,
 * Teleport or RotateToward and reads the outcome from Movement, Model or the graphic. xUnit makes
 * a new instance for each test, so a changed Config, Controls or Model does not reach the next
 * one.
 */
namespace Shoalkin.Game.Tests;

public class MovementTests : SwimTest
{
    [Fact]
    public void It_speeds_up_evenly_and_stops_at_once()
    {
        PlaceOn((_, _) => 5);
        Swim(0.3f, ahead: 1);
        // 18 frames at 10 units per second squared give 3. The next 30 frames would lead to 8, but
        // the speed is held at 6.
        Assert.Equal(3, Movement.CurForwardMoveSpeed, 2);
        Swim(0.5f, ahead: 1);
        Assert.Equal(6, Movement.CurForwardMoveSpeed, 2);
        Assert.Equal(6, Model.ActualSpeed, 1);

        Swim(1 / 60f);
        // A single frame without a push takes both speeds from 6 to zero, while the maximum stays.
        Assert.Equal((0f, 0f), (Movement.CurForwardMoveSpeed, Model.ActualSpeed));
        Assert.Equal(6, Model.MaxSpeed, 2);
    }

    [Fact]
    public void The_stick_goes_by_the_camera_and_the_push_sets_the_speed()
    {
        PlaceOn((_, _) => 5);
        Camera.Transform.RotateAround(Position, Vector3.UnitY, 90);
        Swim(1 / 60f);
        Swim(0.4f, right: 0.5f);

        // Half a push halves the top speed, not the acceleration: 0.4 s would reach 4 at full
        // push, yet here it stops at 3.
        Assert.Equal(3, Movement.CurForwardMoveSpeed, 2);
        // Right of a camera that looks east is south.
        Assert.InRange(Vector3.Dot(Vector3.Normalize(Model.moveDelta), -Vector3.UnitZ), 0.99f, 1);
        Assert.Equal(0, (Vector3.Normalize(Movement.Forward) - Model.Forward).Length(), 1);
    }

    [Fact]
    public void With_the_plain_joystick_it_turns_and_swims_backward()
    {
        PlaceOn((_, _) => 5);
        Controls.MoveModeProperty = DualStickControlManager.MoveMode.Joystick;
        // 27 frames at 200 degrees a second make 90, so the body then looks along positive X and
        // swimming backward lowers X.
        Swim(0.45f, right: 1);
        Assert.Equal(90, Angles.ToEuler(Movement.Rotation).Y, 1);
        Assert.Equal(200, Movement.CurRotationSpeed, 0);

        Swim(1, ahead: -1);
        Assert.Equal(-3, Movement.CurForwardMoveSpeed, 2);
        Assert.True(Position.X < -1);
        // The change of direction starts from zero: one frame gives 10 / 60, about 0.17, where
        // counting up from -3 would give -2.83.
        Swim(1 / 60f, ahead: 1);
        Assert.InRange(Movement.CurForwardMoveSpeed, 0, 0.2f);
    }

    [Fact]
    public void On_a_slanting_course_neither_speed_reaches_its_maximum()
    {
        Config.groundOffsetRange = new FloatRange(1, 30);
        PlaceOn((_, _) => 5);
        Swim(1.2f, ahead: 1, up: 1);
        // The limit holds for the length of the whole velocity, so equal pushes share it: 6 / √2,
        // about 4.24 for each.
        Assert.Equal(6, Model.CurVelocity.Length(), 2);
        Assert.Equal(Model.CurVelocity.Y, Model.CurForwardMoveSpeed, 2);

        Config.movementLimit = 4;
        Swim(0.1f, ahead: 1, up: 1);
        Assert.Equal(4, Model.CurVelocity.Length(), 2);
    }

    [Fact]
    public void Who_eats_or_is_dead_stays_where_it_is()
    {
        PlaceOn((_, _) => 5);
        Swim(1, ahead: 1);
        var place = Position;

        Satiety.isEating = true;
        Swim(0.2f, ahead: 1, right: 1);
        // Cleared before the death, so that the second swim is held back by the life state alone.
        Satiety.isEating = false;
        Combat.damageTaker.CurLifeState = EntityLifeState.Collapsing;
        Swim(0.2f, ahead: 1, right: 1);

        Assert.Equal(place, Position);
        Assert.Equal((0f, 0f), (Model.ActualSpeed, Model.CurSpeed));
    }

    [Fact]
    public void A_frame_without_time_changes_nothing()
    {
        PlaceOn((_, _) => 5);
        Swim(0.3f, ahead: 1);
        var before = (Position, Movement.Rotation, Movement.CurForwardMoveSpeed, Model.CurVelocity);
        Time.Scale = 0;
        // 12 frames still run. If time passed, the missing push ahead would drop the speed from 3
        // to zero.
        Swim(0.2f, right: 1, up: 1);
        Assert.Equal(before, (Position, Movement.Rotation, Movement.CurForwardMoveSpeed, Model.CurVelocity));
    }

    [Fact]
    public void A_teleport_keeps_the_yaw_alone_and_knows_the_ground_at_once()
    {
        PlaceOn((x, _) => x > 10 ? 9 : 5);
        int firstPasses = 0;
        PlayerMovement.firstPassEndedEvent += () => firstPasses++;

        Movement.Teleport(new Vector3(20, 9, 0), Angles.FromEuler(30, 120, 10));
        // Read before any frame has run, so Teleport itself has to find the ground.
        Assert.True(Movement.IsGrounded);
        Assert.Equal(0, (Angles.ToEuler(Movement.Rotation) - new Vector3(0, 120, 0)).Length(), 3);
        Assert.Equal(Position.Y - 9, Model.CurGroundOffset, 3);
        Assert.Equal(1.4f, Model.CurGroundOffset, 2);

        Frames(2);
        Assert.Equal((false, 1), (Movement.IsGrounded, firstPasses));

        var place = Position;
        // The ground ends at 60, so at X 500 there is none below and the body stays put. Over the
        // middle it lands at 5 + 1.4.
        Movement.TeleportAndGround(new Vector3(500, 50, 0), Quaternion.Identity);
        Assert.Equal(place, Position);
        Movement.TeleportAndGround(new Vector3(0, 50, 0), Quaternion.Identity);
        Assert.Equal(6.4f, Position.Y, 1);
    }

    [Fact]
    public void It_turns_towards_a_place_at_its_own_pace()
    {
        PlaceOn((_, _) => 5);
        bool isTurning = Movement.RotateToward(new Vector3(-10, 20, 0), 0.1f, 300);
        Assert.True(isTurning);
        // 0.1 s at 300 degrees a second is 30 for each call, taken the short way from 0 to 330.
        // The remaining 60 need two more calls; later ones report no turn.
        Assert.Equal(330, Angles.ToEuler(Movement.Rotation).Y, 2);

        for (int i = 0; i < 10; i++) { isTurning = Movement.RotateToward(new Vector3(-10, 20, 0), 0.1f, 300); }
        Assert.False(isTurning);
        Assert.Equal(270, Angles.ToEuler(Movement.Rotation).Y, 1);
    }

    /// <summary>Over each bump in the ground it would stand on its head.</summary>
    [Fact]
    public void Whoever_swims_against_a_wall_noses_up_less_than_in_open_water()
    {
        Config.groundOffsetRange = new FloatRange(1, 30);
        PlaceOn((_, _) => 5);
        // Blocks the way ahead but not the way up, and is too high to be passed in two seconds.
        AddWall(Position + new Vector3(0, 0, 1), new Vector3(30, 80, 1));
        Swim(2, ahead: 1, up: 1);
        Assert.InRange(Angles.Delta(0, Body.GraphicGo.Transform.EulerAngles.X), -15, -5);
    }

    [Fact]
    public void The_body_noses_up_and_down_and_takes_the_short_way_round()
    {
        Config.groundOffsetRange = new FloatRange(1, 30);
        PlaceOn((_, _) => 5);
        var graphic = Body.GraphicGo.Transform;
        Swim(2, ahead: 1, up: 1);
        Assert.Equal(-30, Angles.Delta(0, graphic.EulerAngles.X), 0);
        Swim(2, ahead: 1);
        Assert.Equal(0, Angles.Delta(0, graphic.EulerAngles.X), 0);

        Movement.Rotation = Angles.FromEuler(0, 170);
        Graphic.UpdateTransformInstantly();
        Assert.Equal(170, graphic.EulerAngles.Y, 2);
        Movement.Rotation = Angles.FromEuler(0, 190);
        Swim(0.1f);
        // 190 degrees can also be written as -170. Blending from 170 by the bare numbers would
        // lead back below 170; the short way is only 20 degrees.
        Assert.InRange(graphic.EulerAngles.Y, 175, 190);
        Assert.True(Graphic.NormalizedTurnSpeed > 0);
    }
}
