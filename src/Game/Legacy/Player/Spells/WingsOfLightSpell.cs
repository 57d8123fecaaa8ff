/// <summary>Wings that carry the player faster, and even over water.</summary>
public sealed class WingsOfLightSpell(WingsOfLightData wingsData) : Spell(wingsData)
{
    public WingsOfLightData WingsData { get; } = wingsData;
}
