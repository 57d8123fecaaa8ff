/*
 * Holds what sets a creature's health apart from that of other persons: how fast it heals, how
 * much of a blow it feels and how it dies. It keeps no health itself but reads the models through
 * its Npc, whose set-up calls Initialize once; nearly everything here needs that call and
 * Construct first.
 */
using Shoalkin.Engine.Animation;

/// <summary>A creature's health.</summary>
public sealed class NpcDamageTaker : PersonDamageTaker, IInitializable
{
    public string[] takeDamageTriggers = ["TakeDamage"];
    public string[] dieTriggers = ["Die"];
    public string[] respawnTriggers = ["Respawn"];

    private NpcCombatConfig npcCombatConfig = null!;
    private Npc npc = null!;

    /// <summary>
    /// Looked up anew at each call, since a pooled creature gets another model when it spawns
    /// again.
    /// </summary>
    public override DamageTakerModel DamageTakerModel => npc.NpcModel.combat.damageTaker;

    public override IncapacitationModel IncapacitationModel => npc.NpcModel.combat.incapacitation;

    public override Animator Animator => npc.EngineAnimator;

    public override bool HasDieAnimation => true;

    /// <summary>From the first blow on: nobody recovers from part of it before its squad has taken up the fight.</summary>
    public override bool IsInCombat => npc.SquadModel.IsInCombat || npc.SquadModel.hasDetectedCombatTarget;

    public override float HealthRegenPerc => IsOfFamily ? npcCombatConfig.playerFlockHealthRegen : npcCombatConfig.healthRegen;

    public override float CombatHealthRegenPerc => IsOfFamily ? npcCombatConfig.playerFlockCombatHealthRegen : 0;

    private bool IsOfFamily => npc.FamilyMember is not null;

    /// <summary>
    /// Divides incoming damage. At a rivalToughness of 2, a blow of 10 costs an ordinary wild
    /// creature 5 but a miniboss 10; at 0.5 both lose 20.
    /// </summary>
    private float Toughness =>
        IsOfFamily || npc.NpcModel.scheme.IsOutgrown ? 1
        : npc.NpcModel.scheme.rank == NpcRank.MiniBoss ? MathF.Min(npcCombatConfig.rivalToughness, 1)
        : npcCombatConfig.rivalToughness;

    public void Construct(NpcCombatConfig npcCombatConfig) => this.npcCombatConfig = npcCombatConfig;

    public void Initialize() => npc = SceneObject.Get<Npc>();

    /// <summary>
    /// The death is announced last, after the base class has done its part.
    /// </summary>
    public override void Die()
    {
        npc.NavAgent.Lie();
        base.Die();
        NpcModel.NotifyDied(npc.NpcModel, npc.SquadModel);
    }

    /// <summary>Between two pieces of the mesh a creature cannot defend itself, so nothing hurts it there.</summary>
    protected override void ApplyDamageAbsorption(ref DamageInfo damageInfo)
    {
        base.ApplyDamageAbsorption(ref damageInfo);
        // Works on what the base class has left of the damage, so that call comes first.
        damageInfo.damage = npc.NavAgent.IsTraversingNavLink ? 0 : damageInfo.damage / Toughness;
    }

    protected override string? GetTakeDamageTrigger() => takeDamageTriggers.Random();

    protected override string? GetDieTrigger() => dieTriggers.Random();

    protected override string? GetRespawnTrigger() => respawnTriggers.Random();
}
