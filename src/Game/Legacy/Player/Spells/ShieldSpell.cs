/// <summary>A shield around the player.</summary>
public sealed class ShieldSpell(ShieldData shieldData) : Spell(shieldData);
