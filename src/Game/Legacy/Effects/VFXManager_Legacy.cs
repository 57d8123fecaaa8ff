/// <summary>The effects of the older generation.</summary>
public sealed class VFXManager_Legacy : ManagerSingleton<VFXManager_Legacy>
{
    // How fast a fall must be for all of its effect.
    public float fallGroundVfxFallSpeed = 25;
    public float fallWaterVfxFallSpeed = 15;

    /// <summary>The family shows the player's cheerfulness, too.</summary>
    public bool cheerfulBuffVfxOnFamily = true;

    /// <summary>Goes with whoever is in water.</summary>
    public Template? SwimVfxTemplate { get; set; }

    protected override void OnManagerInitialize() { }

    protected override void OnManagerDestroy() { }
}
