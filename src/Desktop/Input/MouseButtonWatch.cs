using Raylib_cs;

namespace Shoalkin.Desktop;

/// <summary>
/// Notices each turn of the left mouse button, however short. The window library tells only how the button stands once a
/// frame, and a click within one frame leaves it as it was. But the library keeps that twice, as a mouse button and as a
/// finger, and whatever the player does sets both alike. So they are set apart after each look: as long as they
/// differ, nothing has happened.
/// </summary>
internal sealed class MouseButtonWatch
{
    // The library's own numbers. Neither event has a parameter: button and finger 0 are the left button. Were it the finger that
    // is up, the library would not notice where a drag begins.
    private static readonly AutomationEvent mouseUp = new() { Type = 5 };
    private static readonly AutomationEvent fingerDown = new() { Type = 15 };

    public MouseButtonWatch()
    {
        IsHeld = Raylib.IsMouseButtonDown(MouseButton.Left);
        SetApart();
    }

    public bool IsHeld { get; private set; }

    /// <summary>Where the button went down last, if that was since the last frame. A quick hand is far from there by now.</summary>
    public static Vector2 PressPosition
    {
        get
        {
            var position = Raylib.GetMousePosition();
            var way = Raylib.GetGestureDragVector() * new Vector2(Raylib.GetScreenWidth(), Raylib.GetScreenHeight());
            // With the button up again the library counts from the corner of the window.
            return Vector2.Distance(position, way) < 1 ? position : position - way;
        }
    }

    /// <summary>How often the button went down or up since the last look. More than two turns count as one or two.</summary>
    public int CountTurns()
    {
        // The library asks either of the two, so that a button can be down and up at once.
        bool isDown = Raylib.IsMouseButtonDown(MouseButton.Left);
        if (isDown && Raylib.IsMouseButtonUp(MouseButton.Left)) { return 0; }
        SetApart();
        bool wasHeld = IsHeld;
        IsHeld = isDown;
        return wasHeld == isDown ? 2 : 1;
    }

    private static void SetApart()
    {
        Raylib.PlayAutomationEvent(mouseUp);
        Raylib.PlayAutomationEvent(fingerDown);
    }
}
