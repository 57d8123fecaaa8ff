/*
 * Moves a spawned player by key, by direct turning and by a stun, and reads back the animator
 * parameters that say how its fins move.
 */
using Shoalkin.Content;
using Shoalkin.Engine.Interface;

namespace Shoalkin.Game.Tests;

public class PlayerAnimatorTests : WorldTest
{
    private static Player Player => PlayerSpawner.Player!;

    [Fact]
    public void The_fins_go_with_the_speed_and_with_turning_and_rest_when_stunned()
    {
        Field.Start(200, PlayerBody.AddSpawner);
        Frames(60);
        Assert.Equal((0, 0), (Shown("WalkMultiplier"), Shown("MovementSpeed")));

        Keys.Press(KeyCode.W);
        Frames(90);
        Assert.Equal(7, Shown("MovementSpeed"), 1);
        Assert.Equal(7, Shown("WalkMultiplier"), 1);
        Assert.Equal(1, Shown("SmoothNormalizedMovementSpeed"), 2);
        Keys.Release(KeyCode.W);
        Frames(60);

        // However slow the turn, the fins are seen to move.
        for (int i = 0; i < 20; i++)
        {
            // Right is read anew in each round and so stays 90 degrees away: at about 1.7 degrees
            // a frame the turn never arrives.
            Player.Movement.RotateToward(Player.Movement.Right, 1 / 60f, 100);
            Frames(1);
        }
        Assert.InRange(Shown("SmoothNormalizedRotationSpeed"), 0.1f, 0.6f);
        // Turning on the spot gives a multiplier of 2 although the speed is 0.
        Assert.Equal((0, 2), (Shown("MovementSpeed"), Shown("WalkMultiplier")));

        Player.PlayerModel.combat.stun.stunTimer.Restart(1);
        Frames(1);
        Assert.True(Player.EngineAnimator.GetBool("IsStunned"));
        // The stun takes even the smoothed value to zero within one frame.
        Assert.Equal((0, 0), (Shown("SmoothNormalizedRotationSpeed"), Shown("WalkMultiplier")));
    }

    private static float Shown(string parameter) => Player.EngineAnimator.GetFloat(parameter);
}
