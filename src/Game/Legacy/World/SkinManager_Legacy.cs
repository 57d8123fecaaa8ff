/// <summary>The skins of the older generation's player and family.</summary>
public sealed class SkinManager_Legacy : SkinManagerBase<SkinManager_Legacy, ISkinOwner_Legacy, Skin_Legacy>
{
    /// <summary>
    /// Looks at ownership alone; whether the coins suffice is asked separately through HasCoins.
    /// </summary>
    public static bool CanBuySkin(Skin_Legacy skin) => !skin.IsAcquired;

    protected override ISkinOwner_Legacy Player => PlayerManager_Legacy.Required;

    public override void SetSkinForAll(Skin_Legacy skin)
    {
        // The player is no entry of familySaveData here, so it is dressed on its own before the
        // family.
        SetSkin(Player, skin);
        foreach (var member in FamilyManager_Legacy.Required.familySaveData) { SetSkin(member, skin); }
    }

    protected override void OnManagerInitialize()
    {
        FindSkins();
        // The default goes only to a player without a skin, so one that is already worn stays.
        if (PlayerSkin is null && DefaultSkin is { } skin) { SetSkin(PlayerManager_Legacy.Required, skin); }
        SaveManager_Legacy.LoadEnded += OnLoadEnded;
    }

    /// <summary>
    /// The event is static and would otherwise keep calling a manager that has been destroyed.
    /// </summary>
    protected override void OnManagerDestroy() => SaveManager_Legacy.LoadEnded -= OnLoadEnded;

    /// <summary>
    /// The exact price is enough: 100 coins pay for 100.
    /// </summary>
    protected override bool HasCoins(int amount) => ResourceManager_Legacy.Required.ChechHasResources(ResourceType.Coin, amount);

    /// <summary>
    /// SpendResource does not check the balance and can take it below zero, so HasCoins has to be
    /// asked first.
    /// </summary>
    protected override void SpendCoins(int amount) => ResourceManager_Legacy.Required.SpendResource(ResourceType.Coin, amount);

    protected override void AddExperience(float experience) =>
        PlayerManager_Legacy.Required.AddExperience(experience, allowBonusExperience: false, PlayerManager_Legacy.ExperienceOrigin.Other);

    protected override bool IsForSale(Skin_Legacy skin) => CanBuySkin(skin);

    protected override Skin_Legacy? WornBy(ISkinOwner_Legacy owner) => owner.CurSkin;

    protected override void PutOn(ISkinOwner_Legacy owner, Skin_Legacy skin) => owner.CurSkin = skin;

    private void OnLoadEnded(object? sender, SaveManager_Legacy.LoadEndedArgs args) => TakeSavedSkins();

    public readonly record struct FamilyMemberSkinChangedEventArgs(Skin_Legacy newSkin, FamilyManager_Legacy.FamilyMemberData familyMemberData);
}
