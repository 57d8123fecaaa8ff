/// <summary>Lets the older generation's player drink.</summary>
public sealed class DrinkButton : XORButton_Legacy
{
    public static DrinkButton? Instance { get; private set; }

    protected override bool CanAct => base.CanAct && Player is { Drinker.IsDrinkOffered: true };

    public override void OnInitializeUI()
    {
        Instance = this;
        PlayerDrinker.updateDrinkAbilityEvent += OnChanged;
        PlayerDrinker.SaturatedStateChanged += OnChanged;
        PlayerEater_Legacy.updateEatAbilityEvent += OnChanged;
        base.OnInitializeUI();
    }

    /// <summary>
    /// A thirsty player with water to drink gets the button even beside a meal; one that can drink
    /// without being thirsty gets it only while there is no meal. That is why the button also
    /// listens to the eating ability. In combat neither case counts.
    /// </summary>
    public override bool NeedToBeEnabled() =>
        !IsInCombat && (Player is { Drinker.IsThirsty: true, WaterFinder.HasDrinkWater: true } || (Player is { Drinker.CanDrink: true } && !HasMeal));

    protected override void Act() => Input.OnDrink();

    protected override void OnDestroy()
    {
        PlayerDrinker.updateDrinkAbilityEvent -= OnChanged;
        PlayerDrinker.SaturatedStateChanged -= OnChanged;
        PlayerEater_Legacy.updateEatAbilityEvent -= OnChanged;
        base.OnDestroy();
    }
}
