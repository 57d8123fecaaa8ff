/// <summary>Eats what the wolf carries or stands before.</summary>
public sealed class PlayerEatCommand_Legacy : PlayerCommand
{
    public override PlayerCommandId Id => PlayerCommandId.Eat;

    private static Player_Legacy Player => PlayerSpawner_Legacy.Player!;

    public override float GetExecutedTimePart() => Player.Eater.NormalizedEatTime;

    public override void Update(float deltaTime) { }

    public override void Cancel()
    {
        base.Cancel();
        Player.Eater.CancelEat();
    }

    protected override void OnExecute()
    {
        // CanEat has to be asked first: TakeFood already puts things down and reserves the food,
        // which nobody would undo if eating were then refused.
        if (!Player.Eater.CanEat() || TakeFood() is not { } food) { CompleteExecution(); }
        else { Player.Eater.Eat(food, OnEatEnd); }
    }

    /// <summary>Reserved, and on the ground.</summary>
    private static IFood? TakeFood()
    {
        var food = Player.FoodFinder.NearestFoodForPlayer;
        // What it carries is reserved already.
        if (food is not null && food == Player.Picker.PickedItem)
        {
            Player.Picker.Drop();
            return food;
        }
        // Anything else that is carried goes down first, even if no food is found or another holds
        // it already.
        Player.PutDown();
        return food is not null && Player.Holder.TryHold(food) ? food : null;
    }

    private void OnEatEnd(bool success, IFood food)
    {
        // The reservation ends whether or not the meal succeeded, or the food would stay held.
        Player.Holder.Unhold(food);
        // After a Cancel the command may be over by now, and must not be completed a second time.
        if (IsExecuting) { CompleteExecution(); }
    }
}
