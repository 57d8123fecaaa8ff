using System.Threading.Tasks;

/// <summary>What the player's platform offers games: a signed-in player, achievements and saved games in the cloud.</summary>
public interface IGameServices
{
    bool IsSignedIn { get; }

    /// <summary>Whether there is a cloud at all; without one its calls answer <see cref="GameServiceStatus.Unavailable"/>.</summary>
    bool HasCloud { get; }

    Task<(GameServiceStatus Status, ICloudSave? Save)> OpenSave(string name);

    /// <summary>How far the player has come with each achievement, in percent. Nothing is known of one that is missing.</summary>
    Task<IReadOnlyDictionary<string, double>> LoadAchievements();

    void ReportAchievement(string id, double percent);

    /// <summary>Shows the platform's own list of achievements, where it has one.</summary>
    void ShowAchievements();
}

/// <summary>A saved game in the cloud, opened.</summary>
public interface ICloudSave
{
    Task<GameServiceStatus> Write(byte[] content);

    Task<(GameServiceStatus Status, byte[] Content)> Read();

    Task<GameServiceStatus> Delete();
}

public enum GameServiceStatus
{
    Success,
    Timeout,
    InternalError,
    AuthenticationError,
    BadInput,
    Unavailable,
}
