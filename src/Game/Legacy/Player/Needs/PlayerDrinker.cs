/// <summary>How the older generation's player quenches its thirst.</summary>
public sealed class PlayerDrinker : Component
{
    public static event Action? drinkingEvent;

    /// <summary>A drink is over, and perhaps too soon.</summary>
    public static event Action? drankEvent;

    public static event Action? updateDrinkAbilityEvent;

    public static event EventHandler? SaturatedStateChanged;

    public bool CanDrink { get; internal set; }

    public bool IsDrinking { get; internal set; }

    /// <summary>Progress of the drink, 0..1.</summary>
    public float NormalizedDrinkTime { get; private set; }

    /// <summary>It has drunk, and is not thirsty again yet.</summary>
    public bool IsSaturated { get; internal set; }

    public bool IsThirsty => !IsSaturated;

    /// <summary>Runs as long as that.</summary>
    public Timer SaturationTimer { get; } = new(PlayerManager_Legacy.Instance.drinkCooldown, Timer.StartState.Expired);

    public void Drink(Action? callback) => throw new NotImplementedException();

    public void CancelDrink() => throw new NotImplementedException();

    public void CompleteDrink() => throw new NotImplementedException();

    public void UpdateDrinkAbility() => throw new NotImplementedException();
}
