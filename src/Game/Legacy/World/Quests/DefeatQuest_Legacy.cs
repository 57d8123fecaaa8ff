/// <summary>To see certain enemies dead, whoever kills them. Nobody has to begin that alone.</summary>
public sealed class DefeatQuest_Legacy : HuntQuest_Legacy
{
    public int familyMembersCountMinimum = 1;

    /// <summary>Every enemy counts, though the way leads only to those that are named.</summary>
    public bool countsAnybody;

    /// <summary>All kinds of fighters that count, where no animals are named.</summary>
    public List<FighterArchetypeRef> archetypes = [];

    /// <summary>The only one of them that counts, if there is one.</summary>
    public FighterArchetype? ChosenArchetype { get; set; }

    public override bool CanBeStarted => base.CanBeStarted && FamilyManager_Legacy.Required.FamilyMembersCount >= familyMembersCountMinimum;

    /// <summary>Nothing is counted: one is enough, so its row says <c>iterative = false</c>.</summary>
    protected override int MaxTargetValueAvailable => 0;

    protected override bool IsWanted(EnemyScheme enemy)
    {
        if (SchemeIds.Count > 0) { return base.IsWanted(enemy); }
        return ChosenArchetype is null ? archetypes.Exists(entry => entry.Archetype == enemy.Archetype) : ChosenArchetype == enemy.Archetype;
    }

    protected override void BeforeStart() => DamageDealer_Legacy.Killed += OnKilled;

    protected override void OnEnd() => DamageDealer_Legacy.Killed -= OnKilled;

    private void OnKilled(DamageDealer_Legacy killer, DamageTaker_Legacy target)
    {
        if (countsAnybody ? target.Find<NPC_Legacy>() is { EnemyScheme: not null } : IsWanted(target)) { CurProgress++; }
    }

    public sealed record FighterArchetypeRef(string archetypeId)
    {
        public FighterArchetype Archetype => field ??= NPCManager_Legacy.Required.IdToArchetype[archetypeId];
    }
}
