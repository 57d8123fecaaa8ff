/// <summary>What a creature of the older generation strikes with.</summary>
public sealed class NPCDamageDealer_Legacy : DamageDealer_Legacy;
