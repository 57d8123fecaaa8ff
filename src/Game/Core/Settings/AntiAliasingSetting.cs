public sealed class AntiAliasingSetting : Singleton<AntiAliasingSetting>
{
    public static event Action? changeAntiAliasingEvent;

    public bool AntiAliasing => SettingsManager.Instance.antiAliasing;

    public void SetAntiAliasing(bool antiAliasing) => throw new NotImplementedException();

    protected override void OnSingletonInitialize() => throw new NotImplementedException();

    protected override void OnSingletonDestroy() => throw new NotImplementedException();
}
