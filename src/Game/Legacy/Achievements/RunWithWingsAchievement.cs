/// <summary>Metres covered on wings of light.</summary>
public sealed class RunWithWingsAchievement : Achievement
{
    private CoveredDistance distance;

    /// <summary>
    /// There is no event to listen to; the distance is polled in OnUpdate instead.
    /// </summary>
    protected override void OnInitializeAchievement() { }

    protected override void OnDestroyAchievement() { }

    protected override void OnUpdate()
    {
        var player = PlayerSpawner_Legacy.Player.OrNull();
        bool hasActiveWings = player?.SpellController.WingsOfLight is { IsEnabled: true };
        // Called on every update, even without wings or player; the flag tells which, and a
        // missing player passes zero as position.
        float way = distance.Advance(hasActiveWings, player?.Transform.Position ?? Vector3.Zero);
        if (way > 0) { CurProgress += way; }
    }
}
