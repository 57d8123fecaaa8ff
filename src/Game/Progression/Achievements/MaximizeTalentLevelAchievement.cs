/// <summary>Talents of one quality that have all their first levels.</summary>
public sealed class MaximizeTalentLevelAchievement : Achievement
{
    public Quality talentQuality = Quality.Rare;

    protected override void OnInitializeAchievement()
    {
        // Talents beyond the mark are included here, because their moment of reaching it has
        // passed.
        CurProgress = AllTalents.Of(talentQuality).FindAll(static talent => talent.IsAcquired && talent.CurLevel >= talent.priorityCount).Count;
        Talent.LevelUpOccurred += OnLevelUp;
        Talent_Legacy.LevelUpOccurred += OnLevelUp;
    }

    protected override void OnDestroyAchievement()
    {
        Talent.LevelUpOccurred -= OnLevelUp;
        Talent_Legacy.LevelUpOccurred -= OnLevelUp;
    }

    private void OnLevelUp(object? sender, TalentBase.LevelUpEventArgs args)
    {
        var talent = (TalentBase)sender!;
        // Equality makes a talent count on reaching the mark and not on later levels: with a
        // priorityCount of 5, level 5 counts and level 6 does not.
        if (talent.CurLevel == talent.priorityCount && AllTalents.Of(talentQuality).Contains(talent)) { CurProgress++; }
    }
}
