/// <summary>Decides when an advertisement may interrupt the game, and warns the player of it.</summary>
public sealed class AdManager : ManagerSingleton<AdManager>
{
    /// <summary>Seconds of warning.</summary>
    public float skippableAdWarningTime = 3;

    /// <summary>Minutes.</summary>
    public float skippableAdCooldown = 5;

    /// <summary>One may come during a meal.</summary>
    public bool eatAd;

    public bool fightWinAd;

    public bool deathAd = true;

    /// <summary>The page that the privacy window opens.</summary>
    public string privacyPolicyUrl = "";

    /// <summary>Seconds left.</summary>
    [Save] public float skippableAdCooldownTimer;

    /// <summary>Set in the first run, which begins with a full cooldown.</summary>
    [Save] public bool isEatDrinkAdInitialized;

    private PlayerModel playerModel = null!;
    private Timer skippableAdWarningTimer = null!;

    /// <summary>Each meal asks once.</summary>
    private bool eatAdAttempted;

    public static event EventHandler? SkippableAdWarningStarted;

    public static event EventHandler? SkippableAdWarningEnded;

    public bool IsTimeForSkippableAd => skippableAdCooldownTimer.NearlyEqual(0);

    public bool IsSkippableAdLoaded => AdsController.Instance.AdLoadStates[AdsController.AdPlacement.interstitial];

    /// <summary>The part of the warning that is over, 0..1.</summary>
    public float SkippableAdWarningNormalized => skippableAdWarningTimer.TimePassedNormalized;

    public void Construct(PlayerModel playerModel) => this.playerModel = playerModel;

    protected override void OnManagerInitialize()
    {
        privacyPolicyUrl = ServiceSettings.Current.PrivacyPolicyUrl;
        AdsController.AdShown += OnAdShown;
        RemoteSettingsLoader.Loaded += OnRemoteSettingsLoaded;
        playerModel.combat.IsInCombatStateChanged += OnIsInCombatStateChanged;
        playerModel.satiety.EatingStarted += OnEatingStarted;

        skippableAdWarningTimer = new Timer(skippableAdWarningTime, Timer.StartState.Expired);
        if (isEatDrinkAdInitialized) { return; }
        isEatDrinkAdInitialized = true;
        RestartCooldown();
    }

    protected override void OnManagerDestroy()
    {
        AdsController.AdShown -= OnAdShown;
        RemoteSettingsLoader.Loaded -= OnRemoteSettingsLoaded;
        if (!IsInitialized) { return; }
        playerModel.combat.IsInCombatStateChanged -= OnIsInCombatStateChanged;
        playerModel.satiety.EatingStarted -= OnEatingStarted;
    }

    protected override void OnUpdate()
    {
        AskWhileEating();
        ShowDelayedAd();
    }

    private void AskWhileEating()
    {
        var satiety = playerModel.satiety;
        if (!eatAd || eatAdAttempted || !satiety.isEating || satiety.normalizedEatTime <= 0.5f) { return; }
        eatAdAttempted = true;
        DelaySkippableAd();
    }

    /// <summary>The warning goes on only while the player is in the game.</summary>
    private void ShowDelayedAd()
    {
        skippableAdCooldownTimer = Math.Max(skippableAdCooldownTimer - Time.Delta, 0);
        if (skippableAdWarningTimer.Expired || GameWindow.Instance is not { IsOpened: true }) { return; }

        skippableAdWarningTimer.Tick(Time.Delta);
        if (!skippableAdWarningTimer.Expired) { return; }
        SkippableAdWarningEnded?.Invoke(this, EventArgs.Empty);
        AdsController.Instance.ShowAd(isRewarded: false);
        RestartCooldown();
    }

    private void DelaySkippableAd()
    {
        if (!IsTimeForSkippableAd || !IsSkippableAdLoaded) { return; }
        skippableAdWarningTimer.Restart();
        SkippableAdWarningStarted?.Invoke(this, EventArgs.Empty);
    }

    private void RestartCooldown() => skippableAdCooldownTimer = skippableAdCooldown * 60;

    private void OnAdShown(object? sender, AdsController.AdShownArgs e) => RestartCooldown();

    private void OnRemoteSettingsLoaded(object? sender, RemoteSettingsLoader.LoadedArgs e) =>
        skippableAdCooldownTimer = Math.Min(skippableAdCooldownTimer, skippableAdCooldown * 60);

    private void OnEatingStarted(object? sender, PlayerSatietyModel.EatingStartedArgs e) => eatAdAttempted = false;

    private void OnIsInCombatStateChanged(object? sender, PlayerCombatModel.IsInCombatStateChangedArgs e)
    {
        if (fightWinAd && e.cause == PlayerCombatModel.ChangeCombatStateCause.WonFight) { DelaySkippableAd(); }
    }
}
