/// <summary>How many of all skins the player owns.</summary>
public sealed class SkinNotice_Legacy : MainNotice_Legacy
{
    protected override void OnNoticeInitialize()
    {
        SkinManager_Legacy.SkinBought += OnSkinBought;
        SaveManager_Legacy.LoadEnded += OnLoadEnded;
    }

    /// <summary>
    /// Both events are static and would keep a destroyed counter alive, so each handler added above
    /// has to be taken back here.
    /// </summary>
    protected override void OnNoticeDestroy()
    {
        SkinManager_Legacy.SkinBought -= OnSkinBought;
        SaveManager_Legacy.LoadEnded -= OnLoadEnded;
    }

    protected override void OnTurnOn() => UpdateCount();

    /// <summary>
    /// Catches up with skins bought while the counter was hidden, which OnSkinBought passes over.
    /// </summary>
    protected override void OnEnable() => UpdateCount();

    private void UpdateCount()
    {
        var skins = SkinManager_Legacy.Required;
        // Owned skins come first: 3 out of 12 read "3/12".
        CountText.Text = $"{skins.AcquiredSkins.Count}/{skins.Skins.Count}";
    }

    /// <summary>While it is hidden it keeps its number.</summary>
    private void OnSkinBought(object? sender, EventArgs args)
    {
        if (SceneObject.IsActive) { UpdateCount(); }
    }

    /// <summary>
    /// Unlike a purchase, a load renews the number even while hidden.
    /// </summary>
    private void OnLoadEnded(object? sender, SaveManager_Legacy.LoadEndedArgs args) => UpdateCount();
}
