/*
 * Moves the player with keys and pointer strokes near rock and checks the camera picture by
 * picture: whether it sees the fish, jumps, gets into rock or turns less than in open water. GoTo
 * sets up a place, Live steps the world while keeping the player fed and healthy, and Stroke makes
 * one measured pull. The long swim uses Steer and Drag instead, which carry held keys and the pull
 * over from frame to frame and must be called before each Live.
 */
using Shoalkin.Content;
using Shoalkin.Engine.Graphics;
using Shoalkin.Engine.Interface;

namespace Shoalkin.Game.Tests;

/// <summary>Somebody swims along the canyon's walls and looks around all the while.</summary>
public class ViewAtWallsTests : WorldTest
{
    private const float FrameTime = 1 / 30f;

    /// <summary>
    /// Steer, Drag and the starting yaws draw from the same seeded sequence, so one more draw
    /// anywhere changes the rest of the swim.
    /// </summary>
    private readonly Random random = new(4);
    private Vector2 hand;
    /// <summary>
    /// Pixels per second, negative to the left. Drag takes zero to mean that nothing is being
    /// pulled.
    /// </summary>
    private float pull;

    [Fact]
    public void No_rock_hides_the_fish_and_the_eye_does_not_start_back_from_any()
    {
        // An opponent turns the view, too.
        EmptySea.Enter();
        int hidden = 0, jumps = 0, all = 0;
        foreach (var (x, z) in (ReadOnlySpan<(int, int)>)[(108, 8), (126, -46), (146, -76), (176, 38), (152, 70), (206, -56), (184, -32), (178, -88)])
        {
            GoTo(new Vector3(x, 45, z), random.Next(360));
            // Measured anew after each teleport, so that the change of place is not taken for a
            // jump.
            float before = DistanceToBody();
            for (float time = 0; time < 40; time += FrameTime)
            {
                Steer();
                Drag();
                Live(FrameTime);
                all++;
                if (Sight.IsHidden(PlayerSpawner.Player!.GraphicGo.Transform.Position)) { hidden++; }
                // More than 0.7 m nearer or farther within one picture, which at 30 a second would
                // be over 21 m/s.
                if (MathF.Abs(DistanceToBody() - before) > 0.7f) { jumps++; }
                before = DistanceToBody();
            }
        }
        // Round a corner it takes a moment to give way.
        Assert.True(hidden < all * 0.01f, $"Rock hides the fish in {hidden} of {all} pictures.");
        Assert.True(jumps == 0, $"The eye jumps in {jumps} of {all} pictures.");
    }

    /// <summary>In there one sees the rock cut open.</summary>
    [Fact]
    public void Between_two_rocks_the_eye_comes_nearer_before_the_hand_has_turned_it_into_one()
    {
        EmptySea.Enter();
        var place = new Vector3(22, 60, -108);
        foreach (int side in (ReadOnlySpan<int>)[-1, 1])
        {
            // The middle is 8.6 m aside and half the width is 5 m, so each face is 3.6 m from the
            // player and the gap is 7.2 m wide.
            var rock = new SceneObject("Rock") { Layer = Layers.Obstacle, Transform = { Position = place + new Vector3(side * 8.6f, 0, 0) } };
            rock.Add(new BoxCollider { Size = new Vector3(10, 40, 60) });
        }
        GoTo(place, 0);
        Live(1);
        int within = 0;
        for (int stroke = 0; stroke < 6; stroke++)
        {
            Stroke(() => within += Camera.Main!.InRock > 0 ? 1 : 0);
        }
        Assert.Equal(0, within);
    }

    [Fact]
    public void Beside_a_caves_wall_the_mouse_turns_the_view_as_it_does_in_open_water()
    {
        // An opponent turns the view, too.
        EmptySea.Enter();
        GoTo(new Vector3(-6, 45, -24), 0);
        // The measure for the caves below. Its range makes sure that the stroke turns the view at
        // all, as two strokes without effect would be equal, too.
        float usual = Stroke();
        Assert.InRange(usual, 60, 150);

        int unseen = 0, all = 0;
        foreach (var cave in Cave.SimpleCaves)
        {
            for (int yaw = 0; yaw < 360; yaw += 60)
            {
                GoTo(cave.PlayerSpawnPoint.Transform.Position, yaw);
                // Three seconds ahead bring the fish from the spawn point towards the wall on this
                // side; the second after that lets it come to rest before the view is measured.
                Keys.Press(KeyCode.W);
                Live(3);
                Keys.Release(KeyCode.W);
                Live(1);
                for (int stroke = 0; stroke < 4; stroke++)
                {
                    Assert.Equal(usual, Stroke(), 0.5f);
                    // What is ahead can be seen, and not only the floor.
                    Assert.InRange(EulerUtils.ToLowestAngle(Camera.Main!.Transform.EulerAngles.X), -20, 40);
                    all++;
                    if (Sight.FifthsSeen(PlayerSpawner.Player!.MeshRenderer!) < 2) { unseen++; }
                }
            }
        }
        Assert.True(unseen == 0, $"Of {all} looks around {unseen} do not show the fish.");
    }

    private static float DistanceToBody() => Vector3.Distance(Camera.Main!.Transform.Position, PlayerSpawner.Player!.GraphicGo.Transform.Position);

    /// <summary>A pull to the right, held for a while and let go.</summary>
    /// <param name="look">Called after each picture of it.</param>
    /// <returns>By how much the view has turned a second later, in degrees.</returns>
    private float Stroke(Action? look = null)
    {
        // Ten moves of 25 pixels take the hand from 440 to 690. The yaw is read again only a
        // second after release, when the view has had time to settle.
        float before = Camera.Main!.Transform.EulerAngles.Y;
        hand = new Vector2(440, 450);
        Pointers.Press(0, hand);
        for (int i = 0; i < 10; i++)
        {
            hand.X += 25;
            Pointers.Move(0, hand);
            Live(FrameTime);
            look?.Invoke();
        }
        Live(0.3f);
        Pointers.Release(0, hand);
        Live(1);
        return Angles.Delta(before, Camera.Main!.Transform.EulerAngles.Y);
    }

    private static void GoTo(Vector3 place, float yaw)
    {
        var player = PlayerSpawner.Player!;
        player.Movement.Teleport(place, Angles.FromEuler(0, yaw));
        // Body and camera would otherwise still be on their way from the last place, and the first
        // pictures would show that.
        player.Graphic.UpdateTransformInstantly();
        player.PersonCamera.Teleport();
    }

    /// <summary>Without hunger and wounds.</summary>
    private void Live(float seconds)
    {
        var life = ProjectContext.Container!.Resolve<PlayerModel>();
        // Half a frame is taken off so that rounding in the sum cannot add a frame:
        // Live(FrameTime) gives exactly one.
        for (float time = 0; time < seconds - (FrameTime / 2); time += FrameTime)
        {
            life.satiety.CurSatiety = life.satiety.maxSatiety;
            life.combat.damageTaker.CurHealth = life.combat.damageTaker.MaxHealth;
            SimplePlayer.TakeTalents();
            Frames(1, FrameTime);
        }
    }

    private void Steer()
    {
        // The second number is the chance that a key is down after it has been decided on. Each
        // key is decided on in one frame of 30 on average, about once a second, and keeps its
        // state until then.
        foreach (var (key, share) in (ReadOnlySpan<(KeyCode, float)>)[(KeyCode.W, 0.8f), (KeyCode.A, 0.3f), (KeyCode.D, 0.3f), (KeyCode.Space, 0.4f), (KeyCode.LeftControl, 0.3f)])
        {
            if (random.NextSingle() > FrameTime) { continue; }
            if (random.NextSingle() < share) { Keys.Press(key); }
            else { Keys.Release(key); }
        }
    }

    /// <summary>Strokes across the screen, of any speed, with pauses.</summary>
    private void Drag()
    {
        // About 0.7 times a second a pull begins or ends, so both strokes and pauses last some 1.4
        // s on average.
        if (random.NextSingle() < FrameTime * 0.7f)
        {
            if (pull == 0)
            {
                (hand, pull) = (new Vector2(640, 450), random.Next(-400, 400));
                Pointers.Press(0, hand);
            }
            else
            {
                pull = 0;
                Pointers.Release(0, hand);
            }
        }
        if (pull == 0) { return; }
        // A pull of 300 moves the hand 10 pixels in a frame.
        hand.X += pull * FrameTime;
        Pointers.Move(0, hand);
    }
}
