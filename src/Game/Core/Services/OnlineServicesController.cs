/// <summary>Starts the online services once there is a connection.</summary>
public sealed class OnlineServicesController : Singleton<OnlineServicesController>
{
    public bool IsInitializationAttemptEnded { get; private set; }

    public bool IsInitializing => !IsInitializationAttemptEnded;

    public void Initialize() => throw new NotImplementedException();

    protected override void OnSingletonInitialize() { }

    protected override void OnSingletonDestroy() { }
}
