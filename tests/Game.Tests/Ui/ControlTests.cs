/*
 * Drives the stick, the keys and the drag with simulated fingers and reads the results from the
 * static state of the input class. Changes to pointers and keys are followed by Frames, since most
 * results are worked out in a frame. Positions are taken from the stick on the screen, so the
 * tests hold for any size of it.
 */
using Shoalkin.Engine.Interface;
using static Tovik.Input;

namespace Shoalkin.Game.Tests;

public class ControlTests : ScreenTest
{
    private static Joystick Stick => Scenes.FindFirst<Joystick>()!;

    [Fact]
    public void The_stick_comes_to_the_finger_and_goes_back()
    {
        var rest = CenterOf(Stick);
        // Half the width of the base is a full push, so a finger moved by half of this gives 0.5.
        float reach = Stick.BaseRect.ScreenRect.Width / 2;
        var touch = rest + new Vector2(30, -20);
        Pointers.Press(0, touch);
        Frames(1);
        Assert.Equal((touch, Vector2.Zero, true), (CenterOf(Stick), _moveInput, isJoystickActive));

        Pointers.Move(0, touch + new Vector2(reach / 2, 0));
        Frames(1);
        Assert.InRange(Vector2.Distance(new Vector2(0.5f, 0), _moveInput), 0, 0.001f);
        // Far beyond the rim the push stays at 1, and the knob stops at the rim while the finger
        // goes on.
        Pointers.Move(0, touch + new Vector2(0, reach * 9));
        Frames(1);
        Assert.Equal(new Vector2(0, 1), _moveInput);
        Assert.Equal(touch + new Vector2(0, reach), CenterOf(Stick.PointerTransform));

        Pointers.Release(0, touch);
        Frames(1);
        Assert.Equal((rest, Vector2.Zero, false, false), (CenterOf(Stick), _moveInput, isJoystickActive, hasMoveInput));
    }

    [Fact]
    public void A_fixed_stick_stays_where_it_is()
    {
        SettingsManager.Required.curJoystickType = JoystickType.Fixed;
        Find<JoystickPanelsSwitcher>().SetupJoystick();
        var place = CenterOf(Stick);
        // A quarter of the height is half the way to the rim. The stick does not move to the
        // finger, so the touch itself is already a push of 0.5.
        Pointers.Press(0, place + new Vector2(0, Stick.BaseRect.ScreenRect.Height / 4));
        Frames(1);
        Assert.Equal(place, CenterOf(Stick));
        Assert.InRange(Vector2.Distance(new Vector2(0, 0.5f), _moveInput), 0, 0.001f);
    }

    [Fact]
    public void The_keys_push_the_stick_and_press_the_buttons()
    {
        Keys.Press(KeyCode.W);
        Keys.Press(KeyCode.Space);
        Frames(3);
        Assert.Equal((new Vector2(0, 1), true, false), (_moveInput, isAscending, isDescending));
        Keys.Press(KeyCode.LeftControl);
        // Two keys for going down are held. After the first is let go the second must keep the
        // descent alive.
        Keys.Press(KeyCode.Q);
        Keys.Release(KeyCode.Space);
        Frames(1);
        Keys.Release(KeyCode.LeftControl);
        Frames(1);
        Assert.Equal((false, true), (isAscending, isDescending));
    }

    [Fact]
    public void Nothing_is_held_any_more_when_the_screen_is_left()
    {
        int drags = 0;
        TouchEnded += (_, _) => drags++;
        Pointers.Press(0, new Vector2(600, 400));
        Pointers.Move(0, new Vector2(620, 400));
        Pointers.Press(1, CenterOf(Stick));
        Pointers.Move(1, CenterOf(Stick) + new Vector2(50, 0));
        Keys.Press(KeyCode.Space);
        Frames(2);
        Assert.True(isTouchActive && isJoystickActive && isAscending && hasMoveInput);

        // No frame runs before the checks: switching the screen off must itself let go of
        // everything and end the drag once.
        GameWindow.Required.SceneObject.SetActive(false);
        Assert.False(isTouchActive || isJoystickActive || isAscending || hasMoveInput);
        Assert.Equal((Vector2.Zero, 1), (_moveInput, drags));
    }

    [Fact]
    public void A_drag_is_released_softly_and_in_full()
    {
        SettingsManager.Required.dragSensitivityMult = 2;
        var sum = Vector2.Zero;
        int ends = 0;
        SmoothTouchDragging += (_, _) => sum += smoothTouchDragDelta;
        SmoothTouchEnded += (_, _) => ends++;
        Pointers.Press(0, new Vector2(600, 400));
        Pointers.Move(0, new Vector2(700, 350));
        Frames(1);
        Pointers.Release(0, new Vector2(700, 350));
        // Read before another frame passes, so this is the share of the drag that the first frame
        // has handed out.
        var first = smoothTouchDragDelta;
        Frames(60);

        // The whole way of (100, -50), doubled by the setting made above. The first frame may give
        // a tenth to a half of it; the rest must follow after the release, and the sum must match.
        var expected = 2 * new Vector2(100, -50) / 96 * DualStickControlManager.Required.DragSensitivity;
        Assert.InRange(first.X / expected.X, 0.1f, 0.5f);
        Assert.InRange(Vector2.Distance(expected, sum), 0, 0.001f);
        Assert.Equal((1, Vector2.Zero), (ends, smoothTouchDragDelta));
    }
}
