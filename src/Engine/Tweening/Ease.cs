namespace Shoalkin.Engine;

/// <summary>How a change spreads over its time. "In" gathers speed, "Out" loses it.</summary>
public enum Ease
{
    Linear,
    InQuadratic,
    OutQuadratic,
    InOutQuadratic,
    InExponential,
    OutExponential,
    InOutExponential,
}

public static class Easing
{
    /// <param name="progress">Share of the time, 0..1.</param>
    /// <returns>Share of the change; exactly 0 and 1 at the ends.</returns>
    public static float At(this Ease ease, float progress) => ease switch
    {
        Ease.InQuadratic => Quadratic(progress),
        Ease.OutQuadratic => 1 - Quadratic(1 - progress),
        Ease.InOutQuadratic => progress < 0.5f ? Quadratic(2 * progress) / 2 : 1 - (Quadratic(2 - (2 * progress)) / 2),
        Ease.InExponential => Exponential(progress),
        Ease.OutExponential => 1 - Exponential(1 - progress),
        Ease.InOutExponential => progress < 0.5f ? Exponential(2 * progress) / 2 : 1 - (Exponential(2 - (2 * progress)) / 2),
        _ => progress,
    };

    private static float Quadratic(float progress) => progress * progress;

    private static float Exponential(float progress) => progress <= 0 ? 0 : MathF.Pow(2, 10 * (progress - 1));
}
