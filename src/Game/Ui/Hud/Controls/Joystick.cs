using Shoalkin.Engine.Interface;

/// <summary>
/// A stick on the screen that steers the creature. Once a frame it leaves in the input hub how far it is pushed. A mobile
/// one comes to the finger that takes it and goes back to its place when it is let go.
/// </summary>
public sealed class Joystick : Component, IInitializableUI
{
    /// <summary>The reported position follows the finger with limited speed instead of at once.</summary>
    public bool smoothInput;

    /// <summary>Only on the way back to the middle is the speed limited.</summary>
    public bool smoothOnlyFall = true;

    /// <summary>Lengths a second towards where the finger is: ahead and back.</summary>
    public float horizontalSensivity = 100;

    /// <summary>Lengths a second towards rest: ahead and back.</summary>
    public float horizontalGravity = 100;

    /// <summary>Lengths a second towards where the finger is: to the sides.</summary>
    public float verticalSensitivity = 100;

    /// <summary>Lengths a second towards rest: to the sides.</summary>
    public float verticalGravity = 100;

    private RectangleTransform joystickRect = null!;
    private Vector2 restPosition;
    private Vector2 targetInput;
    private Vector2 curInput;

    /// <summary>The ground of the stick. Its edge is as far as the stick can be pushed.</summary>
    public required RectangleTransform BaseRect { get; init; }

    /// <summary>The knob, a child of the stick.</summary>
    public required RectangleTransform PointerTransform { get; init; }

    public bool IsPointerDown { get; private set; }

    private static bool IsMobile => SettingsManager.Required.curJoystickType == JoystickType.Mobile;

    public void OnInitializeUI()
    {
        joystickRect = SceneObject.Get<RectangleTransform>();
        restPosition = joystickRect.AnchoredPosition;
    }

    public void PointerDown(PointerEvent pointer)
    {
        if (IsMobile) { Transform.Position = new Vector3(pointer.Position, 0); }
        Follow(pointer.Position);
        IsPointerDown = Input.isJoystickActive = true;
    }

    public void OnDrag(PointerEvent pointer)
    {
        if (IsPointerDown) { Follow(pointer.Position); }
    }

    public void PointerUp(PointerEvent pointer) => Release();

    protected override void OnUpdate()
    {
        if (smoothInput)
        {
            SmoothUpdateInput(ref curInput.X, targetInput.X, verticalSensitivity, verticalGravity);
            SmoothUpdateInput(ref curInput.Y, targetInput.Y, horizontalSensivity, horizontalGravity);
        }
        else { curInput = targetInput; }
        Publish();
    }

    /// <summary>Nobody would take back what a hidden stick said last.</summary>
    protected override void OnDisable()
    {
        if (IsPointerDown) { Release(); }
        curInput = Vector2.Zero;
        Publish();
    }

    protected override void OnPause(bool paused)
    {
        if (!paused && IsPointerDown) { Release(); }
    }

    private void Publish()
    {
        Input._moveInput = curInput;
        Input.hasMoveInput = curInput.LengthSquared() >= 1e-10f;
    }

    private void Follow(Vector2 screenPosition)
    {
        var reach = BaseRect.Rect.Size / 2;
        var offset = BaseRect.ToLocal(screenPosition) - BaseRect.Rect.Center;
        if (offset.LengthSquared() > reach.X * reach.X) { offset = Vector2.Normalize(offset) * reach.X; }
        PointerTransform.AnchoredPosition = offset;
        targetInput = offset / reach;
    }

    private void Release()
    {
        PointerTransform.AnchoredPosition = targetInput = Vector2.Zero;
        IsPointerDown = Input.isJoystickActive = false;
        if (IsMobile) { joystickRect.AnchoredPosition = restPosition; }
    }

    /// <summary>A reversal and a release begin from the middle.</summary>
    private void SmoothUpdateInput(ref float current, float target, float sensitivity, float gravity)
    {
        if (target.NearlyEqual(current) || Time.Delta.NearlyEqual(0)) { return; }
        if (smoothOnlyFall && MathF.Abs(current) < MathF.Abs(target))
        {
            current = target;
            return;
        }
        bool isReleased = target.NearlyEqual(0);
        if (isReleased || current < 0 != target < 0) { current = 0; }
        float step = (isReleased ? gravity : sensitivity) * Time.Delta;
        current = MathF.Abs(target - current) <= step ? target : current + MathF.CopySign(step, target - current);
    }
}
