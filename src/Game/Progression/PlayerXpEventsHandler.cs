/// <summary>Grants the player experience for victories, its own and its family's, for meals and for quests.</summary>
public sealed class PlayerXpEventsHandler(
    PlayerModel player,
    PlayerLevelController levelController,
    NpcSystemModel npcSystem,
    NpcManager npcManager,
    EnemyManager enemyManager,
    MightManager mightManager) : IInitializedService, IDisposable
{
    private FamilyModel Family => player.family;

    /// <summary>
    /// Handlers go on before the walk over members already spawned, since those will raise no new
    /// spawn event here. Call it once: a second call would attach each handler again and pay twice.
    /// </summary>
    public void Initialize()
    {
        player.combat.damageDealer.TargetDestroyed += OnTargetDestroyed;
        Family.FamilyMemberSpawned += OnFamilyMemberSpawned;
        Family.FamilyMemberDespawned += OnFamilyMemberDespawned;
        foreach (var member in Family.spawnedMembers)
        {
            Follow(member);
        }
        player.satiety.EatingFinished += OnEatingFinished;
        Quest.Completed += OnQuestCompleted;
    }

    public void Dispose()
    {
        player.combat.damageDealer.TargetDestroyed -= OnTargetDestroyed;
        Family.FamilyMemberSpawned -= OnFamilyMemberSpawned;
        Family.FamilyMemberDespawned -= OnFamilyMemberDespawned;
        // Members with no entry in the map are passed over by Unfollow, and taking off a handler
        // that is not attached does nothing.
        foreach (var member in Family.members)
        {
            Unfollow(member);
        }
        player.satiety.EatingFinished -= OnEatingFinished;
        // The event is static, so a handler left on it would keep this object alive and still
        // granting experience.
        Quest.Completed -= OnQuestCompleted;
    }

    private void Follow(FamilyMemberModel member)
    {
        if (Family.familyMemberToNpcModel.TryGetValue(member, out var npc)) { npc.combat.damageDealer.TargetDestroyed += OnTargetDestroyed; }
    }

    /// <summary>
    /// The member must still be in the map when it despawns, or its handler stays attached.
    /// </summary>
    private void Unfollow(FamilyMemberModel member)
    {
        if (Family.familyMemberToNpcModel.TryGetValue(member, out var npc)) { npc.combat.damageDealer.TargetDestroyed -= OnTargetDestroyed; }
    }

    private void OnFamilyMemberSpawned(object? sender, FamilyModel.FamilyMemberSpawnedArgs args) => Follow(args.familyMember);

    private void OnFamilyMemberDespawned(object? sender, FamilyModel.FamilyMemberDespawnedArgs args) => Unfollow(args.familyMember);

    /// <summary>
    /// Serves the player and the family alike: the sender is not looked at, so a relative's victory
    /// pays the player in full.
    /// </summary>
    private void OnTargetDestroyed(object? sender, DamageDealerModel.TargetDestroyedArgs args)
    {
        if (args.damageInfo.damageTaker is not { } target || !npcSystem.DamageTakerToNpcModel.TryGetValue(target, out var npc)) { return; }
        var archetype = npcManager.ArchetypeIdToConfig[npc.ArchetypeId];
        if (!npcManager.IsCnpcArchetype(archetype)) { return; }
        // Reckoned from the archetype's full health and attack, not from what the victim had left.
        float might = mightManager.CalculateMight(archetype.maxHealth, archetype.attackPower, npc.scheme.reinforceCoeff);
        // AddXp rounds up: a might of 12 at 0.2 per might gives 2.4, granted as 3 before any
        // bonus.
        levelController.AddXp(might * enemyManager.xpPerMight, allowBonusXp: true, XpOrigin.Enemy);
    }

    private void OnEatingFinished(object? sender, PlayerSatietyModel.EatingFinishedArgs args) =>
        levelController.AddXp(args.food.xp, allowBonusXp: true, XpOrigin.Food);

    /// <summary>
    /// The check is made at each completion, so it follows whichever player is spawned at that
    /// moment.
    /// </summary>
    private void OnQuestCompleted(Quest quest)
    {
        // The older generation's player learns from its own quests.
        if (!PlayerSpawner_Legacy.IsPlayerSpawned) { levelController.AddXp(quest.Reward.Experience, allowBonusXp: true, XpOrigin.Quest); }
    }
}
