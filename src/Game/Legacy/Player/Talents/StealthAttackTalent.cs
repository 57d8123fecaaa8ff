/// <summary>Lets the player come nearer unnoticed. Whether it is learned or not, a strike from hiding is shown.</summary>
public sealed class StealthAttackTalent : Talent_Legacy
{
    public Template? stealthHitVfxTemplate;
    public Template? stealthCritVfxTemplate;

    /// <summary>Percent of their usual distance by which enemies notice the player later, for each level.</summary>
    public float stealth;

    private readonly PlayerAttackerHook hook;

    public StealthAttackTalent() => hook = PlayerAttackerHook.ToHits(OnHitOccured);

    protected override void OnLevelChange() =>
        PlayerManager_Legacy.Required.visibility.SetModifier(Name, ModChar.ModLevel.Base, ModChar.ValueType.PercFromSource, -stealth * CurLevel);

    protected override void OnStart() => hook.Start();

    protected override void OnDestroy() => hook.Stop();

    private void OnHitOccured(object? sender, DamageDealer_Legacy.HitEventArgs args)
    {
        if (!PlayerAttackerHook.Attacker.WasStealthHit) { return; }
        args.target?.Find<VFXTarget>()?.Apply(args.isCritical ? stealthCritVfxTemplate : stealthHitVfxTemplate, PlayerSpawner_Legacy.Player!.VfxTarget);
    }
}
