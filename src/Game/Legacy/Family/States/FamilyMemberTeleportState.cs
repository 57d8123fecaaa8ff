/// <summary>Appears beside the player.</summary>
public sealed class FamilyMemberTeleportState : FamilyMemberState;
