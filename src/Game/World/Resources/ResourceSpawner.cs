/// <summary>Scatters finds over the sea, and flings them out of whoever the player and its family defeat.</summary>
public sealed class ResourceSpawner : ResourceSpawnerBase<ResourceSpawner>
{
    private PlayerModel playerModel = null!;
    private NpcSystemModel npcSystemModel = null!;
    private NpcManager npcManager = null!;
    private CombatEntityRegistry combatEntityRegistry = null!;
    private EnemyManager enemyManager = null!;

    public bool IsInitialized { get; private set; }

    public void Construct(
        PlayerModel playerModel, NpcSystemModel npcSystemModel, NpcManager npcManager, CombatEntityRegistry combatEntityRegistry, EnemyManager enemyManager)
    {
        this.playerModel = playerModel;
        this.npcSystemModel = npcSystemModel;
        this.npcManager = npcManager;
        this.combatEntityRegistry = combatEntityRegistry;
        this.enemyManager = enemyManager;
    }

    /// <summary>Coins spring up to all sides, and wait for the player.</summary>
    /// <param name="place">Where they come from.</param>
    /// <param name="coins">How many.</param>
    /// <param name="origin">Why there are any.</param>
    /// <param name="nearest">Metres from there to where the nearest may come down.</param>
    /// <param name="farthest">The same for the farthest.</param>
    /// <param name="height">How high they may fly, metres.</param>
    public void ShowTreasure(Vector3 place, int coins, ResourceOrigin origin, float nearest, float farthest, float height) =>
        DropResourcesFromCenter(new() { [ResourceType.Coin] = coins }, place, origin, nearest, farthest, height, isRewardForBoss: true);

    protected override void OnInitialized()
    {
        playerModel.combat.damageDealer.TargetDestroyed += OnTargetDestroyed;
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
        if (!IsInitialized) { return; }
        playerModel.combat.damageDealer.TargetDestroyed -= OnTargetDestroyed;
        foreach (var npc in playerModel.family.familyMemberToNpcModel.Values)
        {
            npc.combat.damageDealer.TargetDestroyed -= OnTargetDestroyed;
        }
        playerModel.family.FamilyMemberSpawned -= OnFamilyMemberSpawned;
        playerModel.family.FamilyMemberDespawned -= OnFamilyMemberDespawned;
    }

    private DamageDealerModel DealerOf(FamilyMemberModel member) => playerModel.family.familyMemberToNpcModel[member].combat.damageDealer;

    private void OnFamilyMemberSpawned(object? sender, FamilyModel.FamilyMemberSpawnedArgs args) =>
        DealerOf(args.familyMember).TargetDestroyed += OnTargetDestroyed;

    private void OnFamilyMemberDespawned(object? sender, FamilyModel.FamilyMemberDespawnedArgs args) =>
        DealerOf(args.familyMember).TargetDestroyed -= OnTargetDestroyed;

    private void OnTargetDestroyed(object? sender, DamageDealerModel.TargetDestroyedArgs args)
    {
        var (_, _, killer, victim) = args.damageInfo;
        if (victim is null || killer is null || !npcSystemModel.DamageTakerToNpcModel.TryGetValue(victim, out var npc)) { return; }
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
