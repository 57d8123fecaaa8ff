/// <summary>Lets the older generation's player drink.</summary>
public sealed class DrinkButton : XORButton_Legacy
{
    public static DrinkButton? Instance { get; private set; }

    protected override bool CanAct => Player is { Drinker: { CanDrink: true, IsDrinking: false } };

    public override void OnInitializeUI()
    {
        Instance = this;
        PlayerDrinker.updateDrinkAbilityEvent += OnChanged;
        base.OnInitializeUI();
    }

    public override bool NeedToBeEnabled() =>
        !IsInCombat && (Player is { Drinker.CanDrink: true } or { Drinker.IsThirsty: true, WaterFinder.HasDrinkWater: true });

    protected override void Act() => Input.OnDrink();

    protected override void OnDestroy()
    {
        PlayerDrinker.updateDrinkAbilityEvent -= OnChanged;
        base.OnDestroy();
    }
}
