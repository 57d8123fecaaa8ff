/// <summary>A whole number that grows with the player's level, in steps of equal length.</summary>
public sealed class IntPBI(int minimum, int maximum)
{
    public static int limitLevel = 100;

    public int Min { get; } = minimum;

    public int Max { get; } = maximum;

    public int GetValue(int level, int startLevel = 1, bool overshoot = false) => throw new NotImplementedException();

    public int GetValue(int level, int limitLevel, int startLevel, bool overshoot) => throw new NotImplementedException();

    public static int Calculate(int level, int limitLevel, int minimum, int maximum, int startLevel, bool overshoot) => throw new NotImplementedException();
}
