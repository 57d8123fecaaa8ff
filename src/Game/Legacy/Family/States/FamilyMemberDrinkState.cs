/// <summary>Drinks beside the player.</summary>
public sealed class FamilyMemberDrinkState : FamilyMemberState;
