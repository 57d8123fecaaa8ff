/*
 * Measures how swimming, camera, controls and bodies in the way behave under real key presses. The
 * constructor builds a field with a player and lets a second pass, so each test begins with a
 * player at rest. Tests then press keys or pointers, or put scene objects, the eye or other
 * creatures in place, let frames pass and compare speeds, angles and opacities with ranges. Some
 * call CloseUp directly and check the opacity without a frame in between.
 */
using Shoalkin.Content;
using Shoalkin.Engine.Interface;

namespace Shoalkin.Game.Tests;

/// <summary>What a hand on the keyboard feels, with the numbers that the game ships with.</summary>
public class FeelTests : WorldTest
{
    /// <summary>
    /// Looked up at each use, as are Place and CameraYaw, so a value that is to be compared later
    /// has to be stored first.
    /// </summary>
    private static Player Player => PlayerSpawner.Player!;

    private static Vector3 Place => Player.Transform.Position;

    private static float CameraYaw => Player.PersonCamera.Transform.EulerAngles.Y;

    /// <summary>
    /// xUnit makes a new instance for each test and each row of data, so this runs before every one
    /// of them.
    /// </summary>
    public FeelTests()
    {
        Field.Start(400, PlayerBody.AddSpawner);
        Frames(60);
    }

    [Fact]
    public void It_is_quick_to_start_and_comes_softly_to_a_stop()
    {
        Keys.Press(KeyCode.W);
        // 0.6 seconds are enough to reach the full seven metres a second.
        Frames(36);
        float speed = Speed();
        Assert.InRange(speed, 6.9f, 7.1f);

        Keys.Release(KeyCode.W);
        // Speed lets one frame pass, so this is the first frame after the release, which may take
        // 15 percent at most.
        Assert.InRange(Speed(), speed * 0.85f, speed);
        var before = Place;
        Frames(15);
        Assert.Equal(0, Speed());
        // At full speed a quarter of a second would carry it 1.75 metres. Less than one shows that
        // it brakes, more than 0.3 that it does not stop dead.
        Assert.InRange(Vector3.Distance(before, Place), 0.3f, 1);
    }

    [Fact]
    public void The_body_turns_at_once_and_the_camera_at_leisure()
    {
        Press(KeyCode.W, 60, after: 0);
        Keys.Press(KeyCode.D);
        Frames(24);
        // After 0.4 seconds the body has all but finished its quarter turn to the right, and the
        // camera has hardly begun.
        Assert.InRange(Player.GraphicGo.Transform.EulerAngles.Y - CameraYaw, 70, 90);

        Frames(30);
        float yaw = CameraYaw;
        // The key is still down. For one more second the body must stay near the middle of the
        // picture in every single frame, as a lag that is made up for by the end would still be
        // seen.
        for (int i = 0; i < 60; i++)
        {
            Frames(1);
            var seen = Engine.Graphics.Camera.Main!.WorldToScreen(Player.GraphicGo.Transform.Position);
            Assert.InRange(seen.X / Engine.Graphics.Screen.Width, 0.4f, 0.6f);
            Assert.InRange(seen.Y / Engine.Graphics.Screen.Height, 0.3f, 0.6f);
        }
        Assert.InRange(Angles.Delta(yaw, CameraYaw), 40, 80);
    }

    [Fact]
    public void The_buttons_to_rise_and_sink_go_grey_where_they_lead_no_farther()
    {
        // The player starts at the bottom: it can rise but not sink.
        Assert.Equal((true, false), ButtonsOfDepth());
        Keys.Press(KeyCode.Space);
        // Half a second up it is between the limits, where both ways are open and no reason is
        // shown.
        Frames(32);
        Assert.Equal((true, true), ButtonsOfDepth());
        var rise = Scenes.FindAll<DepthLimit>().Find(static one => one.IsForRise)!;
        Assert.Equal(0, rise.Reason.Alpha);
        Frames(100);
        // Whoever holds it wants to know why nothing happens, also by keys, when the buttons are seen at no other time.
        Assert.Equal((true, true), ButtonsOfDepth());
        Assert.InRange(Scenes.FindAll<KeyedControl>().Find(static control => control.Name == "Depth")!.Group.Alpha, 0.9f, 1);
        Assert.InRange(rise.Transform.LocalScale.X, 1.15f, 1.3f);
        Assert.InRange(rise.Reason.Alpha, 0.9f, 1);
        Keys.Release(KeyCode.Space);
        Frames(60);
        // Once the key is let go the button says what is possible: at the top, only sinking.
        Assert.Equal((false, true), ButtonsOfDepth());
        Assert.Equal((1, 0), (rise.Transform.LocalScale.X, rise.Reason.Alpha));
        // No key is down for these twenty seconds, yet the buttons end as they began: the fish has
        // sunk to the bottom by itself.
        Frames(1200);
        Assert.Equal((true, false), ButtonsOfDepth());
    }

    /// <summary>It tried to, so nothing said why it stayed where it was: for four seconds there, or flickering at the edge of a rock.</summary>
    [Fact]
    public void Below_an_overhang_one_reads_why_one_gets_no_higher()
    {
        // The box is two metres high with its centre three above the player, so its underside is
        // two metres up.
        var rock = new SceneObject("Rock") { Layer = Layers.Ground, Transform = { Position = Place + new Vector3(0, 3, 0) } };
        rock.Add(new BoxCollider { Size = new Vector3(20, 2, 20) });
        var reason = Scenes.FindAll<DepthLimit>().Find(static one => one.IsForRise)!.Reason;
        Keys.Press(KeyCode.Space);
        Frames(90);
        Assert.InRange(reason.Alpha, 0.9f, 1);
        // It comes out for a moment.
        rock.SetActive(false);
        Frames(5);
        rock.SetActive(true);
        // A gap of five frames and ten frames under the rock again: the text may not have faded in
        // between, or it would flicker. The key is held all the while.
        Frames(10);
        Assert.InRange(reason.Alpha, 0.9f, 1);
    }

    [Fact]
    public void Who_plays_by_keys_sees_no_controls_for_fingers_until_a_pointer_takes_them()
    {
        var controls = Scenes.FindAll<KeyedControl>();
        // Before any input the sticks are the ones that stay hidden, and the other controls are
        // seen.
        Assert.All(controls, static control => Assert.Equal(!SwimControls.Sticks.Contains(control.Name), control.Group.Alpha > 0.4f));
        Press(KeyCode.W, 10, after: 0);
        Press(KeyCode.Space, 10, after: 60);
        Assert.All(controls, static control => Assert.InRange(control.Group.Alpha, 0, 0.05f));

        foreach (var control in controls)
        {
            var place = control.Areas[0].Rectangle.ScreenRect.Center;
            // A pointer on a control brings it back in full, sticks included. After the release it
            // stays visible at 0.4 or more, since the player now uses a pointer and not keys.
            Pointers.Press(0, place);
            Frames(60);
            Assert.InRange(control.Group.Alpha, 0.95f, 1);
            Pointers.Release(0, place);
            Frames(60);
            Assert.InRange(control.Group.Alpha, 0.4f, 1);
        }
    }

    [Fact]
    public void Walled_in_on_all_sides_the_player_still_sees_its_whole_body()
    {
        var cage = new SceneObject("Cage") { Transform = { Position = Place } };
        // Eight walls in a closed ring. Each is set out and turned by the same angle, so its two
        // metres of thickness point at the player and its inner face is one metre away.
        for (int side = 0; side < 360; side += 45)
        {
            var wall = cage.AddChild("Wall", Vector3.UnitZ.Rotate(side, Vector3.UnitY) * 2);
            wall.Layer = Layers.Ground;
            wall.Transform.LocalRotation = Angles.FromEuler(0, side);
            wall.Add(new BoxCollider { Size = new Vector3(6, 20, 2) });
        }
        var lid = cage.AddChild("Lid", new Vector3(0, 2, 0));
        lid.Layer = Layers.Ground;
        lid.Add(new BoxCollider { Size = new Vector3(6, 2, 6) });
        Frames(60);
        // A camera that is pushed in by the walls could end up inside the body or show only part
        // of it. All five fifths must be seen, and the body may not fill the picture.
        Assert.Equal(5, Sight.FifthsSeen(Player.MeshRenderer!));
        Assert.InRange(Sight.ShareOf(Player.MeshRenderer!), 0.005f, 0.2f);
    }

    /// <summary>Whether they look as if they did something.</summary>
    private static (bool Rise, bool Sink) ButtonsOfDepth()
    {
        var buttons = Scenes.FindAll<DepthLimit>();
        return (IsBright(true), IsBright(false));

        // Compares with a threshold, because the groups fade and need not be at either end.
        bool IsBright(bool isForRise) => buttons.Find(one => one.IsForRise == isForRise)!.Group.Alpha > 0.7f;
    }

    [Theory]
    // Metres beyond the body, and aside.
    [InlineData(4, 0, 0.45f, 0.55f)]
    [InlineData(4, 8, 1, 1)]
    [InlineData(0, 0, 0.9f, 1)]
    public void A_body_fades_before_whoever_is_to_be_seen(float beyond, float aside, float least, float most)
    {
        var (body, eye) = (Player.MeshRenderer!, Engine.Graphics.Camera.Main!);
        body.Opacity = 1;
        var way = body.WorldBounds.Center - eye.Transform.Position;
        // The point to be seen lies on the line from the eye through the body, and then to the
        // side. Four metres behind, the body covers it and goes to about half. Eight metres aside
        // it covers nothing and stays whole. At zero the point is in the body itself, which must
        // not hide.
        CloseUp.GiveWay(body, body.WorldBounds.Center + (way.Normalized() * beyond) + (eye.Transform.Right * aside));
        Assert.InRange(body.Opacity, least, most);
    }

    [Fact]
    public void Whoever_gives_way_close_to_the_eye_leaves_no_ghost()
    {
        var (body, eye) = (Player.MeshRenderer!, Engine.Graphics.Camera.Main!);
        body.Opacity = 1;
        // Three metres from the eye the body fills far more of the view than in the test above, so
        // half opacity is not enough and it has to vanish altogether.
        eye.Transform.Position = body.WorldBounds.Center - (eye.Transform.Forward * 3);
        CloseUp.GiveWay(body, body.WorldBounds.Center + (eye.Transform.Forward * 4));
        Assert.Equal(0, body.Opacity);
    }

    [Theory]
    [InlineData(true, 0, 0.05f)]
    [InlineData(false, 0.3f, 0.5f)]
    public void Before_the_lens_a_friend_fades_away_and_an_enemy_stays_a_ghost(bool isHarmless, float least, float most)
    {
        var (body, eye) = (Player.MeshRenderer!, Engine.Graphics.Camera.Main!);
        // Half a metre from the centre of the body, the eye is all but inside it. Only an enemy
        // must remain visible there.
        eye.Transform.Position = body.WorldBounds.Center - (eye.Transform.Forward * 0.5f);
        CloseUp.KeepClear(body, isHarmless);
        Assert.InRange(body.Opacity, least, most);
    }

    [Fact]
    public void A_creature_that_comes_into_the_player_is_seen_beside_it()
    {
        var moray = Newcomer.Add("Moray", Place);
        Frames(45);
        // The way from the moray's body to the middle of the player, with the girth that the two
        // have to keep clear. Longer than that by 0.2 metres means that they are seen side by
        // side.
        var way = BodyStick.WayFrom(moray.MeshRenderer, Player.MeshRenderer!.WorldBounds.Center, out float girth);
        Assert.True(way.Length() > girth + 0.2f, $"{way.Length()} between them, with a girth of {girth}.");
    }

    [Theory]
    [InlineData(0)]
    [InlineData(0.8f)]
    [InlineData(-0.8f)]
    public void A_mate_that_rests_in_the_players_body_is_seen_beside_it(float ahead)
    {
        // Taken before the frames pass: the mate must have left the spot where it was put, in the
        // middle of the body or 0.8 metres before or behind it.
        var place = Player.MeshRenderer!.WorldBounds.Center + (Player.GraphicGo.Transform.Forward * ahead);
        var mate = Newcomer.Add("Spouse", Place + (Player.GraphicGo.Transform.Forward * ahead), member: new FamilyMemberModel { scheme = FamilyMemberScheme.Spouse });
        Frames(45);
        var way = BodyStick.WayFrom(mate.MeshRenderer, place, out float girth);
        Assert.True(way.Length() > girth + 0.2f, $"{way.Length()} between them, with a girth of {girth}.");
    }

    [Fact]
    public void A_child_that_rests_in_its_fathers_body_is_seen_beside_it()
    {
        var family = ProjectContext.Container!.Resolve<FamilyModel>();
        var place = Place + new Vector3(3, 0, 3);
        var (father, child) = (Add(FamilyMemberScheme.Spouse), Add(FamilyMemberScheme.GrowingChild));
        Frames(45);
        var way = BodyStick.WayFrom(father.MeshRenderer, child.MeshRenderer.WorldBounds.Center, out float girth);
        Assert.True(way.Length() > girth + 0.1f, $"{way.Length()} between them, with a girth of {girth}.");

        // Both get the same place, so they start one inside the other. Each member is also entered
        // in the family by hand, in the map to its model and in the list of those spawned.
        Npc Add(FamilyMemberScheme scheme)
        {
            var member = new FamilyMemberModel { scheme = scheme };
            var npc = Newcomer.Add(scheme.ToString(), place, member: member);
            family.familyMemberToNpcModel[member] = npc.NpcModel;
            family.spawnedMembers.Add(member);
            return npc;
        }
    }

    [Fact]
    public void A_coin_fades_before_the_eye()
    {
        var eye = Engine.Graphics.Camera.Main!.Transform;
        // The place is worked out once, 2.5 metres before the eye, and the coin does not follow
        // it.
        var coin = new SceneObject("Coin") { Transform = { Position = eye.Position + (eye.Forward * 2.5f) } };
        Coins.AddLook(coin.AddGraphic(), CoinMesh.Scallop);
        Frames(2);
        Assert.InRange(coin.FindInChildren<Engine.Graphics.MeshRenderer>()!.Opacity, 0, 0.2f);
    }

    /// <summary>
    /// Metres a second, from the way covered in one frame: 0.117 metres make 7. The world moves on
    /// by that frame with every call.
    /// </summary>
    private static float Speed()
    {
        var before = Place;
        Frames(1);
        return Vector3.Distance(before, Place) * 60;
    }
}
