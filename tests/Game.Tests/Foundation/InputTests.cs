/*
 * Checks what the game reads as movement once a DualStickControlManager is in the scene. One test
 * sends a joystick direction through the two curves, the other lets a held key take over from the
 * joystick and give way again.
 */
using Shoalkin.Engine.Interface;

namespace Shoalkin.Game.Tests.Foundation;

public class InputTests : WorldTest
{
    /// <summary>The curves halve what lies sideways, turn back what lies behind, and slow down beyond 30 degrees.</summary>
    private static readonly Curve turns = new((0, 1), (90, 0.5f), (180, 0.25f));
    private static readonly Curve speeds = new((30, 1), (45, 0.8f));

    /// <summary>
    /// Pushed fully right, 90 degrees * 0.5 gives 45, where the speed factor is 0.8. Straight back,
    /// 180 * 0.25 also gives 45, taken to the left. A tiny push counts as none.
    /// </summary>
    [Theory]
    [InlineData(0, 0.5f, 0, 0.5f)]
    [InlineData(1, 0, 45, 0.8f)]
    [InlineData(-0.5f, 0, -45, 0.4f)]
    [InlineData(0, -1, -45, 0.8f)]
    [InlineData(0.000001f, 0, 0, 0)]
    public void The_curves_turn_the_joystick_towards_straight_ahead_and_slow_it(float x, float y, float right, float length)
    {
        new SceneObject("Controls").Add(new DualStickControlManager { JoystickTurnCurve = turns, JoystickSpeedCurve = speeds });
        Tovik.Input.MoveInput = new Vector2(x, y);

        var expected = new Vector2(MathF.Sin(right * Angles.ToRadians), MathF.Cos(right * Angles.ToRadians)) * length;
        Assert.Equal(0, (Tovik.Input.MoveInput - expected).Length(), 5);
    }

    [Fact]
    public void A_held_key_counts_in_place_of_the_joystick()
    {
        new SceneObject("Controls").Add(new DualStickControlManager());
        Tovik.Input._moveInput = new Vector2(0.3f, 0.1f);
        Assert.Equal(0.3f, Tovik.Input.HorAxis, 5);

        Keys.Press(KeyCode.W);
        Frames(10);
        // The key replaces the joystick on both axes, so the sideways 0.3 is gone too, not added.
        Assert.Equal((0f, 1f), (Tovik.Input.HorAxis, Tovik.Input.VertAxis));

        Keys.Release(KeyCode.W);
        Frames(20);
        Assert.Equal(0.3f, Tovik.Input.HorAxis, 5);
    }
}
