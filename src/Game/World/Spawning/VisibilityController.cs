/// <summary>Shows a thing while the player is near and hides it otherwise, with a transition that derived classes play.</summary>
public abstract class VisibilityController(VisibilityController.InitializeArgs initializeArgs, PlayerMovementModel playerMovementModel)
{
    /// <summary>How much farther away than it appeared a thing may be before it is hidden again, so that it does not flicker.</summary>
    private const float additionalVisibilityRange = 3;

    private readonly Timer updateTargetStateTimer = new(initializeArgs.UpdateTargetStateFrequency, timeLeft: 0);

    /// <summary>Anything of it can be seen, also during a transition.</summary>
    public bool CurIsVisible { get; private set; } = true;

    public bool TargetIsVisible { get; private set; } = true;

    /// <summary>Progress of the transition; 1 when nothing changes.</summary>
    public float NormalizedTime { get; private set; }

    public float VisibilityRange => initializeArgs.GetVisibilityRange() + (TargetIsVisible ? additionalVisibilityRange : 0);

    /// <summary>For things that are placed anew: no transition.</summary>
    public void SetStateInstantly(bool state)
    {
        CurIsVisible = TargetIsVisible = state;
        NormalizedTime = 1;
        OnSetStateInstantly(state);
    }

    /// <summary>To be called every frame by the owner.</summary>
    /// <param name="deltaTime">Seconds since the last call.</param>
    /// <param name="setTargetStateInstantly">Looks at the distance now instead of when its turn comes.</param>
    /// <param name="setCurrentStateInstantly">Ends the transition at once.</param>
    public void Update(float deltaTime, bool setTargetStateInstantly = false, bool setCurrentStateInstantly = false)
    {
        if (setTargetStateInstantly) { updateTargetStateTimer.SetToZero(); }
        updateTargetStateTimer.Tick(deltaTime);
        if (updateTargetStateTimer.Expired)
        {
            updateTargetStateTimer.Restart();
            UpdateTargetState();
        }
        if (NormalizedTime >= 1) { return; }

        bool isInstant = initializeArgs.SwitchTime <= 0 || setCurrentStateInstantly;
        NormalizedTime = isInstant ? 1 : Math.Min(NormalizedTime + (deltaTime / initializeArgs.SwitchTime), 1);
        if (TargetIsVisible ? NormalizedTime > 0 : NormalizedTime < 1) { CurIsVisible = true; }
        OnUpdate(NormalizedTime);
        if (!TargetIsVisible && NormalizedTime.NearlyEqual(1)) { CurIsVisible = false; }
    }

    protected abstract void OnSetStateInstantly(bool state);

    /// <param name="normalizedTime">Progress of the transition towards <see cref="TargetIsVisible"/>.</param>
    protected abstract void OnUpdate(float normalizedTime);

    private void UpdateTargetState()
    {
        bool isNear = (playerMovementModel.Position - initializeArgs.GetPosition()).IsShorter(VisibilityRange);
        if (isNear == TargetIsVisible) { return; }
        TargetIsVisible = isNear;
        NormalizedTime = 0;
    }

    /// <param name="GetVisibilityRange">The distance at which the thing appears.</param>
    /// <param name="SwitchTime">Seconds of a transition.</param>
    /// <param name="UpdateTargetStateFrequency">Seconds between two looks at the distance; 0 looks every frame.</param>
    /// <param name="GetPosition">Where the thing is.</param>
    public record InitializeArgs(Func<float> GetVisibilityRange, float SwitchTime, float UpdateTargetStateFrequency, Func<Vector3> GetPosition);
}
