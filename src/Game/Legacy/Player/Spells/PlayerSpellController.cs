/// <summary>The spells of the older generation's player.</summary>
public sealed class PlayerSpellController : Component
{
    public List<Spell> Spells { get; } = [];

    public FireballSpell? Fireball => Find<FireballSpell>();

    public ShieldSpell? Shield => Find<ShieldSpell>();

    public WingsOfLightSpell? WingsOfLight => Find<WingsOfLightSpell>();

    private new T? Find<T>() where T : Spell
    {
        foreach (var spell in Spells)
        {
            if (spell is T wanted) { return wanted; }
        }
        return null;
    }
}
