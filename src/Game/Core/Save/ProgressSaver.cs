/// <summary>
/// Saves whenever the player has gained something that it would be sorry to lose, in the sea or in the forest, and on the way
/// between menu and sea.
/// </summary>
public sealed class ProgressSaver(PlayerModel player, CurrencySystemModel purse) : IInitializedService, IDisposable
{
    /// <summary>
    /// Every handler ends in SaveStore.SaveSoon, which only marks a save as due; the store writes
    /// in a later update. Several gains in one frame therefore cost one save.
    /// </summary>
    public void Initialize()
    {
        player.progress.LevelChanged += OnProgress;
        player.family.FamilyMemberCreated += OnProgress;
        player.family.ChildRaised += OnProgress;
        purse.CurrencySpent += OnProgress;
        PlayerManager_Legacy.LevelUpOccurred += OnProgress;
        Talent.LevelUpOccurred += OnProgress;
        Talent_Legacy.LevelUpOccurred += OnProgress;
        FamilyManager_Legacy.ChildRaised += OnProgress;
        ResourceManager_Legacy.ResourceSpent += OnProgress;
        // A boss that escapes is treated like one that died.
        Squad_Legacy.BossEscaped += OnBossBeaten;
        EnemySpawner_Legacy.BossDied += OnBossBeaten;
        Quest.Completed += OnQuestCompleted;
        SceneChanger.activeSceneChanged += OnActiveSceneChanged;
    }

    /// <summary>
    /// Mirrors Initialize line by line. The events reached through a type name are static and
    /// outlive this object, so a subscription added above needs its counterpart here, or its
    /// handler stays attached.
    /// </summary>
    public void Dispose()
    {
        player.progress.LevelChanged -= OnProgress;
        player.family.FamilyMemberCreated -= OnProgress;
        player.family.ChildRaised -= OnProgress;
        purse.CurrencySpent -= OnProgress;
        PlayerManager_Legacy.LevelUpOccurred -= OnProgress;
        Talent.LevelUpOccurred -= OnProgress;
        Talent_Legacy.LevelUpOccurred -= OnProgress;
        FamilyManager_Legacy.ChildRaised -= OnProgress;
        ResourceManager_Legacy.ResourceSpent -= OnProgress;
        Squad_Legacy.BossEscaped -= OnBossBeaten;
        EnemySpawner_Legacy.BossDied -= OnBossBeaten;
        Quest.Completed -= OnQuestCompleted;
        SceneChanger.activeSceneChanged -= OnActiveSceneChanged;
    }

    /// <summary>
    /// Generic, so that one method fits events with different argument types; the compiler infers
    /// TArgs at each subscription.
    /// </summary>
    private static void OnProgress<TArgs>(object? sender, TArgs args) => SaveStore.Instance.SaveSoon();

    private static void OnBossBeaten(object? sender, EventArgs args) => SaveStore.Instance.SaveSoon();

    /// <summary>
    /// This event hands over the quest alone, without a sender, and so needs a handler of its own.
    /// </summary>
    private static void OnQuestCompleted(Quest quest) => SaveStore.Instance.SaveSoon();

    /// <summary>At the start there is nothing new yet.</summary>
    private static void OnActiveSceneChanged(SceneChanger.SceneId sceneId)
    {
        // SaveSoon has a condition of its own as well: it ignores the request until
        // SaveStore.EndStart has run and while a save manager is switched off.
        if (SceneChanger.Required.IsInitialized) { SaveStore.Instance.SaveSoon(); }
    }
}
