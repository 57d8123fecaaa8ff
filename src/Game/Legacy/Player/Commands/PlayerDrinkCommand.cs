/// <summary>Drinks at a shore.</summary>
public sealed class PlayerDrinkCommand : PlayerCommand
{
    public override PlayerCommandId Id => PlayerCommandId.Drink;

    private static PlayerDrinker Drinker => PlayerSpawner_Legacy.Player!.Drinker;

    public override float GetExecutedTimePart() => Drinker.NormalizedDrinkTime;

    public override void Update(float deltaTime) { }

    public override void Cancel()
    {
        base.Cancel();
        // The drinker does the work and has to be stopped too, not just the command.
        Drinker.CancelDrink();
    }

    /// <summary>
    /// The command stays under way until the drinker calls back, so Update has nothing to do.
    /// </summary>
    protected override void OnExecute() => Drinker.Drink(CompleteExecution);
}
