/// <summary>The player's level.</summary>
public sealed class LevelingAchievement : Achievement
{
    private PlayerProgressModel progress = null!;

    public void Construct(PlayerProgressModel progress) => this.progress = progress;

    protected override void OnInitializeAchievement()
    {
        // Levels gained before this achievement began to watch are taken in at once.
        TakeLevel();
        PlayerManager_Legacy.LevelUpOccurred += OnOlderLevelUp;
        progress.LevelUpOccurred += OnLevelUp;
    }

    protected override void OnDestroyAchievement()
    {
        PlayerManager_Legacy.LevelUpOccurred -= OnOlderLevelUp;
        progress?.LevelUpOccurred -= OnLevelUp;
    }

    /// <summary>
    /// Reads the level afresh instead of adding one, so a gain of several levels at once is
    /// covered. With levels 3 and 7 it gives 7; a lower level later changes nothing.
    /// </summary>
    private void TakeLevel() => CurProgress = Math.Max(progress.level, PlayerManager_Legacy.Required.level);

    private void OnOlderLevelUp(object? sender, PlayerManager_Legacy.LevelUpEventArgs args) => TakeLevel();

    private void OnLevelUp(object? sender, PlayerProgressModel.LevelUpArgs args) => TakeLevel();
}
