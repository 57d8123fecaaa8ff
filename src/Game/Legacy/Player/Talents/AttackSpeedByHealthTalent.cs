/// <summary>The lower the player's health, the faster it strikes.</summary>
public sealed class AttackSpeedByHealthTalent : CompanionTalent;
