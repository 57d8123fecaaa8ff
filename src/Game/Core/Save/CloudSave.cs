/*
 * Saves, loads and deletes one named save through the platform's game services, with SaveStore
 * supplying the bytes and taking in what was loaded. Save and Load check that a player is signed
 * in, tell the store's listeners of start and end, and run Upload or Download inside Try, which
 * turns an exception into a failed attempt. Upload may give way to a longer game in the cloud, and
 * a successful Download is copied to the local save.
 */
using System.Threading.Tasks;

/// <summary>The copy of the managers' saved members that the player's platform keeps. The state model never leaves the device.</summary>
public sealed class CloudSave(SaveStore store)
{
    /// <summary>
    /// Upload, Download and Delete open the save under this name, so it must be set before them.
    /// </summary>
    public string Name { get; set; } = "";

    /// <summary>
    /// True for cloud saves only. It changes before the matching news is told, so listeners already
    /// see the new state.
    /// </summary>
    public bool IsSaving { get; private set; }

    /// <summary>The loading window stays away during such a save.</summary>
    public bool IsSavingWithoutPause { get; private set; }

    public bool IsLoading { get; private set; }

    /// <summary>
    /// A missing Instance or Services fails the pattern and gives false.
    /// </summary>
    public static bool IsReady => SocialPlatformManager.Instance is { IsAuthenticated: true, Services.HasCloud: true };

    private static IGameServices Services => SocialPlatformManager.Required.Services;

    /// <summary>Saves here when no player is signed in.</summary>
    /// <param name="isWish">The player asks for it. Otherwise a game that has been played for longer, on another device, stays.</param>
    public async Task Save(Action? endCallback, bool withoutGamePause, bool isWish)
    {
        if (!store.CanSave)
        {
            endCallback?.Invoke();
            return;
        }
        // Set before SaveStarted is told, so that its listeners can read it.
        IsSavingWithoutPause = withoutGamePause;
        if (!Services.IsSignedIn)
        {
            store.Report("Save to cloud failed. Reason: Not authenticated");
            store.SaveToLocal();
            endCallback?.Invoke();
            return;
        }

        await Save(SaveStorage.Cloud, () => Upload(isWish), endCallback);
    }

    /// <summary>Looks like a save of two seconds, for whoever works on what the player sees meanwhile.</summary>
    public Task Imitate(SaveStorage storage, Action? endCallback) => Save(
        storage,
        static async () =>
        {
            await Wait.RealSeconds(2);
            return true;
        },
        endCallback);

    public async Task Load(Action? endCallback)
    {
        if (!Services.IsSignedIn)
        {
            endCallback?.Invoke();
            return;
        }
        IsLoading = true;
        store.Tell(SaveNews.LoadStarted, SaveStorage.Cloud);
        // Try catches what the download throws, so the state is reset and LoadEnded told after a
        // failure too.
        bool isLoaded = await Try(Download, endCallback);
        IsLoading = false;
        store.Tell(SaveNews.LoadEnded, SaveStorage.Cloud, isLoaded);
        // When beginning from nothing, success means that the cloud save was deleted. Nothing was
        // loaded then, so there is nothing to store here.
        if (isLoaded && !store.BeginsFromNothing) { store.SaveToLocal(); }
    }

    public async Task Delete(Action? endCallback)
    {
        if (!Services.IsSignedIn)
        {
            endCallback?.Invoke();
            return;
        }
        var (_, save) = await Services.OpenSave(Name);
        // No save to open counts as not deleted; the callback runs either way.
        bool isDeleted = save is not null && await save.Delete() == GameServiceStatus.Success;
        endCallback?.Invoke();
        if (isDeleted) { Log.Info("Deleted from cloud"); }
    }

    private async Task Save(SaveStorage storage, Func<Task<bool>> attempt, Action? endCallback)
    {
        IsSaving = storage == SaveStorage.Cloud;
        store.Tell(SaveNews.SaveStarted, storage);
        // The callback runs within Try, while IsSaving is still set and before SaveEnded. The
        // result is dropped: SaveEnded follows failures as well, and Upload reports the outcome
        // itself.
        await Try(attempt, endCallback);
        IsSaving = false;
        store.Tell(SaveNews.SaveEnded, storage);
        store.Report($"Save to {storage} ended");
    }

    private async Task<bool> Upload(bool isWish)
    {
        var (status, save) = await Services.OpenSave(Name);
        if (save is not null)
        {
            if (!isWish && await IsFurther(save))
            {
                // Giving way counts as an attempt, so the next one waits its time here too.
                store.SetLastCloudSave();
                store.Report("Save to cloud failed. Reason: The game there has been played for longer");
                return false;
            }
            // Replaces the status of opening, so the report below speaks of the last step taken.
            status = await save.Write(store.GetBinaryDataForSave());
            // After a failure too: the next attempt waits its time.
            store.SetLastCloudSave();
        }
        bool isSaved = status == GameServiceStatus.Success;
        store.Report(isSaved ? "Saved to cloud success" : $"Error {status}. Saving game to cloud: ");
        return isSaved;
    }

    private async Task<bool> IsFurther(ICloudSave save)
    {
        var (_, content) = await save.Read();
        // Empty content, or content that can't be converted, never holds back an upload. With 500
        // in the cloud and 400 here the cloud's game stays; at 400 each it is overwritten.
        return content.Length > 0 && store.ConvertData(content) is { } data && SavedManagers.GameTimeOf(data) > store.GameTime;
    }

    private async Task<bool> Download()
    {
        var (status, save) = await Services.OpenSave(Name);
        if (save is null)
        {
            store.Report($"Error {status}. Loading game to cloud ");
            return false;
        }
        // A fresh start removes the cloud save instead of loading it.
        if (store.BeginsFromNothing) { return await save.Delete() == GameServiceStatus.Success; }

        (status, byte[] content) = await save.Read();
        if (status != GameServiceStatus.Success)
        {
            store.Report($"Error reading loaded game file: {status}");
            return false;
        }
        if (content.Length == 0)
        {
            store.Report("Loaded from cloud. Failed: empty data");
            return false;
        }
        store.Report("Loaded from cloud. Success");
        // Cleared first, so that it stays false if converting or applying throws.
        store.IsDataLoaded = false;
        return store.IsDataLoaded = store.ApplyLoadedData(store.ConvertData(content));
    }

    /// <summary>Whatever goes wrong, the game goes on and the caller is told that the attempt is over.</summary>
    private static async Task<bool> Try(Func<Task<bool>> attempt, Action? endCallback)
    {
        // Keeps this value when the attempt throws.
        bool isDone = false;
        try
        {
            isDone = await attempt();
        }
        catch (Exception exception)
        {
            Log.Warning($"The cloud copy: {exception.Message}");
        }
        // Stands after the catch, so it runs on success and failure alike, before the caller goes
        // on.
        endCallback?.Invoke();
        return isDone;
    }
}
