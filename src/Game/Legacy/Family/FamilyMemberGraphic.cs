/// <summary>The visible body of a member of the family.</summary>
public sealed class FamilyMemberGraphic : Component;
