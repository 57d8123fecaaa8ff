using Shoalkin.Engine.Animation;

/// <summary>A creature's attacks: how hard they are, how far they reach, and whose turn it is. <see cref="BlowOrder"/> says which comes next.</summary>
public sealed class NpcDamageDealer : DamageDealer, IInitializable, ISpawnable
{
    /// <summary>Metres to the player within which nobody shoots at it: two strokes of the fins get there, too.</summary>
    private const float nearestRush = 4.5f;

    /// <summary>Part of its lane beyond which nobody is shot at: one stroke would save it.</summary>
    private const float farthestRush = 0.65f;

    /// <summary>Metres by which the player may be higher or lower and still be shot at: the lane is level.</summary>
    private const float steepestRush = 1;

    /// <summary>Half the width of a lane: a part of the room that the body takes, and metres on top.</summary>
    private const float slimness = 0.5f, roomBesideLane = 0.8f;

    /// <summary>Part of the range that a bite reaches at least: two that press against each other drift apart before it lands.</summary>
    private const float closeness = 0.6f;

    /// <summary>Seconds from the beginning of a blow until the one that follows it may begin.</summary>
    private const float quickPause = 0.3f;

    /// <summary>Seconds that the player has for a bite after it has dodged a blow, however many it fights.</summary>
    private const float breather = 1;

    /// <summary>Part of the usual pause between attacks for kinds that dart off after each.</summary>
    private const float haste = 0.6f;

    /// <summary>Who was the last to strike at the player.</summary>
    private static NpcDamageDealer? attacker;

    private NpcManager npcManager = null!;
    private CombatEntityRegistry combatEntityRegistry = null!;
    private PlayerModel playerModel = null!;
    private PlayerMovementConfig playerMovementConfig = null!;
    private Npc npc = null!;
    private BlowOrder order = null!;

    /// <summary>The last attack went round with the tail.</summary>
    private bool isSlap;

    public required AnimatorTriggerSelector AttackTriggerSelector { get; init; }

    /// <summary>Of the attack that also meets whoever is beside its mouth.</summary>
    public required string SlapTrigger { get; init; }

    public override DamageDealerModel DamageDealerModel => npc.NpcModel.combat.damageDealer;

    public override DamageTakerModel DamageTakerModel => npc.NpcModel.combat.damageTaker;

    /// <summary>Its kind's own: reinforcement makes a creature tougher, and only champions stronger. Whom the player has outgrown keeps what it was made with.</summary>
    public override float AttackPower =>
        (npc.NpcModel.scheme.IsOutgrown ? DamageDealerModel.attackPower : npc.Archetype.attackPower)
        * (npc.FamilyMember is null ? 1 : Config.playerFlockAttackPowerMult)
        * (IsChampion ? ChampionStrength : 1);

    public override float AttackSpeed => Config.attackSpeed;

    public override Animator Animator => npc.EngineAnimator;

    public override float CritDamageMod => Config.critDamage;

    public override bool IsAttackTimerPaused => npc.NpcModel.combat.stun.IsStunned;

    /// <summary>Who is farther away when the blow lands is missed, in metres.</summary>
    public float Reach { get; set; } = float.PositiveInfinity;

    /// <summary>Its kind's own, if the last attack was one.</summary>
    public Blow? Blow { get; private set; }

    /// <summary>Along which it shoots or strikes, if the last attack was such a one.</summary>
    public Lane? Lane { get; private set; }

    /// <summary>The part of the time until its blow that is over, 0..1.</summary>
    public float Warning
    {
        get
        {
            if (DelayedHitInfo is null) { return 0; }
            var next = Animator.NextState;
            return Math.Clamp((next.State is null ? Animator.CurrentState : next).NormalizedTime * 100 / Config.hitRegistrationAnimPerc, 0, 1);
        }
    }

    /// <summary>At which it draws back and strikes, compared with how quickly it can.</summary>
    public float Haste => DelayedHitInfo?.damageTaker == Player ? Grow(Config.hasteAtFirst, Config.fullHasteLevel) : 1;

    /// <summary>Blows that are still to be expected from this attack.</summary>
    public int BlowsLeft => (order.FollowUp?.Count ?? 0) + (DelayedHitInfo is null ? 0 : 1);

    /// <summary>The next of several quick blows comes, whether somebody is still there or not.</summary>
    public bool IsBitingOn => order.FollowUp is not null;

    /// <summary>Whom they are for.</summary>
    public DamageTakerModel? Victim => BlowsLeft == 0 ? null : DelayedHitInfo?.damageTaker ?? npc.NpcModel.combat.combatTarget;

    private NpcCombatConfig Config => npcManager.npcCombatConfig;

    private bool IsChampion => npc.NpcModel.scheme.rank == NpcRank.MiniBoss;

    /// <summary>Whoever does not come for beginners does not spare them either: they have come to it.</summary>
    private bool IsMerciless => IsChampion || npc.Archetype.huntsFromLevel > 1;

    private float ChampionStrength =>
        npc.Archetype.championAttackMult * Config.championAttackPowerMult.GetValue(npc.Level, Config.championAttackPowerLevel, startLevel: 1, overshoot: false);

    /// <summary>Compared with what it can do to others.</summary>
    private float ForceAtPlayer =>
        (IsChampion ? MathF.Min(Config.rivalForce, 1) : Config.rivalForce)
        * (IsMerciless ? 1 : Grow(Config.forceAtFirst, Config.fullForceLevel))
        * FloatPBI.Calculate(npc.Level, Config.forceGrowsUntil, 1, Config.forceAtLast, startLevel: Config.forceGrowsFrom - 1, overshoot: false);

    private DamageTakerModel Player => playerModel.combat.damageTaker;

    public void Construct(NpcManager npcManager, CombatEntityRegistry combatEntityRegistry, PlayerModel playerModel, PlayerMovementConfig playerMovementConfig)
    {
        this.npcManager = npcManager;
        this.combatEntityRegistry = combatEntityRegistry;
        this.playerMovementConfig = playerMovementConfig;
        this.playerModel = playerModel;
    }

    public void Initialize()
    {
        npc = SceneObject.Get<Npc>();
        order = new BlowOrder(npc, playerModel);
    }

    public void Spawn() => order.Restart();

    public void Despawn() => order.BreakOff();

    /// <summary>Others wait until a blow at the player has landed: nobody can read two at once, or get away from both.</summary>
    public bool HasTurn(DamageTakerModel target) =>
        target != Player || IsBitingOn || (Time.Now - Player.LastDodgeTime > breather && (attacker == this || attacker?.Victim != Player));

    /// <summary>It may shoot at somebody.</summary>
    /// <param name="target">Whom.</param>
    /// <param name="way">To it.</param>
    public bool CanRush(DamageTakerModel target, Vector3 way) =>
        CanAttack && target == Player && order.Own is { } blow
        && way.IsLonger(nearestRush) && way.IsShorter(blow.Rush * farthestRush) && MathF.Abs(way.Y) < steepestRush;

    /// <summary>Strikes somebody within reach, now and then in its kind's own way.</summary>
    /// <param name="target">Whom.</param>
    /// <param name="way">To it.</param>
    /// <param name="range">From how far away a bite reaches it, in metres.</param>
    public void Strike(DamageTakerModel target, Vector3 way, float range)
    {
        float distance = way.Length();
        bool isRush = distance > range && !IsBitingOn;
        if (target == Player) { attacker = this; }
        // The large have no other answer to whoever hangs on at their side.
        isSlap = target == Player && !IsBitingOn && distance < Jaws.HalfLengthOf(npc.MeshRenderer) && !MeetsPlayer(withTail: false);
        Blow = order.Next(isAtPlayer: target == Player, isFar: isRush, isBeside: isSlap);
        Reach = Blow is { Sweep: > 0 } sweep ? range + sweep.Sweep : Math.Clamp(distance, range * closeness, range) + Config.dodgeDistance;
        Lane = isRush || Blow is { Aside: not 0 } ? LaneOf(Blow!, (way with { Y = 0 }).Normalized(), isRush ? Blow!.Rush : range + Config.dodgeDistance) : null;
        Attack(target, DamageDealerModel, DamageType.Physical);
    }

    private Lane LaneOf(Blow blow, Vector3 direction, float length)
    {
        float radius = (npc.NpcModel.navigation.NavObstacleRadius * slimness) + roomBesideLane;
        return new Lane(npc.NpcModel.movement.Position + (Vector3.Cross(Vector3.UnitY, direction) * (blow.Aside * radius)), direction, length, radius);
    }

    /// <summary>Nothing comes any more of what it was about to do.</summary>
    public void BreakOff()
    {
        order.BreakOff();
        CancelDelayedHit();
    }

    protected override void OnFrame()
    {
        if (!IsAttackAnimationPlaying) { order.Wait(Time.Delta); }
        npc.NpcModel.combat.stun.isStriking = DelayedHitInfo?.damageTaker == Player;
    }

    protected override string? GetAttackTrigger()
    {
        string? trigger = Blow?.Trigger ?? (isSlap ? SlapTrigger : AttackTriggerSelector.GetPriorityTrigger());
        isSlap = trigger == SlapTrigger;
        return trigger;
    }

    protected override float CalculateDamage(DamageTakerModel target, ref DamageType damageTypeFlags) => AttackPower * (Blow?.Strength ?? 1) * (target == Player ? ForceAtPlayer : 1);

    protected override float LimitDamage(float damage, DamageTakerModel target, DamageType damageTypeFlags) =>
        target == Player ? MathF.Min(damage, target.MaxHealth * (IsChampion ? Config.largestWoundByChampion : Config.largestWoundOfPlayer) / 100) : damage;

    protected override float NextPause()
    {
        if (IsBitingOn) { return quickPause; }
        float spread = Dice.Float(-Config.attackPauseSpread, Config.attackPauseSpread) / 100;
        return base.NextPause() * (npc.Archetype.dart > 0 ? haste : 1) * (1 + spread);
    }

    protected override float CalculateCritChancePercent(DamageTakerModel target) => Config.critChance;

    protected override bool StillReaches(DamageTakerModel target)
    {
        if (!combatEntityRegistry.DamageTakerToMovementModel.TryGetValue(target, out var movement)) { return true; }
        if (Cover.IsBetween(npc.NpcModel.movement, movement, playerMovementConfig.colliderLayerMask)) { return false; }
        if (Lane is { } lane) { return lane.Contains(movement.Position); }
        bool isNear = (movement.Position - npc.NpcModel.movement.Position).IsShorter(Reach);
        return isNear && (target != Player || Blow is { Sweep: > 0 } || MeetsPlayer(withTail: isSlap));
    }

    /// <summary>It strikes where one sees the player. That matters for the player alone: no other darts off.</summary>
    private bool MeetsPlayer(bool withTail) =>
        PlayerSpawner.Player?.MeshRenderer is not { } body
        || (withTail ? Jaws.CanSlap(npc.MeshRenderer, body) : Jaws.CanBite(npc.MeshRenderer, body));

    /// <summary>Grows to 1 while the player learns.</summary>
    private float Grow(float atFirst, int fullLevel) => FloatPBI.Calculate(npc.Level, fullLevel, atFirst, 1, startLevel: 1, overshoot: false);
}
