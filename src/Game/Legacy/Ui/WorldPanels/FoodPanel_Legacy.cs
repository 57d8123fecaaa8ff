using Shoalkin.Engine.Interface;
using Tovik.UI;

/// <summary>The panel over a thing that lies in the older generation's world: what it is, and how much is left while the player eats it.</summary>
public sealed class FoodPanel_Legacy : ExternalPanel_Legacy, IGuideIdContainer
{
    private IFood? food;

    public event EventHandler? GuideStrIdsChanged;

    public required Image IconImage { get; init; }

    public required Bar Bar { get; init; }

    /// <summary>Seen over what the player can eat now.</summary>
    public required SceneObject ReachSign { get; init; }

    /// <summary>Nobody should take poison for a meal.</summary>
    public Color FoodColor { get; init; } = Color.White;

    public Color PoisonColor { get; init; } = Color.White;

    public List<string> GuideStrIds { get; } = [];

    protected override Vector3 WorldPositionOffset => food is FoodSource source ? source.panelOffset : ((Item)food!).ExternalPanelOffset;

    private static Player_Legacy? Player => PlayerSpawner_Legacy.Player.OrNull();

    private bool IsPoison => food is Food_Legacy { IsEdible: false };

    private bool IsBeingEaten => IsEatenByPlayer(food);

    /// <summary>The key eats it now: at the water it may drink instead.</summary>
    private bool IsInReach =>
        !IsPoison && EatButton_Legacy.Instance is not { IsEnabled: false }
        && Player is { Eater: { IsEating: false, IsHungry: true } eater, FoodFinder.NearestFoodForPlayer: { } nearest } && ReferenceEquals(nearest, food) && eater.CanEat();

    public override void Spawn(SceneObject target)
    {
        food = target.Get<IFood>();
        base.Spawn(target);
        IconImage.Sprite = UIManager_Legacy.Required.GetItemSprite(food.Id);
        Bar.MainMask.Color = IsPoison ? PoisonColor : FoodColor;
        GuideStrIds.Clear();
        GuideStrIds.Add($"{food.Id}");
        GuideStrIdsChanged?.Invoke(this, EventArgs.Empty);
        ShowState();
    }

    public override void Unspawn()
    {
        food = null;
        base.Unspawn();
    }

    /// <summary>What somebody carries has no panel, unless the player is eating it.</summary>
    public override bool DefineTargetActiveState(SceneObject target)
    {
        if (!target.IsActive || target.Find<IFood>() is not { } thing) { return false; }
        if (thing.HoldSlotsAvailable <= 0 && !IsEatenByPlayer(thing)) { return false; }
        // From afar poison would look like food.
        if (thing is Food_Legacy { IsEdible: false } poison && Player?.ItemFinder.IsNearItem(poison) != true) { return false; }
        float range = UIManager_Legacy.Required.foodPanelByGraphic ? GetGraphicRangeOfTarget(target) : UIManager_Legacy.Required.foodPanelRange;
        return GetSqrDistanceToCamera(target) < range * range;
    }

    protected override float GetGraphicRangeOfTarget(SceneObject target) => FoodManager_Legacy.Required.GraphicRange;

    protected override void OnLateUpdate()
    {
        // Whoever has it in its mouth knows.
        if (food is Item { IsHeld: true } && !IsBeingEaten) { UpdatePanelInstantly(); }
        base.OnLateUpdate();
        if (food is not null) { ShowState(); }
    }

    private static bool IsEatenByPlayer(IFood? food) => Player is { Eater.FoodBeingEaten: { } eaten } && eaten == food;

    private void ShowState()
    {
        ReachSign.SetActive(IsInReach);
        Bar.SetValueInstantly(IsBeingEaten ? 1 - Player!.Eater.NormalizedEatTime : 1, 1);
    }
}
