namespace Tovik;

/// <summary>Ways from 0 to 1 that begin and end gently. What is given is not clamped.</summary>
public static class Easing
{
    /// <inheritdoc cref="MathUtils.LerpByExpDecay"/>
    public static float Damp(float curValue, float endValue, float rate, float deltaTime) =>
        MathUtils.LerpByExpDecay(curValue, endValue, rate, deltaTime);

    public static float EaseInOutQuad(float x) => x < 0.5f ? 2 * x * x : 1 - (MathF.Pow(2 - (2 * x), 2) / 2);

    public static float EaseInOutQuart(float x) => x < 0.5f ? 8 * x * x * x * x : 1 - (MathF.Pow(2 - (2 * x), 4) / 2);

    public static float EaseInOutSine(float x) => (1 - MathF.Cos(MathF.PI * x)) / 2;
}
