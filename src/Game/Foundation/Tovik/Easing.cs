namespace Tovik;

/// <summary>Ways from 0 to 1 that begin and end gently. What is given is not clamped.</summary>
public static class Easing
{
    public static float EaseInOutQuart(float x) => x < 0.5f ? 8 * x * x * x * x : 1 - (MathF.Pow(2 - (2 * x), 4) / 2);

    public static float EaseInOutSine(float x) => (1 - MathF.Cos(MathF.PI * x)) / 2;
}
