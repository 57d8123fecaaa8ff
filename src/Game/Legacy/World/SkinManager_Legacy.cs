/// <summary>The older generation's skins.</summary>
public sealed class SkinManager_Legacy : ManagerSingleton<SkinManager_Legacy>
{
    [Save] public string playerSkinId = "";
    [Save] public HashSet<string> acquiredSkinIds = [];

    protected override void OnManagerInitialize() { }

    protected override void OnManagerDestroy() { }
}
