/// <summary>Heals the player with every critical hit.</summary>
public sealed class HealPerCritTalent : Talent_Legacy;
