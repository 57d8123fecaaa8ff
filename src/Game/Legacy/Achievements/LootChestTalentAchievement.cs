/// <summary>Qualities of talents that came out of chests.</summary>
public sealed class LootChestTalentAchievement : Achievement
{
    protected override void OnInitializeAchievement() => Talent_Legacy.LevelUpOccurred += OnLevelUp;

    protected override void OnDestroyAchievement() => Talent_Legacy.LevelUpOccurred -= OnLevelUp;

    private void OnLevelUp(object? sender, TalentBase.LevelUpEventArgs args)
    {
        var qualities = AchievementManager.Required.acquiredTalentQualities;
        // The cause is tested first, so that qualities from other level-ups do not enter the set.
        // Add returns false for a quality already there, and progress then stays as it is.
        if (args.levelUpCause == TalentBase.LevelUpCause.ChestLoot && qualities.Add(((TalentBase)sender!).Quality)) { CurProgress = qualities.Count; }
    }
}
