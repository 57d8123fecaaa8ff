/// <summary>Each critical hit heals the player.</summary>
public sealed class HealPerCritTalent : Talent_Legacy
{
    private readonly PlayerAttackerHook hook;

    public HealPerCritTalent() => hook = PlayerAttackerHook.ToHits(OnHitOccured);

    protected override void OnStart() => hook.Start();

    protected override void OnDestroy() => hook.Stop();

    private void OnHitOccured(object? sender, DamageDealer_Legacy.HitEventArgs args)
    {
        // The hook listens from the start, acquired or not, so the state is checked at each hit.
        if (!args.isCritical || !CurActiveState) { return; }
        var health = PlayerSpawner_Legacy.Player!.DamageTaker;
        // A percentage of maximum health, not of what is missing: 5 at a maximum of 200 heals 5 /
        // 100 * 200 = 10.
        health.Heal(PlayerManager_Legacy.Required.healPerCrit / 100 * health.MaxHealth);
    }
}
