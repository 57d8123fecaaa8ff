/// <summary>Strolls around a player who stays in one place.</summary>
public sealed class FamilyMemberWalkState : FamilyMemberState;
