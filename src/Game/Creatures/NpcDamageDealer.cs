using Shoalkin.Engine.Animation;

/// <summary>A creature's attacks.</summary>
public sealed class NpcDamageDealer : DamageDealer, IInitializable
{
    private NpcManager npcManager = null!;
    private CombatEntityRegistry combatEntityRegistry = null!;
    private Npc npc = null!;

    public required AnimatorTriggerSelector AttackTriggerSelector { get; init; }

    public override DamageDealerModel DamageDealerModel => npc.NpcModel.combat.damageDealer;

    public override DamageTakerModel DamageTakerModel => npc.NpcModel.combat.damageTaker;

    /// <summary>Its kind's own: reinforcement makes a creature tougher, not stronger. Whom the player has outgrown keeps what it was made with.</summary>
    public override float AttackPower =>
        (npc.NpcModel.scheme.IsOutgrown ? DamageDealerModel.attackPower : npc.Archetype.attackPower) * (npc.FamilyMember is null ? 1 : Config.playerFlockAttackPowerMult);

    public override float AttackSpeed => Config.attackSpeed;

    public override Animator Animator => npc.EngineAnimator;

    public override float CritDamageMod => Config.critDamage;

    public override bool IsAttackTimerPaused => npc.NpcModel.combat.stun.IsStunned;

    /// <summary>From how far away it strikes, in metres. Its squad tells it with each attack.</summary>
    public float Reach { get; set; } = float.PositiveInfinity;

    private NpcCombatConfig Config => npcManager.npcCombatConfig;

    public void Construct(NpcManager npcManager, CombatEntityRegistry combatEntityRegistry)
    {
        this.npcManager = npcManager;
        this.combatEntityRegistry = combatEntityRegistry;
    }

    public void Initialize() => npc = SceneObject.Get<Npc>();

    protected override string? GetAttackTrigger() => AttackTriggerSelector.GetPriorityTrigger();

    protected override float NextPause() => base.NextPause() * (1 + (Dice.Float(-Config.attackPauseSpread, Config.attackPauseSpread) / 100));

    protected override float CalculateCritChancePercent(DamageTakerModel target) => Config.critChance;

    protected override bool StillReaches(DamageTakerModel target) =>
        !combatEntityRegistry.DamageTakerToMovementModel.TryGetValue(target, out var movement)
        || (movement.Position - npc.NpcModel.movement.Position).IsShorter(Reach + Config.dodgeDistance);
}
