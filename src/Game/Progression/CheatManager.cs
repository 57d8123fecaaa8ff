/// <summary>The developers' cheats.</summary>
public sealed class CheatManager : ManagerSingleton<CheatManager>
{
    /// <summary>
    /// Starts as false, so cheats have to be allowed expressly.
    /// </summary>
    public bool allowCheatsInBuild;

    protected override void OnManagerInitialize() { }

    protected override void OnManagerDestroy() { }
}
