/// <summary>Tuning of the nature spirits.</summary>
public sealed class NatureSpiritsData : SpellData;
