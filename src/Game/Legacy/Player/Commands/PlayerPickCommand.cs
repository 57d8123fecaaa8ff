/// <summary>Picks up the nearest thing.</summary>
public sealed class PlayerPickCommand : PlayerCommand
{
    public override PlayerCommandId Id => PlayerCommandId.Pick;

    public override PlayerCommandId CancelMask => PlayerCommandId.Drink;

    public override void Update(float deltaTime) { }

    protected override void OnExecute()
    {
        var player = PlayerSpawner_Legacy.Player!;
        // Reserving comes last in the condition, so that nothing is held that is not picked up
        // right after. If any part fails, the command just completes without an item.
        if (player.Picker.CanPick && player.ItemFinder.FindNearestPickableItem() is { } item && player.Holder.TryHold(item)) { player.Picker.Pick(item); }
        CompleteExecution();
    }
}
