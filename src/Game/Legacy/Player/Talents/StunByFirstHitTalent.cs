/// <summary>The first hit on each enemy stuns it, in company.</summary>
public sealed class StunByFirstHitTalent : CompanionTalent
{
    /// <summary>
    /// Holds the ids from the spawner rather than the NPCs themselves; emptied on deactivation, so
    /// that each enemy can be stunned anew in the next company.
    /// </summary>
    private readonly HashSet<Guid> alreadyStunnedTargets = [];
    private readonly PlayerAttackerHook hook;

    public StunByFirstHitTalent() => hook = PlayerAttackerHook.ToHits(OnHitOccured);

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

    protected override void OnCurActiveStateChanged()
    {
        if (!CurActiveState) { alreadyStunnedTargets.Clear(); }
    }

    private void OnHitOccured(object? sender, DamageDealer_Legacy.HitEventArgs args)
    {
        float duration = PlayerManager_Legacy.Required.stunByFirstHitDuration;
        // Leaves before anything is marked, so a hit without company or duration does not cost an
        // enemy its first stun.
        if (duration <= 0 || !CurActiveState || args.target?.Find<NPC_Legacy>() is not { } npc) { return; }
        // Add returns false for an id already known, which makes check and mark one step. An NPC
        // that has no id in the spawner is not stunned.
        if (EnemySpawner_Legacy.Required.NPCToGuid.TryGetValue(npc, out var id) && alreadyStunnedTargets.Add(id))
        {
            PlayerSpawner_Legacy.Player!.StunController.Stun(args.target, isMiniStun: false, duration);
        }
    }
}
