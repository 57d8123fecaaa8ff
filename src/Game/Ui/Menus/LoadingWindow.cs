/*
 * Opens over the game while a scene, sign-in, cloud or service task blocks play, and hands over to
 * another window when none does. Events from those systems lead to UpdateState, which doesn't
 * trust the event itself but asks FindCause for the present state. While the window is open,
 * OnUpdate asks the same each frame to catch endings without an event. OpenNextWindow picks the
 * successor from two flags, set when a scene change or sign-in starts, and from the window that
 * was open before.
 */
using System.Text;
using Shoalkin.Engine.Interface;

/// <summary>
/// Covers the screen while the player has to wait: for a scene, the sign-in, the cloud or the services that play needs.
/// Afterwards it opens the window that fits the scene.
/// </summary>
public sealed class LoadingWindow : WindowSingleton<LoadingWindow>
{
    /// <summary>
    /// Set by scene events and kept until OpenNextWindow uses it up, because the end may be noticed
    /// only some frames later.
    /// </summary>
    private bool needProcessSceneChange;
    private bool needProcessAuthEnd;

    [Flags]
    public enum LoadingEvent
    {
        None = 0,
        SceneLoading = 4,
        SocialAuth = 8,
        CloudServiceInitializing = 16,
        Saving = 32,
        Loading = 64,
        /// <summary>
        /// Shares the value 64 with Loading, so the mask can't tell a preload from a load out of
        /// the cloud.
        /// </summary>
        Preload = Loading,
    }

    /// <summary>Players read a percentage, developers the names of the services.</summary>
    public bool ShowPercentsOnReleaseState { get; init; } = true;

    /// <summary>The percentage is a multiple of this.</summary>
    public float PreloadPercRounding { get; init; } = 1;

    public required Label PreloadStatusText { get; init; }

    /// <summary>What the window opened for.</summary>
    public LoadingEvent CurLoadingEventMask { get; private set; }

    private static bool IsSceneLoading => SceneChanger.Instance is { } scenes && (scenes.IsSceneLoading || scenes.IsActiveSceneChanging);

    private static bool IsSocialAuthenticating => SocialPlatformManager.Required.IsAuthenticating;

    private static bool IsCloudServiceInitializing => SaveManager.Required.IsCloudServicesInitializing;

    /// <summary>
    /// A save that runs without a pause doesn't count, so the player goes on undisturbed.
    /// </summary>
    private static bool IsSavingToCloud => SaveManager.Instance is { IsSavingToCloud: true, IsSavingToCloudWithoutPause: false };

    private static bool IsLoadingFromCloud => SaveManager.Required.IsLoadingFromCloud;

    /// <summary>
    /// Unfinished loading alone is not enough: the loader must also be blocking the game.
    /// </summary>
    private static bool IsPreloaderLoading => ServiceLoader.Instance is { IsLoadEnded: false, IsGameBlockActive: true };

    private static bool IsNeedToBeActive => FindCause() != LoadingEvent.None;

    protected override void OnWindowInitialize()
    {
        // Before the scene changer is initialised, the subscription waits for its initialize
        // event; OnSceneControllerInitialized then makes it.
        if (SceneChanger.Instance is { IsInitialized: true }) { SceneChanger.activeSceneChanged += OnChangedActiveScene; }
        else { SceneChanger.initializeEvent += OnSceneControllerInitialized; }

        SceneChanger.sceneLoadStartEvent += OnSceneLoading;
        SocialPlatformManager.Authenticating += OnAuthenticateStart;
        SaveManager.CloudServiceInitializeStarted += UpdateState;
        ServiceLoader.LoadStarted += OnPreloaderChanged;
        ServiceLoader.LoadEnded += OnPreloaderChanged;
        ServiceLoader.BlockStateChanged += OnPreloaderChanged;
        ServiceLoader.ModuleLoadAttemptEnded += OnModuleLoadAttemptEnded;
        SaveManager.SaveStarted += OnSaveStarted;
        SaveManager.SaveEnded += OnSaveEnded;
        SaveManager.LoadStarted += OnLoadStarted;
        SaveManager.LoadEnded += OnLoadEnded;
        // Work may have begun before the handlers were attached, so the state is checked once
        // without an event.
        UpdateState();
    }

    protected override void OnWindowDestroy()
    {
        // Removes both possible scene subscriptions, whichever was made; removing a handler that
        // isn't attached does nothing.
        SceneChanger.initializeEvent -= OnSceneControllerInitialized;
        SceneChanger.activeSceneChanged -= OnChangedActiveScene;
        SceneChanger.sceneLoadStartEvent -= OnSceneLoading;
        SocialPlatformManager.Authenticating -= OnAuthenticateStart;
        SaveManager.CloudServiceInitializeStarted -= UpdateState;
        ServiceLoader.LoadStarted -= OnPreloaderChanged;
        ServiceLoader.LoadEnded -= OnPreloaderChanged;
        ServiceLoader.BlockStateChanged -= OnPreloaderChanged;
        ServiceLoader.ModuleLoadAttemptEnded -= OnModuleLoadAttemptEnded;
        SaveManager.SaveStarted -= OnSaveStarted;
        SaveManager.SaveEnded -= OnSaveEnded;
        SaveManager.LoadStarted -= OnLoadStarted;
        SaveManager.LoadEnded -= OnLoadEnded;
    }

    /// <summary>Nobody announces the end of a sign-in or of a change of scenes.</summary>
    protected override void OnUpdate()
    {
        if (!IsNeedToBeActive) { OpenNextWindow(); }
    }

    /// <summary>
    /// The first match wins, so one cause is reported even if several apply: a scene load during a
    /// cloud save gives SceneLoading. None means that nothing blocks, so a new reason to wait has
    /// to be added here to keep the window open.
    /// </summary>
    private static LoadingEvent FindCause() =>
        IsSceneLoading ? LoadingEvent.SceneLoading
        : IsSocialAuthenticating ? LoadingEvent.SocialAuth
        : IsCloudServiceInitializing ? LoadingEvent.CloudServiceInitializing
        : IsSavingToCloud ? LoadingEvent.Saving
        : IsLoadingFromCloud ? LoadingEvent.Loading
        : IsPreloaderLoading ? LoadingEvent.Preload
        : LoadingEvent.None;

    private void UpdateState()
    {
        var cause = FindCause();
        // Acts only when the window's state and the cause disagree, so repeated events neither
        // reopen it nor leave it twice.
        if (cause != LoadingEvent.None && !IsOpened)
        {
            CurLoadingEventMask = cause;
            Open();
        }
        else if (cause == LoadingEvent.None && IsOpened) { OpenNextWindow(); }
    }

    private void OpenNextWindow()
    {
        // Both flags lead to the main window and outrank the return to the settings, even if the
        // player came from there. One call clears one flag: if both are set, the sign-in flag
        // remains for the next call.
        if (needProcessSceneChange)
        {
            needProcessSceneChange = false;
            MainWindow.Open();
        }
        else if (needProcessAuthEnd)
        {
            needProcessAuthEnd = false;
            MainWindow.Open();
        }
        else if (SettingsWindow.Instance is { } settings && PrevWindow == settings) { settings.Open(); }
        else { MainWindow.Open(); }
    }

    private void UpdatePreloaderStatus()
    {
        if (!IsPreloaderLoading)
        {
            PreloadStatusText.Text = "";
            return;
        }
        var text = new StringBuilder($"v{Application.Version} ");
        // Describe also appends the modules' states to the text, which the label for developers
        // and the log use below.
        var (count, done) = ModuleStatus.Describe(text);
        // 100f makes this a float division: 3 of 8 gives 37.5 before rounding to the step.
        float percentage = MathUtils.Round(done * 100f / count, PreloadPercRounding);
        bool isForPlayers = ShowPercentsOnReleaseState && DebugManager.Required.DebugMode == DebugManager.Mode.Release;
        PreloadStatusText.Text = isForPlayers ? FormattableString.Invariant($"v{Application.Version} {percentage}%") : text.ToString();
        Log.Info(FormattableString.Invariant($"Preloader: {percentage}/100 {text}"));
    }

    private void OnSceneControllerInitialized() => SceneChanger.activeSceneChanged += OnChangedActiveScene;

    private void OnChangedActiveScene(SceneChanger.SceneId newActiveScene)
    {
        needProcessSceneChange = true;
        // Unlike UpdateState, this doesn't ask whether the window is open, so a scene change
        // without any loading still leads to the main window.
        if (!IsNeedToBeActive) { OpenNextWindow(); }
    }

    private void OnSceneLoading(SceneChanger.SceneId sceneId)
    {
        // Set before UpdateState, which may already move on to the next window and read the flag.
        needProcessSceneChange = true;
        UpdateState();
    }

    private void OnAuthenticateStart()
    {
        needProcessAuthEnd = true;
        UpdateState();
    }

    private void OnPreloaderChanged(object? sender, EventArgs args)
    {
        // Opens or leaves the window first, then refreshes the text, which is cleared once the
        // loader no longer blocks.
        UpdateState();
        UpdatePreloaderStatus();
    }

    /// <summary>
    /// Refreshes only the text; opening and leaving are left to the other handlers and OnUpdate.
    /// </summary>
    private void OnModuleLoadAttemptEnded(object? sender, EventArgs args) => UpdatePreloaderStatus();

    private void OnSaveStarted(object? sender, SaveManager.SaveStartedArgs args) => UpdateState();

    private void OnSaveEnded(object? sender, SaveManager.SaveEndedArgs args) => UpdateState();

    private void OnLoadStarted(object? sender, SaveManager.LoadStartedArgs args) => UpdateState();

    private void OnLoadEnded(object? sender, SaveManager.LoadEndedArgs args) => UpdateState();
}
