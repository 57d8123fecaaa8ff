/// <summary>Eats the nearest food, and what comes next while it is held. It has its place whenever no other button wants it, and is grey while there is nothing to eat.</summary>
public sealed class EatButton : HeldButton, IInitializableUI, IGuideIdContainer
{
    private PlayerModel playerModel = null!;

    public event EventHandler? GuideStrIdsChanged;

    /// <summary>The kind of food that can be eaten now.</summary>
    public List<string> GuideStrIds { get; } = [];

    public void Construct(PlayerModel playerModel) => this.playerModel = playerModel;

    public void OnInitializeUI()
    {
        UpdateActiveState();
        UpdateInteractableState();
        UpdateGuideInfo();
        playerModel.combat.IsInCombatStateChanged += OnIsInCombatStateChanged;
        playerModel.satiety.NearestFoodChanged += OnNearestFoodChanged;
        playerModel.satiety.EatingAbilityChanged += OnEatingAbilityChanged;
    }

    public override bool NeedToBeEnabled() => true;

    protected override void Act() => Input.OnEat();

    protected override void OnUpdate()
    {
        UpdateActiveState();
        UpdateInteractableState();
        base.OnUpdate();
    }

    protected override void OnDestroy()
    {
        playerModel.combat.IsInCombatStateChanged -= OnIsInCombatStateChanged;
        playerModel.satiety.NearestFoodChanged -= OnNearestFoodChanged;
        playerModel.satiety.EatingAbilityChanged -= OnEatingAbilityChanged;
    }

    private void UpdateInteractableState() => SetInteractable(playerModel.satiety is { isEating: false, CanEat: true });

    private void UpdateGuideInfo()
    {
        GuideStrIds.Clear();
        if (playerModel.satiety.NearestFoodToEat is { } food) { GuideStrIds.Add(food.foodType.ToString()); }
        GuideStrIdsChanged?.Invoke(this, EventArgs.Empty);
    }

    private void OnIsInCombatStateChanged(object? sender, PlayerCombatModel.IsInCombatStateChangedArgs args) => UpdateActiveState();

    private void OnNearestFoodChanged(object? sender, EventArgs args) => UpdateGuideInfo();

    private void OnEatingAbilityChanged(object? sender, EventArgs args) => UpdateActiveState();
}
