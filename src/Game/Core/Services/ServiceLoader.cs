using System.Threading.Tasks;

/// <summary>
/// Runs what must be done before play begins, and keeps the player waiting no longer than it may: when the time is up,
/// loading goes on behind the game.
/// </summary>
public sealed class ServiceLoader : Singleton<ServiceLoader>
{
    /// <summary>Seconds of real time.</summary>
    public float maxBlockTime = 15;

    private Timer blockTimer = null!;

    public static event EventHandler? LoadStarted;

    public static event EventHandler? LoadEnded;

    public static event EventHandler? BlockStateChanged;

    public static event EventHandler? ModuleLoadAttemptEnded;

    [Flags]
    public enum ModuleId
    {
        None = 0,
        Scene = 1,
        Ads = 2,

        /// <summary>Sign-in.</summary>
        Soc = 4,

        /// <summary>Cloud saved game.</summary>
        Cld = 8,

        /// <summary>Online services.</summary>
        On_Srv = 16,

        /// <summary>Remote settings.</summary>
        Rmt = 64,

        /// <summary>No module of its own.</summary>
        AllMask = Scene | Soc | Cld | On_Srv | Rmt,
    }

    public bool IsLoadEnded { get; private set; }

    public bool IsGameBlockActive { get; private set; } = true;

    public ModuleId LoadAttemptCompletedMask { get; private set; }

    public ModuleId LoadingModule { get; private set; }

    public ModuleId LoadedModulesMask { get; private set; }

    public static bool IsStartSceneLoaded => SceneChanger.Instance is { IsInitialized: true };

    public static bool IsCameraReady =>
        IsStartSceneLoaded && SceneChanger.Required.CurActiveScene.Id is SceneChanger.SceneId.Menu or SceneChanger.SceneId.Main;

    /// <summary>Runs once, when the saved state has been applied.</summary>
    public async Task LoadServices()
    {
        LoadStarted?.Invoke(this, EventArgs.Empty);

        LoadingModule = ModuleId.Scene;
        await Wait.Until(static () => IsCameraReady);
        LoadingModule = ModuleId.None;
        LoadedModulesMask |= ModuleId.Scene;
        EndAttempt(ModuleId.Scene);

        // Nobody waits for advertisements: the module counts as loaded when it says so.
        LoadingModule = ModuleId.Ads;
        AdsController.Instance?.Initialize();
        EndAttempt(ModuleId.Ads);

        IsLoadEnded = true;
        EndBlock();
        LoadEnded?.Invoke(this, EventArgs.Empty);
    }

    protected override void OnSingletonInitialize() => blockTimer = new Timer(maxBlockTime, Timer.StartState.Full);

    protected override void OnSingletonDestroy() { }

    protected override void OnUpdate()
    {
        blockTimer.Tick(Time.UnscaledDelta);
        if (blockTimer.Expired && IsGameBlockActive) { EndBlock(); }

        if ((LoadedModulesMask & ModuleId.Ads) == 0 && AdsController.Instance is { IsInitialized: true })
        {
            LoadedModulesMask |= ModuleId.Ads;
            ModuleLoadAttemptEnded?.Invoke(this, EventArgs.Empty);
        }
    }

    private void EndAttempt(ModuleId module)
    {
        LoadAttemptCompletedMask |= module;
        ModuleLoadAttemptEnded?.Invoke(this, EventArgs.Empty);
    }

    private void EndBlock()
    {
        IsGameBlockActive = false;
        BlockStateChanged?.Invoke(this, EventArgs.Empty);
    }
}
