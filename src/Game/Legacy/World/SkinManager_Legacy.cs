/// <summary>The older generation's skins.</summary>
public sealed class SkinManager_Legacy : ManagerSingleton<SkinManager_Legacy>
{
    [Save] public string playerSkinId = "";
    [Save] public HashSet<string> acquiredSkinIds = [];

    public static event EventHandler? SkinAcquired;

    /// <summary>In the order in which they are shown.</summary>
    public List<Skin_Legacy> Skins { get; } = [];

    public HashSet<Skin_Legacy> AcquiredSkins { get; } = [];

    protected override void OnManagerInitialize()
    {
        SceneObject.FindAllInChildren(Skins);
        AcquiredSkins.UnionWith(Skins.FindAll(skin => skin.isAcquiredByDefault || acquiredSkinIds.Contains(skin.Id)));
    }

    protected override void OnManagerDestroy() { }
}
