public sealed class FpsLockSetting : Singleton<FpsLockSetting>
{
    public static event EventHandler? FpsLockStateChanged;

    public bool FpsLockEnabled => SettingsManager.Instance.fpsLock;

    public void SetFpsLock(bool enabled) => throw new NotImplementedException();

    protected override void OnSingletonInitialize() => throw new NotImplementedException();

    protected override void OnSingletonDestroy() => throw new NotImplementedException();
}
