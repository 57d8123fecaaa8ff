/// <summary>Makes the player's model and keeps it in step with the tuning values that talents change.</summary>
public sealed class PlayerModelFactory : IDisposable
{
    private readonly PlayerCombatConfig playerCombatConfig;
    private readonly PlayerSatietyConfig playerSatietyConfig;
    private readonly FamilyMemberModelFactory familyMemberModelFactory;
    /// <summary>
    /// The player last made by Create. While it is null, a finished load and FitToLoadedModel
    /// change nothing.
    /// </summary>
    private PlayerModel? playerModel;

    public PlayerModelFactory(
        PlayerCombatConfig playerCombatConfig,
        PlayerSatietyConfig playerSatietyConfig,
        FamilyMemberModelFactory familyMemberModelFactory)
    {
        this.playerCombatConfig = playerCombatConfig;
        this.playerSatietyConfig = playerSatietyConfig;
        this.familyMemberModelFactory = familyMemberModelFactory;
        // The event belongs to the type, so it keeps this factory reachable until Dispose
        // unsubscribes.
        SaveManager.LoadEnded += OnLoadEnded;
    }

    public PlayerModel Create()
    {
        // One instance goes both to the movement model and to the player, so that both refer to
        // the same provider.
        var movementStateProvider = new PlayerMovementStateProvider();
        var player = playerModel = new PlayerModel(
            new PlayerProgressModel(),
            new FamilyModel(),
            new PlayerMovementModel(movementStateProvider),
            movementStateProvider,
            new NavigationModel(),
            new PlayerCharControllerModel(),
            new PlayerCombatModel(playerCombatConfig),
            new PlayerSatietyModel());

        // The Changed handlers report only later changes, so the starting value is copied here.
        // Attack power and maximum health are already set by the constructor of PlayerCombatModel.
        player.combat.detectability = playerCombatConfig.detectability;
        SetupMaxSatiety(player);
        SubscribeModChars(player);
        familyMemberModelFactory.Create(player, FamilyMemberScheme.Spouse);
        return player;
    }

    /// <summary>
    /// Call this once the saved model is in place: the maximum satiety follows the loaded level, and what was loaded
    /// stays as it is within its limits.
    /// </summary>
    public void FitToLoadedModel()
    {
        if (playerModel is not { satiety: var satiety, combat.damageTaker: var health }) { return; }
        satiety.maxSatiety = MaxSatietyOf(playerModel);
        // Keeps the amount, not the proportion: a loaded 80 stays 80 under a maximum of 100 and
        // becomes 60 under a maximum of 60. The maximum must therefore be set first.
        satiety.CurSatiety = Math.Clamp(satiety.CurSatiety, 0, satiety.maxSatiety);
        health.CurHealth = Math.Min(health.CurHealth, health.MaxHealth);
    }

    public void Dispose() => SaveManager.LoadEnded -= OnLoadEnded;

    private void OnLoadEnded(object? sender, SaveManager.LoadEndedArgs args)
    {
        // Setting the level raises no LevelChanged, so a load has to refresh the maximum itself.
        // If FitToLoadedModel has already set the maximum for this level, the proportion leaves
        // satiety as it was, apart from rounding.
        if (playerModel is not null) { SetupMaxSatiety(playerModel); }
    }

    private void SubscribeModChars(PlayerModel player)
    {
        var combat = player.combat;
        playerCombatConfig.detectability.Changed += (_, args) => combat.detectability = args.newValue;
        playerCombatConfig.attackPower.Changed += (_, args) => combat.damageDealer.attackPower = args.newValue;
        playerCombatConfig.maxHealth.Changed += (_, args) => combat.damageTaker.ChangeMaxHealth(args.newValue);
        // LevelChanged comes from NotifyXpGained, after the new level is in place, so the maximum
        // is looked up for the new level.
        player.progress.LevelChanged += (_, _) => SetupMaxSatiety(player);
    }

    /// <summary>The player is as full as before, in proportion.</summary>
    private void SetupMaxSatiety(PlayerModel player)
    {
        // Read before the maximum changes, or the proportion would be taken of the new one. With
        // 50 of 100 and a new maximum of 120, the part is 0.5 and satiety becomes 60.
        float part = player.satiety.NormalizedSatiety;
        player.satiety.maxSatiety = MaxSatietyOf(player);
        player.satiety.CurSatiety = part * player.satiety.maxSatiety;
    }

    private float MaxSatietyOf(PlayerModel player) => playerSatietyConfig.maxSatiety.GetValue(player.progress.level);
}
