/// <summary>After a pause in a fight time gets going by and by: one sees who is about to strike before it does.</summary>
public sealed class ReturnToFight : Component
{
    /// <summary>Seconds for which one only looks.</summary>
    private const float lookTime = 0.5f;

    /// <summary>Seconds from then on until time runs as usual.</summary>
    private const float rampTime = 0.7f;

    /// <summary>The slowest that time runs: 0 would be a pause.</summary>
    private const float leastPace = 0.001f;

    /// <summary>The part of its speed at which time runs after that.</summary>
    public float UsualPace { get; set; } = 1;

    private float since = float.PositiveInfinity;

    protected override void OnUpdate()
    {
        if (Time.Scale == 0) { since = SceneObject.Get<IPlayerBody>().HasOpponent ? 0 : float.PositiveInfinity; }
        else { since += Time.UnscaledDelta; }
        float part = Math.Clamp((since - lookTime) / rampTime, 0, 1);
        Window.Pace = MathF.Max(part * part, leastPace) * UsualPace;
    }

    protected override void OnDestroy() => Window.Pace = 1;
}
