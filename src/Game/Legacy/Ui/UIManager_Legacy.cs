using Shoalkin.Engine.Interface;

/// <summary>The pictures of the older generation's things.</summary>
public sealed class UIManager_Legacy : ManagerSingleton<UIManager_Legacy>
{
    public List<ItemSprite> itemSprites = [];
    public List<AllySprite> allySprites = [];

    /// <summary>By the spells' ids.</summary>
    public List<NamedSprite> spellSprites = [];

    /// <summary>By the buffs' names.</summary>
    public List<NamedSprite> buffSprites = [];

    public static event Action? NpcIconSettingsUpdated;

    public Sprite? GetItemSprite(ItemTypeId itemId) => itemSprites.Find(entry => entry.id == itemId).sprite;

    public Sprite? GetAllySprite(AllyScheme scheme) => allySprites.Find(entry => entry.schemeId == scheme.Id).sprite;

    /// <param name="scheme">The kind of ally.</param>
    /// <param name="improved">The sign of what a talent adds to its company.</param>
    public Sprite? GetAllyEffectSprite(AllyScheme scheme, bool improved)
    {
        var entry = allySprites.Find(entry => entry.schemeId == scheme.Id);
        return improved ? entry.effectImproveSprite : entry.effectSprite;
    }

    protected override void OnManagerInitialize() { }

    protected override void OnManagerDestroy() { }

    public readonly record struct ItemSprite(ItemTypeId id, Sprite sprite);

    public readonly record struct AllySprite(string schemeId, Sprite sprite, Sprite effectSprite, Sprite effectImproveSprite);

    public readonly record struct NamedSprite(string name, Sprite sprite);
}
