/*
 * Polls the window library once per frame and passes what it finds to Pointers and Keys. Read
 * handles keys first, then button turns, then movement and the wheel, with pointer positions
 * converted to the game's pixels counted from the bottom. Between frames it keeps the keys
 * reported as pressed and, in the button watch, how the button stood at the last look.
 */
using Raylib_cs;
using Shoalkin.Engine.Graphics;
using Shoalkin.Engine.Interface;

namespace Shoalkin.Desktop;

/// <summary>
/// Tells the game what mouse and keyboard did since the last frame. A touch screen's finger comes as the mouse: the window
/// library knows no others.
/// </summary>
public sealed class PlayerInput
{
    private const int Mouse = 0;

    private readonly List<KeyboardKey> held = [];
    private readonly MouseButtonWatch button = new();

    /// <summary>To be called before each frame of the game.</summary>
    public void Read()
    {
        ReadKeys();
        var position = ToScreen(Raylib.GetMousePosition());
        // Read before CountTurns, which moves IsHeld on to the present state. The loop replays the
        // turns from here: with the button up before, 2 turns give a press and then a release, so
        // a click within one frame still arrives.
        bool isHeld = button.IsHeld;
        for (int turns = button.CountTurns(); turns > 0; turns--)
        {
            isHeld = !isHeld;
            if (isHeld) { Pointers.Press(Mouse, ToScreen(MouseButtonWatch.PressPosition)); }
            else { Pointers.Release(Mouse, position); }
        }
        Pointers.Move(Mouse, position);
        float notches = Raylib.GetMouseWheelMove();
        if (notches != 0) { Pointers.Scroll(position, notches); }
    }

    /// <summary>The window counts from the top, and on one system in larger units than pixels.</summary>
    private static Vector2 ToScreen(Vector2 position)
    {
        // With a window of 800 by 600 units and a screen of 1600 by 1200 pixels, (100, 50) becomes
        // (200, 100), then (200, 1100).
        if (OperatingSystem.IsMacOS()) { position *= new Vector2(Screen.Width, Screen.Height) / new Vector2(Raylib.GetScreenWidth(), Raylib.GetScreenHeight()); }
        return position with { Y = Screen.Height - position.Y };
    }

    private void ReadKeys()
    {
        for (int key = Raylib.GetKeyPressed(); key != 0; key = Raylib.GetKeyPressed())
        {
            if (CodeOf((KeyboardKey)key) is KeyCode.None) { continue; }
            Keys.Press(CodeOf((KeyboardKey)key));
            held.Add((KeyboardKey)key);
        }
        // Runs after all new presses, so a key tapped within one frame gets its press before its
        // release. Backwards, since RemoveAt shifts the later entries.
        for (int i = held.Count - 1; i >= 0; i--)
        {
            if (Raylib.IsKeyDown(held[i])) { continue; }
            Keys.Release(CodeOf(held[i]));
            held.RemoveAt(i);
        }
    }

    private static KeyCode CodeOf(KeyboardKey key) => key switch
    {
        >= KeyboardKey.A and <= KeyboardKey.Z => KeyCode.A + (key - KeyboardKey.A),
        >= KeyboardKey.Zero and <= KeyboardKey.Nine => KeyCode.D0 + (key - KeyboardKey.Zero),
        >= KeyboardKey.F1 and <= KeyboardKey.F12 => KeyCode.F1 + (key - KeyboardKey.F1),
        KeyboardKey.Escape => KeyCode.Escape,
        KeyboardKey.Space => KeyCode.Space,
        KeyboardKey.Enter or KeyboardKey.KpEnter => KeyCode.Enter,
        KeyboardKey.Backspace => KeyCode.Backspace,
        KeyboardKey.Tab => KeyCode.Tab,
        KeyboardKey.Delete => KeyCode.Delete,
        KeyboardKey.Up => KeyCode.Up,
        KeyboardKey.Down => KeyCode.Down,
        KeyboardKey.Left => KeyCode.Left,
        KeyboardKey.Right => KeyCode.Right,
        KeyboardKey.LeftShift => KeyCode.LeftShift,
        KeyboardKey.RightShift => KeyCode.RightShift,
        KeyboardKey.LeftControl => KeyCode.LeftControl,
        KeyboardKey.RightControl => KeyCode.RightControl,
        KeyboardKey.LeftAlt => KeyCode.LeftAlt,
        KeyboardKey.RightAlt => KeyCode.RightAlt,
        _ => KeyCode.None,
    };
}
