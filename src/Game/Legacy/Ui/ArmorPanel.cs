/*
 * Shows the armour of the player as a percentage and hides its own object while that is zero or
 * less. It draws once on initialization and again when the armour value changes, unless the whole
 * number stays the same.
 */
using Shoalkin.Engine.Interface;

/// <summary>How much of each hit the older generation's armour keeps off, if any.</summary>
public sealed class ArmorPanel : Component, IInitializableUI
{
    /// <summary>
    /// An armour of 0 differs from -1, so the first update passes the comparison and hides the
    /// panel.
    /// </summary>
    private int shownPercent = -1;

    public required Label ArmorText { get; init; }

    private static ModChar Armor => PlayerManager_Legacy.Required.armor;

    public void OnInitializeUI()
    {
        Armor.Changed += OnChanged;
        UpdateArmorPanel();
    }

    protected override void OnDestroy()
    {
        if (!ApplicationQuittingChecker.IsQuitting) { Armor.Changed -= OnChanged; }
    }

    private void UpdateArmorPanel()
    {
        int percent = (int)Armor;
        if (shownPercent == percent) { return; }
        shownPercent = percent;
        SceneObject.SetActive(percent > 0);
        ArmorText.Text = $"{percent}%";
    }

    private void OnChanged(object? sender, ModChar.ChangedEventArgs args) => UpdateArmorPanel();
}
