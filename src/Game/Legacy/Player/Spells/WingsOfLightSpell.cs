/// <summary>Wings that carry the player.</summary>
public sealed class WingsOfLightSpell(SpellData spellData) : Spell(spellData);
