/// <summary>Creatures of the older generation that keep together.</summary>
public sealed class Squad_Legacy : Component
{
    public delegate void ChangeStateHandler(Squad_Legacy squad, SquadState_Legacy.Id prevState, SquadState_Legacy.Id newState);

    /// <param name="squad">Whose last member has fallen.</param>
    /// <param name="fightsCount">How many fights it had, this one included.</param>
    public delegate void WasKilledHandler(Squad_Legacy squad, int fightsCount);

    public static event WasKilledHandler? wasKilledEvent;

    public static event Action<Squad_Legacy>? attackPlayerEvent;

    /// <summary>An ally squad has got rid of those who fought it.</summary>
    public static event EventHandler? SkirmishResolved;

    public static event EventHandler<AllyHelpedArgs>? AllyHelped;

    public static event EventHandler? ExitedSkirmish;

    /// <summary>An ally squad has left its skirmish without having won it.</summary>
    public static event EventHandler? EscapedSkirmish;

    /// <summary>The player has got what an ally gave it.</summary>
    public static event EventHandler? GratitudeTransfered;

    /// <summary>A boss has had enough, though it will come back.</summary>
    public static event EventHandler? BossInjured;

    public static event EventHandler? BossEscaped;

    public event ChangeStateHandler? changeStateEvent;

    public event Action<NPC_Legacy>? removeSquadMemberEvent;

    /// <summary>Some squad fights that is no friend of the player.</summary>
    public static bool IsAnyEnemySquadInCombat
    {
        get
        {
            if (!EnemySpawner_Legacy.Exists) { return false; }
            foreach (var squad in EnemySpawner_Legacy.Instance.SpawnedSquads)
            {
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
            if (!EnemySpawner_Legacy.Exists) { return false; }
            foreach (var squad in EnemySpawner_Legacy.Instance.SpawnedSquads)
            {
                if (squad.CurrentStateId == SquadState_Legacy.Id.Watch || squad is { CurrentStateId: SquadState_Legacy.Id.Patrol, HearsPlayer: true }) { return true; }
            }
            return false;
        }
    }

    /// <summary>What is known of it also while nobody sees it.</summary>
    public SquadSpawnData SquadSpawnData { get; internal set; } = null!;

    /// <summary>All that came with it and are not yet removed, alive or not.</summary>
    public List<NPC_Legacy> SquadMembers { get; } = [];

    public List<NPC_Legacy> AliveMembers { get; set; } = [];

    /// <summary>Also those who are dead and not yet removed.</summary>
    public List<NPC_Legacy> DyingMembers { get; } = [];

    /// <summary>None while the squad is not in the world.</summary>
    public SquadState_Legacy? CurrentState { get; internal set; }

    public HabitatArea_Legacy? Habitat { get; private set; }

    public bool IsInSkirmishRadius { get; private set; }

    public bool HearsPlayer { get; private set; }

    public bool SeesPlayer { get; private set; }

    /// <summary>From the nearest member, height left out.</summary>
    public float SqrDistanceToPlayer { get; private set; } = float.MaxValue;

    public bool IsSpawnedForSkirmish { get; private set; }

    /// <summary>The other side of its skirmish.</summary>
    public Squad_Legacy? SkirmishTarget { get; private set; }

    public VisibilityController? GraphicSwitcher { get; internal set; }

    /// <summary>Its thanks are on the way to the player.</summary>
    public bool IsTransferingGratitude { get; set; }

    /// <summary>What kind of allies they are, if they are.</summary>
    public AllyScheme? AllyScheme => AliveMembers is [var first, ..] ? first.AllyScheme : null;

    /// <summary>Those who have joined the player are companions.</summary>
    public bool IsAlly => AllySpawner.Exists && AllySpawner.Instance.AllySquads.Contains(this);

    public bool IsCompanion => AllySpawner.Exists && AllySpawner.Instance.CompanionSquadTimers.ContainsKey(this);

    public bool IsEnemy => !IsAlly && !IsCompanion;

    public bool IsBoss => SquadSpawnData is { IsBossSquad: true };

    public bool IsConvoy => SquadSpawnData is { IsConvoySquad: true };

    public bool IsLastBoss => IsBoss && EnemySpawner_Legacy.Instance.IsLastBossNumber;

    public bool IsFriendly => IsAlly || IsCompanion
        || CurrentStateId is SquadState_Legacy.Id.Disappear or SquadState_Legacy.Id.BossPrepareEscape or SquadState_Legacy.Id.BossDeath;

    public bool IsInCombat => CurrentStateId == SquadState_Legacy.Id.Combat && AliveMembers.Count > 0;

    public bool IsInSkirmish => CurrentStateId == SquadState_Legacy.Id.Skirmish;

    public bool IsEscaping => CurrentStateId == SquadState_Legacy.Id.Escape;

    public SquadState_Legacy.Id CurrentStateId => CurrentState?.GetId() ?? SquadState_Legacy.Id.Unspawned;

    /// <summary>How often it has begun to fight.</summary>
    public int FightsCount
    {
        get => SquadSpawnData.fightsCount;
        set => SquadSpawnData.fightsCount = value;
    }

    public bool IsVisible => GraphicSwitcher is { CurIsVisible: true };

    /// <summary>It has lost the player a moment ago.</summary>
    public bool IsVigilant => throw new NotImplementedException();

    /// <summary>Where its last member fell, once none is left.</summary>
    public Vector3 Center => throw new NotImplementedException();

    /// <summary>The level at which its numbers are read that grow with the player.</summary>
    public int Level => EnemySpawner_Legacy.Instance.FixedPBILevel;

    /// <summary>Where its members may walk just now.</summary>
    public int MoveNavAreaMask
    {
        get
        {
            var areas = NPCManager_Legacy.Instance;
            if (IsEnemy) { return areas.GroundNavArea | (IsInCombat ? areas.JumpNavArea : 0); }
            bool goesAnywhere = IsInCombat || CurrentStateId is SquadState_Legacy.Id.FollowPlayer or SquadState_Legacy.Id.WalkAroundPlayer;
            return goesAnywhere ? NavAreas.All : areas.GroundNavArea | areas.WaterNavArea;
        }
    }

    /// <summary>What a hungry ally would like to have.</summary>
    public ItemTypeId Demand => throw new NotImplementedException();

    /// <summary>The player carries what it would like to have.</summary>
    public bool PlayerHasGift => throw new NotImplementedException();

    /// <summary>It looks at a player who brings nothing.</summary>
    public bool IsWary => throw new NotImplementedException();

    public bool IsReceivingGift => throw new NotImplementedException();

    // What it perceives, in metres, degrees and seconds.
    public float StandardHearingDistance => throw new NotImplementedException();

    public float HearingDistance => throw new NotImplementedException();

    public float VisionDistance => throw new NotImplementedException();

    public float CurVisionAngle => throw new NotImplementedException();

    public float VigilanceRadius => throw new NotImplementedException();

    public float SkirmishRadius => throw new NotImplementedException();

    public Vector3 GetClosestMemberPositionToCamera() => throw new NotImplementedException();

    /// <param name="squadSpawnData">What it is made from.</param>
    /// <param name="members">Taken over, not copied.</param>
    /// <param name="habitat">None for those who live nowhere.</param>
    /// <param name="unspawnCallback">Called when it has left the world.</param>
    public void Spawn(SquadSpawnData squadSpawnData, List<NPC_Legacy> members, HabitatArea_Legacy? habitat, EnemySpawner_Legacy.SpawnSquadHandler unspawnCallback) =>
        throw new NotImplementedException();

    public void Unspawn() => throw new NotImplementedException();

    public void RemoveMember(NPC_Legacy member) => throw new NotImplementedException();

    public void ChangeState(SquadState_Legacy? state, SquadState_Legacy.DefaultStateEnterArgs enterArgs) => throw new NotImplementedException();

    /// <summary>Chooses what a squad of its kind does now.</summary>
    public void ChangeStateIfNeeded() => throw new NotImplementedException();

    public void StartSkirmish(Squad_Legacy enemySquad, Squad_Legacy allySquad) => throw new NotImplementedException();

    /// <summary>Some member has somebody to fight.</summary>
    public bool HasTargetsInCombat() => throw new NotImplementedException();

    /// <summary>On foot.</summary>
    public bool IsPlayerReachableForEnemy() => throw new NotImplementedException();

    public bool IsGiftMatchesDemand(Item? item) => throw new NotImplementedException();

    public bool CanReceiveGift(NPC_Legacy member, Item? item) => throw new NotImplementedException();

    /// <summary>Thanks for a gift or for help in a skirmish, and may join the player.</summary>
    public void RewardPlayer() => throw new NotImplementedException();

    /// <summary>Sends a bag of thanks to the player.</summary>
    public void TransferGratitude() => throw new NotImplementedException();

    /// <summary>Companions eat one thing after another.</summary>
    public void Eat(IFood food, Action<bool, IFood>? endCallback) => throw new NotImplementedException();

    public IEnumerable<IFood> GetEatQueue() => throw new NotImplementedException();

    public float GetQueuedFoodTotalHealth() => throw new NotImplementedException();

    public void FinishEatingInstantly() => throw new NotImplementedException();

    public void ChangeHabitat(HabitatArea_Legacy? habitat) => throw new NotImplementedException();

    /// <param name="willJoin">The ally can go with the player from now on.</param>
    public readonly record struct AllyHelpedArgs(bool willJoin);
}
