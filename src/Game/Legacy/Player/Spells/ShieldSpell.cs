/// <summary>Ice that keeps off a part of each hit.</summary>
public sealed class ShieldSpell(ShieldData spellData) : Spell(spellData);
