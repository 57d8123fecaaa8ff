/// <summary>What a member of the family is doing.</summary>
public abstract class FamilyMemberState;
