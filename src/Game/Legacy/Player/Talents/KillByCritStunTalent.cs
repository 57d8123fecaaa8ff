/// <summary>A critical hit may kill whoever is stunned.</summary>
public sealed class KillByCritStunTalent : Talent_Legacy
{
    /// <summary>Percentage, by the player's level.</summary>
    public FloatPBI chance = new(50, 30);

    public Template? killVfxTemplate;

    private readonly FinishingBlow blow;

    public KillByCritStunTalent() => blow = new FinishingBlow(Kills, OnKilled);

    protected override void OnStart() => blow.Start();

    protected override void OnDestroy() => blow.Stop();

    /// <summary>
    /// Whether the hit is critical and the target stunned is judged as the attack begins. A target
    /// without an entry among the stun controllers is spared. The dice come last, so they are
    /// rolled when all else fits: a chance of 50 kills on rolls below 50.
    /// </summary>
    private bool Kills(DamageTaker_Legacy target, DamageDealer_Legacy.HitEventArgs hit) =>
        IsAcquired
        && hit.isCritical
        && StunController_Legacy.GOToStunController.GetValueOrDefault(target.SceneObject) is { } stun
        && (stun.IsStunned || stun.IsMiniStunned)
        && Dice.Float(0, 100) < chance.GetValue(PlayerManager_Legacy.Required.level);

    private void OnKilled(DamageTaker_Legacy target) => target.Find<VFXTarget>()?.Apply(killVfxTemplate, PlayerSpawner_Legacy.Player!.VfxTarget);
}
