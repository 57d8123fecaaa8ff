/// <summary>How a member of the family stuns others, and is stunned.</summary>
public sealed class FamilyMemberStunController : StunController_Legacy
{
    public FamilyMember FamilyMember => field ??= SceneObject.Get<FamilyMember>();

    public override DamageDealer_Legacy DamageDealer => FamilyMember.DamageDealer;

    public override DamageTaker_Legacy DamageTaker => FamilyMember.DamageTaker;

    public override float StunChance => FamilyMember.Scheme.Archetype.StunChance;

    public override float StunDuration => NPCManager_Legacy.Required.StunTime;
}
