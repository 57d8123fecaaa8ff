/// <summary>Plays the sounds of what happens in the game besides fights, and lends sources to sounds that share one.</summary>
public sealed class SFXManager : ManagerSingleton<SFXManager>
{
    public VFXEffect? achievementSFX;
    public VFXEffect? questReceiveSFX;
    public VFXEffect? questCancelSFX;
    public VFXEffect? spellEndSFX;
    public VFXEffect? chestOpenSFX;

    /// <summary>The sources below this object, by the tags of their objects.</summary>
    public Dictionary<string, AudioSource> TagToAudioSource { get; } = [];

    protected override void OnManagerInitialize()
    {
        foreach (var source in SceneObject.FindAllInChildren<AudioSource>())
        {
            TagToAudioSource[source.SceneObject.Tag] = source;
        }
        AchievementManager.AchievementUnlocked += OnAchievementUnlocked;
        Quest.Started += OnQuestStarted;
        Quest.Skipped += OnQuestSkipped;
        Spell.LevelChanged += OnSpellLevelChanged;
        ChestWindow.ShowedLoot += OnShowedLoot;
    }

    protected override void OnManagerDestroy()
    {
        AchievementManager.AchievementUnlocked -= OnAchievementUnlocked;
        Quest.Started -= OnQuestStarted;
        Quest.Skipped -= OnQuestSkipped;
        Spell.LevelChanged -= OnSpellLevelChanged;
        ChestWindow.ShowedLoot -= OnShowedLoot;
    }

    private void OnAchievementUnlocked(object? sender, AchievementManager.AchievementUnlockedArgs args) => achievementSFX?.Play();

    private void OnQuestStarted(Quest quest) => questReceiveSFX?.Play();

    private void OnQuestSkipped(Quest quest) => questCancelSFX?.Play();

    private void OnSpellLevelChanged(object? sender, Spell.LevelChangedArgs args)
    {
        if (args.curLevel == 0) { spellEndSFX?.Play(); }
    }

    private void OnShowedLoot(object? sender, EventArgs args) => chestOpenSFX?.Play();
}
