/// <summary>Limps away from a fight.</summary>
public sealed class FamilyMemberInjuredState : FamilyMemberState;
