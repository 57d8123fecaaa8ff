/// <summary>What makes a child grow up: getting what it asks for, and being with a player who is busy.</summary>
public sealed class FamilyMemberExperienceController : Component, IInitializable
{
    public static event EventHandler<GotExperienceFromDemandEventArgs>? GotExperienceFromDemand;

    public FamilyMember FamilyMember => field ??= SceneObject.Get<FamilyMember>();

    private static FamilyManager_Legacy Manager => FamilyManager_Legacy.Required;

    private FamilyMemberDemandsController Demands => FamilyMember.DemandsController;

    /// <summary>
    /// Each child listens for itself and compares with its own demand, so one kill can pay several
    /// children.
    /// </summary>
    public void Initialize()
    {
        DamageDealer_Legacy.Killed += OnKilled;
        PlayerFlockFeeder_Legacy.FeedingStarted += OnFeedingStarted;
        PlayerDigger.Dug += OnDug;
    }

    /// <returns>What it was worth.</returns>
    public float AddExperienceForDemand()
    {
        // Rounds halves up: 12.5 becomes 13, where MathF.Round would give 12. The caller gets the
        // same rounded number that was credited.
        float experience = MathF.Floor(MathUtils.Modify(Manager.DemandExp, Manager.childExtraExpPercent) + 0.5f);
        Manager.AddExperience(experience, FamilyMember.SaveData);
        return experience;
    }

    protected override void OnUpdate()
    {
        if (FamilyMember.SaveData.IsAdult) { return; }
        if (GuideManager_Legacy.Required.PlayerIsFree(GuideManager_Legacy.Situation.AllMask, Manager.PassiveExpActionsFrequencyMin * 60)) { return; }
        // PassiveExp is an amount per minute, spread over the frames: without extra percent, 30
        // gives 0.5 each second. Fractions are kept here, as rounding would swallow such small
        // steps.
        Manager.AddExperience(MathUtils.Modify(Manager.PassiveExp, Manager.childExtraExpPercent) / 60 * Time.Delta, FamilyMember.SaveData);
    }

    protected override void OnDestroy()
    {
        DamageDealer_Legacy.Killed -= OnKilled;
        PlayerFlockFeeder_Legacy.FeedingStarted -= OnFeedingStarted;
        PlayerDigger.Dug -= OnDug;
    }

    /// <summary>
    /// Callers must have checked the demand. GotExperienceFromDemand is raised before SatisfyDemand
    /// clears the demand and tells its own listeners.
    /// </summary>
    private void PayDemand()
    {
        float experience = AddExperienceForDemand();
        GotExperienceFromDemand?.Invoke(this, new GotExperienceFromDemandEventArgs(experience));
        Demands.SatisfyDemand();
    }

    private void OnKilled(DamageDealer_Legacy killer, DamageTaker_Legacy target)
    {
        // Any hunter of the player's pack will do. Targets without an NPC or an enemy scheme are
        // passed over.
        if (killer.IsOfPlayersPack && target.Find<NPC_Legacy>()?.EnemyScheme is { } scheme && Demands.IsDemandedEnemy(scheme)) { PayDemand(); }
    }

    private void OnFeedingStarted(object? sender, PlayerFlockFeeder_Legacy.FeedingStartedArgs args)
    {
        // Paid as soon as the feeding starts, not when the food has been eaten.
        if (Demands.IsDemandedFood(args.food.Id)) { PayDemand(); }
    }

    private void OnDug(Heap heap, bool isDugOut)
    {
        // Only the digging that finishes a heap counts. Without a demand the comparison simply
        // fails, so HasDemand need not be asked.
        if (isDugOut && Demands.CurrentDemand == FamilyMemberDemandsController.DigDemandId) { PayDemand(); }
    }

    public readonly record struct GotExperienceFromDemandEventArgs(float experience);
}
