using Shoalkin.Engine.Interface;

/// <summary>The pictures of the older generation's things and creatures, and the tuning of the panels over its world.</summary>
public sealed class UIManager_Legacy : ManagerSingleton<UIManager_Legacy>
{
    public List<ItemSprite> itemSprites = [];
    public List<EnemySprite> enemySprites = [];
    public List<AllySprite> allySprites = [];

    public List<ResourceSprite> resourceSprites = [];

    /// <summary>By the spells' ids.</summary>
    public List<NamedSprite> spellSprites = [];

    /// <summary>By the buffs' names.</summary>
    public List<NamedSprite> buffSprites = [];

    public List<NPCIconSettings> NPCIconsSettings = [];

    /// <summary>How large the signs of each importance are.</summary>
    public List<ImportanceScale> importanceScales = [];

    /// <summary>How much of a panel is seen that has no part in the player's fight.</summary>
    public float fightAlphaMultiplier = 0.5f;

    /// <summary>What the pack does to others than the player's target is not counted.</summary>
    public bool onlyPlayerTargetDamage = true;

    /// <summary>What the pack does is counted, too.</summary>
    public bool addFamilyAndAlliesDamage = true;

    // Things and creatures have panels wherever they are drawn, or within so many metres.
    public bool foodPanelByGraphic = true;
    public float foodPanelRange = 70;
    public bool enemyPanelByGraphic;
    public float enemyPanelRange = 80;
    public bool defendPanelByGraphic;
    public float defendPanelRange = 80;

    /// <summary>What an ally wants is seen from afar.</summary>
    public bool allyDemandAlways = true;

    /// <summary>Otherwise from so near.</summary>
    public float allyPanelRange = 20;

    // Metres; talents may add to them.
    public ModChar chestPanelRange = new(20);
    public ModChar heapPanelRange = new(20);

    /// <summary>From a chest up to its panel.</summary>
    public float chestPanelOffset = 1;

    /// <summary>From the top of a heap.</summary>
    public float heapPanelOffset;

    /// <summary>Never raised: the pictures of creatures do not change while the game runs.</summary>
    public static event Action? NpcIconSettingsUpdated { add { } remove { } }

    /// <summary>The first seven kinds of enemies are named like their archetypes.</summary>
    public enum NPCIconType
    {
        Spouse = 0,
        AdultChild = 1,
        AWeak = 2,
        AMedium = 3,
        AStrong = 4,
        AMiniBoss = 5,
        ABoss = 6,
        Companion = 7,
        AConvoy = 8,
        YoungChild = 9,
    }

    public enum Importance
    {
        Low = 0,
        Medium = 1,
        High = 2,
    }

    public Sprite? GetItemSprite(ItemTypeId itemId) => itemSprites.Find(entry => entry.id == itemId).sprite;

    public Sprite? GetResourceSprite(ResourceType type) => resourceSprites.Find(entry => entry.resourceType == type).sprite;

    // Asked for in the middle of fights, where a search by a delegate would allocate.
    public Sprite? GetEnemySprite(EnemyScheme? scheme)
    {
        foreach (var entry in enemySprites)
        {
            if (entry.schemeId == scheme?.Id) { return entry.sprite; }
        }
        return null;
    }

    /// <param name="id">Of a kind or of an archetype, as children ask for them.</param>
    public Sprite? GetEnemySprite(string id)
    {
        if (EnemyManager_Legacy.Required.IdToScheme.TryGetValue(id, out var scheme)) { return GetEnemySprite(scheme); }
        return NPCManager_Legacy.Required.IdToArchetype.TryGetValue(id, out var archetype) ? GetNPCIcon(archetype).Sprite : null;
    }

    public Sprite? GetAllySprite(AllyScheme scheme) => allySprites.Find(entry => entry.schemeId == scheme.Id).sprite;

    /// <param name="scheme">The kind of ally.</param>
    /// <param name="improved">The sign of what a talent adds to its company.</param>
    public Sprite? GetAllyEffectSprite(AllyScheme scheme, bool improved)
    {
        var entry = allySprites.Find(entry => entry.schemeId == scheme.Id);
        return improved ? entry.effectImproveSprite : entry.effectSprite;
    }

    /// <summary>The sign of somebody, and its size.</summary>
    public (Sprite? Sprite, float Scale) GetNPCIcon(NPCIconType iconType)
    {
        int index = NPCIconsSettings.FindIndex(entry => entry.iconType == iconType);
        if (index < 0) { return (null, 1); }
        var settings = NPCIconsSettings[index];
        int scale = importanceScales.FindIndex(entry => entry.importance == settings.importance);
        return (settings.sprite, scale < 0 ? 1 : importanceScales[scale].scale);
    }

    public (Sprite? Sprite, float Scale) GetNPCIcon(FighterArchetype archetype) =>
        Enum.TryParse(archetype.Id, out NPCIconType iconType) ? GetNPCIcon(iconType) : (null, 1);

    protected override void OnManagerInitialize() { }

    protected override void OnManagerDestroy() { }

    public readonly record struct ItemSprite(ItemTypeId id, Sprite sprite);

    public readonly record struct EnemySprite(string schemeId, Sprite sprite);

    public readonly record struct AllySprite(string schemeId, Sprite sprite, Sprite effectSprite, Sprite effectImproveSprite);

    public readonly record struct ResourceSprite(ResourceType resourceType, Sprite sprite);

    public readonly record struct NamedSprite(string name, Sprite sprite);

    public readonly record struct NPCIconSettings(NPCIconType iconType, Sprite sprite, Importance importance);

    public readonly record struct ImportanceScale(Importance importance, float scale = 1);
}
