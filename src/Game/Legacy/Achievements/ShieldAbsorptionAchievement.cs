/// <summary>Damage that the shield has kept off, as its share of all armour.</summary>
public sealed class ShieldAbsorptionAchievement : Achievement
{
    protected override void OnInitializeAchievement() => PlayerDamageTaker_Legacy.DamageAbsorbed += OnDamageAbsorbed;

    protected override void OnDestroyAchievement() => PlayerDamageTaker_Legacy.DamageAbsorbed -= OnDamageAbsorbed;

    private void OnDamageAbsorbed(object? sender, PlayerDamageTaker_Legacy.DamageAbsorbedEventArgs args)
    {
        float armor = PlayerManager_Legacy.Required.armor;
        // Armour of zero or less is left out, which also keeps the division below from dividing by
        // zero.
        if (armor > 0 && PlayerSpawner_Legacy.Player?.SpellController.Shield is { IsEnabled: true, SpellData: ShieldData shield })
        {
            // With 20 damage absorbed, an armour of 50 and an Absorption of 0.5, progress grows by
            // 20 / 50 * 0.5 = 0.2.
            CurProgress += args.damageAbsorbed / armor * shield.Absorption;
        }
    }
}
