/// <summary>Children that were born.</summary>
public sealed class MakeChildAchievement : Achievement
{
    private FamilyModel family = null!;

    public void Construct(FamilyModel family) => this.family = family;

    protected override void OnInitializeAchievement()
    {
        // The larger of the two families counts, not their sum: 2 and 3 children give 3. Loaded
        // progress that is higher stays, because the setter does not go down.
        CurProgress = Math.Max(family.CurChildCount, FamilyManager_Legacy.Required.CurChildCount);
        FamilyManager_Legacy.FamilyMemberAdded += OnOlderMemberAdded;
        family.FamilyMemberCreated += OnMemberCreated;
    }

    protected override void OnDestroyAchievement()
    {
        FamilyManager_Legacy.FamilyMemberAdded -= OnOlderMemberAdded;
        family?.FamilyMemberCreated -= OnMemberCreated;
    }

    private void OnOlderMemberAdded(object? sender, FamilyManager_Legacy.FamilyMemberAddedEventArgs args) => CurProgress++;

    private void OnMemberCreated(object? sender, FamilyModel.FamilyMemberCreatedArgs args)
    {
        // A spouse joins the family through the same event but was not born into it.
        if (args.familyMember != family.Spouse) { CurProgress++; }
    }
}
