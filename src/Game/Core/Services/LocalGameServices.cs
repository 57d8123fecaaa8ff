using System.IO;
using System.Threading.Tasks;
using Newtonsoft.Json;

/// <summary>
/// A desktop's stand-in for a platform: the one who plays is signed in, and the cloud is a folder that the settings name.
/// One that is synchronised makes it a real cloud.
/// </summary>
public sealed class LocalGameServices : IGameServices
{
    private const string achievementsFile = "achievements.json";

    private Dictionary<string, double>? achievements;

    public bool IsSignedIn => true;

    public bool HasCloud => Directory.Exists(ServiceSettings.Current.CloudFolder);

    public Task<(GameServiceStatus Status, ICloudSave? Save)> OpenSave(string name) => Task.FromResult<(GameServiceStatus, ICloudSave?)>(
        HasCloud ? (GameServiceStatus.Success, new CloudFile(new DataFolder(ServiceSettings.Current.CloudFolder), name)) : (GameServiceStatus.Unavailable, null));

    private Dictionary<string, double> Achievements
    {
        get
        {
            if (achievements is not null) { return achievements; }
            SaveManager.SaveDeleted += OnSaveDeleted;
            Loop.Quitting += WriteAchievements;
            return achievements = SettingsFile.Read<Dictionary<string, double>>(achievementsFile);
        }
    }

    /// <summary>Never at once, like any other platform.</summary>
    public async Task<IReadOnlyDictionary<string, double>> LoadAchievements()
    {
        await Wait.Frame();
        return new Dictionary<string, double>(Achievements);
    }

    /// <summary>Written when the game ends, so that no frame waits for the disk. The saved game knows the progress too.</summary>
    public void ReportAchievement(string id, double percent) => Achievements[id] = percent;

    public void ShowAchievements() { }

    private void WriteAchievements()
    {
        if (Achievements.Count > 0) { Try(() => Application.Data.WriteText(achievementsFile, JsonConvert.SerializeObject(Achievements))); }
    }

    /// <summary>Who begins anew on this device begins from nothing.</summary>
    private void OnSaveDeleted(object? sender, EventArgs args)
    {
        Achievements.Clear();
        Try(static () => Application.Data.Delete(achievementsFile));
    }

    private static GameServiceStatus Try(Action action)
    {
        try
        {
            action();
            return GameServiceStatus.Success;
        }
        catch (Exception exception) when (exception is IOException or UnauthorizedAccessException)
        {
            Log.Warning($"The platform's files: {exception.Message}");
            return GameServiceStatus.InternalError;
        }
    }

    private sealed class CloudFile(DataFolder folder, string name) : ICloudSave
    {
        public Task<GameServiceStatus> Write(byte[] content) => Task.FromResult(Try(() => folder.Write(name, content)));

        public Task<(GameServiceStatus Status, byte[] Content)> Read()
        {
            byte[] content = [];
            var status = Try(() => content = folder.Has(name) ? folder.Read(name) : []);
            return Task.FromResult((status, content));
        }

        public Task<GameServiceStatus> Delete() => Task.FromResult(Try(() => folder.Delete(name)));
    }
}
