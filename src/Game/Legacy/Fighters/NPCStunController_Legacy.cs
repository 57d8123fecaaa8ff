/// <summary>How a creature of the older generation stuns others, and is stunned.</summary>
public sealed class NPCStunController_Legacy : StunController_Legacy
{
    public NPC_Legacy Npc => field ??= SceneObject.Get<NPC_Legacy>();

    public override DamageDealer_Legacy DamageDealer => Npc.DamageDealer;

    public override DamageTaker_Legacy DamageTaker => Npc.DamageTaker;

    public override float StunChance => Npc.Archetype.StunChance;

    public override float StunDuration => NPCManager_Legacy.Instance.StunTime;

    /// <summary>A boss that is leaving, or dying, cannot be held.</summary>
    public override bool HasImmunity =>
        base.HasImmunity || Npc.Squad is { IsBoss: true, CurrentStateId: SquadState_Legacy.Id.BossPrepareEscape or SquadState_Legacy.Id.BossDeath };

    public override float ReceivedStunTimeMult => Npc.EnemyScheme?.rank switch
    {
        EnemyRank.Boss => EnemyManager_Legacy.Instance.bossReceivedStunMult,
        EnemyRank.MiniBoss => EnemyManager_Legacy.Instance.minibossReceivedStunMult,
        _ => base.ReceivedStunTimeMult,
    };

    protected override void OnReceiveStun(StunController_Legacy sender, bool isMiniStun, float time) => Npc.NavMeshAgent_Legacy.Velocity = Vector3.Zero;
}
