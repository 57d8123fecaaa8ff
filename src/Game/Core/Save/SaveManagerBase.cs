using System.Threading.Tasks;

/// <summary>
/// What the save managers of both generations have in common. One store does the work for either, and each announces it by
/// events of its own, whoever asked for it.
/// </summary>
public abstract class SaveManagerBase<T> : ManagerSingleton<T>, ISaveFront where T : SaveManagerBase<T>
{
    /// <summary>Write what happens to the log.</summary>
    public bool log = true;

    /// <summary>Begin from nothing.</summary>
    public bool clearSave;

    /// <summary>Minutes of play between two cloud saves.</summary>
    public float cloudSaveFrequency = 15;

    [Save] public float lastCloudSave;

    /// <summary>Whoever keeps state elsewhere copies it into its saved members now.</summary>
    public static event EventHandler<SaveStartedArgs>? SaveStarted;

    public static event EventHandler<SaveEndedArgs>? SaveEnded;

    public static event EventHandler<LoadStartedArgs>? LoadStarted;

    /// <summary>The managers' saved members are set.</summary>
    public static event EventHandler<LoadEndedArgs>? LoadEnded;

    public static event EventHandler<EventArgs>? SaveDeleted;

    /// <summary>Never raised: the cloud is there or not, and takes no time to begin.</summary>
    public static event Action? CloudServiceInitializeStarted { add { } remove { } }

    public enum StorageType
    {
        Local = SaveStorage.Local,
        Cloud = SaveStorage.Cloud,
    }

    public bool IsDataLoaded => Store.IsDataLoaded;

    public bool IsLoading => Store.IsLoading;

    public bool IsSaving => Store.IsSaving;

    public bool IsSavingToCloud => Store.Cloud.IsSaving;

    /// <summary>The loading window stays away during such a save.</summary>
    public bool IsSavingToCloudWithoutPause => Store.Cloud.IsSavingWithoutPause;

    public bool IsLoadingFromCloud => Store.Cloud.IsLoading;

    public bool IsCloudServicesInitializing => false;

    /// <summary>Seconds of play, over all runs.</summary>
    public float GameTime => Store.GameTime;

    bool ISaveFront.IsSwitchedOn => SceneObject.IsActiveSelf;

    bool ISaveFront.IsLogging => log;

    bool ISaveFront.BeginsFromNothing => clearSave;

    float ISaveFront.LastCloudSave { set => lastCloudSave = value; }

    protected static SaveStore Store => SaveStore.Instance;

    protected virtual float CloudSaveFrequency => cloudSaveFrequency;

    public void SaveToLocal() => Store.SaveToLocal();

    public void LoadFromLocal() => Store.LoadFromLocal();

    /// <summary>Deletes the saved game, here and in the cloud.</summary>
    public void ClearSave(Action? endCallback = null) => Store.ClearSave(endCallback);

    /// <summary>Saves here when no player is signed in.</summary>
    /// <param name="isWish">The player asks for it, whatever is there.</param>
    public void SaveToCloud(Action? endCallback, bool withoutGamePause, bool isWish = false)
    {
        if (SceneObject.IsActive) { Store.Cloud.Save(endCallback, withoutGamePause, isWish).Forget(); }
        else { endCallback?.Invoke(); }
    }

    public void LoadFromCloud(Action? endCallback = null)
    {
        if (SceneObject.IsActive) { Store.Cloud.Load(endCallback).Forget(); }
        else { endCallback?.Invoke(); }
    }

    /// <summary>Looks like a save for two seconds and saves nothing.</summary>
    public Task EditorCloudSaving(StorageType storageType, Action? endCallback) => Store.Cloud.Imitate((SaveStorage)storageType, endCallback);

    public byte[] ConvertData(Dictionary<string, object?> data) => BinarySave.Write(data);

    /// <summary>Null when the bytes are damaged.</summary>
    public Dictionary<string, object?>? ConvertData(byte[] data) => Store.ConvertData(data);

    public bool IsTimeToCloudSave() => CloudSave.IsReady && lastCloudSave + CloudSaveFrequency * 60 < GameTime;

    protected override void OnManagerInitialize() { }

    protected override void OnManagerDestroy() { }

    protected override void OnUpdate() => Store.Update(this);

    protected override void OnPause(bool paused)
    {
        if (paused) { Store.SaveOnLeaving(this); }
    }

    protected override void OnQuit() => Store.SaveOnLeaving(this);

    void ISaveFront.Tell(SaveNews news, SaveStorage storage, bool success)
    {
        var storageType = (StorageType)storage;
        switch (news)
        {
            case SaveNews.SaveStarted: Tell(SaveStarted, new SaveStartedArgs(storageType)); break;
            case SaveNews.SaveEnded: Tell(SaveEnded, new SaveEndedArgs(storageType)); break;
            case SaveNews.LoadStarted: Tell(LoadStarted, new LoadStartedArgs(storageType)); break;
            case SaveNews.LoadEnded: Tell(LoadEnded, new LoadEndedArgs(storageType, success)); break;
            case SaveNews.SaveDeleted: Tell(SaveDeleted, EventArgs.Empty); break;
        }
    }

    /// <summary>A listener that fails must not cost the player the saved game.</summary>
    private void Tell<TArgs>(EventHandler<TArgs>? listeners, TArgs args)
    {
        foreach (var listener in Delegate.EnumerateInvocationList(listeners))
        {
            try
            {
                listener(this, args);
            }
            catch (Exception exception)
            {
                Log.Exception(exception, $"{listener.Method.DeclaringType?.Name}.{listener.Method.Name}");
            }
        }
    }

    public readonly record struct SaveStartedArgs(StorageType storageType);

    public readonly record struct SaveEndedArgs(StorageType storageType);

    public readonly record struct LoadStartedArgs(StorageType storageType);

    public readonly record struct LoadEndedArgs(StorageType storageType, bool success);
}
