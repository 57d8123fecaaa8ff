/// <summary>The older generation's talents. They stand below one object for each quality.</summary>
public sealed class TalentManager_Legacy : ManagerSingleton<TalentManager_Legacy>
{
    [Save] public Dictionary<string, int> talentToLevel = [];
    [Save] public DateTime foresterLastUseTime;
    /// <summary>
    /// OnTalentLevelUp copies this number as the mark of a talent's latest level.
    /// </summary>
    [Save] public int lastTalentChooseLevel = 1;
    /// <summary>
    /// Saved twin of TalentToLastLevelUpLevel, keyed by object name. Talents that share a name
    /// would share an entry, and a renamed one starts again from 0.
    /// </summary>
    [Save] public Dictionary<string, int> _talentNameToLastLevelUpLevel = [];

    [Save] public Dictionary<Quality, int> QualityToSkippedCount { get; set; } = [];

    public List<Talent_Legacy> Talents { get; } = [];

    public Dictionary<Talent_Legacy, Quality> TalentToQuality { get; } = [];

    /// <summary>What <see cref="lastTalentChooseLevel"/> was when a talent got its latest level.</summary>
    public Dictionary<Talent_Legacy, int> TalentToLastLevelUpLevel { get; } = [];

    /// <summary>What makes the company of an ally worth more.</summary>
    public CompanionTalent? FindCompanionTalent(AllyScheme scheme) =>
        (CompanionTalent?)Talents.Find(talent => talent is CompanionTalent { requiredCompanion.Scheme: var required } && required == scheme);

    /// <summary>
    /// Gives the first match, or null if no talent names this spell. The pattern admits only
    /// SpellTalent, so the cast holds.
    /// </summary>
    public SpellTalent? FindSpellTalent(SpellData spell) => (SpellTalent?)Talents.Find(talent => talent is SpellTalent { spellId: var id } && id == spell.Id);

    protected override void OnManagerInitialize()
    {
        SceneObject.FindAllInChildren(Talents);
        foreach (var talent in Talents)
        {
            // The direct parent's name must parse as a Quality; any other name throws and ends the
            // initialization.
            TalentToQuality[talent] = Enum.Parse<Quality>(talent.Transform.Parent!.SceneObject.Name);
            // A talent without a saved entry gets 0.
            TalentToLastLevelUpLevel[talent] = _talentNameToLastLevelUpLevel.GetValueOrDefault(talent.Name);
            talent.Load();
        }
        // Subscribed after the loop, so a level-up raised during Load would not overwrite the
        // marks just restored.
        Talent_Legacy.LevelUpOccurred += OnTalentLevelUp;
    }

    /// <summary>
    /// The event is static and would otherwise keep this manager referenced and called.
    /// </summary>
    protected override void OnManagerDestroy() => Talent_Legacy.LevelUpOccurred -= OnTalentLevelUp;

    private void OnTalentLevelUp(object? sender, TalentBase.LevelUpEventArgs args)
    {
        var talent = (Talent_Legacy)sender!;
        // Both dictionaries are written together, so the saved one stays in step: with
        // lastTalentChooseLevel at 7, both hold 7 for this talent.
        TalentToLastLevelUpLevel[talent] = _talentNameToLastLevelUpLevel[talent.Name] = lastTalentChooseLevel;
    }
}
