/// <summary>What the older generation's player strikes with.</summary>
public sealed class PlayerDamageDealer_Legacy : DamageDealer_Legacy
{
    /// <summary>A hit has landed on somebody who did not expect any.</summary>
    public static event EventHandler? StealthHit;
}
