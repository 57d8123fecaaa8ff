/// <summary>Held down, it lets the creature rise or sink.</summary>
public sealed class ChangeDepthButton : Component
{
    /// <summary>How many pointers and keys hold it.</summary>
    private int holds;

    /// <summary>The other one sinks.</summary>
    public required bool IsAscendButton { get; init; }

    public void StartDepthChanging()
    {
        holds++;
        UpdateDepthChangeInput();
    }

    public void StopDepthChanging()
    {
        // Switched off and on again it has forgotten who held it.
        holds = Math.Max(0, holds - 1);
        UpdateDepthChangeInput();
    }

    protected override void OnUpdate() => UpdateDepthChangeInput();

    protected override void OnDisable()
    {
        holds = 0;
        UpdateDepthChangeInput();
    }

    private void UpdateDepthChangeInput()
    {
        if (IsAscendButton) { Input.isAscending = holds > 0; }
        else { Input.isDescending = holds > 0; }
    }
}
