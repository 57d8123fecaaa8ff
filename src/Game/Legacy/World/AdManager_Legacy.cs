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

    [Save] public float skippableAdCooldownTimer;
    [Save] public float cheerUpCooldownTimer;
    [Save] public bool isEatDrinkAdInitialized;

    protected override void OnManagerInitialize() => throw new NotImplementedException();

    protected override void OnManagerDestroy() => throw new NotImplementedException();
}
