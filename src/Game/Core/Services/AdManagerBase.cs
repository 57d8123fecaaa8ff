/// <summary>The time between two advertisements that nobody asked for.</summary>
public abstract class AdManagerBase<T> : ManagerSingleton<T> where T : AdManagerBase<T>
{
    /// <summary>Minutes.</summary>
    public float skippableAdCooldown = 5;

    /// <summary>One may come during a meal.</summary>
    public bool eatAd;

    /// <summary>The page that the privacy window opens.</summary>
    public string privacyPolicyUrl = "";

    /// <summary>Seconds left.</summary>
    [Save] public float skippableAdCooldownTimer;

    /// <summary>Set in the first run, which begins with a full cooldown.</summary>
    [Save] public bool isEatDrinkAdInitialized;

    protected override void OnManagerInitialize()
    {
        privacyPolicyUrl = ServiceSettings.Current.PrivacyPolicyUrl;
        AdsController.AdShown += OnAdShown;
        RemoteSettingsLoader.Loaded += OnRemoteSettingsLoaded;
        if (isEatDrinkAdInitialized) { return; }
        isEatDrinkAdInitialized = true;
        RestartCooldown();
    }

    protected override void OnManagerDestroy()
    {
        AdsController.AdShown -= OnAdShown;
        RemoteSettingsLoader.Loaded -= OnRemoteSettingsLoaded;
    }

    protected override void OnUpdate() => skippableAdCooldownTimer = Math.Max(skippableAdCooldownTimer - Time.Delta, 0);

    protected void RestartCooldown() => skippableAdCooldownTimer = skippableAdCooldown * 60;

    /// <summary>Nobody waits longer than a new cooldown lasts.</summary>
    protected virtual void CutCooldowns() => skippableAdCooldownTimer = Math.Min(skippableAdCooldownTimer, skippableAdCooldown * 60);

    private void OnAdShown(object? sender, AdsController.AdShownArgs args) => RestartCooldown();

    private void OnRemoteSettingsLoaded(object? sender, RemoteSettingsLoader.LoadedArgs args) => CutCooldowns();
}
