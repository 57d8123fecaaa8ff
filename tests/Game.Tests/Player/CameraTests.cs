/*
 * Checks where the camera stands, where it looks and how much it cuts away, while walls, ground,
 * opponents and drags disturb it. A test shapes the ground with PlaceOn, puts walls or an opponent
 * relative to Position, lets time pass with Frames or Swim, and then measures in metres, degrees
 * or shares of the screen. At a yaw of 0 the view goes along +Z, so the camera stands on the -Z
 * side of the body. The frame counts are part of what is checked, as some results must be there at
 * once and others only after a wait.
 */
namespace Shoalkin.Game.Tests;

public class CameraTests : SwimTest
{
    private float Distance => Vector3.Distance(Camera.Transform.Position, Position);

    private Engine.Graphics.Camera Eye => Camera.SceneObject.Get<Engine.Graphics.Camera>();

    /// <summary>
    /// A bearing of -10 is the same as one of 350, so tests that expect about 0 or less compare it
    /// through Angles.Delta.
    /// </summary>
    private float Yaw => Camera.Transform.EulerAngles.Y;

    [Fact]
    public void It_stays_before_walls_and_looks_past_weed()
    {
        PlaceOn((_, _) => 5);
        float whole = Distance;
        // The wall is 1 thick with its middle 6 behind the body, so its near face is 5.5 behind,
        // and the camera has to stop before that within one frame.
        var wall = AddWall(Position + new Vector3(0, 0, -6), new Vector3(20, 20, 1));
        Frames(1);
        Assert.InRange(Camera.Transform.Position.Z, -5.5f, -4.5f);
        Frames(60);
        Assert.Equal(0, Eye.CutAway);

        // The same wall stays in place and only its tag changes, so the full distance can come
        // back only if the tag is heeded.
        wall.Tag = "Weed";
        Frames(1);
        Assert.Equal(whole, Distance, 2);
    }

    [Fact]
    public void Close_to_a_rock_it_goes_into_it_and_the_rock_gives_way()
    {
        PlaceOn((_, _) => 5);
        Camera.Cutoff.EyeRadius = 0.3f;
        // The near face is only 0.7 behind the body. A distance of at least 3.4 therefore puts the
        // camera beyond that face.
        var rock = AddWall(Position + new Vector3(0, 0, -1.2f), new Vector3(20, 20, 1));
        Frames(60);
        Assert.InRange(Distance, 3.4f, 8);
        Assert.InRange(HeightOnScreen(Position), 0.25f, 0.55f);
        Assert.InRange(EulerUtils.ToLowestAngle(Camera.Transform.EulerAngles.X), 0, 25);
        var way = Position - Camera.Transform.Position;
        // Cast from the body towards the camera, the ray meets the face of the rock that is
        // nearest to the body. The cut must reach at least as deep as that face, measured along
        // the view, but not as far as the body.
        Assert.True(Physics.CastRay(Position, -way, way.Length(), LayerMask.Of(GroundLayer), out var skin));
        Assert.InRange(Eye.CutAway, Vector3.Dot(skin.Point - Camera.Transform.Position, Camera.Transform.Forward), way.Length());

        rock.SetActive(false);
        Frames(90);
        Assert.Equal(0, Eye.CutAway);
    }

    [Fact]
    public void Below_a_ledge_it_sinks_and_stays_in_the_open()
    {
        PlaceOn((_, _) => 5);
        Camera.Cutoff.EyeRadius = 0.3f;
        // The underside is 0.8 above the body (1.5 less half of 1.4), too low for the camera's
        // usual place.
        AddWall(Position + new Vector3(0, 1.5f, 0), new Vector3(30, 1.4f, 30));
        Frames(60);
        Assert.Equal(0, Eye.CutAway);
        Assert.InRange(Distance, 2.2f, 8);
        Assert.InRange(HeightOnScreen(Position), 0.25f, 0.75f);
    }

    /// <summary>Only then what is around it is shown as rock, and not as a void.</summary>
    [Fact]
    public void It_knows_that_it_is_in_a_rock_also_behind_a_fold_of_it()
    {
        PlaceOn((_, _) => 5);
        Camera.Cutoff.EyeRadius = 0.3f;
        // This fold reaches from 1 to 1.4 behind the body and the camera stands beyond it in open
        // water, so a surface in between alone must not count as being in rock.
        AddWall(Position + new Vector3(0, 0, -1.2f), new Vector3(60, 40, 0.4f));
        Frames(20);
        Assert.Equal(0, Eye.InRock);
        // The second block begins 2 behind the body and is 20 thick, so now the camera is inside
        // it, though the fold is still the first thing behind the body.
        AddWall(Position + new Vector3(0, 0, -12), new Vector3(60, 40, 20));
        Frames(20);
        Assert.Equal(1, Eye.InRock);
    }

    /// <summary>Of a boulder one would see a slab before the player.</summary>
    [Theory]
    [InlineData(2.6f, true)]
    [InlineData(40, false)]
    public void It_tells_a_boulder_from_a_wall(float size, bool isThin)
    {
        PlaceOn((_, _) => 5);
        Camera.Cutoff.EyeRadius = 0.3f;
        // Half the size is added to the offset so that the near face is 1 behind the body in both
        // cases: a size of 2.6 ends 3.6 behind it, one of 40 ends 41 behind. Only the depth tells
        // them apart.
        AddWall(Position + new Vector3(0, 0.8f, -1 - (size / 2)), new Vector3(size, 2.4f, size));
        Frames(1);
        Assert.Equal((1, isThin), (Eye.InRock, Eye.IsRockThin));
    }

    /// <summary>The wall is on the right, and the view turns away from it.</summary>
    [Theory]
    [InlineData(10)]
    [InlineData(25)]
    public void Beside_a_wall_it_stands_in_the_open_and_keeps_its_bearing(float turn)
    {
        PlaceOn((_, _) => 5);
        Camera.Cutoff.EyeRadius = 0.3f;
        // The wall's face is 0.6 to the right. With the view turned left, a camera straight behind
        // the body would swing to the right: at 7 m and 25 degrees it would be about 3 m aside,
        // within the wall.
        AddWall(Position + new Vector3(1.6f, 0, 0), new Vector3(2, 20, 40));
        Drag(new Vector2(-turn, 0));
        Frames(90);
        Assert.Equal(0, Eye.CutAway);
        Assert.True(Camera.Transform.Position.X < Position.X + 0.5f);
        // The camera has to move aside without turning, which is why the body may be off the
        // middle of the screen.
        Assert.Equal(-turn, Angles.Delta(0, Yaw), 1);
        Assert.InRange(Eye.WorldToScreen(Position).X / Engine.Graphics.Screen.Width, 0.2f, 0.8f);
    }

    [Fact]
    public void With_its_back_to_a_wall_the_resting_player_is_shown_from_the_open()
    {
        PlaceOn((_, _) => 5);
        Camera.Cutoff.EyeRadius = 0.3f;
        AddWall(Position + new Vector3(0, 0, -1.8f), new Vector3(40, 20, 2));
        Frames(600);
        Assert.Equal(0, Eye.CutAway);
        // Either side will do, so only the size of the turn is checked.
        Assert.InRange(MathF.Abs(Angles.Delta(0, Yaw)), 50, 90);
    }

    /// <param name="aside">Where the opponent is, metres.</param>
    [Theory]
    [InlineData(0, 3)]
    [InlineData(3, 1)]
    [InlineData(-4, 0)]
    public void With_its_back_to_a_wall_a_fighter_is_shown_from_the_open_together_with_its_opponent(float aside, float ahead)
    {
        PlaceOn((_, _) => 5);
        Camera.Cutoff.EyeRadius = 0.3f;
        AddWall(Position + new Vector3(0, 0, -1.8f), new Vector3(40, 20, 2));
        var opponent = Position + new Vector3(aside, 0, ahead);
        Body.OpponentPosition = opponent;
        // With an opponent the open view has to be found in 180 frames, where the resting player
        // is given 600.
        Frames(180);
        Assert.Equal(0, Eye.CutAway);
        Assert.InRange(Eye.WorldToScreen(opponent).X / Engine.Graphics.Screen.Width, 0.1f, 0.9f);
    }

    [Fact]
    public void It_keeps_its_bearing_until_it_is_dragged_round()
    {
        PlaceOn((_, _) => 5);
        // Turning the body alone must leave the view as it is. The drag below shows the reverse:
        // the view turns by 40 while the resting body stays at 90.
        Movement.Rotation = Angles.FromEuler(0, 90);
        Frames(30);
        Assert.Equal(0, Angles.Delta(0, Yaw), 2);

        Drag(new Vector2(40, 0));
        Assert.Equal(40, Yaw, 1);
        Assert.Equal(90, Angles.ToEuler(Movement.Rotation).Y, 2);

        // Who swims turns along.
        Swim(0.5f, ahead: 1);
        // The heading is read after the swim, which itself may turn the body, so that only the 20
        // degrees of the drag are compared.
        float heading = Angles.ToEuler(Movement.Rotation).Y;
        Drag(new Vector2(20, 0));
        Assert.Equal(heading + 20, Angles.ToEuler(Movement.Rotation).Y, 1);
    }

    [Fact]
    public void It_tilts_within_its_range_and_goes_back_after_a_while()
    {
        PlaceOn((_, _) => 5);
        Assert.Equal(10, Camera.Transform.EulerAngles.X, 2);
        // From 10 degrees this would lead to 90, but the tilt stops at 50. It is still there after
        // 14 * 60 frames and back at 10 after 20 * 60.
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
        // The body has swum to the right, so a view from behind looks along +X and the camera
        // stands on the -X side.
        Assert.Equal(90, Yaw, 0);
        Assert.InRange(Camera.Transform.Position.X, -8, -6);
    }

    [Theory]
    [InlineData(0.45f)]
    [InlineData(-0.45f)]
    public void On_a_slope_it_shows_the_body_in_the_middle_and_the_way_ahead_above_it(float rise)
    {
        Controls.CameraXAngleRange = new Vector2(-15, 50);
        PlaceOn((_, z) => 30 + (z * rise));
        Swim(2, ahead: 1);
        Assert.InRange(HeightOnScreen(Position), 0.25f, 0.55f);
        // The place 20 ahead is raised by as much as the ground rises up to there, 9 up or down
        // for 0.45, so it lies as high above the slope as the body does.
        Assert.InRange(HeightOnScreen(Position + new Vector3(0, rise * 20, 20)), 0.5f, 0.9f);
    }

    [Theory]
    [InlineData(2, 2.5f)]
    [InlineData(2.5f, 3)]
    public void A_bank_between_the_two_does_not_hide_the_body(float distance, float height)
    {
        // A ridge across the way, with its crest at the given distance behind the body and its
        // feet 1 to either side. For 2 and 2.5 the ground climbs from 5 to 7.5 at z = -2 and is
        // flat again at -3 and -1.
        PlaceOn((_, z) => 5 + (height * MathF.Max(1 - MathF.Abs(z + distance), 0)));
        Frames(60);
        var ground = Terrain.Active.Current!;
        // Walks the line of sight from the body towards the camera in steps of a twentieth.
        for (float share = 0; share < 1; share += 0.05f)
        {
            var sight = Vector3.Lerp(Position, Camera.Transform.Position, share);
            Assert.True(sight.Y > ground.HeightAt(sight), $"{Distance * share:0.0} m from the body there is ground before it.");
        }
    }

    [Theory]
    // Metres aside and ahead.
    [InlineData(0, 3)]
    [InlineData(0.2f, 1.5f)]
    [InlineData(1, -6)]
    [InlineData(-4, -1)]
    public void It_shows_the_opponent_beside_the_body_unless_the_player_has_other_plans(float aside, float ahead)
    {
        PlaceOn((_, _) => 5);
        Body.OpponentPosition = Position + new Vector3(aside, 0, ahead);
        // First held input and then a recent drag must keep the view from turning to the opponent.
        // Only after the 360 frames without either is it expected to show the opponent.
        Tovik.Input.MoveInput = Vector2.UnitY;
        Frames(60);
        Assert.Equal(0, Angles.Delta(0, Yaw), 1);

        Tovik.Input.MoveInput = Vector2.Zero;
        Drag(new Vector2(30, 0));
        Frames(100);
        Assert.Equal(30, Yaw, 1);

        Frames(360);
        var seen = Eye.WorldToScreen(Body.OpponentPosition.Value);
        // A place behind the camera can also give an X within the screen, so the depth is checked
        // first.
        Assert.True(seen.Z > 0);
        // Wide enough for the body itself.
        Assert.InRange(MathF.Abs((seen.X / Engine.Graphics.Screen.Width) - 0.5f), 0.06f, 0.35f);
    }

    [Fact]
    public void Whoever_flees_and_lets_go_for_a_moment_still_has_its_way_ahead()
    {
        PlaceOn((_, _) => 5);
        Body.OpponentPosition = Position + new Vector3(1, 0, -3);
        Tovik.Input.MoveInput = Vector2.UnitY;
        Swim(1, ahead: 1);
        Tovik.Input.MoveInput = Vector2.Zero;
        // The opponent is still behind, but this pause is too short for the view to turn round to
        // it.
        Swim(2);
        Assert.Equal(0, Angles.Delta(0, Yaw), 1);
    }

    /// <summary>A hunter keeps up with it, straight behind or to one side.</summary>
    [Theory]
    [InlineData(0, -3)]
    [InlineData(2, -4)]
    [InlineData(-2, -6)]
    public void Whoever_flees_sees_who_is_after_it(float aside, float ahead)
    {
        PlaceOn((_, _) => 5);
        Camera.Cutoff.EyeRadius = 0.3f;
        Tovik.Input.MoveInput = Vector2.UnitY;
        for (int i = 0; i < 20; i++)
        {
            // Put in place again before each short swim, the opponent keeps up with the body
            // instead of falling behind.
            Body.OpponentPosition = Position + new Vector3(aside, 0, ahead);
            Swim(0.1f, ahead: 1);
        }
        Assert.Equal(0, Angles.Delta(0, Yaw), 1);
        Assert.InRange(HeightOnScreen(Body.OpponentPosition!.Value), 0.1f, 0.6f);
        Assert.True(Tovik.CameraUtils.IsInPicture(Body.OpponentPosition.Value));
        Assert.InRange(HeightOnScreen(Position), 0.3f, 0.7f);
    }

    /// <summary>With its back to a rock it is seen from close by.</summary>
    [Theory]
    [InlineData(10)]
    [InlineData(-14)]
    public void An_opponent_far_above_or_below_does_not_cost_the_body_its_place_in_the_picture(float above)
    {
        PlaceOn((_, _) => 5);
        // At a height of 20 the opponent 14 below is still above the ground at 5. The move comes
        // before the wall and the opponent, as both are placed from Position.
        Movement.Teleport(new Vector3(0, 20, 0), Quaternion.Identity);
        Camera.Cutoff.EyeRadius = 0.3f;
        AddWall(Position + new Vector3(0, 0, -1.2f), new Vector3(40, 40, 1));
        Body.OpponentPosition = Position + new Vector3(0, above, 4);
        Frames(60);
        Assert.InRange(HeightOnScreen(Position), 0.05f, 0.95f);
    }

    [Fact]
    public void Whoever_backs_off_aside_does_not_lose_sight_of_its_opponent()
    {
        PlaceOn((_, _) => 5);
        var opponent = Position + new Vector3(0, 0, 2);
        Body.OpponentPosition = opponent;
        Swim(2.5f, ahead: -0.5f, right: 1);
        // From 2 at the start the distance must have grown to 4 or more, which proves that the
        // body did back off before the picture is judged.
        Assert.InRange(Vector3.Distance(Position, opponent), 4, 15);
        Assert.True(Tovik.CameraUtils.IsInPicture(opponent));
    }

    /// <summary>From the lower edge at 0 to the upper one at 1.</summary>
    private float HeightOnScreen(Vector3 place) => Eye.WorldToScreen(place).Y / Engine.Graphics.Screen.Height;

    /// <summary>
    /// Turns the view by the given degrees: a positive X raises the yaw, a negative Y raises the
    /// tilt. The delta has to be set before the event is raised, and is cleared after one frame so
    /// that later frames don't find it again.
    /// </summary>
    private void Drag(Vector2 degrees)
    {
        Tovik.Input.smoothTouchDragDelta = degrees;
        Tovik.Input.InvokeSmoothTouchDragging(this);
        Frames(1);
        Tovik.Input.smoothTouchDragDelta = Vector2.Zero;
        Frames(1);
    }
}
