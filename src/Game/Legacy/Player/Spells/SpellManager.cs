using System.Linq;
using Shoalkin.Engine.Graphics;

/// <summary>Timed spells of the older generation, and the scrolls that raise them.</summary>
public sealed class SpellManager : ManagerSingleton<SpellManager>
{
    public const string RandomScrollId = "Random";

    public List<ScrollData> scrollDatas = [];

    /// <summary>Percentage of its base time by which a spell is extended.</summary>
    public float extraTimeMod = 100;

    public ExtendMode extendSpellMode = ExtendMode.Simple;

    /// <summary>Scrolls of heaps are chosen by their priorities.</summary>
    public bool heapScrollByPriorities = true;

    /// <summary>Scrolls of random kind choose their spell by the priorities.</summary>
    public bool randomScrollByPriorities = true;

    public bool saveSpells = true;

    /// <summary>Seconds for which a spell is shown at a new level.</summary>
    public float demonstrationTime = 2;

    /// <summary>How many times the harm that they do at first.</summary>
    public ModChar spellPower = new(1);

    // Talents raise these.
    public ModChar fireballBonusLevel = new(0);
    public ModChar lightningBonusLevel = new(0);
    public ModChar iceShieldBonusLevel = new(0);
    public ModChar natureSpiritsBonusLevel = new(0);
    public ModChar wingsOfLightBonusLevel = new(0);
    public ModChar extraSpellChance = new(0);
    public ModChar extraFireBallCount = new(0);
    public ModChar iceShieldStunImmunity = new(0);
    public ModChar faithPower = new(0);
    public ModChar lightningMiniStun = new(0);
    public ModChar pray = new(0);
    public ModChar prayHealthThreshold = new(0);
    public ModChar prayExtraRegen = new(0);
    public ModChar infiniteWings = new(0);
    public ModChar addSpellTimePerc = new(0);
    public ModChar natureSpiritsFlockHealMult = new(1);

    [Save] public List<(string spellId, int level, float timeLeft)> savedSpells = [];

    public enum ExtendMode
    {
        /// <summary>Every spell gets the whole extension.</summary>
        Simple = 0,

        /// <summary>The spells share it.</summary>
        Distribute = 1,
    }

    private List<SpellData> spellDatas = [];

    /// <summary>The spells that stand below this manager.</summary>
    public List<SpellData> SpellDatas =>
        spellDatas.Count > 0 ? spellDatas : spellDatas = SceneObject.FindAllInChildren<SpellData>();

    public int SavedSpellLevelCount => savedSpells.Sum(spell => spell.level);

    protected override void OnManagerInitialize() { }

    protected override void OnManagerDestroy() { }

    /// <summary>One kind of scroll.</summary>
    public sealed class ScrollData
    {
        public string id = RandomScrollId;

        /// <summary>How likely it is found, by level.</summary>
        public FloatPBI priority = new();

        /// <summary>How the scroll looks.</summary>
        public Material? material;

        private SpellData? spellData;

        /// <summary>None for a scroll of random kind.</summary>
        public SpellData? SpellData =>
            spellData ??= id == RandomScrollId ? null : SpellManager.Required.SpellDatas.Find(spell => spell.Id == id);

        public bool IsRandom => !SpellData.Exists();

        public float Priority => priority.GetValue(PlayerManager_Legacy.Required.level);
    }
}
