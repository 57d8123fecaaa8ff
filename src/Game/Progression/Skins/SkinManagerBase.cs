/// <summary>The catalogue of one generation's skins, which are owned, which is worn and who tries one on.</summary>
public abstract class SkinManagerBase<TManager, TOwner, TSkin> : ManagerSingleton<TManager>, ISkinShop
    where TManager : SkinManagerBase<TManager, TOwner, TSkin>
    where TOwner : class
    where TSkin : SkinBase
{
    /// <summary>Experience for each coin of the price.</summary>
    public float expBonusPriceMult = 1;

    public float expBonusRounding = 50;

    /// <summary>
    /// Empty means that nothing was chosen yet; FindSkin answers null then.
    /// </summary>
    [Save] public string playerSkinId = "";
    /// <summary>
    /// The saved form of AcquiredSkins. Whoever adds to one must add to the other: this one lasts,
    /// the other is what SetSkin asks.
    /// </summary>
    [Save] public HashSet<string> acquiredSkinIds = [];

    private bool isBrowsingSkins;
    private (TOwner? Owner, TSkin? Skin) browsedSkin;

    /// <summary>
    /// Static members of a generic class exist once for each set of type arguments, so listeners of
    /// one generation's manager do not hear another's.
    /// </summary>
    public static event EventHandler? SkinBrowsingStateChanged;

    public static event EventHandler? BrowsedSkinChanged;

    public static event EventHandler? BrowsedCharacterChanged;

    public static event EventHandler<SkinChangedEventArgs>? SkinChanged;

    public static event EventHandler? SkinAcquired;

    public static event EventHandler? SkinBought;

    /// <summary>In the order in which they are shown.</summary>
    public List<TSkin> Skins { get; } = [];

    /// <summary>
    /// Filled by FindSkins. Of two skins with the same id, the later one in Skins stays.
    /// </summary>
    public Dictionary<string, TSkin> IdToSkin { get; } = [];

    public HashSet<TSkin> AcquiredSkins { get; } = [];

    /// <summary>
    /// The first skin in Skins that is acquired by default, or null if there is none.
    /// </summary>
    public TSkin? DefaultSkin { get; private set; }

    /// <summary>What the player wears.</summary>
    public TSkin? PlayerSkin => FindSkin(playerSkinId);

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
    public (TOwner? Owner, TSkin? Skin) BrowsedSkin
    {
        get => browsedSkin;
        set
        {
            // Kept because both comparisons need the old pair after the new one is stored;
            // handlers already read the new one. If both parts change, the skin is told first.
            var previous = browsedSkin;
            browsedSkin = value;
            if (value.Skin != previous.Skin) { BrowsedSkinChanged?.Invoke(this, EventArgs.Empty); }
            if (value.Owner != previous.Owner) { BrowsedCharacterChanged?.Invoke(this, EventArgs.Empty); }
        }
    }

    IReadOnlyList<SkinBase> ISkinShop.Skins => Skins;

    SkinBase? ISkinShop.Browsed => browsedSkin.Skin;

    /// <summary>
    /// False when nobody is browsing, as there is no owner then.
    /// </summary>
    bool ISkinShop.IsBrowsedWorn => browsedSkin.Owner is { } owner && WornBy(owner) == browsedSkin.Skin;

    protected abstract TOwner Player { get; }

    /// <summary>The skin of that id. A saved game may know one that is gone by now: that is the default one then.</summary>
    public TSkin? FindSkin(string? id) => string.IsNullOrEmpty(id) ? null : IdToSkin.GetValueOrDefault(id, DefaultSkin!);

    public bool CanAffordSkin(TSkin? skin) => skin.Exists() && HasCoins(skin.price);

    /// <summary>Whoever offers the skin sees to it that it can be bought.</summary>
    public void BuySkin(TSkin skin)
    {
        if (!CanAffordSkin(skin)) { return; }
        // Ownership is recorded in both sets before coins, experience and events, so whatever
        // these set off finds the skin owned.
        acquiredSkinIds.Add(skin.Id);
        AcquiredSkins.Add(skin);
        SpendCoins(skin.price);
        AddExperience(skin.ExpBonus);
        SkinAcquired?.Invoke(this, EventArgs.Empty);
        SkinBought?.Invoke(this, EventArgs.Empty);
    }

    /// <summary>Only a skin that is owned can be put on.</summary>
    public void SetSkin(TOwner owner, TSkin skin)
    {
        // A skin that is not owned is refused silently: nothing is put on and no event is raised.
        if (!AcquiredSkins.Contains(skin)) { return; }
        PutOn(owner, skin);
        TellSkinChanged(owner, skin);
    }

    public void CheatGetAllSkins()
    {
        // Costs no coins and gives no experience. Both events are raised for each skin, even one
        // that was owned before.
        foreach (var skin in Skins)
        {
            acquiredSkinIds.Add(skin.Id);
            AcquiredSkins.Add(skin);
            SkinAcquired?.Invoke(this, EventArgs.Empty);
            SkinBought?.Invoke(this, EventArgs.Empty);
        }
    }

    /// <summary>Dresses the player and its whole family.</summary>
    public abstract void SetSkinForAll(TSkin skin);

    void ISkinShop.StartBrowsing()
    {
        // Listeners of the browsing state are called before the pair is set, so they still see the
        // previous one.
        IsBrowsingSkins = true;
        BrowsedSkin = (Player, PlayerSkin);
    }

    void ISkinShop.StopBrowsing()
    {
        // Switched off first, so handlers of the emptied pair can tell from IsBrowsingSkins that
        // browsing is over.
        IsBrowsingSkins = false;
        BrowsedSkin = (null, null);
    }

    /// <summary>
    /// The owner stays, so only BrowsedSkinChanged can follow. A skin of another generation fails
    /// at the cast, here and in the methods below.
    /// </summary>
    void ISkinShop.Browse(SkinBase skin) => BrowsedSkin = (browsedSkin.Owner, (TSkin)skin);

    bool ISkinShop.CanBuy(SkinBase skin) => IsForSale((TSkin)skin);

    bool ISkinShop.CanAfford(SkinBase skin) => CanAffordSkin((TSkin)skin);

    void ISkinShop.Buy(SkinBase skin) => BuySkin((TSkin)skin);

    void ISkinShop.WearByAll(SkinBase skin) => SetSkinForAll((TSkin)skin);

    /// <summary>Experience for buying something at that price.</summary>
    public float GetExpBonus(int price)
    {
        // The product loses its fraction before it is rounded in steps of expBonusRounding.
        int bonus = (int)MathUtils.Round((int)(expBonusPriceMult * price), expBonusRounding);
        // A skin that costs something does not round down to nothing: if 0 is left for a price of
        // 1 or more, the bonus is one whole step, 50 by default. A price of 0 keeps its 0.
        return bonus == 0 && price >= 1 ? Math.Max((int)expBonusRounding, 0) : bonus;
    }

    protected void FindSkins()
    {
        SceneObject.FindAllInChildren(Skins);
        DefaultSkin = Skins.Find(skin => skin.isAcquiredByDefault);
        foreach (var skin in Skins)
        {
            IdToSkin[skin.Id] = skin;
            // Default skins enter the saved ids as well, so TakeSavedSkins needs no special case
            // for them.
            if (skin.isAcquiredByDefault) { acquiredSkinIds.Add(skin.Id); }
        }
        TakeSavedSkins();
    }

    /// <summary>Whoever owned a skin keeps it.</summary>
    protected void TakeSavedSkins()
    {
        foreach (var skin in Skins)
        {
            // Only adds, so it can run again after each load. An id without a skin is passed over
            // and stays in the saved set.
            if (acquiredSkinIds.Contains(skin.Id)) { AcquiredSkins.Add(skin); }
        }
    }

    /// <summary>
    /// C# lets only the declaring class raise an event, so derived managers go through here.
    /// </summary>
    protected void TellSkinChanged(TOwner owner, TSkin skin) => SkinChanged?.Invoke(this, new SkinChangedEventArgs(owner, skin));

    protected abstract bool HasCoins(int amount);

    protected abstract void SpendCoins(int amount);

    protected abstract void AddExperience(float experience);

    /// <summary>
    /// Must store the skin with its owner, but not raise SkinChanged: SetSkin does so right after.
    /// </summary>
    protected abstract void PutOn(TOwner owner, TSkin skin);

    protected abstract TSkin? WornBy(TOwner owner);

    protected abstract bool IsForSale(TSkin skin);

    public readonly record struct SkinChangedEventArgs(TOwner skinOwner, TSkin skin);

    public readonly record struct PlayerSkinChangedEventArgs(TSkin newSkin);

    public readonly record struct BrowsedSkinChangedEventArgs(TSkin newSkin);
}
