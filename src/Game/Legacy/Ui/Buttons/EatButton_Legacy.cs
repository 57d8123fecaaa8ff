/*
 * Offers eating outside combat to a player with an eater, and can act only when there is a meal.
 * When the nearest food changes, and once after a player spawns, UpdateGuideInfo rewrites the
 * guide ids and the picture on the sign from that food, then raises GuideStrIdsChanged so that
 * listeners read the finished list.
 */
using Shoalkin.Engine.Interface;

/// <summary>Lets the older generation's player eat what it carries or stands before.</summary>
public sealed class EatButton_Legacy : XORButton_Legacy, IGuideIdContainer
{
    public event EventHandler? GuideStrIdsChanged;

    public static EatButton_Legacy? Instance { get; private set; }

    /// <summary>The kind of the nearest food.</summary>
    public List<string> GuideStrIds { get; } = [];

    /// <summary>Shows what would be eaten.</summary>
    public Image? Sign { get; set; }

    /// <summary>
    /// Keeps the sign's own picture from the first read that finds one, for times without food. A
    /// null is not kept, so the next read tries again.
    /// </summary>
    private Sprite? MealSprite => field ??= Sign?.Sprite;

    protected override bool CanAct => base.CanAct && HasMeal;

    public override void OnInitializeUI()
    {
        Instance = this;
        PlayerFoodFinder_Legacy.NearestFoodForPlayerChanged += OnNearestFoodForPlayerChanged;
        PlayerDrinker.updateDrinkAbilityEvent += OnChanged;
        base.OnInitializeUI();
    }

    public override bool NeedToBeEnabled() => !IsInCombat && Player is { Eater: not null };

    protected override void Act() => Input.OnEat();

    protected override void OnPlayerSpawned()
    {
        base.OnPlayerSpawned();
        UpdateGuideInfo();
    }

    protected override void OnDestroy()
    {
        PlayerFoodFinder_Legacy.NearestFoodForPlayerChanged -= OnNearestFoodForPlayerChanged;
        PlayerDrinker.updateDrinkAbilityEvent -= OnChanged;
        base.OnDestroy();
    }

    private void UpdateGuideInfo()
    {
        GuideStrIds.Clear();
        var food = Player?.FoodFinder.NearestFoodForPlayer;
        if (food is not null) { GuideStrIds.Add($"{food.Id}"); }
        // Has to be read before the sign is overwritten: otherwise the sprite of the first food
        // would be remembered as the picture for no food.
        var meal = MealSprite;
        if (Sign is not null) { Sign.Sprite = food is null ? meal : UIManager_Legacy.Required.GetItemSprite(food.Id); }
        GuideStrIdsChanged?.Invoke(this, EventArgs.Empty);
    }

    private void OnNearestFoodForPlayerChanged(object? sender, EventArgs args) => UpdateGuideInfo();
}
