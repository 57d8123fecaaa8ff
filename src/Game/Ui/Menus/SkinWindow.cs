/*
 * Runs the skin shop's screen: stepping through skins, buying and wearing them. Every action goes
 * to Shop, which is looked up anew on each use and belongs to the generation being played, and
 * then UpdateUI redraws the whole screen from the shop's state. The window itself keeps no copy of
 * the browsed skin. Opening starts browsing before the first redraw, and closing stops it.
 * Construct has to run before the window is initialized, because that step subscribes to the
 * player's progress.
 */
using Shoalkin.Engine.Interface;
using Shoalkin.Engine.Localisation;

/// <summary>
/// Where the player looks through the skins, buys them and puts them on. The menu's creature shows each as it is looked at.
/// </summary>
public sealed class SkinWindow : WindowSingleton<SkinWindow>
{
    private PlayerProgressModel playerProgress = null!;

    /// <summary>Degrees for each inch that the creature is dragged.</summary>
    public float DragSensitivity { get; init; } = 77;

    /// <summary>How quickly the creature follows a drag.</summary>
    public float TouchLerpSpeed { get; init; } = 9;

    public required Label CurSkinNumberText { get; init; }

    /// <summary>The player wears the skin.</summary>
    public required SceneObject DressedPanel { get; init; }

    public required SceneObject DressSkinButton { get; init; }

    public required Tovik.UI.Button BuySkinButton { get; init; }

    public required Label SkinPriceText { get; init; }

    public required SceneObject PricePanel { get; init; }

    /// <summary>The player is short of coins.</summary>
    public required SceneObject PriceNegativeFrame { get; init; }

    public required SceneObject NeedLevelPanel { get; init; }

    public required Label NeedLevelText { get; init; }

    public required SceneObject BlockPanel { get; init; }

    public required SceneObject PurchasedPanel { get; init; }

    public required LocalisedLabel TitleLoc { get; init; }

    public required LocalisedLabel DescriptionLoc { get; init; }

    /// <summary>When the effect holds, or what is given up for it.</summary>
    public required LocalisedLabel BonusConditionLoc { get; init; }

    public required LocalisedLabel BonusEffectLoc { get; init; }

    /// <summary>Experience for buying the skin.</summary>
    public required SceneObject BonusPanel { get; init; }

    public required Label BonusNumberText { get; init; }

    public required TextStyle FontPositiveMaterial { get; init; }

    public required TextStyle FontNegativeMaterial { get; init; }

    /// <summary>Hidden where a skin has no effect.</summary>
    public required SceneObject BonusEffectPanel { get; init; }

    /// <summary>Of whoever plays.</summary>
    public static ISkinShop Shop => PlayerSpawner_Legacy.IsPlayerSpawned ? SkinManager_Legacy.Required : SkinManager.Required;

    /// <summary>
    /// Has a value only while the shop has a browsed skin, so read it after StartBrowsing or
    /// Browse.
    /// </summary>
    private static SkinBase Skin => Shop.Browsed!;

    public void Construct(PlayerModel playerModel) => playerProgress = playerModel.progress;

    /// <summary>After the last skin comes the first one.</summary>
    public void ScrollSkin(bool next)
    {
        // Going back adds count - 1 instead of subtracting 1, which keeps the remainder from
        // turning negative. With 5 skins, back from place 0 gives (0 + 4) % 5 = 4, and on from
        // place 4 gives 5 % 5 = 0.
        int count = Shop.Skins.Count;
        ShowSkin(Shop.Skins[(PlaceOf(Skin) + (next ? 1 : count - 1)) % count]);
    }

    public void ShowSkin(SkinBase skin)
    {
        // The shop must switch first, since UpdateUI reads the browsed skin back from it.
        Shop.Browse(skin);
        UpdateUI();
    }

    /// <summary>Dresses the player and its whole family.</summary>
    public void DressSkin()
    {
        Shop.WearByAll(Skin);
        UpdateUI();
    }

    public void BuySkin()
    {
        // Checked here as well as on the button, so a call that does not come from an enabled
        // button buys nothing.
        if (!Shop.CanBuy(Skin) || !Shop.CanAfford(Skin)) { return; }
        Shop.Buy(Skin);
        // A bought skin is put on at once; this also does the redraw after the purchase.
        DressSkin();
    }

    public void Back() => MainWindow.Open();

    protected override void OnWindowInitialize() => playerProgress.LevelChanged += OnLevelChanged;

    /// <summary>
    /// The null check covers a window that is destroyed without Construct having been called.
    /// </summary>
    protected override void OnWindowDestroy() => playerProgress?.LevelChanged -= OnLevelChanged;

    protected override void OnOpen()
    {
        Shop.StartBrowsing();
        UpdateUI();
        Input.InvokeStartedSkinBrowsing(this);
    }

    protected override void OnClose()
    {
        Shop.StopBrowsing();
        Input.InvokeEndedSkinBrowsing(this);
    }

    protected override void OnUpdate()
    {
        if (Keys.WentDownUnused(KeyCode.Escape)) { Back(); }
    }

    private void OnLevelChanged(object? sender, EventArgs args)
    {
        // A closed window can skip this, because OnOpen redraws everything anyway.
        if (IsOpened) { UpdateUI(); }
    }

    private static int PlaceOf(SkinBase skin)
    {
        // The skin must be in the shop's list: the loop stops only at a match, and a skin that is
        // missing ends in an index error.
        int place = 0;
        while (Shop.Skins[place] != skin) { place++; }
        return place;
    }

    private void UpdateUI()
    {
        var skin = Skin;
        bool isWorn = Shop.IsBrowsedWorn;
        // An acquired skin does not count as locked, even if it is still marked as blocked.
        bool isLocked = skin.IsBlocked && !skin.IsAcquired;
        bool isAffordable = Shop.CanAfford(skin);

        // Places count from 0 but are shown from 1: place 2 of 8 reads "3 / 8".
        CurSkinNumberText.Text = $"{PlaceOf(skin) + 1} / {Shop.Skins.Count}";
        TitleLoc.Term = $"Skins/{skin.Id}_1Name";
        DescriptionLoc.Term = $"Skins/{skin.Id}_2Description";
        BonusEffectLoc.Term = $"Skins/{skin.Id}_3Effect";
        BonusConditionLoc.Term = isWorn ? "SkinWindow/OnlyWorn" : "SkinWindow/Instead";
        // Whether a skin has an effect is not stored: the panel shows only if the effect's term
        // has a translation. The term must be set before this line.
        BonusEffectPanel.SetActive(Texts.Translate(BonusEffectLoc.Term) is not null);

        DressedPanel.SetActive(isWorn);
        PurchasedPanel.SetActive(skin.IsAcquired);
        DressSkinButton.SetActive(!isWorn && skin.IsAcquired);

        BlockPanel.SetActive(isLocked);
        NeedLevelPanel.SetActive(isLocked);
        NeedLevelText.Text = $"{skin.unlockLevel}";

        // Two separate questions: CanBuy decides whether the button is seen, the coins only
        // whether it can be pressed. A skin that is too dear keeps a visible but dead button.
        BuySkinButton.SceneObject.SetActive(Shop.CanBuy(skin));
        BuySkinButton.SetInteractable(isAffordable);
        // No price for a skin that is blocked, owned or costs 0.
        PricePanel.SetActive(!skin.IsBlocked && !skin.IsAcquired && skin.price > 0);
        SkinPriceText.Text = $"{skin.price}";
        SkinPriceText.Style = isAffordable ? FontPositiveMaterial : FontNegativeMaterial;
        PriceNegativeFrame.SetActive(!isAffordable);

        // The experience comes with the purchase, so an owned skin no longer advertises it.
        BonusPanel.SetActive(skin.ExpBonus > 0 && !skin.IsAcquired);
        BonusNumberText.Text = $"{skin.ExpBonus}";
    }
}
