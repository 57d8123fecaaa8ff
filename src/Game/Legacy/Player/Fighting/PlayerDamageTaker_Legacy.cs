/// <summary>The health of the older generation's player.</summary>
public sealed class PlayerDamageTaker_Legacy : DamageTaker_Legacy
{
    /// <summary>Armour has kept off a part of a hit.</summary>
    public static event EventHandler<DamageAbsorbedEventArgs>? DamageAbsorbed;

    public readonly record struct DamageAbsorbedEventArgs(float damageAbsorbed);
}
