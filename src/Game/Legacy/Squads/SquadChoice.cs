/*
 * Chooses the next state of one squad from what its senses report, from the player's condition and
 * from the other squads. Begin sets the first state, and Update then runs every frame: it first
 * asks whether the squad must go, and only otherwise lets the rules for its kind choose. These
 * rules may run every frame because Enter ignores a state that is already running. DefendItself
 * and LeavePlayerAlone are pushes from outside that change the state between those updates. The
 * only memory kept here is the patience timer; everything else is read afresh.
 */
using static SquadState_Legacy;

/// <summary>Decides what a squad of the older generation does next. Companions, allies, bosses and enemies have rules of their own.</summary>
public sealed class SquadChoice(Squad_Legacy squad, SquadSenses senses)
{
    /// <summary>Seconds in which whoever was driven into the water, or jumped onto a rock, comes back to a skirmish.</summary>
    private const float patienceTime = 8;

    /// <summary>
    /// Counts only frames of a skirmish without a fight; NeedToLeaveSkirmish restarts it whenever
    /// there is one.
    /// </summary>
    private readonly Timer patience = new(patienceTime);

    private Id State => squad.CurrentStateId;

    private bool NoticesPlayer => senses.HearsPlayer || senses.SeesPlayer;

    /// <summary>
    /// Needs a spawned player: the members below read through it without a check for null.
    /// </summary>
    private static Player_Legacy Player => PlayerSpawner_Legacy.Player!;

    private static bool IsPlayerAlive => Player.DamageTaker.IsAlive;

    private static bool IsPlayerFighting => Player.DamageDealer.IsInCombat;

    /// <summary>The first thing that it does in the world.</summary>
    public void Begin()
    {
        var record = squad.SquadSpawnData;
        patience.Restart();
        // A skirmish begins as soon as both sides are there.
        if (record is { isSkirmish: true, skirmishTarget: not null }) { return; }
        // Its own spawner does not know an ally yet.
        if (record.isAlly) { Enter<SquadPatrolState_Legacy>(Id.Patrol); }
        else { ChangeStateIfNeeded(); }
    }

    /// <summary>To be called every frame.</summary>
    public void Update()
    {
        // Asked exactly once per frame, because the question itself advances the patience timer.
        // The answer also tells Disappear whether the squad leaves from a skirmish.
        bool leavesSkirmish = NeedToLeaveSkirmish();
        if (!leavesSkirmish && !NeedToDisappear()) { ChangeStateIfNeeded(); }
        else if (State != Id.Disappear) { squad.Disappear(leavesSkirmish); }
    }

    public void ChangeStateIfNeeded()
    {
        // The first match wins, so the order matters for a squad to which more than one of these
        // applies.
        if (squad.IsCompanion) { ChooseForCompanion(); }
        else if (squad.IsAlly) { ChooseForAlly(); }
        else if (squad.IsBoss || squad.IsConvoy) { ChooseForBoss(); }
        else { ChooseForEnemy(); }
    }

    /// <summary>An enemy squad was attacked. Whoever is on its way out goes on.</summary>
    public void DefendItself()
    {
        bool isLeaving = State is Id.Disappear or Id.Unspawned or Id.BossPrepareEscape or Id.BossDeath;
        if (squad.IsEnemy && !isLeaving) { Enter<SquadCombatState_Legacy>(Id.Combat); }
    }

    /// <summary>The player has come back to life, somewhere else.</summary>
    public void LeavePlayerAlone()
    {
        // Companions stay with the player, and a squad outside combat has nothing to break off.
        // Ordinary skirmish squads keep their state here; NeedToLeaveSkirmish decides about them.
        if (State != Id.Combat || squad.IsCompanion) { return; }
        if (squad.IsBoss || squad.IsConvoy) { Enter<BossIdleState>(Id.BossIdle); }
        else if (!squad.IsSpawnedForSkirmish) { Enter<SquadPatrolState_Legacy>(Id.Patrol); }
    }

    private void Enter<T>(Id id) where T : SquadState_Legacy, new()
    {
        // Asking for the current state does nothing, so its progress is kept, unless it reports
        // that it is over: then a new instance starts it again.
        if (State != id || squad.CurrentState is { IsOver: true }) { squad.ChangeState(new T(), DefaultStateEnterArgs.Empty); }
    }

    private bool NeedToDisappear()
    {
        // These states settle the matter themselves. A dying boss stays until it is struck down,
        // an escaping one goes when its animation has ended, and a squad that is disappearing is
        // not given a new state.
        switch (squad.CurrentState)
        {
            case BossDeathState: return false;
            case BossPrepareEscapeState escape: return escape.IsOver;
            case SquadDisappearState: return true;
        }
        if (squad.IsCompanion)
        {
            bool isTimeUp = AllySpawner.Required.CompanionSquadTimers[squad].Expired && !squad.IsInCombat;
            // Expired time waits for the end of a fight, but a single member at surrender health
            // takes the whole squad away at once.
            return isTimeUp || squad.AliveMembers.Exists(static member => member.DamageTaker.HasReachedSurrenderHealth);
        }
        if (squad.IsAlly || squad.IsBoss) { return false; }
        // An enemy squad without its habitat still finishes its fight or escape first.
        return squad.IsConvoy ? HasConvoyLostBoss() : !squad.Habitat.Exists() && !squad.IsInCombat && !squad.IsEscaping;
    }

    private static bool HasConvoyLostBoss()
    {
        var spawner = EnemySpawner_Legacy.Required;
        // All four conditions must hold. A boss squad that is null counts as lost too, since null
        // does not match the pattern.
        return EnemyManager_Legacy.Required.convoyEscape
            && !spawner.IsLastBossNumber
            && !spawner.IsBossDefeated
            && spawner.BossSquad is not { CurrentStateId: Id.BossIdle or Id.Combat };
    }

    /// <summary>Either side of a skirmish gives up when the player does not take part any more.</summary>
    private bool NeedToLeaveSkirmish()
    {
        if (!squad.IsSpawnedForSkirmish || !squad.IsInCombat || squad.IsCompanion) { return false; }
        if (!IsPlayerAlive) { return true; }
        var other = squad.SkirmishTarget;
        // One side noticing the player is enough for both to stay. Without another squad, or with
        // one that is disappearing, this squad has to notice the player itself.
        if (!NoticesPlayer && other is not { CurrentStateId: not Id.Disappear, NoticesPlayer: true }) { return true; }
        if (senses.CombatExitTimer.Expired || other is { HasLostPlayer: true }) { return true; }
        // Whom the player helps does not leave it alone with the enemies, and goes when they do.
        if (squad.IsAlly && other is { IsInCombat: true }) { return false; }
        if (squad.IsAlly && other is { CurrentStateId: Id.Disappear }) { return true; }
        bool hasFight = (other is { IsInSkirmish: true } || squad.HasTargetsInCombat()) && senses.IsPlayerReachable();
        // The time must pass without a break: after 5 seconds without a fight, one frame of
        // fighting gives the full 8 again. The returns above leave the timer as it is.
        if (hasFight) { patience.Restart(); }
        else { patience.Tick(Time.Delta); }
        return patience.Expired;
    }

    private void ChooseForCompanion()
    {
        // The greeting is played to its end before a fight, food or a stroll is considered.
        if (squad.CurrentState is CompanionApproachOnJoinState greeting)
        {
            if (greeting.IsOver) { Enter<CompanionFollowState_Legacy>(Id.FollowPlayer); }
            return;
        }
        bool hasOpponent = IsPlayerFighting
            && IsPlayerAlive
            && Squad_Legacy.IsAnyEnemySquadInCombat
            && TargetDistributor_Legacy.Required.HasTarget(squad.AliveMembers[0].DamageDealer);
        if (hasOpponent)
        {
            // Only on the way into combat, so that a meal is settled before its state is replaced.
            if (State != Id.Combat) { squad.FinishEatingInstantly(); }
            Enter<SquadCombatState_Legacy>(Id.Combat);
            return;
        }
        // A meal just begun or still going on keeps its state; following or strolling would cut it
        // short.
        if (squad.TryEatNext() || squad.CurrentState is CompanionEatState { IsOver: false }) { return; }

        // It strolls about near a player who stays, unless somebody watches the two.
        bool isAtLeisure = IsInWalkSpace(squad.AliveMembers[0]) && !Squad_Legacy.IsPlayerBeingWatched;
        if (!isAtLeisure) { Enter<CompanionFollowState_Legacy>(Id.FollowPlayer); }
        else { Enter<CompanionWalkState>(Id.WalkAroundPlayer); }
    }

    private static bool IsInWalkSpace(NPC_Legacy member)
    {
        var agent = member.NavMeshAgent_Legacy;
        // For a walking member its goal counts, not where it is now. With a walk space of 5, one
        // that is 6 metres away but heading for a spot 3 metres from the player is inside, so it
        // does not switch to following halfway.
        var place = NavMeshAgentUtils.HasReachedDestination(agent) ? member.Position : agent.Destination;
        return (place - FollowedPlayer.Position).IsShorter(FollowedPlayer.WalkSpace);
    }

    private void ChooseForAlly()
    {
        // Once it gives thanks, an ally joins no further fight; it goes when the wait is over.
        if (squad.CurrentState is ExpressGratitudeState gratitude)
        {
            if (gratitude.IsOver) { squad.Disappear(fromSkirmish: false); }
            return;
        }
        bool isNeeded = IsPlayerFighting && IsPlayerAlive && NoticesPlayer && Squad_Legacy.IsAnyEnemySquadInCombat;
        // A skirmish that calls for combat is enough by itself, even if the player is not
        // fighting.
        if (squad.CurrentState is SquadSkirmishState { NeedCombat: true } || isNeeded) { Enter<SquadCombatState_Legacy>(Id.Combat); }
        else if (squad.CurrentState is SquadPatrolState_Legacy patrol)
        {
            if (!NoticesPlayer) { return; }
            // Greeting happens only on the way from patrol to watching, so it is not repeated
            // while the ally watches.
            patrol.Greet();
            Enter<AllyWatchState>(Id.Watch);
        }
        else if ((State == Id.Combat && !IsPlayerFighting) || (State == Id.Watch && !NoticesPlayer))
        {
            if (!squad.IsSpawnedForSkirmish) { Enter<SquadPatrolState_Legacy>(Id.Patrol); }
        }
    }

    private void ChooseForBoss()
    {
        if (squad.CurrentState is BossDeathState death)
        {
            // It falls by the player's hand, though nobody strikes.
            if (death.IsReadyToDie && squad.AliveMembers is [var boss, ..])
            {
                // One point more than it has left, for example 41 with 40 remaining. The list
                // pattern above skips this when nobody is alive.
                Player.DamageDealer.DealDamage(
                    boss.DamageTaker, DamageTaker_Legacy.DamageTypes.Physical, boss.DamageTaker.CurHealth + 1, DamageTaker_Legacy.DamageCause.AttackedByOther);
            }
            return;
        }
        // NeedToDisappear ends this state, so nothing may replace it here.
        if (State == Id.BossPrepareEscape) { return; }

        var spawner = EnemySpawner_Legacy.Required;
        // Starting a fight and keeping it up use different tests of the zone. Without a zone the
        // player counts as outside, and the squad stays idle.
        bool isPlayerInside = BossZone.Instance is { } land && (State == Id.Combat ? land.IsWithinPursuit(FollowedPlayer.Position) : land.IsPlayerInside);
        // Boss and convoy are separate squads, so each also asks whether the other has noticed the
        // player; otherwise one could stand idle beside the other's fight.
        var partner = squad.IsBoss ? spawner.ConvoySquadSpawnData?.spawnedObject : spawner.BossSquad;
        bool isNoticed = NoticesPlayer || partner is { NoticesPlayer: true };
        // A fight starts only from idling. Once begun it lasts while the player is within pursuit,
        // noticed or not.
        if (State == Id.BossIdle && isPlayerInside && isNoticed && IsPlayerAlive) { Enter<SquadCombatState_Legacy>(Id.Combat); }
        else if (State != Id.Combat || !isPlayerInside) { Enter<BossIdleState>(Id.BossIdle); }
    }

    private void ChooseForEnemy()
    {
        if (State == Id.Combat)
        {
            // All four are needed to go on, and seeing the player does not replace hearing.
            bool isFighting = senses.HearsPlayer && !senses.CombatExitTimer.Expired && squad.HasTargetsInCombat() && senses.IsPlayerReachable();
            if (squad.IsSpawnedForSkirmish || isFighting) { return; }
            // The senses are told before patrol begins.
            senses.LeaveCombat();
            Enter<SquadPatrolState_Legacy>(Id.Patrol);
            return;
        }
        // In a skirmish the state itself says when to fight; elsewhere the senses do. Either way
        // the player must be alive, reachable and outside a safe zone.
        bool isProvoked = squad.CurrentState is SquadSkirmishState skirmish ? skirmish.NeedCombat : senses.IsProvoked;
        if (isProvoked && !Player.DamageTaker.IsInSafeZone && IsPlayerAlive && senses.IsPlayerReachable()) { Enter<SquadCombatState_Legacy>(Id.Combat); }
        else if (!squad.IsSpawnedForSkirmish && squad.Habitat.Exists()) { Enter<SquadPatrolState_Legacy>(Id.Patrol); }
    }
}
