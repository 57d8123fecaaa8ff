/*
 * Builds the player's spells from their tuning, runs them each frame and decides which of them a
 * found scroll raises. Initialize has to come first: it creates the spells, loads saved levels and
 * subscribes to the events that drive the rest. A scroll arrives through OnResourceAdded, which
 * picks a way of drawing by where it came from; each way ends in UseSpellFromOriginalScroll, apart
 * from the forest's extra spells. The temporary lists are shared by these methods and refilled for
 * each find, so the drawing methods must not run inside one another.
 */
using System.Linq;

/// <summary>The spells of the older generation's player: scrolls raise them, time uses them up, death ends them.</summary>
public sealed class PlayerSpellController : Component, IInitializable
{
    /// <summary>Extensions of less than so many percent are none.</summary>
    private const float leastExtension = 0.01f;

    /// <summary>Around the player.</summary>
    public VFXEffect? shieldVFXEffect;

    /// <summary>
    /// Filled and emptied within GetExtraSpells.
    /// </summary>
    private readonly List<Spell> tempBonusSpells = [];

    /// <summary>What the scrolls of the latest find have raised.</summary>
    private readonly List<Spell> tempOriginalSpells = [];

    /// <summary>
    /// The scrolls that can still be drawn. CollectScrolls fills it, and the drawing methods take
    /// out what is used up.
    /// </summary>
    private readonly List<SpellManager.ScrollData> tempScrollDatas = [];
    /// <summary>
    /// Leads from the tuning that a scroll names to the spell made from it.
    /// </summary>
    private readonly Dictionary<SpellData, Spell> spellDataToSpell = [];
    private DamageTaker_Legacy? playerHealth;

    /// <summary>What the spells bring into the world stands below it.</summary>
    public Transform SpellsParent { get; private set; } = null!;

    public List<Spell> Spells { get; } = [];

    public FireballSpell? Fireball => Spell<FireballSpell>();

    public LightningSpell? Lightning => Spell<LightningSpell>();

    public ShieldSpell? Shield => Spell<ShieldSpell>();

    public NatureSpiritsSpell? NatureSpirits => Spell<NatureSpiritsSpell>();

    public WingsOfLightSpell? WingsOfLight => Spell<WingsOfLightSpell>();

    /// <summary>What the latest scrolls have taught, each once.</summary>
    public IEnumerable<Spell> LatestSpells => tempOriginalSpells.Distinct();

    /// <summary>Some spell has a level.</summary>
    public bool HasSpell => Spells.Exists(static spell => spell.CurLevel > 0);

    private static SpellManager Manager => SpellManager.Required;

    public void Initialize()
    {
        // Must exist before the spells are added, because they hang their objects below it while
        // they initialize.
        SpellsParent = new SceneObject("Spells", PlayerSpawner_Legacy.Required.PlayerParent).Transform;
        Add<FireballData>(static data => new FireballSpell(data));
        Add<LightningData>(static data => new LightningSpell(data));
        Add<ShieldData>(static data => new ShieldSpell(data));
        Add<NatureSpiritsData>(static data => new NatureSpiritsSpell(data));
        Add<WingsOfLightData>(static data => new WingsOfLightSpell(data));
        if (Manager.saveSpells)
        {
            foreach (var (id, level, timeLeft) in Manager.savedSpells)
            {
                // Saved levels are loaded once all spells exist. An id that no spell has is passed
                // over.
                Spells.Find(spell => spell.Id == id)?.Load(level, timeLeft);
            }
        }
        playerHealth = SceneObject.Get<PlayerDamageTaker_Legacy>();
        playerHealth.changeLifeStateEvent += OnLifeStateChanged;
        ResourceManager_Legacy.ResourceAdded += OnResourceAdded;
        SaveManager_Legacy.SaveStarted += OnSaveStarted;
    }

    protected override void OnUpdate()
    {
        foreach (var spell in Spells)
        {
            spell.Update(Time.Delta);
        }
    }

    protected override void OnDestroy()
    {
        // The health is still empty if Initialize has not run.
        playerHealth?.changeLifeStateEvent -= OnLifeStateChanged;
        ResourceManager_Legacy.ResourceAdded -= OnResourceAdded;
        SaveManager_Legacy.SaveStarted -= OnSaveStarted;
        foreach (var spell in Spells)
        {
            spell.Destroy();
        }
    }

    /// <summary>
    /// Gives null if the spell was not added for want of its tuning.
    /// </summary>
    private T? Spell<T>() where T : Spell
    {
        foreach (var spell in Spells)
        {
            if (spell is T wanted) { return wanted; }
        }
        return null;
    }

    /// <summary>A spell without its tuning is not to be had.</summary>
    private void Add<TData>(Func<TData, Spell> make) where TData : SpellData
    {
        if (Manager.SpellDatas.Find(static data => data is TData) is not TData data) { return; }
        var spell = make(data);
        spell.Initialize();
        Spells.Add(spell);
        spellDataToSpell.Add(data, spell);
    }

    private void UseSpellFromOriginalScroll(Spell spell, ResourceOrigin origin)
    {
        // One above the current level or the bonus level, whichever is higher: from level 0 with a
        // bonus of 2 the spell goes to 3, from level 4 to 5.
        spell.LevelUp(Math.Max(spell.CurLevel, spell.SpellData.BonusLevel) + 1, origin);
        // The same spell may be entered several times in one find, which is why LatestSpells
        // filters.
        tempOriginalSpells.Add(spell);
    }

    private void UseRandomSpell(ResourceOrigin origin)
    {
        if (Spells.Random() is { } spell) { UseSpellFromOriginalScroll(spell, origin); }
    }

    /// <returns>The spell that the scroll has raised.</returns>
    private Spell UseScroll(SpellManager.ScrollData scroll, ResourceOrigin origin)
    {
        // The scroll must name a tuning that has a spell, or the lookup throws. What
        // CollectScrolls has gathered fulfils this.
        var spell = spellDataToSpell[scroll.SpellData!];
        UseSpellFromOriginalScroll(spell, origin);
        return spell;
    }

    private void GetSpellFromSceneScroll(SpellManager.ScrollData scrollData, ResourceOrigin origin)
    {
        if (!scrollData.IsRandom)
        {
            UseScroll(scrollData, origin);
            return;
        }
        CollectScrolls(static _ => true);
        // Without priorities, or with no scroll to draw, each random scroll falls back to a random
        // spell.
        var drawn = Manager.randomScrollByPriorities ? tempScrollDatas.Random(static scroll => scroll.Priority) : null;
        tempScrollDatas.Clear();
        if (drawn is not null) { UseScroll(drawn, origin); }
        else { UseRandomSpell(origin); }
    }

    /// <summary>Scrolls that are counted and not seen.</summary>
    private void GetSpellFromVirtualScroll(int count, ResourceOrigin origin)
    {
        CollectScrolls(static _ => true);
        for (int i = 0; i < count; i++)
        {
            if (tempScrollDatas.Random(static scroll => scroll.Priority) is not { } scroll)
            {
                UseRandomSpell(origin);
                continue;
            }
            var spell = UseScroll(scroll, origin);
            // A spell at its maximum whose time has only just begun gains nothing from another
            // scroll, so later draws of this find go to others. Once the list is empty, random
            // spells are raised.
            if (IsAtMaximum(spell) && spell.Timer.TimePassedNormalized.NearlyEqual(0)) { tempScrollDatas.Remove(scroll); }
        }
        tempScrollDatas.Clear();
    }

    /// <summary>First what the player does not have, then what can still rise, then anything.</summary>
    private void GetSpellFromChest(int count, ResourceOrigin origin)
    {
        bool wasRefilled = false;
        bool isExhausted = false;
        CollectScrolls(static spell => spell.CurLevel == 0);
        for (int i = 0; i < count; i++)
        {
            // The first refill takes spells below their maximum, later ones take all. If a refill
            // finds nothing, collecting stops and the remaining scrolls raise random spells. With
            // two unknown spells, a chest of three gives each of them once, and then one that can
            // still rise.
            if (tempScrollDatas.Count == 0 && !isExhausted)
            {
                CollectScrolls(wasRefilled ? static _ => true : static spell => !IsAtMaximum(spell));
                wasRefilled = true;
                isExhausted = tempScrollDatas.Count == 0;
            }
            if (tempScrollDatas.Random(static scroll => scroll.Priority) is not { } scroll)
            {
                UseRandomSpell(origin);
                continue;
            }
            var spell = UseScroll(scroll, origin);
            // In the first round each scroll leaves after its draw, as its spell is no longer new.
            // After that it leaves only when its spell can rise no further.
            if (!wasRefilled || IsAtMaximum(spell)) { tempScrollDatas.Remove(scroll); }
        }
        tempScrollDatas.Clear();
    }

    /// <summary>With luck the forest gives spells that the player did not look for.</summary>
    private void GetExtraSpells(int count, ResourceOrigin origin)
    {
        // The chance is a percentage, rolled once for the whole find and not for each scroll.
        if (origin != ResourceOrigin.Forest || Manager.extraSpellChance <= 0 || Dice.Float(0, 100) >= Manager.extraSpellChance) { return; }
        foreach (var spell in Spells)
        {
            if (spell.CurLevel == 0 && !tempOriginalSpells.Contains(spell)) { tempBonusSpells.Add(spell); }
        }
        // Ends after count spells or when none is left. A drawn spell is taken out, so none is
        // given twice.
        for (int i = 0; i < count && tempBonusSpells.Random() is { } spell; i++)
        {
            // Does not enter tempOriginalSpells, so LatestSpells does not name it.
            spell.LevelUp(1, ResourceOrigin.Forest);
            tempBonusSpells.Remove(spell);
        }
        tempBonusSpells.Clear();
    }

    private void ExtendSpells(float timePercent)
    {
        if (Manager.extendSpellMode == SpellManager.ExtendMode.Distribute)
        {
            // The extension is shared among the spells that have a level: 30 percent for three of
            // them is 10 each. The Max avoids dividing by zero when there are none.
            timePercent /= Math.Max(1, Spells.FindAll(static spell => spell.CurLevel > 0).Count);
        }
        foreach (var spell in Spells)
        {
            // The percentage is of the spell's own full time, so long spells gain more seconds
            // than short ones.
            spell.Extend(spell.SpellData.time * timePercent / 100);
        }
    }

    /// <summary>Those of a certain spell, if that is wanted.</summary>
    private void CollectScrolls(Predicate<Spell> isWanted)
    {
        tempScrollDatas.Clear();
        foreach (var scroll in Manager.scrollDatas)
        {
            // Random scrolls name no spell, and others may name one that was not added; both are
            // left out, which UseScroll relies on.
            if (!scroll.IsRandom && spellDataToSpell.TryGetValue(scroll.SpellData!, out var spell) && isWanted(spell)) { tempScrollDatas.Add(scroll); }
        }
    }

    private static bool IsAtMaximum(Spell spell) => spell.CurLevel >= spell.SpellData.levelMaximum;

    private void OnResourceAdded(object? sender, ResourceManager_Legacy.ResourceAddedEventArgs args)
    {
        var allies = AllyManager.Required;
        bool isFromForest = args.origin == ResourceOrigin.Forest;
        if (args.type == ResourceType.Coin && isFromForest && allies.spellExtendPercByGem > leastExtension) { ExtendSpells(allies.spellExtendPercByGem); }
        if (args.type != ResourceType.Scroll) { return; }

        // Cleared only when scrolls arrive, so LatestSpells keeps its answer while other things
        // are picked up.
        tempOriginalSpells.Clear();
        if (args.resource?.SpawnObjectData?.scrollData is { } scrollData) { GetSpellFromSceneScroll(scrollData, args.origin); }
        else if (args.origin == ResourceOrigin.Chest) { GetSpellFromChest(args.amount, args.origin); }
        else { GetSpellFromVirtualScroll(args.amount, args.origin); }
        // Cut to a whole number, so a value below 1 adds no scroll.
        if (isFromForest) { GetSpellFromVirtualScroll((int)allies.extraForestPickScroll, args.origin); }
        // Comes after the draws, because only spells that these have not raised may be given as
        // extras.
        GetExtraSpells(args.amount, args.origin);
        // Comes last, so that spells raised by this find are extended too.
        if (isFromForest && allies.spellExtendPercByScroll > leastExtension) { ExtendSpells(allies.spellExtendPercByScroll); }
    }

    /// <summary>
    /// The new state is not looked at: each change that the health reports stops all spells.
    /// </summary>
    private void OnLifeStateChanged(DamageTaker_Legacy taker, DamageTaker_Legacy.LifeState newState)
    {
        foreach (var spell in Spells)
        {
            spell.Stop();
        }
    }

    private void OnSaveStarted(object? sender, SaveManager_Legacy.SaveStartedArgs args)
    {
        // The list is rebuilt for each save and holds only spells with a level, in the order of
        // id, level and time left that Initialize reads.
        Manager.savedSpells.Clear();
        foreach (var spell in Spells)
        {
            if (spell.CurLevel > 0) { Manager.savedSpells.Add((spell.Id, spell.CurLevel, spell.Timer.TimeLeft)); }
        }
    }
}
