using System.Threading.Tasks;

/// <summary>Starts the online services once there is a connection. Without one it gives up until it is asked again.</summary>
public sealed class OnlineServicesController : Singleton<OnlineServicesController>
{
    private IOnlineServices services = null!;

    public OnlineServicesState State => services.State;

    public bool IsInitializationAttemptEnded { get; private set; }

    public bool IsInitializing => !IsInitializationAttemptEnded;

    public void Construct(IOnlineServices services) => this.services = services;

    /// <summary>Makes another attempt, unless the services are there already.</summary>
    public void Initialize()
    {
        if (State == OnlineServicesState.Uninitialized) { IsInitializationAttemptEnded = false; }
    }

    protected override void OnSingletonInitialize()
    {
        var settings = ServiceSettings.Current;
        InternetUtils.Sites = (settings.PrimarySite ?? services.Address, settings.SecondarySite ?? services.Address);
    }

    protected override void OnSingletonDestroy() { }

    protected override void OnStart()
    {
        // One that another scene brings keeps its object, but has nothing to do.
        if (Instance != this) { return; }
        InitializeServices().Forget();
    }

    private async Task InitializeServices()
    {
        while (State != OnlineServicesState.Initialized)
        {
            await Wait.Until(() => IsInitializing, UntilDestroyed);
            if (await IsConnected())
            {
                Log.Info("Online services initialize started");
                await services.Initialize(Application.IsDebugBuild ? "development" : null);
                Log.Info("Online services initialize ended");
            }
            IsInitializationAttemptEnded = true;
        }
    }

    /// <summary>A connection that is just coming up gets a second chance.</summary>
    private async Task<bool> IsConnected()
    {
        if (await InternetUtils.CheckConnectionAsync()) { return true; }
        await Wait.RealSeconds(0.2f, UntilDestroyed);
        return await InternetUtils.CheckConnectionAsync();
    }
}
