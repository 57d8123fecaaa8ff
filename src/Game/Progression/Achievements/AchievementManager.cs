/*
 * Keeps three figures for each achievement in step: the one inside the achievement, the manager's
 * own copy and the percentage that the platform is known to have. Gains made in play arrive
 * through UpdateProgress, which the CurProgress setter calls. Saved figures and those of the
 * platform are put in quietly with Load, in whichever order they arrive, and what the platform
 * lacks is then sent to it. The saved fields hold ids and are refilled from the working
 * collections when a save starts. Initialization has to come before an achievement sets its
 * progress, because unregistered ones are refused.
 */
using System.Linq;
using System.Threading.Tasks;

/// <summary>
/// Knows all achievements, which stand below it, and how far the player has come with each. The progress is saved, and the
/// player's platform is told of it.
/// </summary>
public sealed class AchievementManager : ManagerSingleton<AchievementManager>
{
    [Save] public HashSet<string> defeatedEnemySchemeIds = [];
    [Save] public HashSet<ItemTypeId> giftedFoodTypes = [];
    [Save] public HashSet<string> joinedAllySchemeIds = [];
    [Save] public Dictionary<string, float> achievementIdToCurProgress = [];
    [Save] public HashSet<Quality> acquiredTalentQualities = [];
    [Save] public bool hasGivenGiftToResident;
    [Save] public bool hasSavedResidentFromSkirmish;

    /// <summary>
    /// Has an entry for each achievement found at initialization; UpdateProgress takes a missing
    /// key to mean that the achievement came too late.
    /// </summary>
    private readonly Dictionary<Achievement, float> achievementToCurProgress = [];

    /// <summary>Percentages that the platform knows.</summary>
    private readonly Dictionary<Achievement, float> achievementToReportedProgress = [];

    /// <summary>
    /// Stays false until the platform's answer has been worked in, and holds back
    /// ReportUnreportedProgress until then.
    /// </summary>
    private bool areAchievementsProgressLoadedFromSocial;

    /// <summary>
    /// Being static, it keeps its listeners referenced until they unsubscribe.
    /// </summary>
    public static event EventHandler<AchievementUnlockedArgs>? AchievementUnlocked;

    /// <summary>In the order in which they are listed.</summary>
    public List<Achievement> Achievements { get; } = [];

    public Dictionary<string, Achievement> IdToAchievement { get; } = [];

    /// <summary>Kinds of allies that have gone with the player.</summary>
    public HashSet<AllyScheme> JoinedAllySchemes { get; } = [];

    /// <summary>Kinds of enemies that the player or its family has defeated.</summary>
    public HashSet<EnemyScheme> DefeatedEnemySchemes { get; } = [];

    public static bool IsAuthenticated => Platform.IsAuthenticated;

    private static SocialPlatformManager Platform => SocialPlatformManager.Required;

    /// <summary>To be called whenever an achievement has been given a progress, new or not.</summary>
    public void UpdateProgress(Achievement achievement)
    {
        if (!achievementToCurProgress.TryGetValue(achievement, out float before))
        {
            Log.Error($"{achievement} was not there when the game began: its progress is lost.");
            return;
        }
        // The larger figure wins, so an achievement that starts counting low again cannot lower
        // what is stored.
        float now = achievementToCurProgress[achievement] = Math.Max(before, achievement.CurProgress);
        // News is a change in whole percent: with a target of 200, going from 10 to 11 stays at 5
        // percent and is passed over, while 12 gives 6. The second condition catches a target
        // reached within rounding, where both figures may still be cut down to 99.
        bool isNews = Percent(achievement, now) != Percent(achievement, before) || (achievement.IsMaxProgress && !now.NearlyEqual(before));
        if (!isNews) { return; }

        // IsMaxProgress accepts a figure that is merely nearly equal to the target, so a full 100
        // is sent in place of something like 99.99999. Without a sign-in nothing is noted as
        // reported, and ReportUnreportedProgress can catch up later.
        if (IsAuthenticated) { Report(achievement, achievement.IsMaxProgress ? 100 : now / achievement.targetProgress * 100); }
        if (achievement.IsMaxProgress) { AchievementUnlocked?.Invoke(this, new AchievementUnlockedArgs(achievement)); }

        static int Percent(Achievement achievement, float progress) => (int)(progress / achievement.targetProgress * 100);
    }

    protected override void OnManagerInitialize()
    {
        SceneObject.FindAllInChildren(Achievements);
        foreach (var achievement in Achievements)
        {
            // Add throws on a duplicate, so two achievements must not share an id.
            IdToAchievement.Add(achievement.Id, achievement);
            achievementToCurProgress.Add(achievement, 0);
        }
        // Loading and signing in may already be over, in which case their events will not come for
        // this manager; the present state is therefore handled here and later changes by the
        // handlers below.
        if (SaveManager_Legacy.Required.IsDataLoaded) { ApplySavedProgress(); }
        if (IsAuthenticated) { OnAuthenticated(); }
        SaveManager_Legacy.SaveStarted += OnSaveStarted;
        SaveManager_Legacy.LoadEnded += OnLoadEnded;
        SocialPlatformManager.Authenticated += OnAuthenticated;
    }

    protected override void OnManagerDestroy()
    {
        // These events are static and would otherwise go on calling a destroyed manager.
        SaveManager_Legacy.SaveStarted -= OnSaveStarted;
        SaveManager_Legacy.LoadEnded -= OnLoadEnded;
        SocialPlatformManager.Authenticated -= OnAuthenticated;
    }

    private void OnSaveStarted(object? sender, SaveManager_Legacy.SaveStartedArgs args)
    {
        // Saved records of achievements, allies and enemies stay even if none of that name is there at present.
        foreach (var (achievement, progress) in achievementToCurProgress)
        {
            achievementIdToCurProgress[achievement.Id] = progress;
        }
        joinedAllySchemeIds.UnionWith(JoinedAllySchemes.Select(static scheme => scheme.Id));
        defeatedEnemySchemeIds.UnionWith(DefeatedEnemySchemes.Select(static scheme => scheme.Id));
    }

    private void OnLoadEnded(object? sender, SaveManager_Legacy.LoadEndedArgs args) => ApplySavedProgress();

    private void ApplySavedProgress()
    {
        // Figures are written to both the manager and the achievement, and Load raises no event,
        // so old successes are not announced again.
        foreach (var (id, progress) in achievementIdToCurProgress)
        {
            if (!IdToAchievement.TryGetValue(id, out var achievement)) { continue; }
            achievementToCurProgress[achievement] = progress;
            achievement.Load(progress);
        }
        // Known drops ids without a scheme before looking them up, as the indexer would throw on
        // them.
        JoinedAllySchemes.UnionWith(Known(joinedAllySchemeIds, AllyManager.Required.IdToScheme));
        DefeatedEnemySchemes.UnionWith(Known(defeatedEnemySchemeIds, EnemyManager_Legacy.Required.IdToScheme));
        ReportUnreportedProgress();

        static IEnumerable<T> Known<T>(HashSet<string> ids, Dictionary<string, T> schemes) => ids.Where(schemes.ContainsKey).Select(id => schemes[id]);
    }

    /// <summary>
    /// Nobody awaits the task, so the game goes on while the platform answers.
    /// </summary>
    private void OnAuthenticated() => TakeProgressFromPlatform().Forget();

    /// <summary>The player may have come further on another device.</summary>
    private async Task TakeProgressFromPlatform()
    {
        foreach (var (id, percent) in await Platform.Services.LoadAchievements())
        {
            if (!IdToAchievement.TryGetValue(id, out var achievement)) { continue; }
            // Noted even if the platform is behind, since ReportUnreportedProgress compares
            // against it.
            achievementToReportedProgress[achievement] = (float)percent;
            if (achievement.CurProgressPerc >= (float)percent) { continue; }
            // Turns a percentage back into progress: 50 percent of a target of 20 is 10.
            float progress = Math.Max(achievementToCurProgress[achievement], (float)percent / 100 * achievement.targetProgress);
            achievementToCurProgress[achievement] = progress;
            achievement.Load(progress);
        }
        // Set after the loop, so that nothing is reported before the platform's figures are known;
        // if loading throws, it stays false.
        areAchievementsProgressLoadedFromSocial = true;
        ReportUnreportedProgress();
    }

    private void ReportUnreportedProgress()
    {
        if (!areAchievementsProgressLoadedFromSocial || !IsAuthenticated) { return; }
        foreach (var achievement in Achievements)
        {
            // An achievement that the platform did not mention has no entry and is reported too.
            // With 40 known there and 55 here, 55 is sent.
            bool isKnown = achievementToReportedProgress.TryGetValue(achievement, out float percent) && percent >= achievement.CurProgressPerc;
            if (!isKnown) { Report(achievement, achievement.CurProgressPerc); }
        }
    }

    private void Report(Achievement achievement, float percent)
    {
        // Noting the percentage keeps ReportUnreportedProgress from sending the same one again.
        achievementToReportedProgress[achievement] = percent;
        Platform.Services.ReportAchievement(achievement.Id, percent);
    }

    public readonly record struct AchievementUnlockedArgs(Achievement achievement);
}
