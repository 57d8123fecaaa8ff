/// <summary>Watches the player dig.</summary>
public sealed class FamilyMemberLearnDigState : FamilyMemberState;
