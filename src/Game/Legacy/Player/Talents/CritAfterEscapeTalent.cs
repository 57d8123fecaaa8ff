/// <summary>Whoever has got out of the way of a blow answers it with a critical hit.</summary>
public sealed class CritAfterEscapeTalent : Talent_Legacy
{
    /// <summary>Percent of an ordinary hit by which each level makes critical ones harder.</summary>
    public float strength = 20;

    private readonly PlayerAttackerHook hook;

    public CritAfterEscapeTalent() => hook = PlayerAttackerHook.ToHits(OnHitOccured);

    private static ModChar CritChance => PlayerManager_Legacy.Required.critChance;

    protected override void OnLevelChange() =>
        PlayerManager_Legacy.Required.critDamage.SetModifier(Name, ModChar.ModLevel.Base, ModChar.ValueType.Unit, strength * CurLevel);

    protected override void OnStart()
    {
        hook.Start();
        DamageDealer_Legacy.Missed += OnMissed;
    }

    protected override void OnDestroy()
    {
        hook.Stop();
        DamageDealer_Legacy.Missed -= OnMissed;
    }

    private void OnMissed(object? sender, DamageDealer_Legacy.HitEventArgs hit)
    {
        if (IsAcquired && hit.target is PlayerDamageTaker_Legacy) { CritChance.SetModifier(Name, ModChar.ModLevel.Cur, ModChar.ValueType.Unit, 100); }
    }

    /// <summary>A bite that was under way before is not the answer.</summary>
    private void OnHitOccured(object? sender, DamageDealer_Legacy.HitEventArgs hit)
    {
        if (hit.isCritical) { CritChance.RemoveModifier(Name, ModChar.ModLevel.Cur); }
    }
}
