/// <summary>Lies down to sleep.</summary>
public sealed class PlayerSleepCommand : PlayerCommand
{
    public override PlayerCommandId Id => PlayerCommandId.Sleep;

    /// <summary>The player has had the time to choose its place.</summary>
    public bool ManualSleepTimerExpired => Sleeper is { } sleeper && sleeper.ManualSleepTimerExpired();

    private static PlayerSleepController Sleeper => PlayerSpawner_Legacy.Player!.SleepController;

    public override void Update(float deltaTime) { }

    public override void Cancel()
    {
        base.Cancel();
        Sleeper.CancelSleep();
    }

    protected override void OnExecute() => Sleeper.Sleep(CompleteExecution);
}
