/*
 * Shows over one piece of food its kind and a bar, which runs down while the player eats that
 * food. Spawn binds the panel to a FoodModel, and Unspawn lets go of it; in between, OnLateUpdate
 * compares that model with the player's satiety state and sets the sign and the bar anew.
 * DefineTargetActiveState and the distance methods work on the target handed to them, not on the
 * bound model, so they can be asked about food that has no panel yet.
 */
using Shoalkin.Engine.Interface;
using Tovik.UI;

/// <summary>The panel over a piece of food: of what kind it is, and how much is left while the player eats it.</summary>
public sealed class FoodPanel : ExternalPanel
{
    private UIManager uiManager = null!;
    private FoodManager foodManager = null!;
    private PlayerModel playerModel = null!;
    private FoodSystemModel foodSystemModel = null!;
    private FoodRegistry foodRegistry = null!;
    private FoodModel? foodModel;

    public required Image IconImage { get; init; }

    public required Bar Bar { get; init; }

    /// <summary>Seen over the food that the player can eat now.</summary>
    public required SceneObject ReachSign { get; init; }

    /// <summary>Those that hold for the player's next or present meal.</summary>
    public ExternalPanelParameters MealParameters { get; init; } = new();

    protected override ExternalPanelParameters Parameters => IsInReach || IsBeingEaten ? MealParameters : CommonParameters;

    protected override LayerMask ColliderLayerMask => uiManager.panelObstacleLayerMask;

    protected override Vector3 TargetPosition => foodModel!.Position;

    /// <summary>
    /// Food without a controller in the registry gets no offset, so the panel then sits right at
    /// its position.
    /// </summary>
    protected override Vector3 WorldPositionOffset => foodRegistry.FoodModelToController.TryGetValue(foodModel!, out var food) ? food.panelOffset : Vector3.Zero;

    protected override float CustomAlphaMultiplier => playerModel.combat.IsInCombat ? uiManager.fightAlphaMultiplier : 1;

    /// <summary>
    /// False as soon as eating begins, so the sign goes out during the meal and IsBeingEaten alone
    /// keeps MealParameters in use.
    /// </summary>
    private bool IsInReach => playerModel is { IsMealNext: true, satiety: { isEating: false } satiety } && satiety.NearestFoodToEat == foodModel;

    private bool IsBeingEaten => playerModel.satiety.isEating && playerModel.satiety.consumedFood == foodModel;

    public void Construct(
        UIManager uiManager, FoodManager foodManager, PlayerModel playerModel, FoodSystemModel foodSystemModel, FoodRegistry foodRegistry)
    {
        this.uiManager = uiManager;
        this.foodManager = foodManager;
        this.playerModel = playerModel;
        this.foodSystemModel = foodSystemModel;
        this.foodRegistry = foodRegistry;
    }

    public override void Spawn(IExternalPanelTarget target)
    {
        // Bound before the base call, since TargetPosition and WorldPositionOffset need a model.
        foodModel = (FoodModel)target;
        base.Spawn(target);
        if (foodManager.panelScale) { Bar.Transform.LocalScale = new Vector3(ScaleOf(foodModel.satiety)); }
        ShowState();
        IconImage.Sprite = uiManager.FoodTypeToSprite[foodModel.foodType];
    }

    public override void Unspawn()
    {
        foodModel = null;
        base.Unspawn();
    }

    /// <summary>Food in somebody else's mouth has no panel.</summary>
    public override bool DefineTargetActiveState(IExternalPanelTarget target)
    {
        // Food without a holder, or held by the player, counts as free.
        bool isTaken = foodSystemModel.FoodToHolderModel.TryGetValue((FoodModel)target, out object? holder) && holder != playerModel;
        // Unless the graphic range alone decides, the shorter range wins: 30 and 20 give 20,
        // compared below as 400 with the squared distance.
        float range = uiManager.foodPanelByGraphic ? foodManager.GraphicRange : MathF.Min(uiManager.foodPanelRange, foodManager.GraphicRange);
        return !isTaken && GetSqrDistanceToCamera(target) < range * range;
    }

    public override float GetSqrDistanceToCamera(IExternalPanelTarget target) => SqrDistanceToCamera(((FoodModel)target).Position);

    protected override float GetGraphicRangeOfTarget(IExternalPanelTarget target) => foodManager.GraphicRange;

    protected override void OnLateUpdate()
    {
        base.OnLateUpdate();
        if (foodModel is not null) { ShowState(); }
    }

    /// <summary>
    /// The bar stays full unless this very food is being eaten: a normalizedEatTime of 0.25 leaves
    /// it at 0.75.
    /// </summary>
    private void ShowState()
    {
        ReachSign.SetActive(IsInReach);
        // Eating goes on smoothly by itself.
        Bar.SetValueInstantly(IsBeingEaten ? 1 - playerModel.satiety.normalizedEatTime : 1, 1);
    }

    /// <summary>Richer food has a larger panel.</summary>
    private float ScaleOf(float satiety)
    {
        var (scales, satieties) = (foodManager.panelScaleRange, foodManager.panelScaleSatietyRange);
        // Equal bounds would divide by zero, so they give the smallest part. With satieties 10 to
        // 30 and scales 1 to 2, a satiety of 20 gives 1.5, and 50 is clamped to 2.
        float part = satieties.X == satieties.Y ? 0 : (satiety - satieties.X) / (satieties.Y - satieties.X);
        return float.Lerp(scales.X, scales.Y, Math.Clamp(part, 0, 1));
    }
}
