/*
 * Keeps whether the button is pressed and writes that to the ascending or the descending input
 * flag, on each change and again in every update.
 */
using Tovik;

/// <summary>Held down, it lets the creature rise or sink.</summary>
public sealed class ChangeDepthButton : Component
{
    private bool isPressing;

    /// <summary>The other one sinks.</summary>
    public required bool IsAscendButton { get; init; }

    public void StartDepthChanging()
    {
        isPressing = true;
        UpdateDepthChangeInput();
    }

    public void StopDepthChanging()
    {
        isPressing = false;
        UpdateDepthChangeInput();
    }

    protected override void OnUpdate() => UpdateDepthChangeInput();

    /// <summary>
    /// A disabled button gets no more updates, so its flag must be cleared here or the creature
    /// would keep moving.
    /// </summary>
    protected override void OnDisable() => StopDepthChanging();

    private void UpdateDepthChangeInput()
    {
        if (IsAscendButton) { Input.isAscending = isPressing; }
        else { Input.isDescending = isPressing; }
    }
}
