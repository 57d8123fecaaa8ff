/// <summary>Moves the body of a member of the family.</summary>
public sealed class FamilyMemberAnimator : Component;
