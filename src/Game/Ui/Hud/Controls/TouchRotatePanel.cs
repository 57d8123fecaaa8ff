/*
 * Collects drag movement and reports it in two ways: raw with each drag event, and smoothed in the
 * updates that follow. The smoothed part lives in a remainder that drags add to and updates drain,
 * so it can go on after the finger has lifted.
 */
using Shoalkin.Engine.Interface;

/// <summary>Turns the camera by dragging across it. The way dragged is told at once, and once more spread over the next frames.</summary>
public sealed class TouchRotatePanel : PointerArea
{
    private bool isDragActive;
    private Vector2 dragToApply;

    protected override bool TakesDrags => true;

    private static Vector2 TouchLerpSpeed => DualStickControlManager.Required.TouchLerpSpeed;

    protected override void OnDragBegin(PointerEvent pointer)
    {
        isDragActive = Input.isTouchActive = true;
        Input.InvokeTouchBegan(this);
        base.OnDragBegin(pointer);
    }

    protected override void OnDrag(PointerEvent pointer)
    {
        dragToApply += SettingsManager.Required.WayOfHand(pointer.Delta) * DualStickControlManager.Required.DragSensitivity;
        Input.OnRotateByTouch(pointer.Delta with { Y = -pointer.Delta.Y });
        base.OnDrag(pointer);
    }

    protected override void OnDragEnd(PointerEvent pointer)
    {
        EndDrag();
        base.OnDragEnd(pointer);
    }

    protected override void OnDisable()
    {
        base.OnDisable();
        // A drag that ended normally has cleared the flag, so its end is not reported twice.
        if (isDragActive) { EndDrag(); }
    }

    protected override void OnUpdate()
    {
        if (dragToApply.LengthSquared() < 1e-10f)
        {
            Input.smoothTouchDragDelta = Vector2.Zero;
            return;
        }
        // The remainder decays towards zero on each axis, and what it lost is this frame's turn:
        // if 10 decays to 8, 2 is reported and 8 is kept.
        var rest = new Vector2(
            MathUtils.LerpByExpDecay(dragToApply.X, 0, TouchLerpSpeed.X, Time.Delta),
            MathUtils.LerpByExpDecay(dragToApply.Y, 0, TouchLerpSpeed.Y, Time.Delta));
        Input.smoothTouchDragDelta = dragToApply - rest;
        dragToApply = rest;
        Input.InvokeSmoothTouchDragging(this);
        // The end is told in the frame that drains the remainder; the next update sets the delta
        // to zero.
        if (dragToApply.LengthSquared() < 1e-10f) { Input.InvokeSmoothTouchEnded(this); }
    }

    private void EndDrag()
    {
        isDragActive = Input.isTouchActive = false;
        Input.InvokeTouchEnded(this);
    }
}
