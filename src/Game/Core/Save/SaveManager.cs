using System.Threading.Tasks;
using Newtonsoft.Json.Linq;

/// <summary>Saves and loads the marked members of all managers and the state model.</summary>
public sealed class SaveManager : ManagerSingleton<SaveManager>
{
    /// <summary>Write what happens to the log.</summary>
    public bool log = true;

    /// <summary>Begin from nothing.</summary>
    public bool clearSave;

    /// <summary>Base name of the managers' save files, and name of the cloud copy.</summary>
    public string managersSaveFileName = "SaveData";

    public string rootModelSaveFileName = "ModelData";

    /// <summary>Minutes of play.</summary>
    public float cloudSaveFrequency = 15;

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

    /// <summary>The loading window stays away during such a save.</summary>
    public bool IsSavingToCloudWithoutPause { get; private set; }

    public bool IsLoadingFromCloud { get; private set; }

    public bool HasSuccessfullyLoadedFromCloud { get; private set; }

    public bool IsCloudServicesInitializing { get; private set; }

    /// <summary>Seconds of play, over all runs.</summary>
    public float GameTime { get; private set; }

    public void Initialize(RootModel rootModel) => throw new NotImplementedException();

    public void SaveToLocal() => throw new NotImplementedException();

    public void LoadFromLocal() => throw new NotImplementedException();

    public void ClearSave(Action? endCallback = null) => throw new NotImplementedException();

    public void SaveToCloud(Action? endCallback, bool withoutGamePause) => throw new NotImplementedException();

    public void LoadFromCloud(Action? endCallback = null) => throw new NotImplementedException();

    public bool IsTimeToCloudSave() => throw new NotImplementedException();

    /// <summary>The saved state model as text and parsed; empty text when there is none.</summary>
    public Task<(string Text, JObject? Json)> LoadModelJsonAsync() => throw new NotImplementedException();

    /// <summary>Fills the living model in place.</summary>
    public void ApplyJsonToModel(string json, RootModel model) => throw new NotImplementedException();

    protected override void OnManagerInitialize() { }

    protected override void OnManagerDestroy() { }

    public readonly record struct SaveStartedArgs(StorageType storageType);

    public readonly record struct SaveEndedArgs(StorageType storageType);

    public readonly record struct LoadStartedArgs(StorageType storageType);

    public readonly record struct LoadEndedArgs(StorageType storageType, bool success);
}
