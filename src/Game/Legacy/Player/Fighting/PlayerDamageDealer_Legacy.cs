/*
 * Keeps one TargetInfo for each spawned creature and works out from them whom the player faces,
 * whom it can strike and whether it is fighting or fleeing. Spawn events fill the list and the
 * maps, and despawn events empty them. OnDealerUpdate then runs in a fixed order: combat state,
 * creatures in reach, the figures of each TargetInfo, the choice of target, PlayerOpponent_Legacy,
 * auto attack and escape. Each step reads what those before it have written. The overrides supply
 * the base dealer with trigger, damage and crit chance, and its hit events come back for healing,
 * stealth and combat state.
 */
using Shoalkin.Engine.Animation;
using static DamageTaker_Legacy;

/// <summary>What the older generation's player strikes with, and whom it is about to strike.</summary>
public sealed class PlayerDamageDealer_Legacy : DamageDealer_Legacy, IInitializable
{
    // Triggers of the attacks while the player stands, walks and runs.
    public AnimatorTriggerSelector attackTriggerSelector = new();
    public AnimatorTriggerSelector walkAttackTriggerSelector = new();
    public AnimatorTriggerSelector runAttackTriggerSelector = new();

    /// <summary>What can be hit.</summary>
    public LayerMask targetLayerMask;

    /// <summary>
    /// Worked out anew by UpdateInCombatState from the spawned squads, so a value written from
    /// elsewhere lasts only until the next call.
    /// </summary>
    public bool isInCombat;

    /// <summary>
    /// Highest priority first, because the second is compared with the first.
    /// </summary>
    private static readonly Comparison<TargetInfo> byPriority = static (one, other) => other.Priority.CompareTo(one.Priority);

    /// <summary>
    /// Reused by each search of the attack sphere; its length limits one search to ten colliders.
    /// </summary>
    private readonly Collider?[] attackTargetColliders = new Collider?[10];

    /// <summary>Whoever was found to fight the player when that was last looked at.</summary>
    private Squad_Legacy? enemySquadInCombat;

    /// <summary>
    /// The state last announced; InCombatStateChanged goes out only when isInCombat differs from
    /// it.
    /// </summary>
    private bool prevInCombatState;
    /// <summary>
    /// False from a death in combat until the end of that fight has been announced as Died.
    /// </summary>
    private bool leaveCombatByDeathProcessed = true;
    private Player_Legacy player = null!;

    public static event EventHandler<InCombatStateChangedArgs>? InCombatStateChanged;

    public static event EventHandler<TargetChangedArgs>? PriorityTargetChanged;

    public static event EventHandler<TargetChangedArgs>? AttackTargetChanged;

    /// <summary>A hit has landed on somebody who did not expect any.</summary>
    public static event EventHandler? StealthHit;

    public enum ChangeCombatStateCause
    {
        EnteredFight = 0,
        EscapedFight = 1,
        EscapedSkirmish = 2,
        WonFight = 3,
        Died = 4,
    }

    public override bool IsInCombat => isInCombat;

    /// <summary>
    /// This map, the next two and TargetInfos share the same TargetInfo objects. OnSpawnNPC and
    /// OnUnspawnNPC have to keep all four in step.
    /// </summary>
    public Dictionary<NPC_Legacy, TargetInfo> NPCToTargetInfo { get; } = [];

    public Dictionary<DamageTaker_Legacy, TargetInfo> DamageTakerToInfo { get; } = [];

    /// <summary>
    /// A creature without a trigger is missing here, and gets into the attack box only through
    /// Touches.
    /// </summary>
    public Dictionary<Collider, TargetInfo> TriggerToTargetInfo { get; } = [];

    /// <summary>All creatures in the world.</summary>
    public List<TargetInfo> TargetInfos { get; } = [];

    /// <summary>Those within reach.</summary>
    public List<TargetInfo> AttackBoxTargetInfos { get; } = [];

    /// <summary>Whom the player faces.</summary>
    public DamageTaker_Legacy? PriorityTarget { get; internal set; }

    /// <summary>The same if it is within reach.</summary>
    public DamageTaker_Legacy? AttackTarget { get; internal set; }

    public bool HasAttackTarget => AttackTarget.Exists();

    /// <summary>Its last hit surprised its target.</summary>
    public bool WasStealthHit { get; private set; }

    public bool CanAutoAttack { get; private set; }

    /// <summary>All who fight the player are behind it.</summary>
    public bool IsEscaping { get; private set; }

    public override float AttackPower => Tuning.attackPower;

    public override float AttackSpeed => Tuning.attackSpeed;

    public override Animator? Animator => player.OrNull()?.Animator;

    /// <summary>
    /// The tuning counts the whole blow in percent: a critDamage of 150 gives 50 here.
    /// </summary>
    public override float CritDamageMod => Tuning.critDamage - 100;

    public override bool IsStunned => player.OrNull()?.StunController is { IsStunned: true };

    private static PlayerManager_Legacy Tuning => PlayerManager_Legacy.Required;

    private static DualStickControlManager Controls => DualStickControlManager.Required;

    private bool IsAliveItself => player.DamageTaker.IsAlive;

    /// <summary>
    /// Creatures are learnt of only through NpcSpawned, so this has to run before the first of them
    /// spawns. Whatever is subscribed here must be given up in OnDestroy.
    /// </summary>
    public void Initialize()
    {
        player = SceneObject.Get<Player_Legacy>();
        EnemySpawner_Legacy.NpcSpawned += OnSpawnNPC;
        EnemySpawner_Legacy.NpcUnspawned += OnUnspawnNPC;
        Squad_Legacy.attackPlayerEvent += OnAttackPlayer;
        player.DamageTaker.changeLifeStateEvent += OnChangeLifeState;
        player.DamageTaker.Injured += OnInjured;
        HitOccured += OnOwnHitOccured;
    }

    /// <summary>Strikes whoever is within reach.</summary>
    public void Attack(Action? animationEndCallback)
    {
        // CanAttack does not ask for a target: with AttackTarget null the attack still starts,
        // aimed at nobody.
        if (CanAttack()) { Attack(AttackTarget, DamageTypes.Physical, animationEndCallback); }
    }

    public override bool CanAttack() =>
        base.CanAttack() && player.Movement.IsGrounded && !player.WaterFinder.IsSwimming && IsAliveItself && !player.DamageTaker.IsInjured;

    /// <summary>A boss that rests in its land has nothing to do with other fights.</summary>
    public bool IsBossFight() => isInCombat && TargetInfos.Exists(static info => info.NPC is { Rank: EnemyRank.Boss, Squad.IsInCombat: true });

    /// <summary>
    /// Up to 90 degrees to either side, height left out. Somebody on the very spot of the player
    /// has angle 0 and counts as in front.
    /// </summary>
    public bool IsInFront(DamageTaker_Legacy damageTaker) =>
        AngleBetween(player.Movement.Forward, damageTaker.Transform.Position - Transform.Position) < 90;

    /// <summary>
    /// Neither life nor reach is asked about here; ChooseTarget checks life itself. A creature
    /// without a squad fails the pattern and is refused.
    /// </summary>
    public bool CanBePriorityTarget(DamageTaker_Legacy damageTaker) =>
        DamageTakerToInfo.TryGetValue(damageTaker, out var info) && info.NPC.Squad is { IsFriendly: false } && IsInFront(damageTaker);

    /// <summary>Whoever moves strikes only what is ahead.</summary>
    public bool CanAttackTarget(TargetInfo info) =>
        info.CanBeBitten && info.IsInAttackBox && (info.InStartAttackSector || !player.Movement.IsMoving);

    /// <summary>
    /// Static events would otherwise go on holding and calling the destroyed component. Before
    /// Initialize there is no player to unsubscribe from, and removing a handler that was never
    /// added does nothing.
    /// </summary>
    protected override void OnDestroy()
    {
        base.OnDestroy();
        EnemySpawner_Legacy.NpcSpawned -= OnSpawnNPC;
        EnemySpawner_Legacy.NpcUnspawned -= OnUnspawnNPC;
        Squad_Legacy.attackPlayerEvent -= OnAttackPlayer;
        if (player is null) { return; }
        player.DamageTaker.changeLifeStateEvent -= OnChangeLifeState;
        player.DamageTaker.Injured -= OnInjured;
        HitOccured -= OnOwnHitOccured;
    }

    protected override void OnDealerUpdate()
    {
        if (player is null) { return; }
        UpdateInCombatState();
        // Has to come before the loop, since UpdateTargetInfo notes for each creature whether it
        // is in AttackBoxTargetInfos.
        UpdateAttackBoxTargets();
        foreach (var info in TargetInfos)
        {
            UpdateTargetInfo(info);
        }
        UpdatePlayerTarget();
        // Only after UpdatePlayerTarget: it looks PriorityTarget up in DamageTakerToInfo, which
        // throws for a creature that has since left the world.
        player.Opponent.Update(Time.Delta);
        UpdateAutoAttackState();
        if (IsAliveItself) { UpdateEscapingState(); }
    }

    protected override string? GetAttackTrigger()
    {
        // Running is asked about before walking, so it wins if both hold. A selector that yields
        // no trigger gives way to the standing one, and null is left if that has none either.
        var selector = player.AnimationController switch
        {
            { IsRunning: true } => runAttackTriggerSelector,
            { IsWalking: true } => walkAttackTriggerSelector,
            _ => attackTriggerSelector,
        };
        return selector.GetPriorityTrigger() ?? attackTriggerSelector.GetPriorityTrigger();
    }

    protected override float CalculateDamage(DamageTaker_Legacy target, bool isCritical, ref DamageTypes damageTypes)
    {
        // A squad that is not on guard makes it a stealth hit; a target that is unknown or has no
        // squad does not. The result is kept for OnOwnHitOccured.
        WasStealthHit = DamageTakerToInfo.TryGetValue(target, out var info) && info.NPC.Squad is { IsOnGuard: false };
        if (!WasStealthHit) { return AttackPower; }
        damageTypes |= isCritical ? DamageTypes.Stealth | DamageTypes.StealthCrit : DamageTypes.Stealth;
        // In percent of the usual power: a power of 50 with stealthDamage 150 gives 75.
        return AttackPower * Tuning.stealthDamage / 100;
    }

    /// <summary>
    /// A share of the target's full health, not of what is left: 5 percent of a maximum of 200 adds
    /// 10, however hurt it is.
    /// </summary>
    protected override float CalculateExtraDamage(DamageTaker_Legacy target, ref DamageTypes damageTypes) =>
        Tuning.extraDamageByEnemyHealth > 0 ? target.MaxHealth * Tuning.extraDamageByEnemyHealth / 100 : 0;

    protected override float CalculateCritChancePercent(DamageTaker_Legacy target) => Tuning.critChance;

    protected override void OnCancelDelayedHit() => WasStealthHit = false;

    private void UpdateInCombatState()
    {
        if (EnemySpawner_Legacy.Instance is not { } spawner) { return; }
        // Both are asked of the squad found last time, before the search below replaces it. At the
        // end of a fight they tell how it ended.
        bool hadAliveEnemies = enemySquadInCombat is { AliveMembers.Count: > 0 };
        bool wasSkirmish = enemySquadInCombat is { IsSpawnedForSkirmish: true };
        enemySquadInCombat = null;
        foreach (var squad in spawner.SpawnedSquads)
        {
            // The first hostile squad in combat is enough. If several fight, it alone decides
            // later between victory and escape.
            if (squad.IsFriendly || !squad.IsInCombat) { continue; }
            enemySquadInCombat = squad;
            break;
        }
        isInCombat = enemySquadInCombat is not null;
        if (isInCombat == prevInCombatState) { return; }
        // Set before the event goes out, so a handler that leads back here finds no change and the
        // event is not raised twice.
        prevInCombatState = isInCombat;

        var cause = ChangeCombatStateCause.EnteredFight;
        if (!isInCombat)
        {
            // The first that holds wins: death goes before victory, victory before escape. A squad
            // with two members left gives EscapedSkirmish if it was spawned for a skirmish,
            // otherwise EscapedFight.
            cause = !leaveCombatByDeathProcessed ? ChangeCombatStateCause.Died
                : !hadAliveEnemies ? ChangeCombatStateCause.WonFight
                : wasSkirmish ? ChangeCombatStateCause.EscapedSkirmish
                : ChangeCombatStateCause.EscapedFight;
            leaveCombatByDeathProcessed = true;
        }
        InCombatStateChanged?.Invoke(this, new InCombatStateChangedArgs(cause));
        if (IsAliveItself) { player.VfxTarget?.Play(isInCombat ? VFXManager_Legacy.BattleStartTag : VFXManager_Legacy.BattleEndTag); }
    }

    private void UpdateAttackBoxTargets()
    {
        AttackBoxTargetInfos.Clear();
        Array.Clear(attackTargetColliders);
        // The sphere is one unit across before scaling, so the radius is half the largest axis: a
        // scale of 2, 1, 3 gives 1.5.
        var scale = player.AttackSphere.Scale;
        float radius = MathF.Max(scale.X, MathF.Max(scale.Y, scale.Z)) / 2;
        int count = Physics.FindInSphere(player.AttackSphere.Position, radius, targetLayerMask, attackTargetColliders!, triggers: true);
        for (int i = 0; i < count; i++)
        {
            bool isKnown = TriggerToTargetInfo.TryGetValue(attackTargetColliders[i]!, out var info);
            if (isKnown && info!.CanBeBitten) { AttackBoxTargetInfos.Add(info!); }
        }
        // Adds those whose bodies touch the player although the sphere did not find their trigger;
        // Contains keeps anybody from being listed twice.
        foreach (var info in TargetInfos)
        {
            if (Touches(info) && info.CanBeBitten && !AttackBoxTargetInfos.Contains(info)) { AttackBoxTargetInfos.Add(info); }
        }
    }

    /// <summary>On a slope it may be above or below what the player reaches on level ground. From a cliff nobody bites.</summary>
    private bool Touches(TargetInfo info)
    {
        // The way must be less steep than 45 degrees: 1 metre up at 2 metres away passes (1 < 4),
        // 3 metres up does not (9 > 4). SqrDistance is still that of the last update, and
        // float.MaxValue for a newcomer, for whom Melee.Touch alone decides.
        float height = info.DamageTaker.Transform.Position.Y - Transform.Position.Y;
        return height * height < info.SqrDistance && Melee.Touch(player.MeshRenderer!, info.DamageTaker);
    }

    private void UpdateTargetInfo(TargetInfo info)
    {
        var offset = (info.DamageTaker.Transform.Position - Transform.Position) with { Y = 0 };
        float sqrDistance = offset.LengthSquared();
        float angle = AngleBetween(player.Movement.Forward, offset);
        float range = NPCManager_Legacy.Required.GraphicRange;
        var weights = Controls.PlayerTargetSelectionConfig;
        // Both parts of the priority run from 0 to their weight. With weights of 1, somebody at 45
        // degrees and half the range away gets 0.75 + 0.75 = 1.5. Sector angles are full widths
        // while angle is measured to one side, hence the halves: an escape sector of 120 begins
        // beyond 120 degrees, a start sector of 90 ends at 45.
        info.Update(
            (Math.Clamp(1 - (angle / 180), 0, 1) * weights.angleWeight) + (Math.Clamp(1 - (sqrDistance / range / range), 0, 1) * weights.distanceWeight),
            sqrDistance,
            angle,
            AttackBoxTargetInfos.Contains(info),
            angle > 180 - (Tuning.EscapeSectorAngle / 2),
            angle < Controls.StartAttackSectorAngle / 2);
    }

    private void UpdatePlayerTarget()
    {
        // Both targets are replaced before either event goes out, so handlers see the new pair.
        var (prevPriorityTarget, prevAttackTarget) = (PriorityTarget, AttackTarget);
        var chosen = ChooseTarget();
        PriorityTarget = chosen?.DamageTaker;
        // Somebody merely faced may be out of reach, and is then no attack target.
        AttackTarget = chosen is { IsInAttackBox: true } ? chosen.DamageTaker : null;
        if (PriorityTarget != prevPriorityTarget) { PriorityTargetChanged?.Invoke(this, new TargetChangedArgs(PriorityTarget)); }
        if (AttackTarget != prevAttackTarget) { AttackTargetChanged?.Invoke(this, new TargetChangedArgs(AttackTarget)); }
    }

    private TargetInfo? ChooseTarget()
    {
        // Sorts the shared list in place, so this must not be called from inside a loop over
        // TargetInfos. FindTarget relies on the order: its first match has the highest priority.
        TargetInfos.Sort(byPriority);
        var best = FindTarget(static (dealer, info) => dealer.CanAttackTarget(info));
        // Nobody can be struck, so whoever is alive, hostile and in front is only faced. On the
        // move that may be somebody within reach at 60 degrees, outside a half sector of 45, who
        // then still becomes AttackTarget.
        if (best is null) { return FindTarget(static (dealer, info) => IsAlive(info) && dealer.CanBePriorityTarget(info.DamageTaker)); }
        // On the move priority alone decides, frame by frame; neither the present target nor the
        // weakest is favoured.
        if (Controls.UsePriorityTargetOnMove && player.Movement.IsMoving)
        {
            return FindTarget(static (dealer, info) => info.InStartAttackSector && dealer.CanAttackTarget(info));
        }
        // A target that can still be struck is kept, so the choice does not jump about as
        // priorities shift.
        if (AttackTarget is { } current && DamageTakerToInfo.TryGetValue(current, out var same) && CanAttackTarget(same)) { return same; }

        // Of those who are after it, the one that falls first.
        TargetInfo? weakest = null;
        foreach (var info in TargetInfos)
        {
            if (IsAfterPlayer(info) && (weakest is null || info.DamageTaker.CurHealth < weakest.DamageTaker.CurHealth)) { weakest = info; }
        }
        return weakest ?? best;
    }

    /// <summary>
    /// The dealer is passed in so that the conditions can be static lambdas, which capture nothing
    /// and allocate nothing per frame.
    /// </summary>
    private TargetInfo? FindTarget(Func<PlayerDamageDealer_Legacy, TargetInfo, bool> isGood)
    {
        foreach (var info in TargetInfos)
        {
            if (isGood(this, info)) { return info; }
        }
        return null;
    }

    private void UpdateAutoAttackState()
    {
        if (!Controls.autoAttack || !HasAttackTarget || !IsAliveItself || player.Movement.CurForwardMoveSpeed < 0)
        {
            CanAutoAttack = false;
            return;
        }
        // Compared with the whole sector angle: at 90 a target 60 degrees off still passes, though
        // InStartAttackSector ends at 45. A player that stands still or is already striking needs
        // no angle. The lookup finds its key because UpdatePlayerTarget has just chosen the target
        // from TargetInfos.
        CanAutoAttack = DamageTakerToInfo[AttackTarget!].Angle < Controls.StartAttackSectorAngle
            || player.Movement.CurForwardMoveSpeed.NearlyEqual(0)
            || IsAttackAnimationPlaying;
    }

    private void UpdateEscapingState()
    {
        // Stays false if nobody fights, and one fighter outside the escape sector is enough to end
        // the loop with false.
        IsEscaping = false;
        foreach (var info in TargetInfos)
        {
            if (!IsAlive(info) || info.NPC.Squad is not { IsEnemy: true, CurrentStateId: SquadState_Legacy.Id.Combat }) { continue; }
            IsEscaping = info.InEscapeSector;
            if (!IsEscaping) { return; }
        }
    }

    /// <summary>
    /// Without a distributor nobody counts as being after the player, and ChooseTarget falls back
    /// on the best by priority.
    /// </summary>
    private bool IsAfterPlayer(TargetInfo info) =>
        TargetDistributor_Legacy.Instance?.GetTarget(info.NPC.DamageDealer) == player.DamageTaker;

    private static bool IsAlive(TargetInfo info) => info.DamageTaker.IsAlive;

    /// <summary>Seen from above, in degrees; 0 where there is no way between them.</summary>
    private static float AngleBetween(Vector3 forward, Vector3 way)
    {
        (forward, way) = (forward with { Y = 0 }, way with { Y = 0 });
        // A zero vector has no direction. The 0 puts a creature on the player's spot straight
        // ahead: inside the start sector, outside the escape sector.
        return forward.LengthSquared() * way.LengthSquared() < 1e-15f ? 0 : Angles.Between(forward, way);
    }

    private void OnSpawnNPC(NPC_Legacy npc)
    {
        var info = new TargetInfo(npc);
        TargetInfos.Add(info);
        NPCToTargetInfo[npc] = DamageTakerToInfo[npc.DamageTaker] = info;
        if (npc.Trigger is not null) { TriggerToTargetInfo[npc.Trigger] = info; }
    }

    private void OnUnspawnNPC(NPC_Legacy npc)
    {
        // Creatures that were never registered, or are gone already, are passed over.
        if (!NPCToTargetInfo.Remove(npc, out var info)) { return; }
        // A blow under way must not land on a creature that has left the world.
        if (DelayedHitData?.target == npc.DamageTaker) { CancelDelayedHit(); }
        TargetInfos.Remove(info);
        DamageTakerToInfo.Remove(npc.DamageTaker);
        if (npc.Trigger is not null) { TriggerToTargetInfo.Remove(npc.Trigger); }
        if (AttackTarget == npc.DamageTaker) { AttackTarget = null; }
        // Its body will be that of another.
        if (LastAttackTarget == npc.DamageTaker) { LastAttackTarget = null; }
        player.Opponent.Forget(npc);
    }

    /// <summary>
    /// Takes up the fight at once instead of at the next update.
    /// </summary>
    private void OnAttackPlayer(Squad_Legacy squad) => UpdateInCombatState();

    private void OnChangeLifeState(DamageTaker_Legacy taker, LifeState newState)
    {
        if (newState != LifeState.Dying) { return; }
        // Whoever dies of poison between two fights has not lost the next one.
        leaveCombatByDeathProcessed = !isInCombat;
        CancelDelayedHit();
    }

    private void OnInjured(DamageTaker_Legacy taker) => CancelDelayedHit();

    private void OnOwnHitOccured(object? sender, HitEventArgs hit)
    {
        // Heals by a share of the damage dealt: 50 with a vampirism of 20 gives back 10.
        if (Tuning.vampirism > 0) { player.DamageTaker.Heal(hit.damage * Tuning.vampirism / 100); }
        if (WasStealthHit) { StealthHit?.Invoke(this, EventArgs.Empty); }
        // The bite may have started a fight or ended one; this announces it without waiting for
        // the next update.
        UpdateInCombatState();
    }

    /// <summary>What the player knows of a creature.</summary>
    public sealed class TargetInfo(NPC_Legacy npc)
    {
        public NPC_Legacy NPC { get; } = npc;

        public DamageTaker_Legacy DamageTaker => NPC.DamageTaker;

        /// <summary>
        /// The pattern also fails for a creature without a squad, so such a one cannot be bitten.
        /// </summary>
        public bool CanBeBitten => NPC is { DamageTaker.IsAlive: true, Squad.IsFriendly: false };

        /// <summary>The player or its pack. A squad fights on when one of it has fallen.</summary>
        public bool IsFighting => NPC is { DamageTaker.IsAlive: true, Squad: { IsEnemy: true, IsInCombat: true } };

        /// <summary>
        /// From 0 to the sum of the two weights; the highest comes first in TargetInfos.
        /// </summary>
        public float Priority { get; private set; }

        /// <summary>Height left out.</summary>
        public float SqrDistance { get; private set; } = float.MaxValue;

        /// <summary>From where the player looks, degrees.</summary>
        public float Angle { get; private set; } = float.MaxValue;

        public bool IsInAttackBox { get; private set; }

        public bool InEscapeSector { get; private set; }

        public bool InStartAttackSector { get; private set; }

        /// <summary>
        /// Takes all the figures together, so they belong to the same moment. Until the first call
        /// a newcomer has priority 0 and lies in no sector.
        /// </summary>
        public void Update(float priority, float sqrDistance, float angle, bool isInAttackBox, bool inEscapeSector, bool inStartAttackSector)
        {
            (Priority, SqrDistance, Angle) = (priority, sqrDistance, angle);
            (IsInAttackBox, InEscapeSector, InStartAttackSector) = (isInAttackBox, inEscapeSector, inStartAttackSector);
        }
    }

    public readonly record struct InCombatStateChangedArgs(ChangeCombatStateCause cause);

    /// <summary>
    /// The target is null when the player has lost the one it had and found no other.
    /// </summary>
    public readonly record struct TargetChangedArgs(DamageTaker_Legacy? newTarget);
}
