/// <summary>Goes with the player.</summary>
public sealed class FamilyMemberFollowState : FamilyMemberState;
