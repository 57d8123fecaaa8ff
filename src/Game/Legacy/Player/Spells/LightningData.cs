/// <summary>Tuning of the lightning.</summary>
public sealed class LightningData : SpellData;
