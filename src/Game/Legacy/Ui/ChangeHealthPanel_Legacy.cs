/// <summary>Shows how the health of the older generation's player changes.</summary>
public sealed class ChangeHealthPanel_Legacy : ChangeHealthPanelBase
{
    private DamageTaker_Legacy? damageTaker;

    public override void OnInitializeUI()
    {
        base.OnInitializeUI();
        PlayerSpawner_Legacy.PlayerSpawned += OnPlayerSpawned;
        // A player that spawned before this panel was initialised raises no event for it, so it is
        // taken up here.
        if (PlayerSpawner_Legacy.IsPlayerSpawned) { OnPlayerSpawned(); }
    }

    protected override void OnDestroy()
    {
        PlayerSpawner_Legacy.PlayerSpawned -= OnPlayerSpawned;
        damageTaker?.changeHealthEvent -= OnHealthChanged;
    }

    private void OnPlayerSpawned()
    {
        // A new player may bring another damage taker, so the old one is let go first; at the
        // first spawn there is none.
        damageTaker?.changeHealthEvent -= OnHealthChanged;
        damageTaker = PlayerSpawner_Legacy.Player!.DamageTaker;
        damageTaker.changeHealthEvent += OnHealthChanged;
    }

    /// <summary>
    /// A change is given in percent of the most health: -15 of 60 adds -25.
    /// </summary>
    private void OnHealthChanged(DamageTaker_Legacy taker, float healthDelta) => Add(healthDelta / taker.MaxHealth * 100);
}
