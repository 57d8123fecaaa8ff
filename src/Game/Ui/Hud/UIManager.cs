/// <summary>Tuning of the panels and numbers in the world.</summary>
public sealed class UIManager : ManagerSingleton<UIManager>
{
    protected override void OnManagerInitialize() { }

    protected override void OnManagerDestroy() { }
}
