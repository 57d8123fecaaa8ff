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
    // The library's own numbers. Neither event has a parameter: button and finger 0 are the left button.
    private static readonly AutomationEvent mouseDown = new() { Type = 6 };
    private static readonly AutomationEvent fingerUp = new() { Type = 14 };

    public MouseButtonWatch()
    {
        IsHeld = Raylib.IsMouseButtonDown(MouseButton.Left);
        SetApart();
    }

    public bool IsHeld { get; private set; }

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
        Raylib.PlayAutomationEvent(mouseDown);
        Raylib.PlayAutomationEvent(fingerUp);
    }
}
