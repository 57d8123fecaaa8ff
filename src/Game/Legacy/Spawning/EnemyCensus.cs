/// <summary>How many enemies of the older generation there are, in the world or not. Simple ones come in squads without anybody special.</summary>
public sealed class EnemyCensus
{
    /// <summary>By the number of members that a squad began with.</summary>
    public Dictionary<int, int> SizeToSimpleSquads { get; } = [];

    public Dictionary<FighterArchetype, int> ArchetypeToSimple { get; } = [];

    public Dictionary<FighterArchetype, int> ArchetypeToAll { get; } = [];

    public Dictionary<EnemyScheme, int> SchemeToAll { get; } = [];

    public Dictionary<EnemyRank, int> RankToAll { get; } = [];

    public int SimpleCount { get; private set; }

    public void CountSquad(int size, int change) => Change(SizeToSimpleSquads, size, change);

    /// <param name="scheme">Whose kind is counted.</param>
    /// <param name="isSimple">It belongs to a simple squad.</param>
    /// <param name="change">1 or -1.</param>
    public void Count(EnemyScheme scheme, bool isSimple, int change)
    {
        Change(ArchetypeToAll, scheme.Archetype, change);
        Change(SchemeToAll, scheme, change);
        Change(RankToAll, scheme.rank, change);
        if (!isSimple) { return; }
        Change(ArchetypeToSimple, scheme.Archetype, change);
        SimpleCount += change;
    }

    private static void Change<T>(Dictionary<T, int> counts, T key, int change) where T : notnull => counts[key] = counts.GetValueOrDefault(key) + change;
}
