using Shoalkin.Engine.Animation;

/// <summary>What a creature of the older generation strikes with.</summary>
public sealed class NPCDamageDealer_Legacy : DamageDealer_Legacy, IInitializable, IReleasable
{
    /// <summary>How much farther than at its beginning a blow reaches, metres.</summary>
    private const float stretch = 0.4f;

    /// <summary>Metres per second of one that runs somebody over.</summary>
    private const float runningSpeed = 13;

    /// <summary>Seconds from the end of a blow that is broken off in which whoever is running out of its way would have been gone.</summary>
    private const float headStart = 0.4f;

    /// <summary>Degrees to either side of its nose from which on a blow goes past the player.</summary>
    public const float Breadth = 60;

    private static readonly AnimatorHash runHash = new("RunDown");
    private static readonly AnimatorHash isRunningHash = new("IsRunningDown");

    private Squad_Legacy? squad;

    /// <summary>Whom the last attack was aimed at: nobody goes on striking those who have just fallen.</summary>
    private DamageTaker_Legacy? victim;

    /// <summary>The player stands where a blow at somebody else will land, too. It looks like any other.</summary>
    private PlayerDamageTaker_Legacy? bystander;

    private bool prevIsInCombat;

    /// <summary>How it will strike next time.</summary>
    private Blow_Legacy? next;

    private int turn;

    /// <summary>Where it began to run.</summary>
    private Vector3? start;

    /// <summary>It has struck all around it.</summary>
    public event Action? Swept;

    /// <summary>They come one after another. Those that run are for whoever is far away.</summary>
    public Blow_Legacy[] Blows { get; init; } = [new("")];

    /// <summary>The one that is under way, or was the last.</summary>
    public Blow_Legacy Blow { get; private set; } = new("");

    /// <summary>Of the blow that is under way, from the middle of one to the middle of the other. Of one that has a way, to either side.</summary>
    public float BlowReach { get; private set; }

    /// <summary>Where it runs or thrusts from where it stands. There is none for a blow all around.</summary>
    public Vector3 Way { get; private set; }

    /// <summary>Where it strikes. There is none as long as it turns to its victim.</summary>
    public Vector3 Aim { get; private set; }

    /// <summary>Nothing turns it any more: one can be behind it when its blow lands.</summary>
    public bool HasAimed => Aim != default && DelayedHitData is { isFakeAttack: false };

    /// <summary>Its blow hits what is before it, neither along a way nor all around.</summary>
    public bool StrikesAhead => Way == default && !Blow.IsSweep;

    /// <summary>It runs somebody over, or is about to.</summary>
    public bool IsRunningDown => Blow.Run > 0 && DelayedHitData is { isFakeAttack: false };

    /// <summary>The player should look out. From a hare nobody runs away.</summary>
    public bool IsDangerForPlayer =>
        DelayedHitData is { isFakeAttack: false } hit && (hit.target is PlayerDamageTaker_Legacy || (Blow.IsSweep && IsPlayerNear)) && !IsHarmless;

    /// <summary>A hare's blow is hardly felt. Guards come to hurt, however weak they are.</summary>
    public bool IsHarmless => Npc.Rank == EnemyRank.Simple && Npc.IsPrey && AttackPower < PlayerManager_Legacy.Required.healthMaximum * 0.05f;

    public NPC_Legacy Npc => field ??= SceneObject.Get<NPC_Legacy>();

    /// <summary>A companion fights when its player does.</summary>
    public override bool IsInCombat => Npc.Squad is { } squad && (squad.IsCompanion
        ? PlayerSpawner_Legacy.Player.OrNull()?.DamageDealer is { IsInCombat: true } && Squad_Legacy.IsAnyEnemySquadInCombat
        : squad.IsInCombat);

    public override float AttackPower => Npc.AttackPower;

    public override float AttackSpeed => Npc.AttackSpeed;

    public override Animator? Animator => Npc.Animator;

    public override float CritDamageMod => NPCManager_Legacy.Required.CritDamage - 100;

    public override bool IsStunned => Npc.StunController is { IsStunned: true };

    /// <summary>Whoever takes more room than it did reaches less far beyond it.</summary>
    public float AttackRange =>
        NPCManager_Legacy.Required.AttackRange - (Npc.StateController.ScaledNavAgentRadius - Npc.StateController.StartScaledNavAgentRadius);

    /// <summary>From the middle of one to the middle of the other.</summary>
    public float FindReach(DamageTaker_Legacy target)
    {
        float range = AttackRange;
        float room = 0;
        if (target is NPCDamageTaker_Legacy { Npc: var npc })
        {
            range = Math.Max(range, npc.DamageDealer.AttackRange);
            room = npc.StateController.ScaledNavAgentRadius;
        }
        else if (target is PlayerDamageTaker_Legacy) { room = FollowedPlayer.Radius; }
        else if (target.Find<NavAgent>() is { } agent) { room = agent.Radius * target.Transform.Scale.X; }
        return range + room + Npc.StateController.ScaledNavAgentRadius;
    }

    /// <summary>Percentage of the damage dealt that heals it.</summary>
    public float Vampirism => Npc.Squad is { IsCompanion: true } ? NPCManager_Legacy.Required.playerPackVampirism : 0;

    /// <summary>A blow all around it hits the player, or would after a few steps.</summary>
    private bool IsPlayerNear => PlayerSpawner_Legacy.Player.OrNull() is { } player && (player.Transform.Position - Npc.Position).IsShorter(BlowReach + 2);

    /// <summary>How far it has got with learning its blows.</summary>
    private int Experience => Npc.Rank == EnemyRank.Boss ? EnemySpawner_Legacy.Required.CurBossNumber : Math.Max(Npc.Reinforce, 0);

    public DamageTaker_Legacy.LifeState CurLifeState => Npc.DamageTaker.CurLifeState;

    public void Initialize()
    {
        Release();
        (Blow, next, turn) = (new(""), null, 0);
        squad = Npc.Squad;
        if (squad is not null) { squad.changeStateEvent += OnSquadChangeState; }
        AttackStarted += OnAttackStarted;
        HitOccured += OnHitOccured;
        DamageTaker_Legacy.AnyInjured += OnInjured;
    }

    public void Release()
    {
        if (squad is not null) { squad.changeStateEvent -= OnSquadChangeState; }
        squad = null;
        AttackStarted -= OnAttackStarted;
        HitOccured -= OnHitOccured;
        DamageTaker_Legacy.AnyInjured -= OnInjured;
        (victim, bystander) = (null, null);
    }

    protected override void OnDestroy()
    {
        base.OnDestroy();
        Release();
    }

    /// <summary>Whoever is too far away for anything else is run down, by those that know how to.</summary>
    public bool CanRunAt(DamageTaker_Legacy target) => CanAttack() && FindRun(target) is not null;

    public void RunAt(DamageTaker_Legacy target)
    {
        next = FindRun(target);
        Attack(target, DamageTaker_Legacy.DamageTypes.Physical);
    }

    /// <summary>It looks at its victim.</summary>
    public void TakeAim()
    {
        if (StrikesAhead && DelayedHitData is { target: PlayerDamageTaker_Legacy }) { Aim = Npc.Forward; }
    }

    protected override void OnDealerUpdate()
    {
        if (Blow.Run > 0) { RunDown(); }
        if (bystander is not null && !IsAttackingWithHit) { LetGo(bystander); }
        if (IsInCombat == prevIsInCombat) { return; }
        prevIsInCombat = !prevIsInCombat;
        if (CurLifeState == DamageTaker_Legacy.LifeState.Alive) { Npc.VfxTarget?.Play(prevIsInCombat ? VFXManager_Legacy.BattleStartTag : VFXManager_Legacy.BattleEndTag); }
    }

    protected override string? GetAttackTrigger()
    {
        Blow = ChooseBlow();
        next = null;
        return Blow.Trigger;
    }

    protected override float NextPause() => base.NextPause() * Blow.Rest;

    protected override float CalculateDamage(DamageTaker_Legacy target, bool isCritical, ref DamageTaker_Legacy.DamageTypes damageTypes)
    {
        float damage = AttackPower * ChooseBlow().Power;
        return target is PlayerDamageTaker_Legacy ? FitToPlayer(damage, target.MaxHealth) : damage;
    }

    protected override float CalculateCritChancePercent(DamageTaker_Legacy target) => Npc.Archetype.CritChance;

    /// <summary>Whoever has run out of its reach is not hit, nor a player in the middle of a leap or behind it: no other gets out of the way.</summary>
    public override bool StillReaches(DamageTaker_Legacy target) => Reaches(target, target.Transform.Position);

    /// <summary>It falls in the middle of a blow.</summary>
    public void Fall()
    {
        BreakOff();
        CancelAttack();
    }

    /// <summary>Whoever had got out of the way by then was missed, as if the blow had landed.</summary>
    public override void BreakOff()
    {
        if (DelayedHitData is { isFakeAttack: false, target: { } target } hit && HasEscaped(target)) { Miss(hit); }
        base.BreakOff();
    }

    protected override void OnLanding(in HitEventArgs hit)
    {
        if (!Blow.IsSweep) { return; }
        Swept?.Invoke();
        foreach (var taker in DamageTaker_Legacy.Instances)
        {
            bool isFoe = taker is PlayerDamageTaker_Legacy or FamilyMemberDamageTaker or NPCDamageTaker_Legacy { IsCompanion: true };
            if (!isFoe || taker == hit.target || !StillReaches(taker)) { continue; }
            if (taker == bystander) { bystander = null; }
            DealDamage(taker, hit.damageTypes, hit.damage, DamageTaker_Legacy.DamageCause.AttackedByOther);
        }
    }

    /// <summary>Only its equals grow with the player's success. The mighty are dangerous enough, and only spare whoever fares badly.</summary>
    private float FitToPlayer(float damage, float health)
    {
        var tuning = EnemyManager_Legacy.Required;
        if (Npc is { Rank: EnemyRank.Simple, IsPrey: false }) { return MathF.Min(damage * tuning.rivalry, health * tuning.largestWound / 100); }
        // It stays as strong as it came, and the player does not.
        if (Npc.Rank == EnemyRank.MiniBoss) { damage = MathF.Max(damage, health * tuning.leastWoundByMiniboss / 100); }
        return damage * MathF.Min(tuning.rivalry, 1);
    }

    private bool Reaches(DamageTaker_Legacy target, Vector3 place)
    {
        var away = place - Npc.Position;
        if (target is PlayerDamageTaker_Legacy)
        {
            if (PlayerSpawner_Legacy.Player is { WalkControl.IsLeapingOver: true, WaterFinder.IsInWater: false }) { return false; }
            if (StrikesAhead && MathF.Abs(Angles.Delta(Npc.Transform.Yaw, Angles.HeadingOf(away))) > Breadth) { return false; }
        }
        return Blow.Thrust == 0 ? away.IsShorter(BlowReach) : IsOnWay(away);
    }

    /// <summary>The blow that is under way would hit there. Who runs at somebody reaches it only at the end.</summary>
    public bool IsInWay(DamageTaker_Legacy target, Vector3 place) => Blow.Run > 0 ? IsOnWay(place - Npc.Position) : Reaches(target, place);

    /// <summary>It is out of the way of the blow, or on its way out.</summary>
    private bool HasEscaped(DamageTaker_Legacy target)
    {
        var place = target.Transform.Position;
        if (!IsInWay(target, place)) { return true; }
        if (target is not PlayerDamageTaker_Legacy || PlayerSpawner_Legacy.Player is not { Movement.ForwardVelocity: var velocity }) { return false; }
        // Whoever runs at it wants to bite it.
        return !IsInWay(target, place + (velocity * headStart)) && Angles.Between(velocity, place - Npc.Position) < 110;
    }

    /// <summary>The blow at somebody else is over.</summary>
    private void LetGo(PlayerDamageTaker_Legacy player)
    {
        bystander = null;
        if (!player.IsBeaten && !StillReaches(player)) { Miss(new HitEventArgs(this, player, 0, false, DamageTaker_Legacy.DamageTypes.Physical, false)); }
    }

    /// <param name="away">From it.</param>
    private bool IsOnWay(Vector3 away)
    {
        var forward = Way.Normalized();
        float ahead = Vector3.Dot(away, forward);
        bool isBeside = ahead < Npc.StateController.ScaledNavAgentRadius;
        return !isBeside && (away - (forward * MathF.Min(ahead, Way.Length()))).IsShorter(BlowReach);
    }

    private Blow_Legacy ChooseBlow()
    {
        while (next is null)
        {
            var blow = Blows[turn++ % Blows.Length];
            if (blow.Run == 0 && blow.From <= Experience) { next = blow; }
        }
        return next;
    }

    /// <summary>It needs its breath after a run: twice in a row would leave no time to bite it.</summary>
    private Blow_Legacy? FindRun(DamageTaker_Legacy target)
    {
        if (Blow.Run > 0) { return null; }
        foreach (var blow in Blows)
        {
            if (blow.Run > 0 && blow.From <= Experience && (target.Transform.Position - Npc.Position).IsShorter(blow.Run)) { return blow; }
        }
        return null;
    }

    /// <summary>Straight ahead, until it has hit or has run far enough.</summary>
    private void RunDown()
    {
        if (Animator is not { } animator) { return; }
        animator.SetBool(isRunningHash, IsRunningDown);
        if (!IsRunningDown || !animator.IsPlaying(runHash))
        {
            start = null;
            return;
        }
        var agent = Npc.NavMeshAgent_Legacy;
        start ??= Npc.Position;
        bool isStopped = start != Npc.Position && agent.Velocity.IsShorter(runningSpeed / 2);
        if (isStopped || StillReaches(victim!) || (Npc.Position - start.Value).IsLonger(Blow.Run)) { Land(); }
        else
        {
            agent.Speed = runningSpeed;
            agent.Velocity = Way.Normalized() * runningSpeed;
        }
    }

    private void OnAttackStarted(DamageDealer_Legacy dealer, DamageTaker_Legacy? target, bool willHit, HitEventArgs? delayedHit)
    {
        victim = delayedHit?.target;
        if (victim is null) { return; }
        var toVictim = victim.Transform.Position - Npc.Position;
        Way = (toVictim with { Y = 0 }).Normalized() * (Blow.Run + Blow.Thrust);
        Aim = Way;
        BlowReach = stretch + (Way == default ? Math.Max(FindReach(victim) + Blow.Stretch, toVictim.Length()) : FindReach(victim) - AttackRange);
        var player = PlayerSpawner_Legacy.Player.OrNull()?.DamageTaker;
        bystander = Blow.IsSweep && player is not null && victim != player && StillReaches(player) ? player : null;
    }

    private void OnInjured(DamageTaker_Legacy taker)
    {
        if (taker == victim) { CancelDelayedHit(); }
    }

    private void OnHitOccured(object? sender, HitEventArgs hit)
    {
        if (Vampirism > 0) { Npc.DamageTaker.Heal(hit.damage * Vampirism / 100); }
    }

    private void OnSquadChangeState(Squad_Legacy squad, SquadState_Legacy.Id prevState, SquadState_Legacy.Id newState)
    {
        if (newState == SquadState_Legacy.Id.Unspawned) { CancelDelayedHit(); }
        else if (prevState == SquadState_Legacy.Id.Combat) { BreakOff(); }
    }
}
