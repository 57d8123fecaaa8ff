/// <summary>What a growing child asks for.</summary>
public sealed class FamilyMemberDemandsController : Component;
