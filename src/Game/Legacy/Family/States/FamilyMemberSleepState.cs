/// <summary>Sleeps beside the player.</summary>
public sealed class FamilyMemberSleepState : FamilyMemberState;
