using Shoalkin.Engine.Animation;

/// <summary>A creature's attacks.</summary>
public sealed class NpcDamageDealer : DamageDealer, IInitializable, ISpawnable
{
    /// <summary>Every so many attacks of a creature, and of a champion, are its kind's own blow.</summary>
    private const int rarity = 3, rarityOfChampion = 2;

    /// <summary>Seconds for which it looks for whom its next quick bite could meet.</summary>
    private const float persistence = 0.8f;

    /// <summary>Seconds between two quick bites, within which the second one begins.</summary>
    private const float quickPause = 0.3f;

    private NpcManager npcManager = null!;
    private CombatEntityRegistry combatEntityRegistry = null!;
    private PlayerModel playerModel = null!;
    private Npc npc = null!;

    /// <summary>Attacks on the player in this life.</summary>
    private int strikes;

    private Blow? next;
    private float secondsForNext;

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

    /// <summary>Its kind's own, if the last attack was one.</summary>
    public Blow? Blow { get; private set; }

    /// <summary>Blows that are still to be expected from this attack.</summary>
    public int BlowsLeft => (next?.Count ?? 0) + (DelayedHitInfo is null ? 0 : 1);

    /// <summary>Whom they are for.</summary>
    public DamageTakerModel? Victim => BlowsLeft == 0 ? null : DelayedHitInfo?.damageTaker ?? npc.NpcModel.combat.combatTarget;

    private NpcCombatConfig Config => npcManager.npcCombatConfig;

    private bool IsChampion => npc.NpcModel.scheme.rank == NpcRank.MiniBoss;

    private DamageTakerModel Player => playerModel.combat.damageTaker;

    public void Construct(NpcManager npcManager, CombatEntityRegistry combatEntityRegistry, PlayerModel playerModel)
    {
        this.npcManager = npcManager;
        this.combatEntityRegistry = combatEntityRegistry;
        this.playerModel = playerModel;
    }

    public void Initialize() => npc = SceneObject.Get<Npc>();

    public void Spawn() => (strikes, next) = (0, null);

    public void Despawn() { }

    /// <summary>Strikes somebody who is so many metres away, now and then in its kind's own way.</summary>
    public void Strike(DamageTakerModel target, float distance)
    {
        Blow = next ?? (target == Player && IsOwnBlowDue() ? npc.Archetype.blow : null);
        (next, secondsForNext) = (Blow?.Next, persistence);
        Reach = distance;
        Attack(target, DamageDealerModel, DamageType.Physical);
    }

    /// <summary>Nothing comes any more of what it was about to do.</summary>
    public void BreakOff()
    {
        next = null;
        CancelDelayedHit();
    }

    protected override void OnFrame()
    {
        if (next is null || IsAttackAnimationPlaying) { return; }
        secondsForNext -= Time.Delta;
        if (secondsForNext <= 0) { next = null; }
    }

    protected override string? GetAttackTrigger() => Blow?.Trigger ?? AttackTriggerSelector.GetPriorityTrigger();

    protected override float CalculateDamage(DamageTakerModel target, ref DamageType damageTypeFlags) => AttackPower * (Blow?.Strength ?? 1);

    protected override float NextPause() => next is not null ? quickPause : base.NextPause() * (1 + (Dice.Float(-Config.attackPauseSpread, Config.attackPauseSpread) / 100));

    protected override float CalculateCritChancePercent(DamageTakerModel target) => Config.critChance;

    protected override bool StillReaches(DamageTakerModel target) =>
        !combatEntityRegistry.DamageTakerToMovementModel.TryGetValue(target, out var movement)
        || (movement.Position - npc.NpcModel.movement.Position).IsShorter(Reach + Config.dodgeDistance);

    private bool IsOwnBlowDue()
    {
        if (npc.Archetype.blow is not { } blow || npc.NpcModel.scheme.IsOutgrown) { return false; }
        return IsChampion ? strikes++ % rarityOfChampion == 0 : playerModel.progress.level >= blow.Level && strikes++ % rarity == 1;
    }
}
