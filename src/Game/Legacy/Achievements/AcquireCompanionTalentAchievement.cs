/// <summary>Talents learned that work in company.</summary>
public sealed class AcquireCompanionTalentAchievement : Achievement
{
    protected override void OnInitializeAchievement()
    {
        // Starts from the talents that are acquired already, so that the handler below only has to
        // add one for each later companion talent.
        CurProgress = TalentManager_Legacy.Required.Talents.FindAll(static talent => talent is CompanionTalent { IsAcquired: true }).Count;
        Talent_Legacy.Acquired += OnAcquired;
    }

    protected override void OnDestroyAchievement() => Talent_Legacy.Acquired -= OnAcquired;

    private void OnAcquired(object? talent, EventArgs args)
    {
        // Talents of other kinds raise the same event and are passed over.
        if (talent is CompanionTalent) { CurProgress++; }
    }
}
