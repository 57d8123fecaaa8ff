/// <summary>How a member of the family stuns others, and is stunned.</summary>
public sealed class FamilyMemberStunController : Component;
