/// <summary>Lets a talent listen to the strikes of the player, whoever that is by now.</summary>
internal sealed class PlayerAttackerHook(Action<DamageDealer_Legacy> listen, Action<DamageDealer_Legacy> leave)
{
    private DamageDealer_Legacy? attacker;

    public static PlayerDamageDealer_Legacy Attacker => PlayerSpawner_Legacy.Player!.DamageDealer;

    /// <summary>To the moment in which a strike lands.</summary>
    public static PlayerAttackerHook ToHits(EventHandler<DamageDealer_Legacy.HitEventArgs> onHit) =>
        new(attacker => attacker.HitOccured += onHit, attacker => attacker.HitOccured -= onHit);

    public void Start()
    {
        PlayerSpawner_Legacy.PlayerSpawned += OnPlayerSpawned;
        if (PlayerSpawner_Legacy.IsPlayerSpawned) { OnPlayerSpawned(); }
    }

    public void Stop()
    {
        PlayerSpawner_Legacy.PlayerSpawned -= OnPlayerSpawned;
        Leave();
    }

    private void Leave()
    {
        if (attacker is not null) { leave(attacker); }
        attacker = null;
    }

    private void OnPlayerSpawned()
    {
        Leave();
        attacker = Attacker;
        listen(attacker);
    }
}
