/// <summary>Shields the companion while there is a fight.</summary>
public sealed class CompanionShieldTalent : CompanionTalent;
