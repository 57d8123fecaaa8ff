/// <summary>The older generation's save manager: the same files, events of its own.</summary>
public sealed class SaveManager_Legacy : ManagerSingleton<SaveManager_Legacy>
{
    /// <summary>Write what happens to the log.</summary>
    public bool log = true;

    /// <summary>Begin from nothing.</summary>
    public bool clearSave;

    public string saveFileName = "SaveData";

    /// <summary>Minutes of play.</summary>
    public float cloudSaveFrequency = 15;

    /// <summary>Minutes of play once the last level is reached.</summary>
    public float endGameCloudSaveFrequency = 20;

    [Save] public float lastCloudSave;

    public static event EventHandler<SaveStartedArgs>? SaveStarted;

    public static event EventHandler<SaveEndedArgs>? SaveEnded;

    public static event EventHandler<LoadStartedArgs>? LoadStarted;

    public static event EventHandler<LoadEndedArgs>? LoadEnded;

    public static event EventHandler? SaveDeleted;

    public static event Action? CloudServiceInitializeStarted;

    public enum StorageType
    {
        Local = 0,
        Cloud = 1,
    }

    public bool IsDataLoaded { get; private set; }

    public bool IsLoadAttemptEnded { get; private set; }

    public bool IsLoading { get; private set; }

    public bool IsSaving { get; private set; }

    public bool IsSavingToCloud { get; private set; }

    public bool IsSavingToCloudWithoutPause { get; private set; }

    public bool IsLoadingFromCloud { get; private set; }

    public bool HasSuccessfullyLoadedFromCloud { get; private set; }

    public bool IsCloudServicesInitializing { get; private set; }

    /// <summary>Seconds of play, over all runs.</summary>
    public float GameTime { get; private set; }

    public void SaveToLocal() => throw new NotImplementedException();

    public void LoadFromLocal() => throw new NotImplementedException();

    public void ClearSave(Action? endCallback = null) => throw new NotImplementedException();

    public void SaveToCloud(Action? endCallback, bool withoutGamePause) => throw new NotImplementedException();

    public void LoadFromCloud(Action? endCallback = null) => throw new NotImplementedException();

    public bool IsTimeToCloudSave() => throw new NotImplementedException();

    protected override void OnManagerInitialize() => throw new NotImplementedException();

    protected override void OnManagerDestroy() { }

    public readonly record struct SaveStartedArgs(StorageType storageType);

    public readonly record struct SaveEndedArgs(StorageType storageType);

    public readonly record struct LoadStartedArgs(StorageType storageType);

    public readonly record struct LoadEndedArgs(StorageType storageType, bool success);
}
