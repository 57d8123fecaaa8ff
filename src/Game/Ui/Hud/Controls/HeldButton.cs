/// <summary>A button that does the same again and again while it is held.</summary>
public abstract class HeldButton : XORButton
{
    private bool buttonPressed;

    /// <summary>Otherwise once for each press.</summary>
    protected virtual bool ActsWhilePressed => true;

    public void OnPointerDown()
    {
        if (!IsInteractable) { return; }
        buttonPressed = true;
        Act();
    }

    public void OnPointerUp() => buttonPressed = false;

    protected override void OnUpdate()
    {
        if (buttonPressed && ActsWhilePressed && IsInteractable) { Act(); }
    }

    protected override void OnDisable() => buttonPressed = false;

    protected override void OnPause(bool paused)
    {
        if (!paused) { buttonPressed = false; }
    }

    protected abstract void Act();
}
