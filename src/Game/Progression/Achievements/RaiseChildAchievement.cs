/*
 * Counts the grown children at the start, then adds one for each ChildRaised event of either
 * family model.
 */
using System.Linq;

/// <summary>Children that have grown up.</summary>
public sealed class RaiseChildAchievement : Achievement
{
    private FamilyModel family = null!;

    public void Construct(FamilyModel family) => this.family = family;

    protected override void OnInitializeAchievement()
    {
        // The first entry of members is left out, adult or not: of four members who are all adult,
        // three count.
        int grown = family.members.Skip(1).Count(static member => member.IsAdult);
        CurProgress = Math.Max(grown, FamilyManager_Legacy.Required.AdultChildCount);
        FamilyManager_Legacy.ChildRaised += OnOlderChildRaised;
        family.ChildRaised += OnChildRaised;
    }

    protected override void OnDestroyAchievement()
    {
        FamilyManager_Legacy.ChildRaised -= OnOlderChildRaised;
        family?.ChildRaised -= OnChildRaised;
    }

    private void OnOlderChildRaised(object? sender, FamilyManager_Legacy.ChildRaisedEventArgs args) => CurProgress++;

    private void OnChildRaised(object? sender, FamilyModel.ChildRaisedArgs args) => CurProgress++;
}
