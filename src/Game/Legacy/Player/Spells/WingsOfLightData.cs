/// <summary>Tuning of the wings of light.</summary>
public sealed class WingsOfLightData : SpellData;
