/// <summary>Fights beside the player, or growls from where it is safe.</summary>
public sealed class FamilyMemberCombatState : FamilyMemberState;
