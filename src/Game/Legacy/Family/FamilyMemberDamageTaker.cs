/// <summary>The health of a member of the family, which is hurt but never killed.</summary>
public sealed class FamilyMemberDamageTaker : Component;
