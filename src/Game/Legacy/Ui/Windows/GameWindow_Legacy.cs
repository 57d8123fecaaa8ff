/// <summary>What is on the screen while the older generation's player is in the world. Nothing is while it lies beaten.</summary>
public sealed class GameWindow_Legacy : WindowSingleton<GameWindow_Legacy>
{
    protected override void OnWindowInitialize()
    {
        PlayerSpawner_Legacy.PlayerSpawned += Attach;
        if (PlayerSpawner_Legacy.IsPlayerSpawned) { Attach(); }
    }

    protected override void OnWindowDestroy()
    {
        PlayerSpawner_Legacy.PlayerSpawned -= Attach;
        if (PlayerSpawner_Legacy.Player.OrNull()?.DamageTaker is not { } taker) { return; }
        taker.Injured -= OnInjured;
        taker.InjureRemoved -= OnInjureRemoved;
        taker.respawnEvent -= Open;
    }

    private void Attach()
    {
        if (PlayerSpawner_Legacy.Player!.DamageTaker is not { } taker) { return; }
        taker.Injured += OnInjured;
        taker.InjureRemoved += OnInjureRemoved;
        taker.respawnEvent += Open;
    }

    private void OnInjured(DamageTaker_Legacy taker) => Close();

    /// <summary>However it got up again, there is nothing left to ask it. If it did not, it has another window.</summary>
    private void OnInjureRemoved(object? sender, EventArgs args)
    {
        if (PlayerSpawner_Legacy.Player.OrNull()?.DamageTaker is { IsAlive: true }) { Open(); }
    }
}
