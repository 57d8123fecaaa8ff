/// <summary>One stage in the life of the older generation's family members.</summary>
public sealed class FamilyMemberScheme_Legacy : FlockScheme
{
    public Id id;

    public bool canAttack = true;

    /// <summary>Enemies fight only those.</summary>
    public bool canBeTarget = true;

    /// <summary>The part of its might that the family's counts.</summary>
    public float mightFactor = 1;

    public float scale = 1;

    /// <summary>What a member of this stage may ask for.</summary>
    public List<Demand> demands = [];

    /// <summary>Experience with which the stage ends.</summary>
    public float stageUpExperience = 1000;

    public enum Id
    {
        ChildStartStage = 0,
        ChildMidStage = 1,
        ChildEndStage = 2,
        Spouse = 3,
    }

    // How likely each sort of demand is, compared with the others.
    public float HuntDemandChance { get; set; } = 0.5f;

    public float EatDemandChance { get; set; } = 0.5f;

    public float DigDemandChance { get; set; } = 0.2f;

    public bool IsAdult => id is Id.ChildEndStage or Id.Spouse;

    public override float MaxHealth => MathUtils.Modify(base.MaxHealth, FamilyManager_Legacy.Required.familyHealthBonusPerc);

    public override float Might => base.Might * mightFactor;

    protected override float OwnAttackPower =>
        MathUtils.Modify(base.OwnAttackPower, id == Id.ChildEndStage ? FamilyManager_Legacy.Required.adultChildrenAttackPowerBonusPerc : 0);

    protected override void OnStart()
    {
        if (!HasArchetype) { Log.Error("Не найден архетип"); }
    }

    /// <param name="id">A sort of food, the archetype of a prey, or "Dig".</param>
    /// <param name="playerMinLevel">The player's level from which it is asked for.</param>
    public sealed record Demand(string id, int playerMinLevel = 0);
}
