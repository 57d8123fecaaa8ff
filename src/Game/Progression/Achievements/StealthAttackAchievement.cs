/// <summary>Hits on somebody who did not expect any.</summary>
public sealed class StealthAttackAchievement : Achievement
{
    private PlayerModel player = null!;

    public void Construct(PlayerModel player) => this.player = player;

    /// <summary>
    /// Earlier hits are not looked up; both kinds of player add to the loaded progress.
    /// </summary>
    protected override void OnInitializeAchievement()
    {
        PlayerDamageDealer_Legacy.StealthHit += OnOlderStealthHit;
        player.combat.damageDealer.HitInflicted += OnHitInflicted;
    }

    protected override void OnDestroyAchievement()
    {
        PlayerDamageDealer_Legacy.StealthHit -= OnOlderStealthHit;
        // Does nothing if Construct has not supplied a player.
        player?.combat.damageDealer.HitInflicted -= OnHitInflicted;
    }

    private void OnOlderStealthHit(object? sender, EventArgs args) => CurProgress++;

    private void OnHitInflicted(object? sender, DamageDealerModel.HitOccurredArgs args)
    {
        // A hit can carry several flags at once, so the stealth bit is tested by itself instead of
        // comparing the whole value.
        if ((args.damageInfo.damageTypeFlags & DamageType.Stealth) != 0) { CurProgress++; }
    }
}
