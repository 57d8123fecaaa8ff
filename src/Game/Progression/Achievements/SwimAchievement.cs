/// <summary>Metres that the player has swum.</summary>
public sealed class SwimAchievement : Achievement
{
    private PlayerMovementModel movement = null!;
    /// <summary>
    /// Must not be readonly: Advance would then change a copy and forget the last position.
    /// </summary>
    private CoveredDistance distance;

    public void Construct(PlayerMovementModel movement) => this.movement = movement;

    protected override void OnInitializeAchievement() { }

    protected override void OnDestroyAchievement() { }

    protected override void OnUpdate()
    {
        float way = PlayerSpawner_Legacy.Player.OrNull() is { } player
            ? distance.Advance(player.WaterFinder.IsSwimming, player.Transform.Position)
            : distance.Advance(PlayerSpawner.IsPlayerSpawned, movement.Position);
        // Skipping zero spares the manager an update in each frame without swimming.
        if (way > 0) { CurProgress += way; }
    }
}
