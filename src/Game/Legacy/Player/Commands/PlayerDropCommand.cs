/// <summary>Puts down what is carried.</summary>
public sealed class PlayerDropCommand : PlayerCommand
{
    public override PlayerCommandId Id => PlayerCommandId.Drop;

    public override PlayerCommandId CancelMask => PlayerCommandId.Eat;

    public override void Update(float deltaTime) { }

    protected override void OnExecute()
    {
        var picker = PlayerSpawner_Legacy.Player!.Picker;
        if (picker.CanDrop) { picker.PutDown(); }
        // Reached with or without something to drop, so the command is over within this one call
        // and cannot get stuck.
        CompleteExecution();
    }
}
