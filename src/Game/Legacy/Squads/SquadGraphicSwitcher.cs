/// <summary>Knows whether a squad is near enough to be seen. Its members are left as they are.</summary>
public sealed class SquadGraphicSwitcher(SquadGraphicSwitcher.InitializeArgs initializeArgs, PlayerMovementModel playerMovementModel)
    : VisibilityController(initializeArgs, playerMovementModel)
{
    protected override void OnSetStateInstantly(bool state) { }

    protected override void OnUpdate(float normalizedTime) { }

    /// <param name="GetVisibilityRange">The distance at which the squad appears.</param>
    /// <param name="SwitchTime">Seconds of a transition.</param>
    /// <param name="UpdateTargetStateFrequency">Seconds between two looks at the distance; 0 looks every frame.</param>
    /// <param name="GetPosition">Where the squad is.</param>
    /// <param name="squad">Whose members are seen.</param>
    public new sealed record InitializeArgs(
        Func<float> GetVisibilityRange,
        float SwitchTime,
        float UpdateTargetStateFrequency,
        Func<Vector3> GetPosition,
        Squad_Legacy squad) : VisibilityController.InitializeArgs(GetVisibilityRange, SwitchTime, UpdateTargetStateFrequency, GetPosition);
}
