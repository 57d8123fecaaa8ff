/// <summary>Spirits that heal the player and its family.</summary>
public sealed class NatureSpiritsSpell(SpellData spellData) : Spell(spellData)
{
    public delegate void HealEventHandler(object sender, DamageTaker_Legacy healed, float health);

    public static event HealEventHandler? Healed;
}
