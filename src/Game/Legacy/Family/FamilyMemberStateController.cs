/// <summary>Decides what a member of the family does, and lets it do one errand after another.</summary>
public sealed class FamilyMemberStateController : Component;
