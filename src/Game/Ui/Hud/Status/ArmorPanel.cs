/*
 * Shows the armour as a percentage, redrawn at each change of the value and hidden while its whole
 * number is zero or less.
 */
using Shoalkin.Engine.Interface;

/// <summary>How much of each hit the older generation's armour keeps off, if any.</summary>
public sealed class ArmorPanel : Component, IInitializableUI
{
    public required Label ArmorText { get; init; }

    private static ModChar Armor => PlayerManager_Legacy.Instance.armor;

    public void OnInitializeUI()
    {
        Armor.Changed += OnChanged;
        UpdateArmorPanel();
    }

    protected override void OnDestroy()
    {
        // The armour is reached through the player manager, which may already be gone while the
        // application quits.
        if (!ApplicationQuittingChecker.IsQuitting) { Armor.Changed -= OnChanged; }
    }

    private void UpdateArmorPanel()
    {
        SceneObject.SetActive((int)Armor > 0);
        ArmorText.Text = $"{(int)Armor}%";
    }

    private void OnChanged(object? sender, ModChar.ChangedEventArgs args) => UpdateArmorPanel();
}
