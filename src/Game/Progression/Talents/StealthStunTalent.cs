/// <summary>Whoever the player hits unnoticed is stunned.</summary>
public sealed class StealthStunTalent : Talent
{
    /// <summary>Times as long as the player's other stuns.</summary>
    public float length = 1;

    private DamageDealerModel damageDealer = null!;

    public void Construct(PlayerModel playerModel) => damageDealer = playerModel.combat.damageDealer;

    protected override void OnStart() => damageDealer.HitInflicted += OnHitInflicted;

    protected override void OnDestroy() => damageDealer.HitInflicted -= OnHitInflicted;

    private void OnHitInflicted(object? sender, DamageDealerModel.HitOccurredArgs args)
    {
        // Tests one bit, since a hit may carry other flags beside Stealth.
        if (!IsAcquired || (args.damageInfo.damageTypeFlags & DamageType.Stealth) == 0) { return; }
        // The controller is looked up at each hit and not kept. Without a target, a player or a
        // controller there is no stun.
        if (args.damageInfo.damageTaker is not { } target || PlayerSpawner.Player.OrNull()?.Find<PlayerStunController>() is not { } stuns) { return; }
        // The length multiplies the present StunDuration: 1 leaves it as it is, 1.5 makes it half
        // as long again.
        stuns.InflictStun(target, StunModel.StunType.Standard, stuns.StunDuration * length);
    }
}
