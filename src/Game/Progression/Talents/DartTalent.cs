/// <summary>Each bite that meets somebody gives the player a push: for a moment it swims faster.</summary>
public sealed class DartTalent : Talent
{
    /// <summary>Percent.</summary>
    private const float push = 30;

    /// <summary>
    /// It begins expired, so there is no push before the first hit.
    /// </summary>
    private readonly Timer pushing = new(interval: 1, Timer.StartState.Expired);
    private DamageDealerModel damageDealer = null!;
    private PlayerMovementConfig movementConfig = null!;

    public void Construct(PlayerModel playerModel, PlayerMovementConfig movementConfig) =>
        (damageDealer, this.movementConfig) = (playerModel.combat.damageDealer, movementConfig);

    protected override void OnStart() => damageDealer.HitInflicted += OnHitInflicted;

    protected override void OnDestroy() => damageDealer.HitInflicted -= OnHitInflicted;

    /// <summary>
    /// IsAcquired is not asked here, so that a push under way still runs out and takes its modifier
    /// along when the talent is lost.
    /// </summary>
    protected override void OnUpdate()
    {
        if (pushing.Expired) { return; }
        pushing.Tick(Time.Delta);
        // Name and level must be those given to SetModifier in OnHitInflicted, or the player would
        // stay fast.
        if (pushing.Expired) { movementConfig.speedMedium.RemoveModifier(Name, ModChar.ModLevel.Cur); }
    }

    private void OnHitInflicted(object? sender, DamageDealerModel.HitOccurredArgs args)
    {
        if (!IsAcquired) { return; }
        // A hit during a push starts the time anew, so pushes do not queue up.
        pushing.Restart();
        movementConfig.speedMedium.SetModifier(Name, ModChar.ModLevel.Cur, ModChar.ValueType.PercFromSource, push);
    }
}
