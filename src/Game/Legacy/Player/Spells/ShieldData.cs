/// <summary>What the shield keeps off.</summary>
public sealed class ShieldData : SpellData
{
    /// <summary>Percent at the present level.</summary>
    public float Absorption { get; set; }
}
