/// <summary>Digs in a heap.</summary>
public sealed class PlayerDigCommand : PlayerCommand
{
    public override PlayerCommandId Id => PlayerCommandId.Dig;

    private static PlayerDigger Digger => PlayerSpawner_Legacy.Player!.Digger;

    public override float GetExecutedTimePart() => Digger.DigNormalizedProgress;

    public override void Update(float deltaTime) { }

    public override void Cancel()
    {
        // Ending the command does not by itself stop the digging, so the digger is told as well.
        base.Cancel();
        Digger.CancelDig();
    }

    /// <summary>
    /// Nothing is completed here: the command hands its own ending to the digger as a callback.
    /// </summary>
    protected override void OnExecute() => Digger.Dig(CompleteExecution);
}
