using Shoalkin.Engine.Interface;

/// <summary>
/// A part of the screen that the player opens and closes. It is asked to be in one state and reaches it at once, or in a
/// derived class after a while.
/// </summary>
public class FoldingPanel : Component
{
    public event EventHandler? TargetStateChanged;

    /// <summary>The panel has arrived in the state that it was asked for.</summary>
    public event EventHandler? CurStateChanged;

    public enum State
    {
        Opened = 0,
        Closed = 1,
    }

    public State CurState { get; private set; } = State.Closed;

    public State TargetState { get; private set; } = State.Closed;

    protected RectangleTransform RectTransform => Transform.Rectangle!;

    public void SetState(State state)
    {
        if (state == TargetState) { return; }
        TargetState = state;
        TargetStateChanged?.Invoke(this, EventArgs.Empty);
        UpdateFolding(0);
    }

    /// <summary>Opens what is closed and closes what is open. A panel on its way goes on.</summary>
    public void SwitchState()
    {
        if (CurState == TargetState) { SetState(CurState == State.Opened ? State.Closed : State.Opened); }
    }

    /// <summary>Moves on towards <see cref="TargetState"/> and takes it over on arrival.</summary>
    protected virtual void UpdateFolding(float deltaTime, ref State curState) => curState = TargetState;

    protected override void OnUpdate() => UpdateFolding(Time.Delta);

    private void UpdateFolding(float deltaTime)
    {
        var state = CurState;
        UpdateFolding(deltaTime, ref state);
        if (state == CurState) { return; }
        CurState = state;
        if (state == TargetState) { CurStateChanged?.Invoke(this, EventArgs.Empty); }
    }
}
