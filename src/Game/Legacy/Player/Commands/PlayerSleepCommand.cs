/// <summary>Lies down to sleep.</summary>
public sealed class PlayerSleepCommand : PlayerCommand
{
    public override PlayerCommandId Id => PlayerCommandId.Sleep;

    /// <summary>The player has had the time to choose its place.</summary>
    public bool ManualSleepTimerExpired => PlayerSpawner_Legacy.Player!.SleepController is { } sleep && sleep.ManualSleepTimerExpired();

    public override void Update(float deltaTime) { }

    protected override void OnExecute() => throw new NotImplementedException();
}
