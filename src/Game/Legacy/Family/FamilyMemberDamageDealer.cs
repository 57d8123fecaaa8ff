using Shoalkin.Engine.Animation;

/// <summary>What a member of the older generation's family strikes with.</summary>
public sealed class FamilyMemberDamageDealer : DamageDealer_Legacy
{
    public override bool IsInCombat => throw new NotImplementedException();

    public override float AttackPower => throw new NotImplementedException();

    public override float AttackSpeed => throw new NotImplementedException();

    public override Animator? Animator => Find<FamilyMember>()?.Animator;

    public override float CritDamageMod => NPCManager_Legacy.Instance.CritDamage - 100;

    public override bool IsStunned => throw new NotImplementedException();

    protected override void OnDealerUpdate() => throw new NotImplementedException();

    protected override string? GetAttackTrigger() => throw new NotImplementedException();

    protected override float CalculateCritChancePercent(DamageTaker_Legacy target) => throw new NotImplementedException();
}
