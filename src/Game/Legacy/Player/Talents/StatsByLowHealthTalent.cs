/// <summary>Works while the player is badly hurt.</summary>
public sealed class StatsByLowHealthTalent : CompanionTalent
{
    /// <summary>Percent.</summary>
    public float healthThreshold = 30;
}
