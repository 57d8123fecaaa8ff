using System.IO;
using System.Threading.Tasks;

/// <summary>
/// A desktop's stand-in for a platform: the one who plays is signed in, and the cloud is a folder that the settings name.
/// One that is synchronised makes it a real cloud.
/// </summary>
public sealed class LocalGameServices : IGameServices
{
    public bool IsSignedIn => true;

    public bool HasCloud => Directory.Exists(ServiceSettings.Current.CloudFolder);

    public Task<(GameServiceStatus Status, ICloudSave? Save)> OpenSave(string name) => Task.FromResult<(GameServiceStatus, ICloudSave?)>(
        HasCloud ? (GameServiceStatus.Success, new CloudFile(new DataFolder(ServiceSettings.Current.CloudFolder), name)) : (GameServiceStatus.Unavailable, null));

    public void ShowAchievements() { }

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

        private static GameServiceStatus Try(Action action)
        {
            try
            {
                action();
                return GameServiceStatus.Success;
            }
            catch (Exception exception) when (exception is IOException or UnauthorizedAccessException)
            {
                Log.Warning($"The cloud's folder: {exception.Message}");
                return GameServiceStatus.InternalError;
            }
        }
    }
}
