/// <summary>Stuns dealt to those who were stunned already.</summary>
public sealed class StunStunnedAchievement : Achievement
{
    private StunController_Legacy? stunController;

    protected override void OnInitializeAchievement()
    {
        if (PlayerSpawner_Legacy.IsPlayerSpawned) { OnPlayerSpawned(); }
        // Subscribes even if a player is there already, so that a later spawn moves the handler to
        // the new player's controller.
        PlayerSpawner_Legacy.PlayerSpawned += OnPlayerSpawned;
    }

    protected override void OnDestroyAchievement()
    {
        PlayerSpawner_Legacy.PlayerSpawned -= OnPlayerSpawned;
        stunController?.Stunned -= OnStunned;
    }

    private void OnPlayerSpawned()
    {
        // Without this, a controller kept across spawns would hold the handler twice and count
        // each stun double.
        stunController?.Stunned -= OnStunned;
        stunController = PlayerSpawner_Legacy.Player?.StunController;
        stunController?.Stunned += OnStunned;
    }

    private void OnStunned(object? sender, StunController_Legacy.StunEventArgs args)
    {
        if (args.wasAlreadyStunned) { CurProgress++; }
    }
}
