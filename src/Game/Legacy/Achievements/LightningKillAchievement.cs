/// <summary>Enemies struck dead by lightning.</summary>
public sealed class LightningKillAchievement : Achievement
{
    protected override void OnInitializeAchievement() => LightningSpell.Killed += OnKilled;

    protected override void OnDestroyAchievement() => LightningSpell.Killed -= OnKilled;

    /// <summary>
    /// Relies on the spell to report its own kills, so deaths by other means never arrive here.
    /// </summary>
    private void OnKilled(object? sender, EventArgs args) => CurProgress++;
}
