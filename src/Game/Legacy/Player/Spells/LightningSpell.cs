/// <summary>Lightning that strikes enemies nearby.</summary>
public sealed class LightningSpell(SpellData spellData) : Spell(spellData)
{
    public static event EventHandler? Killed;
}
