/// <summary>The catalogue of skins, which are owned and which is worn.</summary>
public sealed class SkinManager : ManagerSingleton<SkinManager>
{
    public float skinJointLerpSpeed = 7;

    /// <summary>Experience for each coin of the price.</summary>
    public float expBonusPriceMult = 1;

    public float expBonusRounding = 50;

    /// <summary>The player's character controller is slimmer than its skin by this factor.</summary>
    public float charControllerRadiusMult = 0.5f;

    [Save] public string playerSkinId = "";
    [Save] public HashSet<string> acquiredSkinIds = [];

    // Their makers ask for the skin that is worn.
    private Lazy<PlayerModel> playerModel = null!;
    private Lazy<PlayerLevelController> playerLevelController = null!;
    private Lazy<CurrencySystemModel> currencySystemModel = null!;
    private Skin? wornSkin;
    private bool isBrowsingSkins;
    private (ISkinOwner? Owner, Skin? Skin) browsedSkin;

    public static event EventHandler? SkinBrowsingStateChanged;

    public static event EventHandler? BrowsedSkinChanged;

    public static event EventHandler? BrowsedCharacterChanged;

    public static event EventHandler<SkinChangedEventArgs>? SkinChanged;

    public static event EventHandler? SkinAcquired;

    public static event EventHandler? SkinBought;

    /// <summary>In the order in which they are shown.</summary>
    public List<Skin> Skins { get; } = [];

    public Dictionary<string, Skin> IdToSkin { get; } = [];

    public HashSet<Skin> AcquiredSkins { get; } = [];

    public Skin? DefaultSkin { get; private set; }

    /// <summary>What the player wears.</summary>
    public Skin? PlayerSkin => FindSkin(playerSkinId);

    public bool IsBrowsingSkins
    {
        get => isBrowsingSkins;
        set
        {
            if (isBrowsingSkins == value) { return; }
            isBrowsingSkins = value;
            SkinBrowsingStateChanged?.Invoke(this, EventArgs.Empty);
        }
    }

    /// <summary>Who tries on what.</summary>
    public (ISkinOwner? Owner, Skin? Skin) BrowsedSkin
    {
        get => browsedSkin;
        set
        {
            var previous = browsedSkin;
            browsedSkin = value;
            if (value.Skin != previous.Skin) { BrowsedSkinChanged?.Invoke(this, EventArgs.Empty); }
            if (value.Owner != previous.Owner) { BrowsedCharacterChanged?.Invoke(this, EventArgs.Empty); }
        }
    }

    public void Construct(
        Lazy<PlayerModel> playerModel,
        Lazy<PlayerLevelController> playerLevelController,
        Lazy<CurrencySystemModel> currencySystemModel)
    {
        this.playerModel = playerModel;
        this.playerLevelController = playerLevelController;
        this.currencySystemModel = currencySystemModel;

        SceneObject.FindAllInChildren(Skins);
        DefaultSkin = Skins.Find(skin => skin.isAcquiredByDefault);
        foreach (var skin in Skins)
        {
            IdToSkin[skin.Id] = skin;
            if (skin.isAcquiredByDefault) { acquiredSkinIds.Add(skin.Id); }
        }
        CompleteSavedState();
    }

    /// <summary>The skin of that id. A saved game may know one that is gone by now: that is the default one then.</summary>
    public Skin? FindSkin(string id) => id.Length == 0 ? null : IdToSkin.GetValueOrDefault(id, DefaultSkin!);

    public bool CanBuySkin(Skin skin) => !skin.IsAcquired && skin.IsUnlocked;

    public bool CanAffordSkin(Skin? skin) => skin.Exists() && currencySystemModel.Value.CurCoins >= skin.price;

    /// <summary>Whoever offers the skin sees to it that it can be bought.</summary>
    public void BuySkin(Skin skin)
    {
        if (!CanAffordSkin(skin)) { return; }
        acquiredSkinIds.Add(skin.Id);
        AcquiredSkins.Add(skin);
        playerLevelController.Value.AddXp(skin.ExpBonus, allowBonusXp: false, XpOrigin.Other);
        currencySystemModel.Value.SpendCurrency(ResourceType.Coin, skin.price);
        SkinAcquired?.Invoke(this, EventArgs.Empty);
        SkinBought?.Invoke(this, EventArgs.Empty);
    }

    /// <summary>Only a skin that is owned can be put on.</summary>
    public void SetSkin(ISkinOwner owner, Skin skin)
    {
        if (!AcquiredSkins.Contains(skin)) { return; }
        if (owner is PlayerManager) { UseTalentOf(skin); }
        owner.CurSkinId = skin.Id;
        SkinChanged?.Invoke(this, new SkinChangedEventArgs(owner, skin));
    }

    /// <summary>Dresses the player and its whole family.</summary>
    public void SetSkinForAll(Skin skin)
    {
        SetSkin(PlayerManager.Instance, skin);
        foreach (var member in playerModel.Value.family.members)
        {
            SetSkin(member, skin);
        }
    }

    public void CheatGetAllSkins()
    {
        foreach (var skin in Skins)
        {
            acquiredSkinIds.Add(skin.Id);
            AcquiredSkins.Add(skin);
            SkinAcquired?.Invoke(this, EventArgs.Empty);
            SkinBought?.Invoke(this, EventArgs.Empty);
        }
    }

    protected override void OnManagerInitialize()
    {
        CompleteSavedState();
        if (PlayerSkin is { } skin) { UseTalentOf(skin); }
        SaveManager.LoadEnded += OnLoadEnded;
        if (SaveManager.Instance.IsDataLoaded) { OnLoadEnded(); }
    }

    protected override void OnManagerDestroy() => SaveManager.LoadEnded -= OnLoadEnded;

    private void OnLoadEnded(object? sender, SaveManager.LoadEndedArgs args) => OnLoadEnded();

    private void OnLoadEnded()
    {
        CompleteSavedState();
        // A game from the cloud comes when the player is dressed already.
        if (PlayerSkin is not { } skin || skin == wornSkin) { return; }
        UseTalentOf(skin);
        SkinChanged?.Invoke(this, new SkinChangedEventArgs(PlayerManager.Instance, skin));
    }

    /// <summary>Nobody goes without a skin, and whoever owned one keeps it.</summary>
    private void CompleteSavedState()
    {
        if (playerSkinId.Length == 0) { playerSkinId = DefaultSkin?.Id ?? ""; }
        foreach (var skin in Skins)
        {
            if (acquiredSkinIds.Contains(skin.Id)) { AcquiredSkins.Add(skin); }
        }
    }

    private void UseTalentOf(Skin skin)
    {
        wornSkin?.Talent?.LevelDown();
        wornSkin = skin;
        skin.Talent?.LevelUp(Talent.LevelUpCause.Other);
    }

    public readonly record struct SkinChangedEventArgs(ISkinOwner skinOwner, Skin skin);

    public readonly record struct PlayerSkinChangedEventArgs(Skin newSkin);

    public readonly record struct FamilyMemberSkinChangedEventArgs(Skin newSkin, FamilyMemberModel familyMember);

    public readonly record struct BrowsedSkinChangedEventArgs(Skin newSkin);
}
