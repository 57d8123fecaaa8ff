/// <summary>Burning balls that circle around the player.</summary>
public sealed class FireballSpell(SpellData spellData) : Spell(spellData)
{
    public event EventHandler<HitEventArgs>? Hit;

    public readonly record struct HitEventArgs(int ballIndex, DamageTaker_Legacy target);
}
