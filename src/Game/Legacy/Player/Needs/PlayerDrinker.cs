/// <summary>How the older generation's player quenches its thirst.</summary>
public sealed class PlayerDrinker : Component
{
    public static event Action? updateDrinkAbilityEvent;

    public static event EventHandler? SaturatedStateChanged;

    public bool CanDrink { get; set; }

    public bool IsDrinking { get; set; }

    public bool IsThirsty { get; set; }

    /// <summary>It has drunk, and is not thirsty again yet.</summary>
    public bool IsSaturated { get; set; }

    /// <summary>Runs as long as that.</summary>
    public Timer SaturationTimer { get; } = new(180);
}
