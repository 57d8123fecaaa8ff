/// <summary>How a creature of the older generation stuns others, and is stunned.</summary>
public sealed class NPCStunController_Legacy : StunController_Legacy, IReleasable
{
    /// <summary>Seconds from one stun of a mighty one to the next: it could be kept from ever striking.</summary>
    private const float mightyRecovery = 7;

    private Squad_Legacy? squad;

    /// <summary>When it was last stunned for long.</summary>
    private float stunnedAt;

    public NPC_Legacy Npc => field ??= SceneObject.Get<NPC_Legacy>();

    public override DamageDealer_Legacy DamageDealer => Npc.DamageDealer;

    public override DamageTaker_Legacy DamageTaker => Npc.DamageTaker;

    public override float StunChance => Npc.Archetype.StunChance;

    public override float StunDuration => NPCManager_Legacy.Required.StunTime;

    /// <summary>A boss that is leaving, or dying, cannot be held.</summary>
    public override bool HasImmunity =>
        base.HasImmunity || Npc.Squad is { IsBoss: true, CurrentStateId: SquadState_Legacy.Id.BossPrepareEscape or SquadState_Legacy.Id.BossDeath };

    public override float ReceivedStunTimeMult => Npc.EnemyScheme?.rank switch
    {
        EnemyRank.Boss => EnemyManager_Legacy.Required.bossReceivedStunMult,
        EnemyRank.MiniBoss => EnemyManager_Legacy.Required.minibossReceivedStunMult,
        _ => base.ReceivedStunTimeMult,
    };

    /// <summary>Neither luck nor lightning keeps a mighty one from a blow that it has begun: one has to get out of its way.</summary>
    public bool IsBentOnBlow => IsMighty && DamageDealer.IsAttackingWithHit;

    protected override bool IsRecovering => IsBentOnBlow || (IsMighty && Time.Now - stunnedAt < mightyRecovery);

    private bool IsMighty => Npc.Rank is not (EnemyRank.Simple or EnemyRank.Convoy);

    public override void Initialize()
    {
        base.Initialize();
        Release();
        // Another one in each life.
        squad = Npc.Squad;
        if (squad is not null) { squad.changeStateEvent += OnSquadChangeState; }
    }

    public void Release()
    {
        if (squad is not null) { squad.changeStateEvent -= OnSquadChangeState; }
        squad = null;
        stunnedAt = float.NegativeInfinity;
    }

    protected override void OnDestroy()
    {
        base.OnDestroy();
        Release();
    }

    protected override void OnReceiveStun(StunController_Legacy sender, bool isMiniStun, float time)
    {
        if (!isMiniStun) { stunnedAt = Time.Now; }
        Npc.NavMeshAgent_Legacy.Velocity = Vector3.Zero;
    }

    private void OnSquadChangeState(Squad_Legacy squad, SquadState_Legacy.Id prevState, SquadState_Legacy.Id newState)
    {
        if (prevState == SquadState_Legacy.Id.Combat) { RemoveStun(); }
    }
}
