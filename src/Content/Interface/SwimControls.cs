using Shoalkin.Engine.Graphics;
using Shoalkin.Engine.Interface;
using Tovik;

namespace Shoalkin.Content;

/// <summary>
/// Stands in for the controls on the screen while there are none: keys rise, sink, bite and eat, and dragging anywhere
/// turns the camera.
/// </summary>
public sealed class SwimControls : Component
{
    private Vector2 dragToApply;

    /// <summary>Puts the controls on a screen, below whatever else is on it.</summary>
    public static void AddTo(SceneObject screen)
    {
        var area = screen.AddRectangle("Swim controls").SceneObject;
        area.Transform.SiblingIndex = 0;
        var controls = area.Add<SwimControls>();
        var pointers = area.Add<PointerArea>();
        pointers.DragBegin += _ => controls.Hold(true);
        pointers.Drag += controls.Drag;
        pointers.DragEnd += _ => controls.Hold(false);
    }

    protected override void OnUpdate()
    {
        Input.isAscending = Keys.IsHeld(KeyCode.Space) || Keys.IsHeld(KeyCode.E);
        Input.isDescending = Keys.IsHeld(KeyCode.LeftControl) || Keys.IsHeld(KeyCode.Q);
        if (Keys.WentDown(KeyCode.F)) { Input.OnEat(); }
        if (Keys.WentDown(KeyCode.V)) { Input.OnAttack(); }
        ReleaseDrag();
    }

    private void Hold(bool isHeld)
    {
        Input.isTouchActive = isHeld;
        if (isHeld) { Input.InvokeTouchBegan(this); }
        else { Input.InvokeTouchEnded(this); }
    }

    private void Drag(PointerEvent pointer)
    {
        var settings = SettingsManager.Instance;
        var part = pointer.Delta / new Vector2(Screen.Width, Screen.Height);
        dragToApply += part * settings.DeviceScreenSize * DualStickControlManager.Instance.DragSensitivity * settings.dragSensitivityMult;
        Input.OnRotateByTouch(pointer.Delta);
    }

    /// <summary>A drag turns the camera over the next frames, softly.</summary>
    private void ReleaseDrag()
    {
        if (dragToApply.LengthSquared() < 1e-10f)
        {
            Input.smoothTouchDragDelta = Vector2.Zero;
            return;
        }
        var rate = DualStickControlManager.Instance.TouchLerpSpeed;
        var rest = new Vector2(
            MathUtils.LerpByExpDecay(dragToApply.X, 0, rate.X, Time.Delta),
            MathUtils.LerpByExpDecay(dragToApply.Y, 0, rate.Y, Time.Delta));
        Input.smoothTouchDragDelta = dragToApply - rest;
        dragToApply = rest;
        Input.InvokeSmoothTouchDragging(this);
        if (dragToApply.LengthSquared() < 1e-10f) { Input.InvokeSmoothTouchEnded(this); }
    }
}
