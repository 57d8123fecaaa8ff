/// <summary>The health of a creature of the older generation.</summary>
public sealed class ActorHealthPanel_Legacy : ActorHealthPanelBase<DamageTaker_Legacy>
{
    /// <summary>
    /// Damage and healing lead to Show, a respawn or newly set up health to ShowAtOnce.
    /// </summary>
    protected override void Listen(DamageTaker_Legacy damageTaker)
    {
        damageTaker.DamageTaken += OnDamageTaken;
        damageTaker.healEvent += OnHealed;
        damageTaker.respawnEvent += ShowAtOnce;
        damageTaker.HealthSetuped += OnHealthSetuped;
    }

    /// <summary>
    /// Has to mirror Listen line by line: a handler left behind would keep updating this panel for
    /// a creature it no longer belongs to.
    /// </summary>
    protected override void StopListening(DamageTaker_Legacy damageTaker)
    {
        damageTaker.DamageTaken -= OnDamageTaken;
        damageTaker.healEvent -= OnHealed;
        damageTaker.respawnEvent -= ShowAtOnce;
        damageTaker.HealthSetuped -= OnHealthSetuped;
    }

    /// <summary>
    /// Read from the creature itself, which is why the handlers can ignore the amounts in their
    /// events.
    /// </summary>
    protected override (float Current, float Maximum) HealthOf(DamageTaker_Legacy damageTaker) => (damageTaker.CurHealth, damageTaker.MaxHealth);

    private void OnDamageTaken(object? sender, DamageTaker_Legacy.DamageTakenEventArgs args) => Show();

    private void OnHealed(DamageTaker_Legacy taker, float healthDelta) => Show();

    private void OnHealthSetuped(object? sender, EventArgs args) => ShowAtOnce();
}
