/// <summary>After a number of hits the player's next one kills.</summary>
public sealed class HitsForOneshotTalent : Talent
{
    /// <summary>0 for never.</summary>
    public int hitsForOneshot = 9;

    private PlayerCombatModel combat = null!;
    private int curHitsCount;

    public void Construct(PlayerModel playerModel) => combat = playerModel.combat;

    protected override void OnStart() => combat.damageDealer.HitInflicted += OnHitInflicted;

    protected override void OnDestroy() => combat.damageDealer.HitInflicted -= OnHitInflicted;

    /// <summary>
    /// Runs when the talent comes into force or is lost. Only the loss matters: a kill that is
    /// ready but unused must not outlive the talent.
    /// </summary>
    protected override void OnCurActiveStateChanged()
    {
        if (IsAcquired) { return; }
        combat.isInstantKillReady = false;
        curHitsCount = 0;
    }

    private void OnHitInflicted(object? sender, DamageDealerModel.HitOccurredArgs args)
    {
        // Hits are not counted while a kill is ready, so the next count starts from 0 once the
        // flag is down.
        if (!IsAcquired || combat.isInstantKillReady) { return; }
        curHitsCount++;
        // With 9, hits one to eight end here, and the ninth makes the kill ready.
        if (hitsForOneshot <= 0 || curHitsCount < hitsForOneshot) { return; }
        curHitsCount = 0;
        combat.isInstantKillReady = true;
    }
}
