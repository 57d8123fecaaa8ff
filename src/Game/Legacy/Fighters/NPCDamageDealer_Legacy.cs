using Shoalkin.Engine.Animation;

/// <summary>What a creature of the older generation strikes with.</summary>
public sealed class NPCDamageDealer_Legacy : DamageDealer_Legacy, IInitializable, IReleasable
{
    public AnimatorTriggerSelector AttackTriggers { get; init; } = new();

    public NPC_Legacy Npc => field ??= SceneObject.Get<NPC_Legacy>();

    /// <summary>A companion fights when its player does.</summary>
    public override bool IsInCombat => Npc.Squad is { } squad && (squad.IsCompanion
        ? PlayerSpawner_Legacy.Player.OrNull()?.DamageDealer is { IsInCombat: true } && Squad_Legacy.IsAnyEnemySquadInCombat
        : squad.IsInCombat);

    public override float AttackPower => Npc.AttackPower;

    public override float AttackSpeed => Npc.AttackSpeed;

    public override Animator? Animator => Npc.Animator;

    public override float CritDamageMod => NPCManager_Legacy.Instance.CritDamage - 100;

    public override bool IsStunned => Npc.StunController is { IsStunned: true };

    /// <summary>Whoever takes more room than it did reaches less far beyond it.</summary>
    public float AttackRange =>
        NPCManager_Legacy.Instance.AttackRange - (Npc.StateController.ScaledNavAgentRadius - Npc.StateController.StartScaledNavAgentRadius);

    /// <summary>Percentage of the damage dealt that heals it.</summary>
    public float Vampirism => Npc.Squad is { IsCompanion: true } ? NPCManager_Legacy.Instance.playerPackVampirism : 0;

    public DamageTaker_Legacy.LifeState CurLifeState => Npc.DamageTaker.CurLifeState;

    public void Initialize() => throw new NotImplementedException();

    public void Release() => throw new NotImplementedException();

    /// <summary>Strikes into the air.</summary>
    public void FakeAttack(string attackTrigger) => throw new NotImplementedException();

    protected override void OnDealerUpdate() { }

    protected override string? GetAttackTrigger() => throw new NotImplementedException();

    protected override float CalculateCritChancePercent(DamageTaker_Legacy target) => Npc.Archetype.CritChance;
}
