/// <summary>Makes the player stronger while it is weak, in company.</summary>
public sealed class StatsByLowHealthTalent : CompanionTalent
{
    /// <summary>Percentage of the player's health below which it works.</summary>
    public float healthThreshold = 30;

    private float prevHealthPart;

    protected override bool TargetActiveState => base.TargetActiveState && HealthPart < Threshold;

    private static float HealthPart => PlayerManager_Legacy.Required.CurHealthPart;

    private float Threshold => healthThreshold / 100;

    protected override void OnStart()
    {
        base.OnStart();
        prevHealthPart = HealthPart;
    }

    protected override void OnUpdate()
    {
        if (!IsAcquired || HealthPart.NearlyEqual(prevHealthPart)) { return; }
        bool hasCrossed = (HealthPart < Threshold && prevHealthPart >= Threshold) || (HealthPart >= Threshold && prevHealthPart < Threshold);
        prevHealthPart = HealthPart;
        if (hasCrossed) { UpdateActiveState(); }
    }
}
