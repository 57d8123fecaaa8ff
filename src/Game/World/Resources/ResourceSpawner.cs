/// <summary>Scatters finds over the sea, and flings them out of whoever the player and its family defeat.</summary>
public sealed class ResourceSpawner : ResourceSpawnerBase<ResourceSpawner>
{
    private PlayerModel playerModel = null!;
    private NpcSystemModel npcSystemModel = null!;
    private NpcManager npcManager = null!;
    private CombatEntityRegistry combatEntityRegistry = null!;
    private EnemyManager enemyManager = null!;

    /// <summary>
    /// Set last in OnInitialized, once every subscription stands, so that OnSpawnerDestroy knows
    /// whether there is anything to undo.
    /// </summary>
    public bool IsInitialized { get; private set; }

    /// <summary>
    /// Comes on top of the base class's own Construct, and must run before OnInitialized, which
    /// reads playerModel at once.
    /// </summary>
    public void Construct(
        PlayerModel playerModel, NpcSystemModel npcSystemModel, NpcManager npcManager, CombatEntityRegistry combatEntityRegistry, EnemyManager enemyManager)
    {
        this.playerModel = playerModel;
        this.npcSystemModel = npcSystemModel;
        this.npcManager = npcManager;
        this.combatEntityRegistry = combatEntityRegistry;
        this.enemyManager = enemyManager;
    }

    protected override void OnInitialized()
    {
        playerModel.combat.damageDealer.TargetDestroyed += OnTargetDestroyed;
        // Members already in the family are subscribed here, later ones by OnFamilyMemberSpawned.
        foreach (var npc in playerModel.family.familyMemberToNpcModel.Values)
        {
            npc.combat.damageDealer.TargetDestroyed += OnTargetDestroyed;
        }
        playerModel.family.FamilyMemberSpawned += OnFamilyMemberSpawned;
        playerModel.family.FamilyMemberDespawned += OnFamilyMemberDespawned;
        IsInitialized = true;
    }

    protected override void OnSpawnerDestroy()
    {
        // Without initialization playerModel may still be null, and nothing was subscribed.
        if (!IsInitialized) { return; }
        playerModel.combat.damageDealer.TargetDestroyed -= OnTargetDestroyed;
        foreach (var npc in playerModel.family.familyMemberToNpcModel.Values)
        {
            npc.combat.damageDealer.TargetDestroyed -= OnTargetDestroyed;
        }
        playerModel.family.FamilyMemberSpawned -= OnFamilyMemberSpawned;
        playerModel.family.FamilyMemberDespawned -= OnFamilyMemberDespawned;
    }

    /// <summary>
    /// Throws if the member is not in the map, so both family events must be raised while its entry
    /// is there: after adding, before removal.
    /// </summary>
    private DamageDealerModel DealerOf(FamilyMemberModel member) => playerModel.family.familyMemberToNpcModel[member].combat.damageDealer;

    private void OnFamilyMemberSpawned(object? sender, FamilyModel.FamilyMemberSpawnedArgs args) =>
        DealerOf(args.familyMember).TargetDestroyed += OnTargetDestroyed;

    private void OnFamilyMemberDespawned(object? sender, FamilyModel.FamilyMemberDespawnedArgs args) =>
        DealerOf(args.familyMember).TargetDestroyed -= OnTargetDestroyed;

    /// <summary>
    /// Player and family share this handler, and so one kill counter in TakeExtraCoins. With
    /// killsForExtraGem 10 and extraGemCount 3, the tenth kill between them yields 3 coins; a
    /// victim of reinforceLevel 2 then leaves 5 for certain. Outgrown victims lose only their own
    /// kind's drops, and still advance the counter.
    /// </summary>
    private void OnTargetDestroyed(object? sender, DamageDealerModel.TargetDestroyedArgs args)
    {
        var (_, _, killer, victim) = args.damageInfo;
        // Victims without an NPC model leave nothing and do not count as kills.
        if (victim is null || killer is null || !npcSystemModel.DamageTakerToNpcModel.TryGetValue(victim, out var npc)) { return; }
        // Movement is keyed by damage taker, so the killer's dealer is first mapped to its taker.
        // The loot flies towards that position.
        var killerMovement = combatEntityRegistry.DamageTakerToMovementModel[combatEntityRegistry.DamageDealerTakerModelMap[killer]];
        // A hard fight pays: each dot of toughness is a coin, and whoever falls at the first bite leaves what all leave.
        DropLoot(
            enemyManager.DropResources,
            npc.scheme.IsOutgrown ? [] : npcManager.ArchetypeIdToConfig[npc.ArchetypeId].extraDropResources,
            TakeExtraCoins((int)enemyManager.killsForExtraGem, (int)enemyManager.extraGemCount) + npc.scheme.reinforceLevel,
            npc.movement.Position,
            killerMovement.Position);
    }
}
