/// <summary>Paces the older generation's advertisements.</summary>
public sealed class AdManager_Legacy : ManagerSingleton<AdManager_Legacy>
{
    /// <summary>Minutes.</summary>
    public float skippableAdCooldown = 5;

    /// <summary>Minutes.</summary>
    public float cheerUpCooldown = 40;

    /// <summary>Minutes.</summary>
    public float secondBreathCooldown = 5;

    public string privacyPolicyUrl = "";

    /// <summary>Seconds left.</summary>
    [Save] public float skippableAdCooldownTimer;

    /// <summary>Seconds left.</summary>
    [Save] public float cheerUpCooldownTimer;

    /// <summary>Set in the first run, which begins with a full cooldown.</summary>
    [Save] public bool isEatDrinkAdInitialized;

    /// <summary>The player may watch an advertisement to be cheered up.</summary>
    public bool IsCheerUpAdReady =>
        cheerUpCooldownTimer.NearlyEqual(0) && AdsController.Instance.AdLoadStates[AdsController.AdPlacement.rewarded];

    protected override void OnManagerInitialize()
    {
        AdsController.AdShown += OnAdShown;
        Input.CheeredUp += OnCheeredUp;
        RemoteSettingsLoader.Loaded += OnRemoteSettingsLoaded;
        if (isEatDrinkAdInitialized) { return; }
        isEatDrinkAdInitialized = true;
        skippableAdCooldownTimer = skippableAdCooldown * 60;
    }

    protected override void OnManagerDestroy()
    {
        AdsController.AdShown -= OnAdShown;
        Input.CheeredUp -= OnCheeredUp;
        RemoteSettingsLoader.Loaded -= OnRemoteSettingsLoaded;
    }

    protected override void OnUpdate()
    {
        skippableAdCooldownTimer = Math.Max(skippableAdCooldownTimer - Time.Delta, 0);
        cheerUpCooldownTimer = Math.Max(cheerUpCooldownTimer - Time.Delta, 0);
    }

    private void OnAdShown(object? sender, AdsController.AdShownArgs args) => skippableAdCooldownTimer = skippableAdCooldown * 60;

    private void OnCheeredUp(object? sender, EventArgs args) => cheerUpCooldownTimer = cheerUpCooldown * 60;

    /// <summary>Nobody waits longer than the new cooldowns last.</summary>
    private void OnRemoteSettingsLoaded(object? sender, RemoteSettingsLoader.LoadedArgs args)
    {
        skippableAdCooldownTimer = Math.Min(skippableAdCooldownTimer, skippableAdCooldown * 60);
        cheerUpCooldownTimer = Math.Min(cheerUpCooldownTimer, cheerUpCooldown * 60);
    }
}
