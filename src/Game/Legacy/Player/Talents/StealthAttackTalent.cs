/// <summary>Shows that a strike came unnoticed.</summary>
public sealed class StealthAttackTalent : Talent_Legacy
{
    public Template? stealthHitVfxTemplate;
    public Template? stealthCritVfxTemplate;

    private readonly PlayerAttackerHook hook;

    public StealthAttackTalent() => hook = PlayerAttackerHook.ToHits(OnHitOccured);

    protected override void OnStart() => hook.Start();

    protected override void OnDestroy() => hook.Stop();

    private void OnHitOccured(object? sender, DamageDealer_Legacy.HitEventArgs args)
    {
        if (!PlayerAttackerHook.Attacker.WasStealthHit) { return; }
        args.target?.Find<VFXTarget>()?.Apply(args.isCritical ? stealthCritVfxTemplate : stealthHitVfxTemplate, PlayerSpawner_Legacy.Player!.VfxTarget);
    }
}
