/// <summary>What makes a child grow up.</summary>
public sealed class FamilyMemberExperienceController : Component;
