/// <summary>The spells of the older generation's player.</summary>
public sealed class PlayerSpellController : Component
{
    /// <summary>Around the player.</summary>
    public VFXEffect? shieldVFXEffect;

    /// <summary>What the spells bring into the world stands below it.</summary>
    public Transform SpellsParent { get; private set; } = null!;

    public List<Spell> Spells { get; } = [];

    public FireballSpell? Fireball => Find<FireballSpell>();

    public LightningSpell? Lightning => Find<LightningSpell>();

    public ShieldSpell? Shield => Find<ShieldSpell>();

    public NatureSpiritsSpell? NatureSpirits => Find<NatureSpiritsSpell>();

    public WingsOfLightSpell? WingsOfLight => Find<WingsOfLightSpell>();

    /// <summary>Some spell has a level.</summary>
    public bool HasSpell => Spells.Exists(static spell => spell.CurLevel > 0);

    private new T? Find<T>() where T : Spell
    {
        foreach (var spell in Spells)
        {
            if (spell is T wanted) { return wanted; }
        }
        return null;
    }
}
