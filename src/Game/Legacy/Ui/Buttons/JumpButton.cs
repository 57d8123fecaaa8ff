/*
 * Draws the jump button from the jump count, the swim jump and whether the player is there and
 * swimming. Its four subscriptions all end in Show, which works out the whole look anew, so it
 * does not matter in which order the changes come. A press goes through Jump to the input.
 */
using Shoalkin.Engine.Interface;

/// <summary>Lets the older generation's player jump, and says how often in a row.</summary>
public sealed class JumpButton : Component, IInitializableUI
{
    public required Label JumpCountText { get; init; }

    public required Button Button { get; init; }

    /// <summary>The greyed-out look.</summary>
    public required CanvasGroup CanvasGroup { get; init; }

    private static PlayerManager_Legacy Manager => PlayerManager_Legacy.Required;

    public void OnInitializeUI()
    {
        Manager.jumpCount.Changed += OnChanged;
        Manager.swimJump.Changed += OnChanged;
        PlayerSpawner_Legacy.PlayerSpawned += Show;
        PlayerWaterFinder.SwimStateChanged += Show;
        Show();
    }

    public void Jump() => Input.OnJump();

    protected override void OnDestroy()
    {
        PlayerSpawner_Legacy.PlayerSpawned -= Show;
        PlayerWaterFinder.SwimStateChanged -= Show;
        if (Manager is not { } manager) { return; }
        manager.jumpCount.Changed -= OnChanged;
        manager.swimJump.Changed -= OnChanged;
    }

    private void Show()
    {
        JumpCountText.Text = $"x{Manager.jumpCount.CurValue}";
        // The count appears from 2 upwards; at 1 the text is "x1" but its object is off.
        JumpCountText.SceneObject.SetActive(Manager.jumpCount > 1);
        // On land the player's presence is enough. In water swimJump decides: 1 allows the jump, 0
        // does not.
        bool canJump = PlayerSpawner_Legacy.Player.OrNull() is { } player && (!player.WaterFinder.IsSwimming || Manager.swimJump > 0.5f);
        Button.Interactable = CanvasGroup.BlocksPointers = canJump;
        CanvasGroup.Enabled = !canJump;
    }

    private void OnChanged(object? sender, ModChar.ChangedEventArgs args) => Show();
}
