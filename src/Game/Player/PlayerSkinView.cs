/// <summary>Dresses the player in the skin that was chosen for it.</summary>
public sealed class PlayerSkinView : Component, IInitializable
{
    private PlayerSkinFactory skinFactory = null!;
    private Player player = null!;
    private SceneObject? skinGo;
    private bool isInitialized;

    public void Construct(PlayerSkinFactory skinFactory) => this.skinFactory = skinFactory;

    public void Initialize()
    {
        // A second call would add the handler again, while OnDestroy takes it off only once.
        if (isInitialized) { return; }
        isInitialized = true;
        player = SceneObject.Get<Player>();
        UpdateSkin();
        SkinManager.SkinChanged += OnSkinChanged;
    }

    public void UpdateSkin() => player.DamageTaker.ChangeBody(ReplaceSkin);

    protected override void OnDestroy()
    {
        SkinManager.SkinChanged -= OnSkinChanged;
        RemoveSkin();
    }

    private void OnSkinChanged(object? sender, SkinManager.SkinChangedEventArgs args) => UpdateSkin();

    private void ReplaceSkin()
    {
        // RemoveSkin clears the field, so the old skin is kept here for the new one to take its
        // pose from, even though the factory's Destroy has been called on it by then.
        var oldSkin = skinGo;
        RemoveSkin();
        // With no skin chosen the field stays null and the player wears nothing.
        if (SkinManager.Required.PlayerSkin is { } skin) { skinGo = skinFactory.Create(skin, player, oldSkin); }
    }

    private void RemoveSkin()
    {
        if (skinGo.Exists()) { skinFactory.Destroy(skinGo, player); }
        skinGo = null;
    }
}
