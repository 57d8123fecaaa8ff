/*
 * Shows satiety from the model given to Construct, which must come before OnInitializeUI. It does
 * not poll: the bar is set once at the start and then moves only on the model's event or a
 * respawn.
 */
using Tovik.UI;

/// <summary>How far the player is from hunger.</summary>
public sealed class PlayerSatietyPanel : Component, IInitializableUI
{
    private PlayerSatietyModel playerSatietyModel = null!;

    public required Bar Bar { get; init; }

    public void Construct(PlayerSatietyModel playerSatietyModel) => this.playerSatietyModel = playerSatietyModel;

    public void OnInitializeUI()
    {
        playerSatietyModel.SatietyChanged += OnSatietyChanged;
        PlayerSpawner.PlayerRespawned += ShowAtOnce;
        ShowAtOnce();
    }

    protected override void OnDestroy()
    {
        playerSatietyModel.SatietyChanged -= OnSatietyChanged;
        PlayerSpawner.PlayerRespawned -= ShowAtOnce;
    }

    /// <summary>
    /// Used where the old value means nothing any more, at the start and after a respawn; ordinary
    /// changes go through SetValue.
    /// </summary>
    private void ShowAtOnce() => Bar.SetValueInstantly(playerSatietyModel.CurSatiety, playerSatietyModel.maxSatiety);

    private void OnSatietyChanged(object? sender, EventArgs args) => Bar.SetValue(playerSatietyModel.CurSatiety, playerSatietyModel.maxSatiety);
}
