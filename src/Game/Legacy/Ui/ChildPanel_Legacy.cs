/// <summary>The next child of the older generation's family. Even a full one can have it: the youngest leaves then.</summary>
public sealed class ChildPanel_Legacy : ChildPanelBase
{
    protected override bool HasGrowingChild => Family.GrowingChild is not null;

    /// <summary>
    /// A limit of zero children counts as complete, not a full house; a full house still goes
    /// through GetChild.
    /// </summary>
    protected override bool IsFamilyComplete => Family.MaxChildCount == 0;

    protected override (int Level, int Cost) Condition => (Family.LevelForNewChild, Family.NewChildCost);

    protected override bool HasEnoughLevelForNewChild => PlayerManager_Legacy.Required.level >= Family.LevelForNewChild;

    /// <summary>
    /// Without a player in the world the answer is false.
    /// </summary>
    protected override bool CanMakeChild => PlayerSpawner_Legacy.Player.OrNull() is { } player && player.FamilyCreator.CanMakeChild();

    protected override (float Now, float Grown) Growth => (Family.GrowingChildTotalExpGained, Family.ChildTotalStageUpExp);

    private static FamilyManager_Legacy Family => FamilyManager_Legacy.Required;

    public override void GetChild()
    {
        // With 3 of 3 children the window for an extra child opens instead; with 2 of 3 the base
        // class goes ahead.
        if (Family.CurChildCount == Family.MaxChildCount) { ExtraChildWindow.Required.Open(); }
        else { base.GetChild(); }
    }
}
