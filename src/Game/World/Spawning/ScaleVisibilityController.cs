/// <summary>Lets a graphic grow out of nothing and shrink back into it.</summary>
public sealed class ScaleVisibilityController(ScaleVisibilityController.InitializeArgs initializeArgs, PlayerMovementModel playerMovementModel)
    : VisibilityController(initializeArgs, playerMovementModel)
{
    private const float scaleMinimum = 0.01f;

    protected override void OnSetStateInstantly(bool state)
    {
        SetScale(state ? initializeArgs.GetScaleMaximum() : 0);
        initializeArgs.GraphicGo.SetActive(state);
    }

    protected override void OnUpdate(float normalizedTime)
    {
        float shown = TargetIsVisible ? normalizedTime : 1 - normalizedTime;
        SetScale(float.Lerp(scaleMinimum, initializeArgs.GetScaleMaximum(), shown));
        initializeArgs.GraphicGo.SetActive(shown > 0);
    }

    private void SetScale(float scale)
    {
        var transform = initializeArgs.GraphicGo.Transform;
        if (transform.LocalScale.X != scale) { transform.LocalScale = new Vector3(scale); }
    }

    /// <param name="GetVisibilityRange">The distance at which the thing appears.</param>
    /// <param name="SwitchTime">Seconds of a transition.</param>
    /// <param name="UpdateTargetStateFrequency">Seconds between two looks at the distance; 0 looks every frame.</param>
    /// <param name="GetPosition">Where the thing is.</param>
    /// <param name="GetScaleMaximum">The graphic's full scale.</param>
    /// <param name="GraphicGo">What grows and shrinks.</param>
    public new sealed record InitializeArgs(
        Func<float> GetVisibilityRange,
        float SwitchTime,
        float UpdateTargetStateFrequency,
        Func<Vector3> GetPosition,
        Func<float> GetScaleMaximum,
        SceneObject GraphicGo) : VisibilityController.InitializeArgs(GetVisibilityRange, SwitchTime, UpdateTargetStateFrequency, GetPosition);
}
