/// <summary>Celebrates a new level.</summary>
public sealed class PlayerLevelUpEffectController : Component, IInitializable
{
    private VFXEffect vfxEffect = null!;

    public void Initialize()
    {
        vfxEffect = SceneObject.Get<VFXEffect>();
        // Comes after the lookup because the handler uses vfxEffect unchecked.
        PlayerManager_Legacy.LevelChanged += OnLevelChanged;
    }

    protected override void OnDestroy() => PlayerManager_Legacy.LevelChanged -= OnLevelChanged;

    /// <summary>
    /// Setting Level raises this even if the level stays or falls, and the effect plays then too.
    /// </summary>
    private void OnLevelChanged(object? sender, EventArgs args) => vfxEffect.Play();
}
