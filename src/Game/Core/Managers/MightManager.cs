/// <summary>Rates how mighty somebody is, and makes creatures mightier.</summary>
public sealed class MightManager : ManagerSingleton<MightManager>
{
    public float mightPerHp = 0.1f;

    public float mightPerAttackPower = 1;

    /// <summary>Reinforcement of a simple creature at the top level.</summary>
    public float simpleReinforceMaxCoeff = 1.5f;

    public float minibossReinforceCoeff = 2;

    public int simpleReinforceLevelCount = 3;

    /// <summary>The player can stand up to whoever is no mightier than this percentage of it and its family.</summary>
    public float fairMight = 100;

    /// <summary>No opponent may be mightier than this percentage of the player alone.</summary>
    public float fairOpponentMight = 200;

    private PlayerManager playerManager = null!;
    private NpcManager npcManager = null!;
    private PlayerModel playerModel = null!;
    private TalentManager talentManager = null!;

    /// <summary>What talents and modifiers of the moment add to health and attack does not count.</summary>
    public float PlayerMight => talentManager.CurMightFromTalents
        + CalculateMight(playerManager.combatConfig.maxHealth.BaseValue, playerManager.combatConfig.attackPower.BaseValue);

    /// <summary>All members of the family that are in the world and grown up.</summary>
    public float PlayerFamilyMight
    {
        get
        {
            float might = 0;
            foreach (var (member, npc) in playerModel.family.familyMemberToNpcModel)
            {
                if (!member.IsAdult) { continue; }
                var archetype = npcManager.ArchetypeIdToConfig[npc.ArchetypeId];
                might += CalculateMight(archetype.maxHealth, archetype.attackPower, npc.scheme.reinforceCoeff);
            }
            return might;
        }
    }

    public float PlayerAndFamilyMight => PlayerMight + PlayerFamilyMight;

    public void Construct(PlayerManager playerManager, NpcManager npcManager, PlayerModel playerModel, TalentManager talentManager)
    {
        this.playerManager = playerManager;
        this.npcManager = npcManager;
        this.playerModel = playerModel;
        this.talentManager = talentManager;
    }

    public float CalculateMight(float maxHealth, float attackPower) => (mightPerHp * maxHealth) + (mightPerAttackPower * attackPower);

    public float CalculateMight(float maxHealth, float attackPower, float reinforceCoeff)
    {
        (maxHealth, attackPower) = ApplyReinforce(maxHealth, attackPower, reinforceCoeff);
        return CalculateMight(maxHealth, attackPower);
    }

    public float CalculateMight(float maxHealth, float attackPower, int reinforceLevel) =>
        CalculateMight(maxHealth, attackPower, SimpleReinforceCoeff(reinforceLevel));

    public float CalculateSimpleNpcMight(NpcArchetype npcArchetype, int reinforceLevel) =>
        CalculateMight(npcArchetype.maxHealth, npcArchetype.attackPower, reinforceLevel);

    /// <summary>One of this kind is no danger to a player who fights back.</summary>
    public bool IsFair(NpcArchetype archetype) => CalculateSimpleNpcMight(archetype, 0) <= PlayerAndFamilyMight * fairMight / 100;

    /// <summary>The player can stand up to all of them together, and to each.</summary>
    /// <param name="leniency">How many times as strong they may be.</param>
    public bool IsFair(SquadModel squad, float leniency = 1)
    {
        float might = 0;
        foreach (var member in squad.members)
        {
            float own = MightOf(member.combat.damageTaker, member.combat.damageDealer);
            if (own > MightOf(playerModel.combat.damageTaker, playerModel.combat.damageDealer) * fairOpponentMight / 100 * leniency) { return false; }
            might += own;
        }
        return might <= PlayerAndFamilyMight * fairMight / 100 * leniency;
    }

    /// <summary>As strong as it is at the moment.</summary>
    public float MightOf(DamageTakerModel health, DamageDealerModel teeth) => CalculateMight(health.MaxHealth, teeth.attackPower);

    /// <summary>
    /// Multiplies the might by the coefficient. Health and attack share the gain as they share the might, so each
    /// grows by the same factor.
    /// </summary>
    public (float MaxHealth, float AttackPower) ApplyReinforce(float maxHealth, float attackPower, float reinforceCoeff)
    {
        if (reinforceCoeff == 0) { Log.Error("A creature is reinforced with the coefficient 0."); }
        return (
            Math.Clamp(maxHealth * reinforceCoeff, 1, float.MaxValue),
            Math.Clamp(attackPower * reinforceCoeff, 0.1f, float.MaxValue));
    }

    /// <summary>From 1 at level 0 to the limit at the last level. Without levels it is the limit.</summary>
    public float CalculateReinforceCoeff(int reinforceLevel, int reinforceLevelCount, float reinforceCoeffLimit)
    {
        float progress = reinforceLevelCount == 0 ? 1 : Math.Clamp((float)reinforceLevel / reinforceLevelCount, 0, 1);
        return 1 + ((reinforceCoeffLimit - 1) * progress);
    }

    protected override void OnManagerInitialize() { }

    protected override void OnManagerDestroy() { }

    private float SimpleReinforceCoeff(int reinforceLevel) =>
        CalculateReinforceCoeff(reinforceLevel, simpleReinforceLevelCount, simpleReinforceMaxCoeff);
}
