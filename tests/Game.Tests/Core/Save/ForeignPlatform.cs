/*
 * Lets a caller set whether it is signed in and offers a cloud that opens with Success, handing
 * out this same object as the save, after which writing, reading and deleting there end in
 * Timeout.
 */
using System.Threading.Tasks;

namespace Shoalkin.Game.Tests;

/// <summary>A platform whose cloud opens and then fails.</summary>
internal sealed class ForeignPlatform : IGameServices, ICloudSave
{
    public bool IsSignedIn { get; set; }

    public bool HasCloud => true;

    /// <summary>How often somebody has tried to save there.</summary>
    public int Writes { get; private set; }

    public Task<(GameServiceStatus Status, ICloudSave? Save)> OpenSave(string name) =>
        Task.FromResult<(GameServiceStatus, ICloudSave?)>((GameServiceStatus.Success, this));

    public Task<GameServiceStatus> Write(byte[] content)
    {
        // Counted before the answer is given, so an attempt shows in the count although it ends in
        // Timeout.
        Writes++;
        return Task.FromResult(GameServiceStatus.Timeout);
    }

    public Task<(GameServiceStatus Status, byte[] Content)> Read() => Task.FromResult((GameServiceStatus.Timeout, Array.Empty<byte>()));

    public Task<GameServiceStatus> Delete() => Task.FromResult(GameServiceStatus.Timeout);

    /// <summary>
    /// An empty dictionary, not null, so a caller can go through the achievements and simply finds
    /// none.
    /// </summary>
    public Task<IReadOnlyDictionary<string, double>> LoadAchievements() => Task.FromResult<IReadOnlyDictionary<string, double>>(new Dictionary<string, double>());

    public void ReportAchievement(string id, double percent) { }

    public void ShowAchievements() { }
}
