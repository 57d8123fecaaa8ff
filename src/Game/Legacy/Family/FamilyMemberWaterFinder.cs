/// <summary>Knows whether a member of the family stands in water.</summary>
public sealed class FamilyMemberWaterFinder : Component;
