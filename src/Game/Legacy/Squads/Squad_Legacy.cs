/// <summary>
/// Creatures of the older generation that keep together. Each frame the squad perceives the player, chooses what it does
/// now, and does it.
/// </summary>
public sealed partial class Squad_Legacy : Component
{
    /// <summary>
    /// What the squad perceives is kept in one object: properties such as HearsPlayer read it, and
    /// the choice below is handed the same one.
    /// </summary>
    private readonly SquadSenses senses;
    private readonly SquadChoice choice;
    /// <summary>
    /// Comes through Construct, which has to run before the first Spawn, because Spawn makes the
    /// graphic switcher with it.
    /// </summary>
    private VisibilityControllerFactory visibilityControllerFactory = null!;
    /// <summary>
    /// Held from Spawn until Unspawn, which clears it before calling it, so one stay in the world
    /// ends with one call.
    /// </summary>
    private EnemySpawner_Legacy.SpawnSquadHandler? unspawnCallback;
    /// <summary>
    /// Written whenever Center is read while somebody is alive, and so also just before a falling
    /// member leaves the living.
    /// </summary>
    private Vector3 lastCenterPosition;

    /// <summary>The convoy of a boss, or the boss of a convoy, while it is in the world.</summary>
    private Squad_Legacy? partner;

    public Squad_Legacy()
    {
        senses = new SquadSenses(this);
        choice = new SquadChoice(this, senses);
    }

    /// <summary>
    /// Raised once the new state has been entered. Unspawned stands for no state: the first state
    /// of a stay comes from it, and leaving the world leads to it.
    /// </summary>
    public delegate void ChangeStateHandler(Squad_Legacy squad, SquadState_Legacy.Id prevState, SquadState_Legacy.Id newState);

    /// <param name="squad">Whose last member has fallen.</param>
    /// <param name="fightsCount">How many fights it had, this one included.</param>
    public delegate void WasKilledHandler(Squad_Legacy squad, int fightsCount);

    /// <summary>
    /// Shared by all squads, and raised as the last living member begins to die, while its body is
    /// still there. Through it an ally learns that its skirmish is won.
    /// </summary>
    public static event WasKilledHandler? wasKilledEvent;

    /// <summary>
    /// Follows each change into Combat, whichever side the squad is on, after changeStateEvent.
    /// </summary>
    public static event Action<Squad_Legacy>? attackPlayerEvent;

    /// <summary>An ally squad has got rid of those who fought it.</summary>
    public static event EventHandler? SkirmishResolved;

    /// <summary>
    /// Raised whenever a squad changes from the Skirmish state to another or to none, whether it
    /// won or gave up.
    /// </summary>
    public static event EventHandler? ExitedSkirmish;

    /// <summary>An ally squad has left its skirmish without having won it.</summary>
    public static event EventHandler? EscapedSkirmish;

    /// <summary>A boss has had enough, though it will come back.</summary>
    public static event EventHandler? BossInjured;

    /// <summary>
    /// Raised only when a boss goes from Disappear to no state, which is later than BossInjured:
    /// that one comes when it stops fighting.
    /// </summary>
    public static event EventHandler? BossEscaped;

    public event ChangeStateHandler? changeStateEvent;

    /// <summary>
    /// By now the member is out of all three lists and its handlers are off. If it was the last
    /// one, Unspawn comes after this event.
    /// </summary>
    public event Action<NPC_Legacy>? removeSquadMemberEvent;

    /// <summary>Some squad fights that is no friend of the player.</summary>
    public static bool IsAnyEnemySquadInCombat
    {
        get
        {
            if (EnemySpawner_Legacy.Instance is not { } enemies) { return false; }
            foreach (var squad in enemies.SpawnedSquads)
            {
                // A squad whose members are all dying is not in combat any more, even if its state
                // still says Combat.
                if (squad.IsInCombat && !squad.IsFriendly) { return true; }
            }
            return false;
        }
    }

    /// <summary>Some squad looks at the player, or listens to it on patrol.</summary>
    public static bool IsPlayerBeingWatched
    {
        get
        {
            if (EnemySpawner_Legacy.Instance is not { } enemies) { return false; }
            foreach (var squad in enemies.SpawnedSquads)
            {
                // Watching counts for a squad of any side. On patrol only hearing does, so a
                // patrol that merely sees the player leaves this false.
                if (squad.CurrentStateId == SquadState_Legacy.Id.Watch) { return true; }
                if (squad.CurrentStateId == SquadState_Legacy.Id.Patrol && squad.HearsPlayer) { return true; }
            }
            return false;
        }
    }

    /// <summary>Some squad may notice the player at any moment, and would attack it.</summary>
    public static bool IsPlayerInDanger
    {
        get
        {
            if (EnemySpawner_Legacy.Instance is not { } enemies) { return false; }
            foreach (var squad in enemies.SpawnedSquads)
            {
                // One member that is no prey makes the whole squad a danger. A squad that is
                // disappearing counts as friendly and is passed over.
                if (!squad.IsFriendly && squad.senses.IsNearPlayer && squad.AliveMembers.Exists(static member => !member.IsPrey)) { return true; }
            }
            return false;
        }
    }

    /// <summary>What is known of it also while nobody sees it.</summary>
    public SquadSpawnData SquadSpawnData { get; private set; } = null!;

    /// <summary>All that came with it and are not yet removed, alive or not.</summary>
    public List<NPC_Legacy> SquadMembers { get; } = [];

    /// <summary>
    /// After Spawn this is the very list the caller handed over. A member leaves it as it begins to
    /// die, not when its body goes. The first one speaks for the squad, as in AllyScheme.
    /// </summary>
    public List<NPC_Legacy> AliveMembers { get; private set; } = [];

    /// <summary>Also those who are dead and not yet removed.</summary>
    public List<NPC_Legacy> DyingMembers { get; } = [];

    /// <summary>None while the squad is not in the world.</summary>
    public SquadState_Legacy? CurrentState { get; private set; }

    public HabitatArea_Legacy? Habitat { get; private set; }

    public bool NoticesPlayer => HearsPlayer || SeesPlayer;

    /// <summary>The player has run away from it.</summary>
    public bool HasLostPlayer => senses.CombatExitTimer.Expired;

    public bool IsInSkirmishRadius => senses.IsInSkirmishRadius;

    /// <summary>
    /// Besides what the senses find out themselves, a hit by the player turns it on, see
    /// OnMemberDamageTaken.
    /// </summary>
    public bool HearsPlayer => senses.HearsPlayer;

    public bool SeesPlayer => senses.SeesPlayer;

    /// <summary>
    /// Set by StartSkirmish and cleared only by Unspawn, so it stays true after the skirmish has
    /// ended. Such an ally has no Demand, and OnSquadKilled rewards nobody without it.
    /// </summary>
    public bool IsSpawnedForSkirmish { get; private set; }

    /// <summary>The other side of its skirmish.</summary>
    public Squad_Legacy? SkirmishTarget { get; private set; }

    /// <summary>
    /// None before the first Spawn. Later ones use the same switcher again.
    /// </summary>
    public VisibilityController? GraphicSwitcher { get; private set; }

    /// <summary>Those who have joined the player are companions.</summary>
    public bool IsAlly => AllySpawner.Instance is { } allies && allies.AllySquads.Contains(this);

    public bool IsCompanion => AllySpawner.Instance is { } allies && allies.CompanionSquadTimers.ContainsKey(this);

    public bool IsEnemy => !IsAlly && !IsCompanion;

    /// <summary>
    /// Before the first Spawn there is no spawn data, and the pattern then answers no instead of
    /// failing.
    /// </summary>
    public bool IsBoss => SquadSpawnData is { IsBossSquad: true };

    public bool IsConvoy => SquadSpawnData is { IsConvoySquad: true };

    public bool IsLastBoss => IsBoss && EnemySpawner_Legacy.Required.IsLastBossNumber;

    /// <summary>
    /// Wider than being on the player's side: a squad that is leaving and a boss that is giving up
    /// or dying are counted too, since they are no threat any more.
    /// </summary>
    public bool IsFriendly => IsAlly || IsCompanion
        || CurrentStateId is SquadState_Legacy.Id.Disappear or SquadState_Legacy.Id.BossPrepareEscape or SquadState_Legacy.Id.BossDeath;

    /// <summary>
    /// The state alone is not enough. When all have fallen, OnUpdate no longer runs the choice, so
    /// Combat can remain the state until the bodies are gone.
    /// </summary>
    public bool IsInCombat => CurrentStateId == SquadState_Legacy.Id.Combat && AliveMembers.Count > 0;

    public bool IsInSkirmish => CurrentStateId == SquadState_Legacy.Id.Skirmish;

    public bool IsEscaping => CurrentStateId == SquadState_Legacy.Id.Escape;

    public SquadState_Legacy.Id CurrentStateId => CurrentState?.GetId() ?? SquadState_Legacy.Id.Unspawned;

    /// <summary>It has given up, and leaves.</summary>
    public bool IsBeaten { get; private set; }

    /// <summary>How often it has begun to fight.</summary>
    public int FightsCount
    {
        // Kept in the spawn data and not in the squad, so that the number outlasts a single stay
        // in the world.
        get => SquadSpawnData.fightsCount;
        set => SquadSpawnData.fightsCount = value;
    }

    public bool IsVisible => GraphicSwitcher is { CurIsVisible: true };

    /// <summary>It has lost the player a moment ago.</summary>
    public bool IsVigilant => !senses.VigilanceTimer.Expired;

    /// <summary>The player cannot surprise it. Prey that only sees the player from afar goes on with what it does.</summary>
    public bool IsOnGuard => HearsPlayer || IsVigilant;

    /// <summary>Where its last member fell, once none is left.</summary>
    public Vector3 Center
    {
        get
        {
            // Reading this also stores the result. Two members at x = 2 and x = 6 give x = 4. With
            // nobody alive there is nothing to divide by, and the stored place is returned.
            if (AliveMembers.Count == 0) { return lastCenterPosition; }
            var sum = Vector3.Zero;
            foreach (var member in AliveMembers)
            {
                sum += member.Position;
            }
            return lastCenterPosition = sum / AliveMembers.Count;
        }
    }

    /// <summary>The level at which its numbers are read that grow with the player.</summary>
    public int Level => EnemySpawner_Legacy.Required.FixedPBILevel;

    /// <summary>
    /// There may be no player although the type says otherwise. Spawn needs one, while OnUpdate and
    /// Unsubscribe ask IsPlayerSpawned before they touch it.
    /// </summary>
    public Player_Legacy Player => PlayerSpawner_Legacy.Player!;

    /// <summary>Where its members may walk just now.</summary>
    public int MoveNavAreaMask
    {
        get
        {
            // The areas are bits joined into one mask. An enemy keeps to the ground and may jump
            // only while it fights. An ally or companion may go anywhere when it fights or keeps
            // to the player, and otherwise has ground and water. Send reads this anew for each
            // order, so the answer follows the current state.
            var areas = NPCManager_Legacy.Required;
            if (IsEnemy) { return areas.GroundNavArea | (IsInCombat ? areas.JumpNavArea : 0); }
            bool goesAnywhere = IsInCombat || CurrentStateId is SquadState_Legacy.Id.FollowPlayer or SquadState_Legacy.Id.WalkAroundPlayer;
            return goesAnywhere ? areas.AnyNavArea : areas.GroundNavArea | areas.WaterNavArea;
        }
    }

    /// <summary>
    /// Bodies keep the squad in the world: it is done only when the last dying member has been
    /// removed as well.
    /// </summary>
    private bool NeedUnspawn => AliveMembers.Count == 0 && DyingMembers.Count == 0;

    public void Construct(VisibilityControllerFactory visibilityControllerFactory) => this.visibilityControllerFactory = visibilityControllerFactory;

    public Vector3 GetClosestMemberPositionToCamera()
    {
        // Without a camera the distance is measured from the origin of the world.
        var camera = CameraUtils.MainCamera?.Transform.Position ?? default;
        // Something has to be returned even when nobody lives: first a living member, then a dying
        // one, then the last known centre. Only the living are compared below, so with bodies
        // alone the first of them is taken, near or not.
        var closest = AliveMembers is [var alive, ..] ? alive.Position : DyingMembers is [var dying, ..] ? dying.Position : lastCenterPosition;
        foreach (var member in AliveMembers)
        {
            if (Vector3.DistanceSquared(member.Position, camera) < Vector3.DistanceSquared(closest, camera)) { closest = member.Position; }
        }
        return closest;
    }

    /// <param name="squadSpawnData">What it is made from.</param>
    /// <param name="members">Taken over, not copied.</param>
    /// <param name="habitat">None for those who live nowhere.</param>
    /// <param name="unspawnCallback">Called when it has left the world.</param>
    public void Spawn(SquadSpawnData squadSpawnData, List<NPC_Legacy> members, HabitatArea_Legacy? habitat, EnemySpawner_Legacy.SpawnSquadHandler unspawnCallback)
    {
        // This has to be set before IsBoss and IsConvoy are asked further down, as both read it.
        SquadSpawnData = squadSpawnData;
        AliveMembers = members;
        // The entries are copied into a second list, so a member that falls leaves AliveMembers
        // and is still found here until it is removed.
        SquadMembers.AddRange(members);
        Habitat = habitat;
        this.unspawnCallback = unspawnCallback;
        SkirmishTarget = null;
        IsBeaten = false;
        senses.Reset();
        var spawner = EnemySpawner_Legacy.Required;
        // A boss looks for its convoy and a convoy for its boss. Whichever comes second finds the
        // other here, and the first hears of the second through OnSquadSpawned.
        FindPartner((IsBoss ? spawner.ConvoySquadSpawnData : IsConvoy ? spawner.BossSquadSpawnData : null)?.spawnedObject);
        // These events belong to types and not to objects, so they would keep calling this squad
        // after its stay. Whatever is added here must also be taken off in Unsubscribe.
        EnemySpawner_Legacy.NpcUnspawned += OnNpcUnspawned;
        EnemySpawner_Legacy.spawnSquadEvent += OnSquadSpawned;
        EnemySpawner_Legacy.unspawnSquadEvent += OnSquadUnspawned;
        foreach (var member in members)
        {
            member.DamageTaker.changeLifeStateEvent += OnMemberChangeLifeState;
            member.DamageTaker.DamageTaken += OnMemberDamageTaken;
        }
        Player.DamageTaker.changeLifeStateEvent += OnPlayerChangeLifeState;
        NPCDamageTaker_Legacy.SurrenderHealthReached += OnSurrenderHealthReached;

        // Made once and kept for later stays. The range is passed as a function, so a changed
        // setting can be read while the squad is in the world.
        GraphicSwitcher ??= visibilityControllerFactory.Create<SquadGraphicSwitcher>(new SquadGraphicSwitcher.InitializeArgs(
            static () => NPCManager_Legacy.Required.GraphicRange, NPCManager_Legacy.Required.ScaleEffectDuration, 0, GetClosestMemberPositionToCamera, this));
        // Whoever comes at the edge of sight stays: what is seen already is seen from a little farther.
        GraphicSwitcher.SetStateInstantly(true);
        GraphicSwitcher.Update(0, setTargetStateInstantly: true);
        // No time passes, but the senses look around once before Begin picks the first state by
        // them.
        senses.Update(0);
        choice.Begin();
    }

    public void Unspawn()
    {
        // The order matters: the state ends first, then queued food is handed back, then the
        // handlers go, and the spawner's callback comes last, when the squad no longer listens to
        // anything.
        IsTransferingGratitude = IsSpawnedForSkirmish = false;
        ChangeState(null, SquadState_Legacy.DefaultStateEnterArgs.Empty);
        // Food that was only waiting is reported with false, as not eaten. FinishEatingInstantly
        // reports true for the same queue.
        while (eatQueue.TryDequeue(out var entry)) { entry.EndCallback?.Invoke(false, entry.Food); }
        Unsubscribe();
        // Cleared before the call, so that a second Unspawn from within the callback does not call
        // it again.
        var callback = unspawnCallback;
        unspawnCallback = null;
        callback?.Invoke(this);
    }

    public void RemoveMember(NPC_Legacy member)
    {
        AliveMembers.Remove(member);
        DyingMembers.Remove(member);
        // Whoever is no member any more ends here, so a repeated call raises no second event.
        if (!SquadMembers.Remove(member)) { return; }
        Forget(member);
        removeSquadMemberEvent?.Invoke(member);
        member.NavMeshAgent_Legacy.TurnsObject = true;
        // While Unspawn runs, and after it, there is no state, so removing members then does not
        // start it again. A squad whose last member is taken away alive leaves without being
        // marked needDestroy here.
        if (NeedUnspawn && CurrentState is not null) { Unspawn(); }
    }

    /// <summary>Going on with the same is no change.</summary>
    public void ChangeState(SquadState_Legacy? state, SquadState_Legacy.DefaultStateEnterArgs enterArgs)
    {
        // Has to be read before CurrentState is replaced, because it is worked out from it.
        var prevId = CurrentStateId;
        var newId = state?.GetId() ?? SquadState_Legacy.Id.Unspawned;
        // Combat asked for again during Combat ends here, so the fight is not counted twice. A
        // meal that is over may be followed by another, although both have the same number.
        if (prevId == newId && CurrentState is { IsOver: false }) { return; }
        CurrentState?.Exit();
        // Set before Enter, so that whatever the new state asks on its way in, such as
        // MoveNavAreaMask, is already answered for the new state.
        CurrentState = state;
        state?.Enter(this, enterArgs);

        // Counted before the events below, so their listeners find this fight included.
        if (newId == SquadState_Legacy.Id.Combat) { FightsCount++; }
        // Going between Combat and Skirmish keeps the opponent. Combat to Patrol drops it, and so
        // does any change to Disappear or to no state.
        bool isOutOfFight = prevId == SquadState_Legacy.Id.Combat && newId != SquadState_Legacy.Id.Skirmish;
        if (isOutOfFight || newId is SquadState_Legacy.Id.Disappear or SquadState_Legacy.Id.Unspawned)
        {
            SkirmishTarget = null;
            wasKilledEvent -= OnSquadKilled;
            if (IsBoss && prevId == SquadState_Legacy.Id.Disappear && newId == SquadState_Legacy.Id.Unspawned) { BossEscaped?.Invoke(this, EventArgs.Empty); }
        }
        // Listeners are called last, when the state, the count and the skirmish target are all
        // settled.
        changeStateEvent?.Invoke(this, prevId, newId);
        if (newId == SquadState_Legacy.Id.Combat) { attackPlayerEvent?.Invoke(this); }
        if (prevId == SquadState_Legacy.Id.Skirmish) { ExitedSkirmish?.Invoke(this, EventArgs.Empty); }
    }

    public void StartSkirmish(Squad_Legacy enemySquad, Squad_Legacy allySquad)
    {
        IsSpawnedForSkirmish = true;
        // Both sides are started with the same pair, and each picks the other one as its target.
        SkirmishTarget = this == enemySquad ? allySquad : enemySquad;
        // Taking the handler off first leaves a single one if a skirmish is started twice.
        // Otherwise one kill would be answered, and rewarded, twice.
        wasKilledEvent -= OnSquadKilled;
        wasKilledEvent += OnSquadKilled;
        ChangeState(new SquadSkirmishState(), new SquadSkirmishState.StateEnterArgs(enemySquad, allySquad));
    }

    /// <summary>Some member has somebody to fight.</summary>
    public bool HasTargetsInCombat()
    {
        if (!IsInCombat) { return false; }
        foreach (var member in AliveMembers)
        {
            if (TargetDistributor_Legacy.Required.HasTarget(member.DamageDealer)) { return true; }
        }
        return false;
    }

    /// <summary>On foot.</summary>
    public bool IsPlayerReachableForEnemy() => senses.IsPlayerReachable();

    /// <summary>Gives up a skirmish, or anything else.</summary>
    internal void Disappear(bool fromSkirmish)
    {
        if (!fromSkirmish)
        {
            // A leaving companion eats up what it was given, so the food counts as eaten. Unspawn
            // would otherwise return the queue as uneaten.
            if (IsCompanion) { FinishEatingInstantly(); }
            ChangeState(new SquadDisappearState(), SquadDisappearState.StateEnterArgs.SoloLeave);
            return;
        }
        // Asked before the change of state, so that the event below does not depend on what
        // leaving does to the list of allies.
        bool isAlly = IsAlly;
        // SkirmishTarget must be read here, because ChangeState clears it on the way to Disappear.
        // It may already be none if the other side has left the world.
        var (enemySquad, allySquad) = isAlly ? (SkirmishTarget, this) : (this, SkirmishTarget);
        ChangeState(new SquadDisappearState(), new SquadDisappearState.StateEnterArgs(enemySquad, allySquad));
        if (isAlly) { EscapedSkirmish?.Invoke(this, EventArgs.Empty); }
    }

    protected override void OnUpdate()
    {
        // Nothing happens outside the world or while time stands still.
        if (CurrentState is null || Time.Delta == 0) { return; }
        if (NeedUnspawn)
        {
            // All have died and their bodies are gone, so the spawn data is marked before the
            // spawner hears of it through the callback.
            SquadSpawnData.needDestroy = true;
            Unspawn();
            return;
        }
        // Comes before the next check, so that bodies still appear and vanish with distance when
        // nobody is left alive.
        GraphicSwitcher!.Update(Time.Delta);
        if (AliveMembers.Count == 0 || !PlayerSpawner_Legacy.IsPlayerSpawned) { return; }
        // Perceive, choose, act: the state then works on what was noticed in this very frame.
        senses.Update(Time.Delta);
        senses.UpdateCombatExit(Time.Delta);
        choice.Update();
        // The choice may just have ended the state, hence the question mark.
        CurrentState?.Update(Time.Delta, Time.Now);
    }

    protected override void OnDestroy()
    {
        // After Unspawn the state is none and the handlers are already off. A squad destroyed
        // while still in the world only stops listening: it raises no events and calls no
        // callback.
        if (!ApplicationQuittingChecker.IsQuitting && CurrentState is not null) { Unsubscribe(); }
    }

    private void Unsubscribe()
    {
        EnemySpawner_Legacy.NpcUnspawned -= OnNpcUnspawned;
        EnemySpawner_Legacy.spawnSquadEvent -= OnSquadSpawned;
        EnemySpawner_Legacy.unspawnSquadEvent -= OnSquadUnspawned;
        NPCDamageTaker_Legacy.SurrenderHealthReached -= OnSurrenderHealthReached;
        wasKilledEvent -= OnSquadKilled;
        // The player can be gone before the squad, and then there is nothing to take the handler
        // from.
        if (PlayerSpawner_Legacy.IsPlayerSpawned) { Player.DamageTaker.changeLifeStateEvent -= OnPlayerChangeLifeState; }
        // Goes through all members and not only the living, since the dying still carry the
        // handlers.
        foreach (var member in SquadMembers)
        {
            Forget(member);
        }
        FindPartner(null);
    }

    private void Forget(NPC_Legacy member)
    {
        member.DamageTaker.changeLifeStateEvent -= OnMemberChangeLifeState;
        member.DamageTaker.DamageTaken -= OnMemberDamageTaken;
    }

    private void FindPartner(Squad_Legacy? squad)
    {
        // The old partner is let go first, so at most one is listened to. None as the argument
        // only lets go.
        if (partner is not null) { partner.changeStateEvent -= OnPartnerChangeState; }
        partner = squad;
        if (partner is not null) { partner.changeStateEvent += OnPartnerChangeState; }
    }

    private void OnMemberChangeLifeState(DamageTaker_Legacy taker, DamageTaker_Legacy.LifeState newState)
    {
        // Searching among the living makes a second report of the same death do nothing.
        if (newState != DamageTaker_Legacy.LifeState.Dying || AliveMembers.Find(member => member.DamageTaker == taker) is not { } member) { return; }
        // Read while the falling member still counts. If it is the last, the centre becomes the
        // place where it fell.
        lastCenterPosition = Center;
        member.NavMeshAgent_Legacy.Enabled = false;
        DyingMembers.Add(member);
        AliveMembers.Remove(member);
        if (AliveMembers.Count > 0) { return; }
        // The kill is announced now, though the squad remains in the world until its bodies have
        // been removed.
        SquadSpawnData.needDestroy = true;
        wasKilledEvent?.Invoke(this, FightsCount);
    }

    private void OnMemberDamageTaken(object? sender, DamageTaker_Legacy.DamageTakenEventArgs args)
    {
        // Hits by allies or family do not make the squad notice the player.
        if (args.damageDealer is not PlayerDamageDealer_Legacy) { return; }
        // Set before the choice is asked, because the choice works with these senses.
        senses.HearsPlayer = true;
        choice.DefendItself();
    }

    private void OnPlayerChangeLifeState(DamageTaker_Legacy taker, DamageTaker_Legacy.LifeState newState)
    {
        // Acts when the player is alive again, not when it falls.
        if (newState == DamageTaker_Legacy.LifeState.Alive) { choice.LeavePlayerAlone(); }
    }

    private void OnSurrenderHealthReached(object? sender, NPCDamageTaker_Legacy.SurrenderHealthReachedArgs args)
    {
        // Every squad hears this event, so the others are sorted out first. One that is already
        // leaving or dying must not begin that anew.
        if (args.squad != this || CurrentStateId is SquadState_Legacy.Id.Disappear or SquadState_Legacy.Id.BossPrepareEscape or SquadState_Legacy.Id.BossDeath) { return; }
        IsBeaten = true;
        // The last boss is a boss too, so it has to be asked about first, or it would escape
        // instead of dying. An ordinary enemy is only marked as beaten here.
        if (IsLastBoss) { ChangeState(new BossDeathState(), SquadState_Legacy.DefaultStateEnterArgs.Empty); }
        else if (IsBoss)
        {
            ChangeState(new BossPrepareEscapeState(), SquadState_Legacy.DefaultStateEnterArgs.Empty);
            BossInjured?.Invoke(this, EventArgs.Empty);
        }
        else if (IsCompanion) { Disappear(fromSkirmish: false); }
    }

    /// <summary>A boss and its convoy fight together.</summary>
    private void OnPartnerChangeState(Squad_Legacy squad, SquadState_Legacy.Id prevState, SquadState_Legacy.Id newState)
    {
        // If both listen to each other, the answer of one is reported back to the other. That ends
        // by itself, since ChangeState ignores a Combat that is already going on.
        if (newState == SquadState_Legacy.Id.Combat) { choice.DefendItself(); }
        else if (newState == SquadState_Legacy.Id.Unspawned) { FindPartner(null); }
    }

    private void OnSquadKilled(Squad_Legacy squad, int fightsCount)
    {
        // Both sides of a skirmish listen, and the event tells of every squad that falls. Only the
        // ally whose own opponent fell goes on.
        if (!IsSpawnedForSkirmish || squad != SkirmishTarget || !IsAlly) { return; }
        // The reward comes first, so AllyHelped is raised before SkirmishResolved, and the ally
        // may already have joined by then.
        RewardPlayer();
        SkirmishResolved?.Invoke(this, EventArgs.Empty);
    }

    private void OnNpcUnspawned(NPC_Legacy npc)
    {
        if (npc.Squad == this) { RemoveMember(npc); }
    }

    private void OnSquadSpawned(object? sender, EnemySpawner_Legacy.SquadEventArgs args)
    {
        // For the one of the pair that was in the world first. The later one has looked for its
        // partner in Spawn.
        if ((IsBoss && args.squad.IsConvoy) || (IsConvoy && args.squad.IsBoss)) { FindPartner(args.squad); }
    }

    private void OnSquadUnspawned(object? sender, EnemySpawner_Legacy.SquadEventArgs args)
    {
        // The opponent may leave the world without being killed, and must not be held on to after
        // that.
        if (args.squad == SkirmishTarget) { SkirmishTarget = null; }
    }
}
