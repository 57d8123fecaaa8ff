using System.Text.Json;
using System.Threading.Tasks;

/// <summary>
/// Takes the place of servers: what they would say is read from online.json in the data folder. Without that file there is
/// nobody to connect to.
/// </summary>
public sealed class LocalOnlineServices : IOnlineServices
{
    public const string FileName = "online.json";

    private string environmentId = "";

    public Uri Address => new(Application.Data.PathOf(FileName));

    public OnlineServicesState State { get; private set; }

    public bool IsSignedIn { get; private set; }

    public Task Initialize(string? environment)
    {
        environmentId = environment ?? "production";
        State = OnlineServicesState.Initialized;
        return Task.CompletedTask;
    }

    public Task SignInAnonymously()
    {
        IsSignedIn = true;
        return Task.CompletedTask;
    }

    public Task<RemoteConfiguration?> FetchConfiguration() => Task.FromResult(
        Application.Data.Has(FileName)
            ? new RemoteConfiguration(environmentId, FileName, SettingsFile.Read<Dictionary<string, JsonElement>>(FileName))
            : null);
}
