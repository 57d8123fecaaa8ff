/// <summary>Decides when an advertisement may interrupt the game.</summary>
public sealed class AdManager : ManagerSingleton<AdManager>
{
    /// <summary>Seconds of warning.</summary>
    public float skippableAdWarningTime = 3;

    /// <summary>Minutes.</summary>
    public float skippableAdCooldown = 5;

    public bool eatAd;

    public bool fightWinAd;

    public bool deathAd = true;

    public string privacyPolicyUrl = "";

    /// <summary>Seconds left.</summary>
    [Save] public float skippableAdCooldownTimer;

    [Save] public bool isEatDrinkAdInitialized;

    public static event EventHandler? SkippableAdWarningStarted;

    public static event EventHandler? SkippableAdWarningEnded;

    public bool IsTimeForSkippableAd => skippableAdCooldownTimer.NearlyEqual(0);

    public bool IsSkippableAdLoaded => AdsController.Instance.AdLoadStates[AdsController.AdPlacement.interstitial];

    /// <summary>The part of the warning that is over, 0..1.</summary>
    public float SkippableAdWarningNormalized => throw new NotImplementedException();

    public void Construct(PlayerModel playerModel) => throw new NotImplementedException();

    protected override void OnManagerInitialize() => throw new NotImplementedException();

    protected override void OnManagerDestroy() => throw new NotImplementedException();
}
