/// <summary>The skins of one generation, as somebody sees them who looks for a new one.</summary>
public interface ISkinShop
{
    /// <summary>In the order in which they are shown.</summary>
    IReadOnlyList<SkinBase> Skins { get; }

    /// <summary>The one that is tried on.</summary>
    SkinBase? Browsed { get; }

    /// <summary>Whoever tries it on wears it anyway.</summary>
    bool IsBrowsedWorn { get; }

    /// <summary>Begins with what the player wears.</summary>
    void StartBrowsing();

    void StopBrowsing();

    void Browse(SkinBase skin);

    bool CanBuy(SkinBase skin);

    bool CanAfford(SkinBase skin);

    void Buy(SkinBase skin);

    /// <summary>Dresses the player and its whole family.</summary>
    void WearByAll(SkinBase skin);
}
