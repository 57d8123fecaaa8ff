/// <summary>How the older generation's player eats.</summary>
public sealed class PlayerEater_Legacy : Component
{
    public delegate void AteFoodHandler(IFood food, float satietyDelta, float thirstDelta, bool wasCured);

    public delegate void EatEventHandler(bool success, IFood food);

    public static event EventHandler<EatingEventArgs>? eating;

    public static event AteFoodHandler? ateEvent;

    public static event EventHandler? eatingCanceled;

    public static event Action? updateEatAbilityEvent;

    public static event Action? changeSatietyEvent;

    public bool IsEating { get; private set; }

    /// <summary>Progress of the meal, 0..1.</summary>
    public float NormalizedEatTime { get; private set; }

    public IFood? FoodBeingEaten { get; private set; }

    public bool CanEat() => throw new NotImplementedException();

    /// <param name="food">Near the player.</param>
    /// <param name="callback">Hears whether it was eaten.</param>
    public void Eat(IFood food, EatEventHandler? callback) => throw new NotImplementedException();

    public void CancelEat() => CompleteEat(false);

    public void CompleteEat(bool success) => throw new NotImplementedException();

    public void UpdateEatAbility() => throw new NotImplementedException();

    /// <param name="food">None when it comes out of a <see cref="FoodSource"/>.</param>
    public readonly record struct EatingEventArgs(Food_Legacy? food);
}
