/// <summary>Decides when an advertisement may interrupt the game, and warns the player of it.</summary>
public sealed class AdManager : AdManagerBase<AdManager>
{
    /// <summary>Seconds of warning.</summary>
    public float skippableAdWarningTime = 3;

    /// <summary>
    /// Off unless set; a won fight then asks for an advertisement.
    /// </summary>
    public bool fightWinAd;

    public bool deathAd = true;

    private PlayerModel playerModel = null!;
    /// <summary>
    /// Created expired, so no warning runs until DelaySkippableAd restarts it.
    /// </summary>
    private Timer skippableAdWarningTimer = null!;

    /// <summary>Each meal asks once.</summary>
    private bool eatAdAttempted;

    public static event EventHandler? SkippableAdWarningStarted;

    public static event EventHandler? SkippableAdWarningEnded;

    public bool IsTimeForSkippableAd => skippableAdCooldownTimer.NearlyEqual(0);

    public bool IsSkippableAdLoaded => AdsController.Required.AdLoadStates[AdsController.AdPlacement.interstitial];

    /// <summary>The part of the warning that is over, 0..1.</summary>
    public float SkippableAdWarningNormalized => skippableAdWarningTimer.TimePassedNormalized;

    /// <summary>
    /// Has to come before OnManagerInitialize, which subscribes to events of this model.
    /// </summary>
    public void Construct(PlayerModel playerModel) => this.playerModel = playerModel;

    protected override void OnManagerInitialize()
    {
        base.OnManagerInitialize();
        playerModel.combat.IsInCombatStateChanged += OnIsInCombatStateChanged;
        playerModel.satiety.EatingStarted += OnEatingStarted;
        // The length is taken here, so a later change of skippableAdWarningTime does not alter
        // this timer.
        skippableAdWarningTimer = new Timer(skippableAdWarningTime, Timer.StartState.Expired);
    }

    protected override void OnManagerDestroy()
    {
        base.OnManagerDestroy();
        // Without initialization nothing was subscribed and playerModel may still be null, so the
        // lines below would throw.
        if (!IsInitialized) { return; }
        playerModel.combat.IsInCombatStateChanged -= OnIsInCombatStateChanged;
        playerModel.satiety.EatingStarted -= OnEatingStarted;
    }

    protected override void OnUpdate()
    {
        // The base counts the cooldown down first, so the question below sees this frame's value.
        base.OnUpdate();
        AskWhileEating();
        ShowDelayedAd();
    }

    private void AskWhileEating()
    {
        var satiety = playerModel.satiety;
        if (!eatAd || eatAdAttempted || !satiety.isEating || satiety.normalizedEatTime <= 0.5f) { return; }
        // Set before the attempt and whatever comes of it. If the cooldown still has a second left
        // at the middle of the meal, this meal gets no advertisement, even though the cooldown
        // ends before the meal does.
        eatAdAttempted = true;
        DelaySkippableAd();
    }

    /// <summary>The warning goes on only while the player is in the game.</summary>
    private void ShowDelayedAd()
    {
        // While the game window is closed the timer stands still rather than starting over: with 3
        // seconds of warning and 1 gone, 2 are left when it opens again.
        if (skippableAdWarningTimer.Expired || GameWindow.Instance is not { IsOpened: true }) { return; }

        skippableAdWarningTimer.Tick(Time.Delta);
        if (!skippableAdWarningTimer.Expired) { return; }
        SkippableAdWarningEnded?.Invoke(this, EventArgs.Empty);
        AdsController.Required.ShowAd(isRewarded: false);
        // The cooldown starts here even if ShowAd finds nothing loaded. With the default of 5
        // minutes it is set to 300 seconds, and AdShown sets it again once the advertisement has
        // ended.
        RestartCooldown();
    }

    private void DelaySkippableAd()
    {
        // A refused request is dropped, not kept for later; the next meal or won fight has to ask
        // again.
        if (!IsTimeForSkippableAd || !IsSkippableAdLoaded) { return; }
        skippableAdWarningTimer.Restart();
        SkippableAdWarningStarted?.Invoke(this, EventArgs.Empty);
    }

    private void OnEatingStarted(object? sender, PlayerSatietyModel.EatingStartedArgs e) => eatAdAttempted = false;

    private void OnIsInCombatStateChanged(object? sender, PlayerCombatModel.IsInCombatStateChangedArgs e)
    {
        if (fightWinAd && e.cause == PlayerCombatModel.ChangeCombatStateCause.WonFight) { DelaySkippableAd(); }
    }
}
