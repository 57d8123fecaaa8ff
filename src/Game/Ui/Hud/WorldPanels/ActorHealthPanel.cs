/// <summary>The health of a creature of the sea.</summary>
public sealed class ActorHealthPanel : ActorHealthPanelBase<DamageTakerModel>
{
    /// <summary>
    /// Called by Spawn of the base; what is added here has to be removed in StopListening, or a
    /// reused panel would still hear its former creature.
    /// </summary>
    protected override void Listen(DamageTakerModel damageTaker)
    {
        damageTaker.DamageTaken += OnDamageTaken;
        damageTaker.HealthRestored += OnHealthRestored;
    }

    protected override void StopListening(DamageTakerModel damageTaker)
    {
        damageTaker.DamageTaken -= OnDamageTaken;
        damageTaker.HealthRestored -= OnHealthRestored;
    }

    protected override (float Current, float Maximum) HealthOf(DamageTakerModel damageTaker) => (damageTaker.CurHealth, damageTaker.MaxHealth);

    /// <summary>
    /// Show reads the health from the model, so the amount in the arguments is not used.
    /// </summary>
    private void OnDamageTaken(object? sender, DamageTakerModel.DamageTakenArgs args) => Show();

    private void OnHealthRestored(object? sender, EventArgs args) => Show();
}
