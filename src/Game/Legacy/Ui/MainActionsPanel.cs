/*
 * Blocks and frees the panel's buttons through its CanvasGroup, following the stun events of the
 * player's StunController. OnInitializeUI listens for spawns, and each spawn attaches the two stun
 * handlers to the controller of the player present at that moment.
 */
using Shoalkin.Engine.Interface;

/// <summary>Holds all that the player can do. Nothing of it can be pressed while the older generation's player is stunned.</summary>
public sealed class MainActionsPanel : Component, IInitializableUI
{
    public required CanvasGroup CanvasGroup { get; init; }

    private static StunController_Legacy? StunController => PlayerSpawner_Legacy.Player.OrNull()?.StunController;

    public void OnInitializeUI()
    {
        PlayerSpawner_Legacy.PlayerSpawned += OnSpawnPlayer;
        // A player who spawned earlier raises no event for this panel, so it is looked for at
        // once. Without one this returns early and the event does it later.
        OnSpawnPlayer();
    }

    protected override void OnDestroy()
    {
        PlayerSpawner_Legacy.PlayerSpawned -= OnSpawnPlayer;
        if (StunController is not { } stuns) { return; }
        stuns.GotStunned -= OnGotStunned;
        stuns.StunEnded -= OnStunEnded;
    }

    private void OnSpawnPlayer()
    {
        if (StunController is not { } stuns) { return; }
        stuns.GotStunned += OnGotStunned;
        stuns.StunEnded += OnStunEnded;
    }

    private void OnGotStunned(object? sender, StunController_Legacy.StunEventArgs args) => CanvasGroup.Interactable = CanvasGroup.BlocksPointers = false;

    private void OnStunEnded(object? sender, EventArgs args) => CanvasGroup.Interactable = CanvasGroup.BlocksPointers = true;
}
