/// <summary>A pair of numbers that grow with the older generation's level.</summary>
public sealed class Vector2PBI(Vector2 minimum, Vector2 maximum)
{
    private static int LimitLevel => Managers.Instance is not null ? PlayerManager_Legacy.Required.endLevel : 0;

    public Vector2 GetValue(int level, int startLevel = 1) => new(
        FloatPBI.Calculate(level, LimitLevel, minimum.X, maximum.X, startLevel, false),
        FloatPBI.Calculate(level, LimitLevel, minimum.Y, maximum.Y, startLevel, false));
}
