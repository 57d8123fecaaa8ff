using Shoalkin.Engine.Animation;

/// <summary>What a member of the older generation's family strikes with.</summary>
public sealed class FamilyMemberDamageDealer : DamageDealer_Legacy
{
    public AnimatorTriggerSelector attackTriggerSelector = new();

    public FamilyMember FamilyMember => field ??= SceneObject.Get<FamilyMember>();

    public override bool IsInCombat => PlayerSpawner_Legacy.Player!.DamageDealer.IsInCombat && Squad_Legacy.IsAnyEnemySquadInCombat;

    public override float AttackPower => FamilyMember.Scheme.AttackPower;

    public override float AttackSpeed => FamilyMember.Scheme.AttackSpeed;

    public override Animator? Animator => FamilyMember.Animator;

    public override float CritDamageMod => NPCManager_Legacy.Instance.CritDamage - 100;

    public override bool IsStunned => FamilyMember.StunController.IsStunned;

    public float AttackRange => NPCManager_Legacy.Instance.AttackRange;

    protected override void OnDealerUpdate() => throw new NotImplementedException();

    protected override string? GetAttackTrigger() => attackTriggerSelector.GetPriorityTrigger();

    protected override float CalculateCritChancePercent(DamageTaker_Legacy target) => FamilyMember.Scheme.Archetype.CritChance;
}
