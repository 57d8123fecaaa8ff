/// <summary>Makes the strike after so many hits a critical one.</summary>
public sealed class HitsForCritTalent : CompanionTalent;
