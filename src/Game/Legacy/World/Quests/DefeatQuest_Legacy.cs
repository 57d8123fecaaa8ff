using System.Linq;

/// <summary>To see certain enemies dead, whoever kills them. Nobody has to begin that alone.</summary>
public sealed class DefeatQuest_Legacy : Quest_Legacy
{
    public int familyMembersCountMinimum = 1;

    /// <summary>All kinds that count.</summary>
    public List<FighterArchetypeRef> archetypes = [];

    /// <summary>The only animal that counts, whatever its archetype.</summary>
    public string? scheme;

    /// <summary>The only kind that counts, if there is one.</summary>
    public FighterArchetype? ChosenArchetype { get; set; }

    public override bool CanBeStarted =>
        base.CanBeStarted && FamilyManager_Legacy.Required.FamilyMembersCount >= familyMembersCountMinimum && FindPrey().Any();

    /// <summary>Nothing is counted: one is enough, so its row says <c>iterative = false</c>.</summary>
    protected override int MaxTargetValueAvailable => 0;

    public override Vector3? FindNearest(Vector3 place)
    {
        var there = FindNearest(FindPrey(), place, out var nearest);
        var prey = (nearest as SquadSpawnData)?.combination?.Find(member => Counts(member.scheme)).scheme;
        NearestSprite = UIManager_Legacy.Instance?.GetEnemySprite(prey);
        return there;
    }

    protected override void BeforeStart() => DamageDealer_Legacy.Killed += OnKilled;

    protected override void OnEnd() => DamageDealer_Legacy.Killed -= OnKilled;

    private IEnumerable<SquadSpawnData> FindPrey() =>
        (EnemySpawner_Legacy.Instance?.SpawnDatas ?? []).Where(squad => squad.combination is { } members && members.Exists(member => Counts(member.scheme)));

    private void OnKilled(DamageDealer_Legacy killer, DamageTaker_Legacy target)
    {
        if (target is not NPCDamageTaker_Legacy || target.Find<NPC_Legacy>() is not { EnemyScheme: { } victim }) { return; }
        if (Counts(victim)) { CurProgress++; }
    }

    private bool Counts(EnemyScheme enemy)
    {
        if (scheme is not null) { return enemy.Id == scheme; }
        return ChosenArchetype is null ? archetypes.Exists(entry => entry.Archetype == enemy.Archetype) : ChosenArchetype == enemy.Archetype;
    }

    public sealed record FighterArchetypeRef(string archetypeId)
    {
        public FighterArchetype Archetype => field ??= NPCManager_Legacy.Required.IdToArchetype[archetypeId];
    }
}
