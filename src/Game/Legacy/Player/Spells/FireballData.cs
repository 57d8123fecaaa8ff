/// <summary>Tuning of the fireballs.</summary>
public sealed class FireballData : SpellData;
