/// <summary>Spirits that heal the player and its family.</summary>
public sealed class NatureSpiritsSpell(NatureSpiritsData natureSpiritsData) : Spell(natureSpiritsData)
{
    public delegate void HealEventHandler(object sender, DamageTaker_Legacy healed, float health);

    public static event HealEventHandler? Healed;

    public bool NeedHeal(DamageTaker_Legacy member) => throw new NotImplementedException();
}
