/// <summary>Lets the older generation's player lie down.</summary>
public sealed class SleepButton : XORButton_Legacy
{
    public override void OnInitializeUI()
    {
        // These events belong to the type and not to one player, so subscribing once is enough and
        // OnPlayerSpawned need not be overridden. The same three have to come off in OnDestroy, or
        // they would go on calling a destroyed button.
        PlayerSleepController.changeCanSleepStateEvent += OnChanged;
        PlayerSleepController.manualSleepTimerStartedEvent += OnChanged;
        PlayerSleepController.manualSleepTimerEndedEvent += OnChanged;
        base.OnInitializeUI();
    }

    public override bool NeedToBeEnabled() => Player is { SleepController.CanSleep: true };

    protected override void Act() => Input.OnSleepPressed();

    protected override void OnDestroy()
    {
        PlayerSleepController.changeCanSleepStateEvent -= OnChanged;
        PlayerSleepController.manualSleepTimerStartedEvent -= OnChanged;
        PlayerSleepController.manualSleepTimerEndedEvent -= OnChanged;
        base.OnDestroy();
    }
}
