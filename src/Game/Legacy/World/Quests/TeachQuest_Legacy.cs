/// <summary>To do what a growing child asks for, until it has grown up.</summary>
public sealed class TeachQuest_Legacy : Quest_Legacy
{
    public override bool CanBeStarted => base.CanBeStarted && HasGrowingChild;

    protected override int MaxTargetValueAvailable => TargetValueRange.Most;

    private static bool HasGrowingChild => FamilyManager_Legacy.Required.GrowingChild is not null;

    protected override void BeforeStart()
    {
        FamilyMemberDemandsController.DemandSatisfied += OnDemandSatisfied;
        FamilyManager_Legacy.StageChanged += OnStageChanged;
    }

    protected override void OnEnd()
    {
        FamilyMemberDemandsController.DemandSatisfied -= OnDemandSatisfied;
        FamilyManager_Legacy.StageChanged -= OnStageChanged;
    }

    private void OnDemandSatisfied(object? sender, EventArgs args)
    {
        if (HasGrowingChild) { CurProgress++; }
        else { Complete(); }
    }

    private void OnStageChanged(FamilyManager_Legacy.FamilyMemberData member)
    {
        if (member.schemeId == FamilyMemberScheme_Legacy.Id.ChildEndStage) { Complete(); }
    }
}
