/// <summary>One hit: how hard, of what kinds, by whom and at whom.</summary>
public record struct DamageInfo(float damage, DamageType damageTypeFlags, DamageDealerModel? damageDealer, DamageTakerModel? damageTaker);
