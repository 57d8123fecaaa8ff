using Shoalkin.Engine.Animation;

/// <summary>The health of a member of the family, which is hurt but never killed.</summary>
public sealed class FamilyMemberDamageTaker : DamageTaker_Legacy
{
    public AnimatorTriggerSelector takeDamageTriggerSelector = new();
    public AnimatorTriggerSelector dieTriggerSelector = new();

    public FamilyMember FamilyMember => field ??= SceneObject.Get<FamilyMember>();

    /// <summary>That of its stage.</summary>
    public override float MaxHealth
    {
        get => FamilyMember.Scheme.MaxHealth;
        set { }
    }

    public override float CurHealthPart { get; set; } = 1;

    public override Animator? Animator => FamilyMember.Animator;

    public override bool CanBeInjured => throw new NotImplementedException();

    public override float InjureHealth => NPCManager_Legacy.Instance.SurrenderHealth / 100 * MaxHealth;

    /// <summary>Enemies may turn to it.</summary>
    public bool CanTakeDamage => FamilyMember.Scheme.canBeTarget;

    protected override void OnTakerStart() => throw new NotImplementedException();

    protected override void OnTakerDestroy() => throw new NotImplementedException();

    protected override string? GetTakeDamageTrigger() =>
        FamilyMember.StunController.IsStunned ? null : takeDamageTriggerSelector.GetPriorityTrigger();

    protected override string? GetDieTrigger() => dieTriggerSelector.GetPriorityTrigger();

    protected override string? GetRespawnTrigger() => null;
}
