/// <summary>After so many hits the next one is critical, in company.</summary>
public sealed class HitsForCritTalent : CompanionTalent
{
    private readonly PlayerAttackerHook hook;
    private int curHitsCount;

    public HitsForCritTalent() => hook = PlayerAttackerHook.ToHits(OnHitOccured);

    protected override void OnStart()
    {
        base.OnStart();
        hook.Start();
    }

    protected override void OnDestroy()
    {
        base.OnDestroy();
        hook.Stop();
    }

    /// <summary>What was promised in company does not hold alone.</summary>
    protected override void OnCurActiveStateChanged()
    {
        // Counting starts afresh on joining as well as on leaving, so hits from before do not
        // carry over.
        curHitsCount = 0;
        PlayerManager_Legacy.Required.critChance.RemoveModifier(Name, ModChar.ModLevel.Cur);
    }

    private void OnHitOccured(object? sender, DamageDealer_Legacy.HitEventArgs args)
    {
        if (!IsAcquired || !requiredCompanion.IsJoined) { return; }
        curHitsCount++;
        var manager = PlayerManager_Legacy.Required;
        // Fractions are cut off: 4.9 needs 4 hits.
        int needed = (int)manager.hitsForCrit;
        // With 4 needed, the fourth hit sets the chance to 100 for the fifth. The fifth counts as
        // the first of the next round and takes the bonus away here. At zero or less no bonus is
        // given.
        if (needed <= 0 || curHitsCount < needed)
        {
            manager.critChance.RemoveModifier(Name, ModChar.ModLevel.Cur);
            return;
        }
        curHitsCount = 0;
        manager.critChance.SetModifier(Name, ModChar.ModLevel.Cur, ModChar.ValueType.Unit, 100);
    }
}
