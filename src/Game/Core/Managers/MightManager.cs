/// <summary>Rates how mighty somebody is, and makes creatures mightier.</summary>
public sealed class MightManager : ManagerSingleton<MightManager>
{
    public float mightPerHp = 0.1f;

    public float mightPerAttackPower = 1;

    /// <summary>Reinforcement of a simple creature at the top level.</summary>
    public float simpleReinforceMaxCoeff = 1.5f;

    public float minibossReinforceCoeff = 2;

    public int simpleReinforceLevelCount = 3;

    public float PlayerMight => throw new NotImplementedException();

    /// <summary>All members of the family that are in the world and grown up.</summary>
    public float PlayerFamilyMight => throw new NotImplementedException();

    public void Construct(PlayerManager playerManager, NpcManager npcManager, PlayerModel playerModel, TalentManager talentManager) => throw new NotImplementedException();

    public float CalculateMight(float maxHealth, float attackPower) => (mightPerHp * maxHealth) + (mightPerAttackPower * attackPower);

    public float CalculateMight(float maxHealth, float attackPower, float reinforceCoeff) => throw new NotImplementedException();

    public float CalculateMight(float maxHealth, float attackPower, int reinforceLevel) => throw new NotImplementedException();

    public float CalculateSimpleNpcMight(NpcArchetype npcArchetype, int reinforceLevel) => throw new NotImplementedException();

    /// <summary>Spreads the extra might over health and attack in proportion to their shares.</summary>
    public (float MaxHealth, float AttackPower) ApplyReinforce(float maxHealth, float attackPower, float reinforceCoeff) => throw new NotImplementedException();

    public (float MaxHealth, float AttackPower) ApplyReinforceForSimple(float maxHealth, float attackPower, int reinforceLevel) => throw new NotImplementedException();

    public float CalculateReinforceCoeff(int reinforceLevel, int reinforceLevelCount, float reinforceCoeffLimit) => throw new NotImplementedException();

    protected override void OnManagerInitialize() { }

    protected override void OnManagerDestroy() { }
}
