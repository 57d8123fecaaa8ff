using Shoalkin.Engine.Animation;

/// <summary>What a creature of the older generation strikes with.</summary>
public sealed class NPCDamageDealer_Legacy : DamageDealer_Legacy, IInitializable, IReleasable
{
    /// <summary>How much farther than at its beginning a blow reaches, metres.</summary>
    private const float stretch = 0.4f;

    /// <summary>How much farther than others a great blow reaches, metres.</summary>
    private const float greatStretch = 1.8f;

    /// <summary>How many times as much it hurts.</summary>
    private const float greatPower = 1.8f;

    private Squad_Legacy? squad;

    /// <summary>Whom the last attack was aimed at: nobody goes on striking those who have just fallen.</summary>
    private DamageTaker_Legacy? victim;

    private bool prevIsInCombat;

    /// <summary>How it will strike next time.</summary>
    private string? nextTrigger;

    public AnimatorTriggerSelector AttackTriggers { get; init; } = new();

    /// <summary>The trigger of a blow that is worse than the others, if there is one.</summary>
    public string? GreatBlow { get; init; }

    /// <summary>Of the blow that is under way, from the middle of one to the middle of the other.</summary>
    public float BlowReach { get; private set; }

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

    private string? NextTrigger => nextTrigger ??= AttackTriggers.GetPriorityTrigger();

    public DamageTaker_Legacy.LifeState CurLifeState => Npc.DamageTaker.CurLifeState;

    public void Initialize()
    {
        Release();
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
        victim = null;
    }

    protected override void OnDestroy()
    {
        base.OnDestroy();
        Release();
    }

    protected override void OnDealerUpdate()
    {
        if (IsInCombat == prevIsInCombat) { return; }
        prevIsInCombat = !prevIsInCombat;
        if (CurLifeState == DamageTaker_Legacy.LifeState.Alive) { Npc.VfxTarget?.Play(prevIsInCombat ? VFXManager_Legacy.BattleStartTag : VFXManager_Legacy.BattleEndTag); }
    }

    protected override string? GetAttackTrigger()
    {
        string? trigger = NextTrigger;
        nextTrigger = null;
        return trigger;
    }

    protected override float CalculateDamage(DamageTaker_Legacy target, bool isCritical, ref DamageTaker_Legacy.DamageTypes damageTypes) =>
        AttackPower * (IsGreat(NextTrigger) ? greatPower : 1);

    protected override float CalculateCritChancePercent(DamageTaker_Legacy target) => Npc.Archetype.CritChance;

    /// <summary>Whoever has run out of its reach is not hit, nor a player in the middle of a leap.</summary>
    protected override bool StillReaches(DamageTaker_Legacy target) =>
        (target.Transform.Position - Npc.Position).IsShorter(BlowReach)
        && !(target is PlayerDamageTaker_Legacy && PlayerSpawner_Legacy.Player is { Movement.IsGrounded: false, WaterFinder.IsInWater: false });

    private bool IsGreat(string? trigger) => trigger is not null && trigger == GreatBlow;

    private void OnAttackStarted(DamageDealer_Legacy dealer, DamageTaker_Legacy? target, bool willHit, HitEventArgs? delayedHit)
    {
        victim = delayedHit?.target;
        if (victim is null) { return; }
        BlowReach = Math.Max(FindReach(victim), Vector3.Distance(victim.Transform.Position, Npc.Position)) + stretch + (IsGreat(LastAttackTrigger) ? greatStretch : 0);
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
        if (prevState == SquadState_Legacy.Id.Combat) { CancelDelayedHit(); }
    }
}
