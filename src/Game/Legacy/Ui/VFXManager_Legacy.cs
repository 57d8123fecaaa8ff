/// <summary>The effects of the older generation.</summary>
public sealed class VFXManager_Legacy : ManagerSingleton<VFXManager_Legacy>
{
    /// <summary>Goes with whoever is in water.</summary>
    public Template? SwimVfxTemplate { get; set; }

    protected override void OnManagerInitialize() { }

    protected override void OnManagerDestroy() { }
}
