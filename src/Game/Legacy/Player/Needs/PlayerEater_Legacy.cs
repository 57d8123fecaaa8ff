/// <summary>How the older generation's player eats.</summary>
public sealed class PlayerEater_Legacy : Component
{
    public delegate void AteFoodHandler(Item food, float satietyDelta, float thirstDelta, bool wasCured);

    public static event AteFoodHandler? ateEvent;
}
