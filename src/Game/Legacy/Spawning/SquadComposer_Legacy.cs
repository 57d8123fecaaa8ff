/*
 * Puts together lists of enemy schemes with their reinforcement, weighed against what the census
 * says is there already. Initialize has to run first, as it collects the archetypes and sizes that
 * the rest draws from. Combine refreshes the priorities, fills the smallest free size, strengthens
 * the squad step by step up to the least might and then weakens it down to the greatest. The other
 * entry points either wrap Combine or build on its priorities and size limits. The squad in the
 * making and its flags are kept in fields, so one call has to end before the next begins.
 */
using System.Linq;

/// <summary>
/// Chooses the members of enemy squads so that their might lies within a range. A squad that is too weak gets more members,
/// or stronger ones; one that is too strong loses some. Sizes and archetypes of which there are too many already have to wait.
/// </summary>
public sealed class SquadComposer_Legacy(EnemySpawner_Legacy spawner, EnemyCensus census)
{
    /// <summary>Reinforcement of those who have yet to grow up.</summary>
    private const int young = -2;

    /// <summary>
    /// The configured priorities; an archetype without an entry counts as 0.
    /// </summary>
    private readonly Dictionary<FighterArchetype, FloatPBI> archetypeToPriority = [];
    /// <summary>
    /// What is left of the priority once existing creatures and the members just chosen are paid
    /// for. It may fall below zero; IsBlocked decides how far.
    /// </summary>
    private readonly Dictionary<FighterArchetype, float> archetypeToCurPriority = [];

    /// <summary>Those whose creatures are nobody special.</summary>
    private readonly List<FighterArchetype> simpleArchetypes = [];

    private readonly List<EnemyScheme> candidates = [];
    /// <summary>
    /// Scratch list of positions in the squad, refilled by each step that uses it. Reinforce moves
    /// members, so the positions hold for one change.
    /// </summary>
    private readonly List<int> indices = [];

    /// <summary>By size, from one member on.</summary>
    private bool[] isSizeBlocked = [];

    /// <summary>
    /// Replaced by a new list in Combine, not cleared, because the caller keeps the one it was
    /// given.
    /// </summary>
    private List<(EnemyScheme scheme, int reinforce)> squad = [];
    /// <summary>
    /// The size aimed at. It includes the miniboss, who is not in the list, but not a boss.
    /// </summary>
    private int size;
    private bool isBossSquad;
    private bool isMinibossSquad;
    private bool hasOneScheme;

    /// <summary>What one more creature of an archetype costs it.</summary>
    private float priorityPerCreature;

    // The largest that the player has come far enough for.
    public int LastSquadSizeLimit { get; private set; }

    /// <summary>
    /// Set by queries for simple enemies and minibosses alike; those for bosses and convoys leave
    /// it alone.
    /// </summary>
    public int LastReinforceLimit { get; private set; }

    private static int PlayerLevel => PlayerManager_Legacy.Required.level;

    private static int AdultChildren => FamilyManager_Legacy.Required.AdultChildCount;

    /// <summary>To be called when all schemes are known.</summary>
    public void Initialize()
    {
        foreach (var entry in spawner.archetypePriorities)
        {
            if (NPCManager_Legacy.Required.IdToArchetype.TryGetValue(entry.archetypeId, out var archetype)) { archetypeToPriority[archetype] = entry.priority; }
            else { Log.Error($"Архетип {entry.archetypeId} не найден"); }
        }
        foreach (var scheme in EnemyManager_Legacy.Required.Schemes)
        {
            // One simple scheme is enough to let an archetype in, so SelectScheme finds at least
            // one for it.
            if (scheme.rank == EnemyRank.Simple && !simpleArchetypes.Contains(scheme.Archetype)) { simpleArchetypes.Add(scheme.Archetype); }
        }
        // The index is the size itself, hence one more entry; index 0 stays unused.
        isSizeBlocked = new bool[spawner.squadSizeInfos.Count + 1];
    }

    /// <summary>A squad whose might lies within a range, as far as that can be had.</summary>
    public List<(EnemyScheme scheme, int reinforce)> Combine(float minMight, float maxMight, bool forBoss, bool forMiniboss)
    {
        squad = [];
        (isBossSquad, isMinibossSquad) = (forBoss, forMiniboss);
        if (!forBoss && simpleArchetypes.Count == 0) { return squad; }
        // Has to follow the flags, which decide how sizes are blocked, and precede the search for
        // a free size.
        UpdatePriorities();
        // If every size is blocked, one member still comes. For a miniboss, 1 means no escort yet;
        // for a boss it means one convoy member.
        size = forBoss || forMiniboss ? 1 : Math.Max(FindFreeSize(0), 1);
        hasOneScheme = Chance(spawner.sameSchemeChance);
        Fill();

        // Simple squads that were made stronger may have to stay so.
        bool canBeWeakened = true;
        // Matters if the loop below had to strengthen the squad. One that was strong enough from
        // the start may be weakened all the same.
        bool staysStrong = !forBoss && !forMiniboss && Chance(spawner.oneSideStrengthening.GetValue(PlayerLevel));
        float growthChance = forBoss ? spawner.bossMightBySquadSizePriority : spawner.mightBySquadSizePriority;
        while (spawner.GetMight(squad) < minMight)
        {
            // Nothing is left to strengthen, so the squad is returned although it is too weak.
            if (!Strengthen(growthChance)) { return squad; }
            canBeWeakened = !staysStrong;
        }
        canBeWeakened = canBeWeakened && (!forBoss || spawner.bossSquadCanBeWeakened);
        // Looks at the upper limit alone, so a step may take the squad below the lower one.
        while (canBeWeakened && spawner.GetMight(squad) > maxMight && Weaken(growthChance)) { }
        return squad;
    }

    /// <summary>A few of a kind that the player has outgrown, of which there are fewest: as old as they can be without being a match for it.</summary>
    public List<(EnemyScheme scheme, int reinforce)> CombineOutgrown()
    {
        (isBossSquad, isMinibossSquad) = (false, false);
        UpdatePriorities();
        // Schemes that the census does not know count as 0 and therefore come first. Being prey at
        // the youngest age gives the search for an age a valid start.
        var scheme = EnemyManager_Legacy.Required.Schemes.Min(
            scheme => census.SchemeToAll.GetValueOrDefault(scheme), static scheme => scheme.rank == EnemyRank.Simple && IsUnlocked(scheme) && scheme.IsPrey(young));
        if (scheme is null) { return []; }
        int age = young;
        // Stops at 0 at the latest. A kind that is prey at -1 but not at 0 comes at -1.
        while (age < 0 && scheme.IsPrey(age + 1)) { age++; }
        return [.. Enumerable.Repeat((scheme, age), Math.Max(FindFreeSize(0), 1))];
    }

    /// <summary>A miniboss of the kind of which there are fewest, with its escort.</summary>
    public List<(EnemyScheme scheme, int reinforce)> CombineMiniboss()
    {
        var (low, high) = spawner.CurMinibossMightRange;
        // Needs at least one unlocked miniboss scheme.
        var scheme = EnemyManager_Legacy.Required.Schemes.Min(
            scheme => census.SchemeToAll.GetValueOrDefault(scheme), static scheme => scheme.rank == EnemyRank.MiniBoss && IsUnlocked(scheme))!;
        int limit = GetReinforceLimit(EnemyRank.MiniBoss);
        int reinforce = 0;
        while (reinforce < limit && EnemySpawner_Legacy.GetMight(scheme.Archetype, reinforce) < low) { reinforce++; }
        // The last step may have jumped over the range. With 10 to 12 wanted and mights of 8 and
        // 13, it goes back to 8, and the escort has to make up for the rest.
        if (reinforce > 0 && EnemySpawner_Legacy.GetMight(scheme.Archetype, reinforce) > high) { reinforce--; }
        if (reinforce > 0 && spawner.minibossReinforceDecreaseChance.GetValue(PlayerLevel) > Dice.Int(0, 100)) { reinforce--; }
        return CombineLed(scheme, reinforce, low, high);
    }

    /// <summary>
    /// Those from whom an ally has to be saved. With enough of all others in the forest there would come nobody but hares, and
    /// against these nobody calls for help.
    /// </summary>
    public List<(EnemyScheme scheme, int reinforce)> CombineAttackers(float minMight, float maxMight)
    {
        // Also sets LastSquadSizeLimit, on which the loop below relies.
        var attackers = Combine(minMight, maxMight, forBoss: false, forMiniboss: false);
        if (attackers.Exists(static one => !one.scheme.IsPrey(one.reinforce))) { return attackers; }
        int limit = GetReinforceLimit(EnemyRank.Simple);
        // Whoever is no prey at the limit stops being prey somewhere up to it, so the search for
        // the reinforcement ends there.
        var rivals = EnemyManager_Legacy.Required.Schemes.FindAll(scheme => scheme.rank == EnemyRank.Simple && IsUnlocked(scheme) && !scheme.IsPrey(limit));
        if (rivals.Random() is not { } rival) { return attackers; }
        int reinforce = 0;
        while (rival.IsPrey(reinforce)) { reinforce++; }
        attackers = [(rival, reinforce)];
        while (attackers.Count < LastSquadSizeLimit && spawner.GetMight(attackers) < minMight) { attackers.Add(attackers[0]); }
        return attackers;
    }

    /// <summary>A boss or a miniboss comes first, and gets an escort for the might that is left.</summary>
    public List<(EnemyScheme scheme, int reinforce)> CombineLed(EnemyScheme leader, int reinforce, float minMight, float maxMight)
    {
        float own = EnemySpawner_Legacy.GetMight(leader.Archetype, reinforce);
        List<(EnemyScheme, int)> all = [(leader, reinforce)];
        // The leader's might comes off both ends: with 10 to 15 wanted and a leader worth 8, the
        // escort is to be worth 2 to 7. A leader who reaches the maximum goes alone.
        if (maxMight > own) { all.AddRange(Combine(Math.Max(minMight - own, 0), maxMight - own, leader.rank == EnemyRank.Boss, leader.rank == EnemyRank.MiniBoss)); }
        return all;
    }

    /// <summary>How often a member may be reinforced by now.</summary>
    public int GetReinforceLimit(EnemyRank rank)
    {
        int limit = 0;
        if (rank is EnemyRank.Boss or EnemyRank.Convoy)
        {
            int boss = EnemyManager_Legacy.Required.curBossNumber;
            // No entry that fits gives -1 and so a limit of 0; a last fit at index 1 gives 2.
            limit = 1 + spawner.bossReinforceInfos.FindLastIndex(info => boss >= info.minBossNumber && AdultChildren >= info.minAdultChildCount);
            return rank == EnemyRank.Boss ? limit : Math.Clamp(limit + spawner.convoyReinforceDiff, 0, NPCManager_Legacy.Required.ReinforceMax);
        }
        var infos = rank == EnemyRank.MiniBoss ? spawner.minibossReinforceInfos : spawner.reinforceInfos;
        for (int i = 0; i < infos.Count; i++)
        {
            // Runs on to the end, so the last entry that fits counts even if one before it does
            // not.
            if (PlayerLevel >= infos[i].minPlayerLevel && AdultChildren >= infos[i].minAdultChildCount) { LastReinforceLimit = limit = i + 1; }
        }
        return limit;
    }

    /// <summary>The player has come far enough for such a creature.</summary>
    public static bool IsUnlocked(EnemyScheme scheme) => PlayerLevel >= scheme.playerLevelMin;

    private static bool Chance(float percent) => Dice.Float(0, 100) < percent;

    private void UpdatePriorities()
    {
        int level = spawner.FixedPBILevel;
        float sum = 0;
        foreach (var priority in archetypeToPriority.Values)
        {
            sum += priority.GetValue(level);
        }
        // The one to come is counted in, which also rules out a division by zero. Priorities of 60
        // and 40 with 9 creatures cost 10 apiece; seven of the first archetype leave it 60 - 70 =
        // -10.
        priorityPerCreature = sum / (census.SimpleCount + 1);
        foreach (var archetype in simpleArchetypes)
        {
            archetypeToCurPriority[archetype] = GetPriority(archetype) - (priorityPerCreature * census.ArchetypeToSimple.GetValueOrDefault(archetype));
        }
        // Boss squads grow by the convoy limit instead, so the blocked sizes and
        // LastSquadSizeLimit stay as they were.
        if (!isBossSquad) { BlockSizes(level); }
    }

    private void BlockSizes(int level)
    {
        float sum = 0;
        for (int i = 1; i < isSizeBlocked.Length; i++)
        {
            if (IsUnlocked(i)) { sum += spawner.squadSizeInfos[i - 1].priority.GetValue(level); }
        }
        int largest = FindLargestSize(level);
        for (int i = 1; i < isSizeBlocked.Length; i++)
        {
            isSizeBlocked[i] = !IsUnlocked(i);
            // An escort may have whatever size is unlocked, however many squads of that size there
            // are.
            if (isMinibossSquad || isSizeBlocked[i]) { continue; }
            float priority = spawner.squadSizeInfos[i - 1].priority.GetValue(level);
            // Works as for archetypes. A priority of 50 out of 100 with nine squads, six of them
            // of this size, leaves 50 - 10 * 6 = -10; an overweight of 20 percent adds 10, and at
            // 0 the size is blocked.
            float left = priority - (sum / (spawner.SimpleEnemySquadsCount + 1) * census.SizeToSimpleSquads.GetValueOrDefault(i));
            isSizeBlocked[i] = i > largest || left + (priority * spawner.squadSizePriorityOverweightMax / 100) <= 0;
            // Counts sizes that are blocked just for being too frequent, since those may become
            // free again.
            if (i <= largest) { LastSquadSizeLimit = i; }
        }
    }

    private bool IsUnlocked(int squadSize)
    {
        var info = spawner.squadSizeInfos[squadSize - 1];
        return PlayerLevel >= info.playerMinLevel && AdultChildren >= info.minAdultChildCount;
    }

    /// <summary>With larger squads there could not be as many as there may be.</summary>
    private int FindLargestSize(int level)
    {
        int sizes = spawner.squadSizeInfos.Count;
        if (!spawner.maximizeSquadCount) { return sizes; }
        int squads = spawner.squadCountMax.GetValue(level);
        int share = squads > 0 ? spawner.eNPCCountMax.GetValue(level) / squads : 0;
        // Room for 30 creatures in 10 squads gives 3 each; with addSquadSize 1 the largest size is
        // 4, if there are that many sizes.
        return Math.Clamp(spawner.addSquadSize + Math.Max(share, 1), 1, Math.Max(sizes, 1));
    }

    /// <summary>The smallest beyond another one; 0 if there is none.</summary>
    private int FindFreeSize(int above)
    {
        for (int i = above + 1; i < isSizeBlocked.Length; i++)
        {
            if (!isSizeBlocked[i]) { return i; }
        }
        return 0;
    }

    /// <summary>
    /// Simple squads skip blocked sizes, so they may gain several members at once: with 2 and 4
    /// free, 2 is followed by 4. A result of 0 means that the squad cannot grow.
    /// </summary>
    private int FindNextSize() => !isBossSquad ? FindFreeSize(size) : size < spawner.MaxConvoyCount ? size + 1 : 0;

    private void Fill()
    {
        // The miniboss itself is one of them.
        int count = isMinibossSquad ? size - 1 : size;
        while (squad.Count < count)
        {
            if (!isBossSquad) { AddSimple(); }
            else if (EnemyManager_Legacy.Required.Schemes.Find(static scheme => scheme.rank == EnemyRank.Convoy) is { } scheme) { squad.Add((scheme, 0)); }
            else { return; }
        }
    }

    private void AddSimple()
    {
        // The draw is weighted by the configured priority, not by what is left of it; what is left
        // merely decides who takes part.
        var archetype = simpleArchetypes.Random(one => IsBlocked(one) ? 0 : GetPriority(one))!;
        // With everyone blocked the limits give way, so that the squad still gets its member.
        if (IsBlocked(archetype)) { archetype = simpleArchetypes.Random()!; }
        // Without a member of that archetype Find yields an empty tuple, whose scheme is null, and
        // a scheme is selected afresh.
        var twin = hasOneScheme ? squad.Find(member => member.scheme.Archetype == archetype).scheme : null;
        // Charged at once, so that the next draw for the same squad already sees it.
        archetypeToCurPriority[archetype] -= priorityPerCreature;
        squad.Add((twin ?? SelectScheme(archetype), 0));
    }

    private float GetPriority(FighterArchetype archetype) => archetypeToPriority.GetValueOrDefault(archetype)?.GetValue(spawner.FixedPBILevel) ?? 0;

    /// <summary>
    /// The overweight is a tolerance below zero: a priority of 40 with 25 percent stays open until
    /// what is left falls to -10. Takes simple archetypes only, and after UpdatePriorities, as
    /// others have no entry.
    /// </summary>
    private bool IsBlocked(FighterArchetype archetype) =>
        (GetPriority(archetype) * spawner.archetypePriorityOverweightMax / 100) + archetypeToCurPriority[archetype] <= 0;

    private EnemyScheme SelectScheme(FighterArchetype archetype)
    {
        candidates.Clear();
        EnemyScheme? first = null;
        foreach (var scheme in EnemyManager_Legacy.Required.ArchetypeToSchemes[archetype])
        {
            if (scheme.rank != EnemyRank.Simple) { continue; }
            if (IsUnlocked(scheme)) { candidates.Add(scheme); }
            // The fallback for an archetype of which nothing is unlocked: the scheme with the
            // lowest required level.
            if (first is null || scheme.playerLevelMin < first.playerLevelMin) { first = scheme; }
        }
        return candidates.Random() ?? first!;
    }

    /// <summary>
    /// Takes one step and returns false when none is possible, which ends the loop in Combine.
    /// Stronger archetypes are a last resort, once the squad can neither grow nor be reinforced.
    /// </summary>
    private bool Strengthen(float growthChance)
    {
        int nextSize = FindNextSize();
        FindReinforceable();
        if (nextSize > 0 && (Chance(growthChance) || indices.Count == 0))
        {
            size = nextSize;
            Fill();
        }
        else if (indices.Count > 0) { Reinforce(indices.Random(), 1); }
        else { return ReplaceByStronger(); }
        return true;
    }

    /// <summary>Those who were reinforced least.</summary>
    private void FindReinforceable()
    {
        indices.Clear();
        int least = int.MaxValue;
        for (int i = 0; i < squad.Count; i++)
        {
            var (scheme, reinforce) = squad[i];
            // Keeps the reinforcement even: with 1, 0 and 0 the last two are eligible. Whoever has
            // reached the limit of their rank is passed over and does not lower the bar.
            if (!IsCommon(scheme) || reinforce >= GetReinforceLimit(scheme.rank) || reinforce > least) { continue; }
            if (reinforce < least) { indices.Clear(); }
            least = reinforce;
            indices.Add(i);
        }
    }

    /// <summary>Whoever has changed stands last.</summary>
    private void Reinforce(int index, int change)
    {
        var (scheme, reinforce) = squad[index];
        squad.RemoveAt(index);
        squad.Add((scheme, reinforce + change));
    }

    private bool ReplaceByStronger()
    {
        // A convoy has no simple archetypes to trade, and its members have no priorities to
        // settle.
        if (!spawner.archetypeStrengthening || isBossSquad) { return false; }
        for (int i = 0; i < squad.Count; i++)
        {
            var old = squad[i].scheme.Archetype;
            float might = EnemySpawner_Legacy.GetMight(old, 0);
            foreach (var archetype in simpleArchetypes)
            {
                if (IsBlocked(archetype) || EnemySpawner_Legacy.GetMight(archetype, 0) <= might) { continue; }
                // The old archetype gets its cost back and the new one pays. The newcomer starts
                // without reinforcement, so later steps can reinforce it.
                archetypeToCurPriority[old] += priorityPerCreature;
                archetypeToCurPriority[archetype] -= priorityPerCreature;
                squad[i] = (SelectScheme(archetype), 0);
                return true;
            }
        }
        return false;
    }

    private bool Weaken(float growthChance)
    {
        indices.Clear();
        for (int i = 0; i < squad.Count; i++)
        {
            if (IsCommon(squad[i].scheme) && squad[i].reinforce > 0) { indices.Add(i); }
        }
        // A simple squad keeps its last member, whereas an escort may vanish, as its leader is not
        // in this list.
        bool canShrink = squad.Count > (isBossSquad || isMinibossSquad ? 0 : 1);
        // The weakest goes, with the chance opposite to growth, or for certain when nobody has a
        // reinforcement to lose.
        if (canShrink && (Chance(100 - growthChance) || indices.Count == 0)) { squad.Remove(squad.Min(static member => EnemySpawner_Legacy.GetMight(member.scheme.Archetype, member.reinforce))); }
        else if (indices.Count > 0) { Reinforce(indices.Random(), -1); }
        else { return false; }
        return true;
    }

    private static bool IsCommon(EnemyScheme scheme) => scheme.rank is EnemyRank.Simple or EnemyRank.Convoy;
}
