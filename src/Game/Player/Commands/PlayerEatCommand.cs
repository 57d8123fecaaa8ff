/// <summary>Eats the nearest food.</summary>
public sealed class PlayerEatCommand(
    Player player,
    PlayerSatietyModel satietyModel,
    PlayerModel playerModel,
    FoodSystemModel foodSystemModel) : PlayerCommand
{
    private readonly PlayerEater eater = player.SceneObject.Get<PlayerEater>();
    private FoodModel? heldFood;

    public override PlayerCommandId Id => PlayerCommandId.Eat;

    /// <summary>What is left of the last stretch, on which the player need not steer.</summary>
    public Vector3? WayToFood => satietyModel is { isEating: false, consumedFood: { } food } ? food.Center - playerModel.movement.Position : null;

    public override float GetExecutedTimePart() => satietyModel.normalizedEatTime;

    /// <summary>
    /// Nothing to advance here: the eater reports back through OnEatingFinished, which ends the
    /// command.
    /// </summary>
    public override void Update(float deltaTime) { }

    public override void Cancel()
    {
        // The command ends first, and only then is the eater stopped, if food is being consumed.
        // The hold is given up in OnEatingFinished, not here.
        base.Cancel();
        if (satietyModel.consumedFood is not null) { eater.CancelEating(); }
    }

    protected override void OnExecute()
    {
        // TryHold comes last because it claims the food: nothing is claimed unless the player can
        // eat and food is near. Ending here makes the runner drop the command without a start
        // event.
        if (!satietyModel.CanEat || satietyModel.NearestFoodToEat is not { } food || !TryHold(food))
        {
            CompleteExecution();
            return;
        }
        eater.EatNearestFood(OnEatingFinished);
    }

    private void OnEatingFinished(bool success, FoodModel? food)
    {
        // Whether eating succeeded or not, what is released is the food held since the start.
        if (heldFood is not null) { foodSystemModel.ReleaseFood(playerModel, heldFood); }
        heldFood = null;
        CompleteExecution();
    }

    /// <summary>Keeps the food from the others, unless one of them has it.</summary>
    private bool TryHold(FoodModel food)
    {
        // Food that already has a holder counts only if that is this player; otherwise HoldFood
        // decides.
        bool isMine = foodSystemModel.FoodToHolderModel.TryGetValue(food, out object? holder)
            ? holder == playerModel
            : foodSystemModel.HoldFood(playerModel, food);
        if (isMine) { heldFood = food; }
        return isMine;
    }
}
