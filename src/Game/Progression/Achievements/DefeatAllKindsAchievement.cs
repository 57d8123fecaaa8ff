/// <summary>Kinds of enemies that the player or its family has defeated, of certain sorts.</summary>
public sealed class DefeatAllKindsAchievement : Achievement
{
    public List<FighterArchetypeRef> archetypes = [];

    /// <summary>
    /// Filled once at the start. As a set it holds a scheme once, even if the archetype is listed
    /// twice.
    /// </summary>
    private readonly HashSet<EnemyScheme> schemesToDefeat = [];

    /// <summary>
    /// The manager's own set, not a copy: what OnKilled adds here is written out with the next
    /// save.
    /// </summary>
    private static HashSet<EnemyScheme> DefeatedEnemySchemes => AchievementManager.Required.DefeatedEnemySchemes;

    protected override void OnInitializeAchievement()
    {
        foreach (var scheme in EnemyManager_Legacy.Required.IdToScheme.Values)
        {
            if (archetypes.Exists(archetype => archetype.Archetype?.Id == scheme.archetypeId)) { schemesToDefeat.Add(scheme); }
        }
        int defeated = 0;
        foreach (var scheme in schemesToDefeat)
        {
            if (DefeatedEnemySchemes.Contains(scheme)) { defeated++; }
        }
        CurProgress = defeated;
        // The target may exceed the kinds there are: with 7 kinds and a target of 10, defeating
        // all 7 completes it. An empty set completes nothing.
        if (defeated > 0 && defeated == schemesToDefeat.Count) { Complete(); }
        DamageDealer_Legacy.Killed += OnKilled;
    }

    protected override void OnDestroyAchievement() => DamageDealer_Legacy.Killed -= OnKilled;

    private void OnKilled(DamageDealer_Legacy killer, DamageTaker_Legacy target)
    {
        if (killer is not (PlayerDamageDealer_Legacy or FamilyMemberDamageDealer)) { return; }
        if (target is not NPCDamageTaker_Legacy { Npc.EnemyScheme: { } scheme } || !schemesToDefeat.Contains(scheme)) { return; }
        // Add returns false for a kind already defeated, so ten kills of one kind count as one.
        if (DefeatedEnemySchemes.Add(scheme)) { CurProgress++; }
    }

    public sealed class FighterArchetypeRef(string archetypeId)
    {
        /// <summary>
        /// Looked up at first use and then kept; an id that is not found is looked up again next
        /// time.
        /// </summary>
        public FighterArchetype? Archetype => field ??= NPCManager_Legacy.Required.IdToArchetype.GetValueOrDefault(archetypeId);
    }
}
