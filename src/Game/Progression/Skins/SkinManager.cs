/// <summary>The player's skins, which the family wears, too.</summary>
public sealed class SkinManager : SkinManagerBase<SkinManager, ISkinOwner, Skin>
{
    /// <summary>The player's character controller is slimmer than its skin by this factor.</summary>
    public float charControllerRadiusMult = 0.5f;

    // Their makers ask for the skin that is worn.
    private Lazy<PlayerModel> playerModel = null!;
    private Lazy<PlayerLevelController> playerLevelController = null!;
    private Lazy<CurrencySystemModel> currencySystemModel = null!;
    /// <summary>
    /// The skin whose talent is raised at the moment. It can differ from PlayerSkin after a load,
    /// because loading replaces the id without moving the talent.
    /// </summary>
    private Skin? wornSkin;

    public void Construct(
        Lazy<PlayerModel> playerModel,
        Lazy<PlayerLevelController> playerLevelController,
        Lazy<CurrencySystemModel> currencySystemModel)
    {
        this.playerModel = playerModel;
        this.playerLevelController = playerLevelController;
        this.currencySystemModel = currencySystemModel;

        // Comes first, because CompleteSavedState takes the default from DefaultSkin, which is
        // found here.
        FindSkins();
        CompleteSavedState();
    }

    /// <summary>
    /// Coins are not looked at here; CanAffordSkin does that.
    /// </summary>
    public bool CanBuySkin(Skin skin) => !skin.IsAcquired && skin.IsUnlocked;

    protected override ISkinOwner Player => PlayerManager.Required;

    /// <summary>
    /// The talent moves once, with the player; PutOn gives the other members the id alone.
    /// </summary>
    public override void SetSkinForAll(Skin skin)
    {
        SetSkin(PlayerManager.Required, skin);
        foreach (var member in playerModel.Value.family.members)
        {
            SetSkin(member, skin);
        }
    }

    protected override void OnManagerInitialize()
    {
        // Fills an empty id before PlayerSkin is read, so that a new player gets the default
        // skin's talent, too.
        CompleteSavedState();
        if (PlayerSkin is { } skin) { UseTalentOf(skin); }
        SaveManager.LoadEnded += OnLoadEnded;
        // A load that ended before the line above raises no event here any more, so its handler is
        // called by hand.
        if (SaveManager.Required.IsDataLoaded) { OnLoadEnded(); }
    }

    protected override void OnManagerDestroy() => SaveManager.LoadEnded -= OnLoadEnded;

    protected override bool HasCoins(int amount) => currencySystemModel.Value.CurCoins >= amount;

    protected override void SpendCoins(int amount) => currencySystemModel.Value.SpendCurrency(ResourceType.Coin, amount);

    protected override void AddExperience(float experience) => playerLevelController.Value.AddXp(experience, allowBonusXp: false, XpOrigin.Other);

    protected override bool IsForSale(Skin skin) => CanBuySkin(skin);

    protected override Skin? WornBy(ISkinOwner owner) => FindSkin(owner.CurSkinId);

    /// <summary>
    /// SetSkin has checked the ownership by now and raises SkinChanged afterwards.
    /// </summary>
    protected override void PutOn(ISkinOwner owner, Skin skin)
    {
        if (owner is PlayerManager) { UseTalentOf(skin); }
        owner.CurSkinId = skin.Id;
    }

    private void OnLoadEnded(object? sender, SaveManager.LoadEndedArgs args) => OnLoadEnded();

    private void OnLoadEnded()
    {
        CompleteSavedState();
        // A game from the cloud comes when the player is dressed already.
        if (PlayerSkin is not { } skin || skin == wornSkin) { return; }
        // The loaded id is in place already, so only the talent and the listeners have to catch
        // up; SetSkin is not needed.
        UseTalentOf(skin);
        TellSkinChanged(PlayerManager.Required, skin);
    }

    /// <summary>Nobody goes without a skin.</summary>
    private void CompleteSavedState()
    {
        if (playerSkinId.Length == 0) { playerSkinId = DefaultSkin?.Id ?? ""; }
        TakeSavedSkins();
    }

    /// <summary>
    /// The old talent goes down before the new one goes up. When the same skin is put on again, its
    /// talent goes from 1 to 0 and back to 1; the other way round, a talent with one level would
    /// refuse the rise and end at 0.
    /// </summary>
    private void UseTalentOf(Skin skin)
    {
        wornSkin?.Talent?.LevelDown();
        wornSkin = skin;
        skin.Talent?.LevelUp(TalentBase.LevelUpCause.Other);
    }

    public readonly record struct FamilyMemberSkinChangedEventArgs(Skin newSkin, FamilyMemberModel familyMember);
}
