/// <summary>
/// Shows what happens in fights: hits, stuns and new levels, on whom they happen. An effect that is not set is left out.
/// </summary>
public sealed class VfxManager : ManagerSingleton<VfxManager>
{
    /// <summary>Plays for as long as somebody is stunned.</summary>
    public Template? getStunTemplate;

    // The player's special hits, the rarest first. One that is not set passes for the next.
    public Template? instantKillTemplate;
    public Template? stealthCritVfxTemplate;
    public Template? stealthHitVfxTemplate;
    public Template? playerCritTemplate;

    public Template? npcCritTemplate;
    public Template? playerTakeDamageTemplate;
    public Template? npcTakeDamageTemplate;
    public Template? levelUpTemplate;

    /// <summary>
    /// At most one running effect for each stunned model. Entries come in OnStunReceived and go
    /// through StopStun, so whatever drops one also stops its effect.
    /// </summary>
    private readonly Dictionary<StunModel, VFXEffect> stunModelToEffect = [];
    private Lazy<NpcSystemModel> npcSystemModel = null!;
    private Lazy<PlayerModel> playerModel = null!;
    private VfxTargetRegistry vfxTargetRegistry = null!;

    public void Construct(Lazy<NpcSystemModel> npcSystemModel, Lazy<PlayerModel> playerModel, VfxTargetRegistry vfxTargetRegistry)
    {
        this.npcSystemModel = npcSystemModel;
        this.playerModel = playerModel;
        this.vfxTargetRegistry = vfxTargetRegistry;
    }

    protected override void OnManagerInitialize()
    {
        var (player, npcs) = (playerModel.Value, npcSystemModel.Value);
        player.combat.stun.StunReceived += OnStunReceived;
        player.combat.stun.StunEnded += OnStunEnded;
        npcs.NpcSpawned += OnNpcSpawned;
        npcs.NpcDespawned += OnNpcDespawned;
        // Npcs that spawned before the subscription above raised no event here, so they go through
        // the same handler by hand. NpcToSquad must have an entry for each.
        foreach (var npc in npcs.SpawnedNpcs)
        {
            OnNpcSpawned(this, new NpcSystemModel.NpcSpawnedArgs(npc, npcs.NpcToSquad[npc]));
        }
        player.combat.damageDealer.HitInflicted += OnPlayerHit;
        player.progress.LevelUpOccurred += OnLevelUp;
    }

    protected override void OnManagerDestroy()
    {
        // Without initialization nothing was subscribed, and reading the lazies could build the
        // models just to tear down.
        if (!IsInitialized) { return; }
        var (player, npcs) = (playerModel.Value, npcSystemModel.Value);
        player.combat.stun.StunReceived -= OnStunReceived;
        player.combat.stun.StunEnded -= OnStunEnded;
        npcs.NpcSpawned -= OnNpcSpawned;
        npcs.NpcDespawned -= OnNpcDespawned;
        player.combat.damageDealer.HitInflicted -= OnPlayerHit;
        player.progress.LevelUpOccurred -= OnLevelUp;
    }

    private void OnNpcSpawned(object? sender, NpcSystemModel.NpcSpawnedArgs args)
    {
        var combat = args.npc.combat;
        combat.stun.StunReceived += OnStunReceived;
        combat.stun.StunEnded += OnStunEnded;
        combat.damageDealer.HitInflicted += OnNpcHit;
    }

    private void OnNpcDespawned(object? sender, NpcSystemModel.NpcDespawnedArgs args)
    {
        var combat = args.npc.combat;
        // Mirrors OnNpcSpawned. A handler left on would run twice per event once the same combat
        // model spawned again.
        combat.stun.StunReceived -= OnStunReceived;
        combat.stun.StunEnded -= OnStunEnded;
        combat.damageDealer.HitInflicted -= OnNpcHit;
        // The effect will soon be worn by somebody else.
        StopStun(combat.stun);
    }

    private void OnStunReceived(object? sender, StunModel.StunReceivedArgs args)
    {
        if (getStunTemplate is null) { return; }
        // Ends a stun still running on the same receiver. Otherwise its entry would be overwritten
        // below and the earlier effect could no longer be stopped from here.
        StopStun(args.stunReceiver);
        var anchors = vfxTargetRegistry.StunToVfxTarget;
        // Both sides must be registered. If either is not, the earlier effect is already stopped
        // and no new one starts.
        if (!anchors.TryGetValue(args.stunReceiver, out var target) || !anchors.TryGetValue(args.stunInstigator, out var instigator)) { return; }
        stunModelToEffect[args.stunReceiver] = target.Apply(getStunTemplate, instigator)!;
    }

    private void OnStunEnded(object? sender, EventArgs args)
    {
        // The arguments are not asked for a receiver: the stun that ended is the sender itself.
        if (sender is StunModel stun) { StopStun(stun); }
    }

    private void StopStun(StunModel stun)
    {
        // Takes the entry out as it stops the effect, so a second call, such as a despawn after
        // the stun ended, does nothing.
        if (stunModelToEffect.Remove(stun, out var effect)) { effect.OrNull()?.Stop(); }
    }

    private void OnPlayerHit(object? sender, DamageDealerModel.HitOccurredArgs args)
    {
        var flags = args.damageInfo.damageTypeFlags;
        // HasFlag would leave garbage with every blow until the code has been optimised.
        bool isCritical = (flags & DamageType.Critical) != 0;
        bool isStealth = (flags & DamageType.Stealth) != 0;
        // The first template that is not null wins. Critical with Stealth and no
        // stealthCritVfxTemplate gives the stealth hit; InstantKill alone with its template unset
        // falls to npcTakeDamageTemplate.
        ShowHit(args.damageInfo,
            ((flags & DamageType.InstantKill) != 0 ? instantKillTemplate : null)
            ?? (isCritical && isStealth ? stealthCritVfxTemplate : null)
            ?? (isStealth ? stealthHitVfxTemplate : null)
            ?? (isCritical ? playerCritTemplate : null)
            ?? npcTakeDamageTemplate);
    }

    private void OnNpcHit(object? sender, DamageDealerModel.HitOccurredArgs args)
    {
        bool isAtPlayer = args.damageInfo.damageTaker == playerModel.Value.combat.damageTaker;
        // A critical hit looks the same whoever takes it. The target decides only when the hit is
        // not critical or npcCritTemplate is unset.
        ShowHit(args.damageInfo,
            ((args.damageInfo.damageTypeFlags & DamageType.Critical) != 0 ? npcCritTemplate : null)
            ?? (isAtPlayer ? playerTakeDamageTemplate : npcTakeDamageTemplate));
    }

    private void ShowHit(in DamageInfo hit, Template? template)
    {
        // A hit without a dealer or a taker shows nothing, and so no null key reaches the
        // dictionaries, which would throw on it.
        if (hit is not { damageDealer: { } dealer, damageTaker: { } taker }) { return; }
        if (!vfxTargetRegistry.DamageDealerToVfxTarget.TryGetValue(dealer, out var sender)) { return; }
        if (vfxTargetRegistry.DamageTakerToVfxTarget.TryGetValue(taker, out var target)) { target.Apply(template, sender); }
    }

    private void OnLevelUp(object? sender, PlayerProgressModel.LevelUpArgs args)
    {
        // The damage taker serves only as the key to the player's target; no hit is involved.
        if (vfxTargetRegistry.DamageTakerToVfxTarget.TryGetValue(playerModel.Value.combat.damageTaker, out var target)) { target.Apply(levelUpTemplate); }
    }
}
