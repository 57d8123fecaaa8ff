namespace Shoalkin.Engine.Interface;

/// <summary>What a pointer does. The same object serves a pointer all its life: copy what is needed later.</summary>
public sealed class PointerEvent
{
    /// <summary>0 is the mouse, or the first finger.</summary>
    public int PointerId { get; internal init; }

    /// <summary>A key presses, and no finger.</summary>
    public bool IsOfKeys => PointerId is < 0 or KeyStick.PointerId;

    /// <summary>What it pressed before has gone, and it was not lifted since.</summary>
    public bool IsStillDown { get; internal set; }

    /// <summary>Pixels from the lower left of the screen.</summary>
    public Vector2 Position { get; internal set; }

    /// <summary>The way since the event before this one. A listener may change it for those after it.</summary>
    public Vector2 Delta { get; set; }

    /// <summary>Where the pointer went down.</summary>
    public Vector2 PressPosition { get; internal set; }
}
