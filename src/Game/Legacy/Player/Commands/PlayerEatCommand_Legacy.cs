/// <summary>Eats what is carried, or else the nearest food.</summary>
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
        if (!Player.Eater.CanEat() || TakeFood() is not { } food) { CompleteExecution(); }
        else { Player.Eater.Eat(food, OnEatEnd); }
    }

    /// <summary>Reserved, and on the ground.</summary>
    private static IFood? TakeFood()
    {
        if (Player.Picker.PickedItem is Food_Legacy carried)
        {
            Player.Picker.Drop();
            return carried;
        }
        Player.PutDown();
        return Player.FoodFinder.NearestFoodForPlayer is { } food && Player.Holder.TryHold(food) ? food : null;
    }

    private void OnEatEnd(bool success, IFood food)
    {
        Player.Holder.Unhold(food);
        if (IsExecuting) { CompleteExecution(); }
    }
}
