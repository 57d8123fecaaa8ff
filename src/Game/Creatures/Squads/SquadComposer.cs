using System.Linq;

/// <summary>
/// Chooses the members of enemy squads so that a squad is a match for the player and the family: it gets more members, or
/// tougher ones, until it is mighty enough.
/// </summary>
public sealed class SquadComposer(EnemySpawner spawner, NpcManager npcManager, MightManager mightManager, PlayerModel playerModel)
{
    private readonly List<int> reinforceableMembers = [];

    public float PlayerAndFamilyMight => mightManager.PlayerAndFamilyMight;

    /// <summary>The player and all of the family who are grown up.</summary>
    public int PlayerSquadSize => playerModel.family.members.Count + (playerModel.family.HasGrowingChild ? 0 : 1);

    public FloatRange DefineSquadTargetMightRange(NpcArchetype npcArchetype, NpcRank squadRank)
    {
        float shift = spawner.archetypesMightOffset.Find(entry => entry.ArchetypeId == npcArchetype.Id).MightOffset
            + spawner.mightRangesPBIAdd.GetValue(playerModel.progress.level);
        if (squadRank == NpcRank.MiniBoss) { shift += spawner.mightRangesMinibossShift; }
        float might = PlayerAndFamilyMight;
        return new FloatRange(MathUtils.Modify(might, spawner.mightRange.min + shift), MathUtils.Modify(might, spawner.mightRange.max + shift));
    }

    /// <param name="npcArchetype">What all members are.</param>
    /// <param name="squadRank">The leader's rank; the others are simple.</param>
    /// <param name="targetMightRange">The squad grows until it is above the lower end. The upper end only keeps further members away.</param>
    /// <param name="sizeLimit">The most members.</param>
    public List<NpcScheme> CombineSquad(NpcArchetype npcArchetype, NpcRank squadRank, FloatRange targetMightRange, int sizeLimit)
    {
        var composition = new List<NpcScheme> { MakeLeader(npcArchetype, squadRank) };
        Strengthen(composition, targetMightRange, sizeLimit);
        return composition;
    }

    /// <summary>The same for a squad that there is already. Whom it has becomes no weaker.</summary>
    public void Strengthen(List<NpcScheme> composition, FloatRange targetMightRange, int sizeLimit)
    {
        var newMember = new NpcScheme(composition[0].archetypeId, NpcRank.Simple, reinforceLevel: 0, reinforceCoeff: 1);
        while (CalculateMight(composition) < targetMightRange.min)
        {
            bool canGrow = composition.Count < sizeLimit && CalculateMight(composition) + CalculateMight(newMember) < targetMightRange.max;
            bool canReinforce = composition.Exists(CanAddReinforceLevelToNpc);
            if (canGrow && (!canReinforce || Dice.Float(0, 100) <= spawner.mightBySquadSizePriority)) { composition.Add(newMember); }
            else if (canReinforce) { ReinforceRandomNpc(composition); }
            else { break; }
        }
    }

    /// <summary>A few who have grown less than the player, and are no match for it and its family together.</summary>
    public List<NpcScheme> CombineOutgrownSquad(NpcArchetype npcArchetype, int sizeLimit)
    {
        // They are behind by half of the player's way, so that they fall in two or three bites at any level.
        float strength = MathF.Sqrt(npcArchetype.maxHealth.StartValue / npcArchetype.maxHealth) * spawner.outgrownStrength / 100;
        var member = new NpcScheme(npcArchetype.Id, NpcRank.Simple, reinforceLevel: 0, strength);
        int most = Math.Clamp((int)(PlayerAndFamilyMight / 2 / CalculateMight(member)), 1, sizeLimit);
        return [.. Enumerable.Repeat(member, Dice.Int(1, most + 1))];
    }

    public float CalculateMight(List<NpcScheme> squadComposition)
    {
        float might = 0;
        foreach (var scheme in squadComposition)
        {
            might += CalculateMight(scheme);
        }
        return might;
    }

    public float CalculateMight(NpcScheme npcScheme)
    {
        var archetype = npcManager.ArchetypeIdToConfig[npcScheme.archetypeId];
        return mightManager.CalculateMight(archetype.maxHealth, archetype.attackPower, npcScheme.reinforceCoeff);
    }

    private NpcScheme MakeLeader(NpcArchetype npcArchetype, NpcRank squadRank) => squadRank == NpcRank.MiniBoss
        ? new NpcScheme(npcArchetype.Id, NpcRank.MiniBoss, 0, mightManager.minibossReinforceCoeff)
        : MakeScheme(npcArchetype.Id, reinforceLevel: 0);

    private NpcScheme MakeScheme(string archetypeId, int reinforceLevel) => new(
        archetypeId,
        NpcRank.Simple,
        reinforceLevel,
        mightManager.CalculateReinforceCoeff(reinforceLevel, mightManager.simpleReinforceLevelCount, mightManager.simpleReinforceMaxCoeff));

    private bool CanAddReinforceLevelToNpc(NpcScheme npcScheme) =>
        npcScheme.rank == NpcRank.Simple && npcScheme.reinforceLevel < mightManager.simpleReinforceLevelCount;

    private void ReinforceRandomNpc(List<NpcScheme> squadComposition)
    {
        reinforceableMembers.Clear();
        for (int i = 0; i < squadComposition.Count; i++)
        {
            if (CanAddReinforceLevelToNpc(squadComposition[i])) { reinforceableMembers.Add(i); }
        }
        int chosen = reinforceableMembers.Random();
        squadComposition[chosen] = MakeScheme(squadComposition[chosen].archetypeId, squadComposition[chosen].reinforceLevel + 1);
    }
}
