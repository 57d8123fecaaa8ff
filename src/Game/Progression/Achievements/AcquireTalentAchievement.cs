/// <summary>Talents of one quality that the player has learned.</summary>
public sealed class AcquireTalentAchievement : Achievement
{
    public Quality talentQuality = Quality.Hero;

    protected override void OnInitializeAchievement()
    {
        var talents = AllTalents.Of(talentQuality);
        CurProgress = talents.FindAll(static talent => talent.IsAcquired).Count;
        // There may be fewer than one is asked for.
        if (talents.Count > 0 && CurProgress >= talents.Count) { Complete(); }
        Talent.Acquired += OnAcquired;
        Talent_Legacy.Acquired += OnAcquired;
    }

    protected override void OnDestroyAchievement()
    {
        Talent.Acquired -= OnAcquired;
        Talent_Legacy.Acquired -= OnAcquired;
    }

    private void OnAcquired(object? talent, EventArgs args)
    {
        if (AllTalents.Of(talentQuality).Contains((TalentBase)talent!)) { CurProgress++; }
    }
}
