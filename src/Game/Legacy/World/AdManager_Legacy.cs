/// <summary>Paces the older generation's advertisements. It shows none that nobody asked for.</summary>
public sealed class AdManager_Legacy : AdManagerBase<AdManager_Legacy>
{
    public bool drinkAd;
    public bool digAd;

    /// <summary>Minutes.</summary>
    public float cheerUpCooldown = 40;

    /// <summary>Minutes.</summary>
    public float secondBreathCooldown = 5;

    /// <summary>Seconds left.</summary>
    [Save] public float cheerUpCooldownTimer;

    /// <summary>The player may watch an advertisement to be cheered up.</summary>
    public bool IsCheerUpAdReady =>
        cheerUpCooldownTimer.NearlyEqual(0) && AdsController.Required.AdLoadStates[AdsController.AdPlacement.rewarded];

    /// <summary>Asked for in the midst of a long deed. Nobody is disturbed there.</summary>
    public void ShowSkippableAd() { }

    protected override void OnManagerInitialize()
    {
        base.OnManagerInitialize();
        Input.CheeredUp += OnCheeredUp;
    }

    protected override void OnManagerDestroy()
    {
        base.OnManagerDestroy();
        Input.CheeredUp -= OnCheeredUp;
    }

    protected override void OnUpdate()
    {
        base.OnUpdate();
        cheerUpCooldownTimer = Math.Max(cheerUpCooldownTimer - Time.Delta, 0);
    }

    protected override void CutCooldowns()
    {
        base.CutCooldowns();
        cheerUpCooldownTimer = Math.Min(cheerUpCooldownTimer, cheerUpCooldown * 60);
    }

    private void OnCheeredUp(object? sender, EventArgs args) => cheerUpCooldownTimer = cheerUpCooldown * 60;
}
