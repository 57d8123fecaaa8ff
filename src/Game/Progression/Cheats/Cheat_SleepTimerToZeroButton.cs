/// <summary>The wolf has to sleep now.</summary>
public sealed class Cheat_SleepTimerToZeroButton : Component
{
    public void SleepTimerToZero() => PlayerManager_Legacy.Required.sleepTimer = 0;
}
