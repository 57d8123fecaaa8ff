/// <summary>Lightning that strikes enemies nearby.</summary>
public sealed class LightningSpell(LightningData lightningData) : Spell(lightningData)
{
    public static event EventHandler? Killed;
}
