/// <summary>Goes to its food and eats it.</summary>
public sealed class FamilyMemberEatState : FamilyMemberState;
