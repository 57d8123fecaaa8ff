/// <summary>Makes the numbers that rise from hits.</summary>
public sealed class DamageTextFactory;
