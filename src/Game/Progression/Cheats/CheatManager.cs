/// <summary>The developers' cheats: their tuning, and what they do to whoever plays.</summary>
public sealed class CheatManager : ManagerSingleton<CheatManager>
{
    public bool allowCheatsInBuild;

    // Factors for a player who is to get about and win.
    public float godModeSpeedMult = 4;
    public float godModeHitPowerMult = 10;

    /// <summary>Percent of the player's maximum health.</summary>
    public float takeDamageAmount = 32;

    // Percent of what a child needs to grow up.
    public float childXpPerLevel = 25;
    public float childExpByButton = 25;

    public int cheatCoins = 100;
    public float timeScaleStep = 0.5f;

    /// <summary>Seconds between two steps while a button is held.</summary>
    public float scaleChangeByHoldFrequency = 0.2f;

    private readonly WolfCheats wolf = new();
    private Lazy<FishCheats> fish = null!;
    private bool isTimeScaleChanging;
    private bool isTimeScaleIncreasing;
    private float scaleChangeByHoldTimer;

    public bool AreCheatsActive => allowCheatsInBuild && DebugManager.Required.DebugMode == DebugManager.Mode.Development;

    public float DefaultTimeScale
    {
        get => SettingsManager.Required.DefaultTimeScale;
        set => SettingsManager.Required.DefaultTimeScale = value;
    }

    private IPlayerCheats Cheats => PlayerSpawner_Legacy.IsPlayerSpawned ? wolf : fish.Value;

    public void Construct(Lazy<FishCheats> fish) => this.fish = fish;

    public void AddCoins()
    {
        Cheats.AddCoins(cheatCoins);
        Log.Info($"Cheat: Add {cheatCoins} coins");
    }

    public void LevelUp(int levelCount)
    {
        Cheats.LevelUp(levelCount);
        Log.Info("Cheat: Level Up");
    }

    /// <summary>Lets the family grow as the player's new levels would have.</summary>
    public void AddChildLevels(int levelsGained) => Cheats.AddChildLevels(levelsGained, childXpPerLevel);

    public void AddChildExp() => Cheats.AddChildExp(childExpByButton);

    public void FullRestore()
    {
        Cheats.FullRestore();
        Log.Info("Cheat: Full Restore");
    }

    public void TakeDamage() => Cheats.TakeDamage(takeDamageAmount);

    public void RespawnEnemies() => Cheats.RespawnEnemies();

    public void GetAllSkins() => Cheats.GetAllSkins();

    public void GetTalentsPriorityLevel()
    {
        Cheats.GetTalentsPriorityLevel();
        Log.Info("Cheat: Get talents priority level");
    }

    public void SwitchSpeed(bool on) => Cheats.SetSpeed(on ? godModeSpeedMult : 1 / godModeSpeedMult);

    public void SwitchHitPower(bool on) => Cheats.SetAttackPower(on ? godModeHitPowerMult : 1 / godModeHitPowerMult);

    public void SwitchDeadpool(bool on) => Cheats.SetDeadpool(on);

    /// <summary>Takes the wolf to a chest that it can open.</summary>
    public void GetKeyAndChest()
    {
        if (!PlayerSpawner_Legacy.IsPlayerSpawned) { return; }
        ResourceManager_Legacy.Required.AddResource(ResourceType.Key, 1, ResourceOrigin.Cheat);
        ChestSpawner.Instance?.TeleportToChest();
        Log.Info("Cheat: Get key and chest");
    }

    /// <summary>Deletes the saved game, and saves nothing until it is switched off.</summary>
    public void SwitchClearSave(bool on)
    {
        if (on) { SaveManager.Required.ClearSave(); }
        SaveManager.Required.SceneObject.SetActive(!on);
    }

    /// <param name="skinId">Its place in the catalogue, from 1.</param>
    public void ChangeSkin(int skinId)
    {
        var manager = SkinManager.Required;
        manager.CheatGetAllSkins();
        manager.SetSkinForAll(manager.Skins[Math.Clamp(skinId - 1, 0, manager.Skins.Count - 1)]);
    }

    public void IncTimeScale()
    {
        DefaultTimeScale = Tovik.MathUtils.Round(DefaultTimeScale + timeScaleStep, timeScaleStep);
        Log.Info(FormattableString.Invariant($"Cheat: Time scale increased: {DefaultTimeScale}"));
    }

    public void DecTimeScale()
    {
        DefaultTimeScale = Math.Max(Tovik.MathUtils.Round(DefaultTimeScale - timeScaleStep, timeScaleStep), 0);
        Log.Info(FormattableString.Invariant($"Cheat: Time scale decreased: {DefaultTimeScale}"));
    }

    public void ResetTimeScale()
    {
        DefaultTimeScale = 1;
        Log.Info(FormattableString.Invariant($"Cheat: Time scale reseted: {DefaultTimeScale}"));
    }

    /// <summary>Changes it step by step until <see cref="EndChangeTimeScale"/>, even while it is 0.</summary>
    public void StartChangeTimeScale(bool increase) => (isTimeScaleIncreasing, isTimeScaleChanging, scaleChangeByHoldTimer) = (increase, true, 0);

    public void EndChangeTimeScale() => isTimeScaleChanging = false;

    protected override void OnManagerInitialize() { }

    protected override void OnManagerDestroy() { }

    protected override void OnUpdate()
    {
        if (!isTimeScaleChanging) { return; }
        scaleChangeByHoldTimer -= Time.UnscaledDelta;
        if (scaleChangeByHoldTimer > 0) { return; }
        scaleChangeByHoldTimer += scaleChangeByHoldFrequency;
        if (isTimeScaleIncreasing) { IncTimeScale(); }
        else { DecTimeScale(); }
    }
}
