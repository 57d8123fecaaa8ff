/// <summary>Shows the skin that the older generation's player wears.</summary>
public sealed class PlayerSkinView_Legacy : Component
{
    private Wardrobe wardrobe = null!;

    protected override void OnStart()
    {
        wardrobe = new Wardrobe(SceneObject.Get<Player_Legacy>().MeshRenderer!);
        // The wardrobe has to exist before this, as the handler uses it. The call that follows
        // shows the skin already chosen.
        SkinManager_Legacy.SkinChanged += OnSkinChanged;
        UpdateSkin();
    }

    /// <summary>
    /// The event is static, so it would hold on to the destroyed component.
    /// </summary>
    protected override void OnDestroy() => SkinManager_Legacy.SkinChanged -= OnSkinChanged;

    private void UpdateSkin() => wardrobe.Wear(PlayerManager_Legacy.Required.CurSkin);

    private void OnSkinChanged(object? sender, SkinManager_Legacy.SkinChangedEventArgs args) => UpdateSkin();
}
