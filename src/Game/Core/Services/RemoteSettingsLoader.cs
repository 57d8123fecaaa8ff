/*
 * Fetches remote tuning values once in a run and writes them over the fields of the managers
 * present at that moment. Construct has to supply the services before Initialize, which starts
 * Fetch without waiting for it. Fetch signs in if need be, asks for the configuration and hands it
 * to OnFetchCompleted, which applies it if there is one and raises Loaded either way. Each value
 * is read with the present one as its fallback, so a missing or unusable entry changes nothing.
 */
using System.Threading.Tasks;

/// <summary>Lets the online services override tuning values.</summary>
public sealed class RemoteSettingsLoader : Singleton<RemoteSettingsLoader>
{
    /// <summary>
    /// Static, so a loader that comes later in the same run finds it set and does not fetch again.
    /// </summary>
    private static bool isStarted;

    private IOnlineServices services = null!;

    /// <summary>The services have answered, with values or without.</summary>
    public static event EventHandler<LoadedArgs>? Loaded;

    /// <summary>
    /// Stays false when the services answer without a configuration, so it does not tell whether
    /// the attempt is over; Loaded does.
    /// </summary>
    public bool IsLoaded { get; private set; }

    public void Construct(IOnlineServices services) => this.services = services;

    /// <summary>Fetches the values, once in a run.</summary>
    public void Initialize()
    {
        if (isStarted) { return; }
        // Set before the first await, so that a second call made during the fetch returns at once.
        isStarted = true;
        Fetch().Forget();
    }

    protected override void OnSingletonInitialize() { }

    protected override void OnSingletonDestroy() { }

    private async Task Fetch()
    {
        Log.Info("Remote config preparing to fetch");
        if (!services.IsSignedIn)
        {
            Log.Info("Anonymous sign-in started");
            await services.SignInAnonymously();
            Log.Info("Anonymous sign-in completed");
        }
        Log.Info("Remote config fetch started");
        var configuration = await services.FetchConfiguration();
        // The loader may have been destroyed during the awaits; then nothing is applied and Loaded
        // is not raised.
        if (!IsDestroyed) { OnFetchCompleted(configuration); }
    }

    private void OnFetchCompleted(RemoteConfiguration? configuration)
    {
        if (configuration is not null)
        {
            // Comes before IsLoaded and the event, so that listeners already find the new values
            // in the managers.
            Apply(configuration);
            IsLoaded = true;
            Log.Info($"Remote config loaded (OnFetchCompleted). Environment id: {configuration.EnvironmentId}. ConfigOrigin {configuration.Origin}");
        }
        string status = configuration is null ? "None" : "Success";
        Log.Info($"Remote config OnFetchCompleted. Info: status {status}, requestOrigin {configuration?.Origin}");
        Loaded?.Invoke(this, new LoadedArgs(IsLoaded));
    }

    /// <summary>Writes the values to the managers that this game has.</summary>
    private static void Apply(RemoteConfiguration remote)
    {
        // A manager without an instance now is passed over, and as there is one fetch in a run, it
        // gets no values later.
        if (AdManager_Legacy.Instance is { } ads)
        {
            // With a present cooldown of 60, a remote 0 is taken, while -5 or a text leaves 60.
            ads.skippableAdCooldown = remote.GetAmount("skippableAdCooldown", ads.skippableAdCooldown);
            ads.cheerUpCooldown = remote.GetAmount("cheerUpCooldown", ads.cheerUpCooldown);
            ads.secondBreathCooldown = remote.GetAmount("secondBreathCooldown", ads.secondBreathCooldown);
            ads.privacyPolicyUrl = remote.GetString("privacyPolicyUrl", ads.privacyPolicyUrl);
        }
        if (CheerfulBuff.Instance is { } buff)
        {
            buff.cheerfulTimeRec = remote.GetAmount("cheerfulTimeRec", buff.cheerfulTimeRec);
            // How full it is counts in parts of this.
            buff.cheerfulMax = new FloatPBI(
                remote.GetAmount("cheerfulMaxStart", buff.cheerfulMax.Minimum, canBeZero: false),
                remote.GetAmount("cheerfulMaxEnd", buff.cheerfulMax.Maximum, canBeZero: false));
        }
        if (EnemyManager_Legacy.Instance is { } enemies)
        {
            enemies.bossCooldownFromRemote = remote.GetAmount("bossCooldown", enemies.bossCooldownFromRemote);
            // Set even if the configuration has no bossCooldown: it tells that the answer was
            // applied, not that the number changed.
            enemies.bossCooldownLoaded = true;
            enemies.simpleAttackPowerMult = remote.GetAmount("simpleAttackPowerMult", enemies.simpleAttackPowerMult);
            enemies.minibossAttackPowerMult = remote.GetAmount("minibossAttackPowerMult", enemies.minibossAttackPowerMult);
            enemies.bossAttackPowerMult = remote.GetAmount("bossAttackPowerMult", enemies.bossAttackPowerMult);
            enemies.convoyAttackPowerMult = remote.GetAmount("convoyAttackPowerMult", enemies.convoyAttackPowerMult);
        }
        if (NPCManager_Legacy.Instance is { } creatures)
        {
            creatures.playerFlockAttackPowerMult = remote.GetAmount("playerFlockAttackPowerMult", creatures.playerFlockAttackPowerMult);
        }
        if (CheatManager.Instance is { } cheats)
        {
            // Only a JSON true or false counts; the text "true" keeps the present value.
            cheats.allowCheatsInBuild = remote.GetBool("allowCheatsInBuild", cheats.allowCheatsInBuild);
        }
        // The two ends are read separately: from 100 and 500, a configuration with only
        // levelUpExperienceMax at 800 gives 100 and 800.
        if (PlayerManager_Legacy.Instance is { } player)
        {
            // With nothing to reach, the first experience would lift the player to the last level.
            player.levelUpExperience = new FloatPBI(
                remote.GetAmount("levelUpExperienceMin", player.levelUpExperience.Minimum, canBeZero: false),
                remote.GetAmount("levelUpExperienceMax", player.levelUpExperience.Maximum, canBeZero: false));
        }
    }

    public readonly record struct LoadedArgs(bool success);
}
