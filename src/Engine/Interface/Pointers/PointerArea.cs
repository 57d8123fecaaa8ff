namespace Shoalkin.Engine.Interface;

/// <summary>
/// A rectangle that pointers act on, seen or not. It also gets what happens to graphics below it that have no area of
/// their own. All that follows a press goes to the area where it began, wherever the pointer is by then; an area that is
/// switched off hears nothing more.
/// </summary>
public class PointerArea : CanvasComponent
{
    /// <summary>A pointer goes down on the area.</summary>
    public event Action<PointerEvent>? Down;

    /// <summary>The pointer is lifted, anywhere.</summary>
    public event Action<PointerEvent>? Up;

    /// <summary>Down and up on the area, without a drag that belongs to another one in between.</summary>
    public event Action<PointerEvent>? Click;

    public event Action<PointerEvent>? DragBegin;

    public event Action<PointerEvent>? Drag;

    public event Action<PointerEvent>? DragEnd;

    /// <summary>A key that does what a pointer in the middle of the area would do.</summary>
    public KeyCode Shortcut { get; set; }

    /// <summary>A second key for the same.</summary>
    public KeyCode OtherShortcut { get; set; }

    /// <summary>
    /// The keys need not go down at the very moment when the area can be pressed: one that is held presses it as soon as it
    /// can be, and one that was tapped up to so many seconds before does, too. A pointer that is held presses it when it
    /// comes in the place of another such area.
    /// </summary>
    public float Patience { get; set; }

    /// <summary>Takes drags for itself; otherwise they go to the next area above, such as the scroll view around a button.</summary>
    protected internal virtual bool TakesDrags => DragBegin is not null || Drag is not null || DragEnd is not null;

    /// <summary>Units of the canvas that a pointer must move until it drags.</summary>
    protected internal virtual float DragThreshold => 0;

    protected internal virtual void OnDown(PointerEvent pointer) => Down?.Invoke(pointer);

    protected internal virtual void OnUp(PointerEvent pointer) => Up?.Invoke(pointer);

    protected internal virtual void OnClick(PointerEvent pointer) => Click?.Invoke(pointer);

    protected internal virtual void OnDragBegin(PointerEvent pointer) => DragBegin?.Invoke(pointer);

    protected internal virtual void OnDrag(PointerEvent pointer) => Drag?.Invoke(pointer);

    protected internal virtual void OnDragEnd(PointerEvent pointer) => DragEnd?.Invoke(pointer);

    protected override void OnEnable() => Pointers.Join(this);

    protected override void OnDisable() => Pointers.Leave(this);

    private protected override void Join(RectangleTransform rectangle) => rectangle.PointerArea = this;
}
