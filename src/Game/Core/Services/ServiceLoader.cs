/// <summary>Runs what must be done before play begins, and keeps the player waiting no longer than it may.</summary>
public sealed class ServiceLoader : Singleton<ServiceLoader>
{
    /// <summary>Seconds of real time.</summary>
    public float maxBlockTime = 15;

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

    public void Construct(SaveManager saveManager) => throw new NotImplementedException();

    protected override void OnSingletonInitialize() => throw new NotImplementedException();

    protected override void OnSingletonDestroy() { }
}
