using Newtonsoft.Json;

/// <summary>
/// The one saved game behind the save managers of both generations: the marked members of all managers, the state model
/// and the play time. What happens to it is told to both.
/// </summary>
public sealed class SaveStore
{
    private static SaveStore? instance;

    private readonly List<ISaveFront> fronts = [];
    private SavedManagers managers = null!;
    private RootModel? rootModel;
    private SaveFiles? files;
    private bool isStartOver;
    private bool isSaving;
    private bool isLoading;

    /// <summary>Seconds of play before the clock of this run began.</summary>
    private double earlierGameTime;

    private SaveStore() => Cloud = new CloudSave(this);

    public static SaveStore Instance => instance ??= new SaveStore();

    public CloudSave Cloud { get; }

    /// <summary>Saved data has reached the managers.</summary>
    public bool IsDataLoaded { get; internal set; }

    public bool IsLoadAttemptEnded { get; internal set; }

    public bool IsSaving => isSaving || Cloud.IsSaving;

    public bool IsLoading => isLoading || Cloud.IsLoading;

    /// <summary>Seconds of play, over all runs. It stands still while the game is paused.</summary>
    public float GameTime
    {
        get => (float)(earlierGameTime + Time.Now);
        private set => earlierGameTime = (double)value - Time.Now;
    }

    /// <summary>The state model as it was saved, for the start to apply once the managers have what they keep.</summary>
    public string SavedModel { get; private set; } = "";

    /// <summary>Not while the start still loads: what is not in place yet would be saved as if it had never been.</summary>
    internal bool CanSave => isStartOver && fronts.TrueForAll(front => front.IsSwitchedOn);

    internal bool BeginsFromNothing => fronts.Exists(front => front.BeginsFromNothing);

    /// <summary>Finds all that is saved and loads it.</summary>
    /// <param name="fileName">Of the managers' files and the cloud copy.</param>
    /// <param name="modelFileName">Of the state model's file; none where only the managers are saved.</param>
    /// <param name="model">What is written there.</param>
    public void Start(string fileName, string? modelFileName, RootModel? model)
    {
        files = new SaveFiles(fileName, modelFileName);
        Cloud.Name = fileName;
        rootModel = model;
        GameTime = 0;
        var root = Managers.Instance.SceneObject;
        managers = new SavedManagers(root.FindAllInChildren<ISaveable>(inactive: true));
        root.FindAllInChildren(fronts, inactive: true);
        if (BeginsFromNothing) { ClearSave(null); }
        LoadFromLocal();
    }

    /// <summary>All that was saved is in place, or never will be: from now on it may be saved over.</summary>
    public void EndStart() => isStartOver = true;

    /// <summary>Both managers hear that the game is left. Saving once is enough.</summary>
    public void SaveOnLeaving(ISaveFront front)
    {
        if (fronts.Count > 0 && fronts[0] == front) { SaveToLocal(); }
    }

    public void SaveToLocal()
    {
        if (!CanSave || isSaving) { return; }
        isSaving = true;
        Tell(SaveNews.SaveStarted, SaveStorage.Local);
        bool isSaved = false;
        try
        {
            string? model = rootModel is null ? null : JsonConvert.SerializeObject(rootModel, SaveManager.jsonSettings);
            files!.Write(GetBinaryDataForSave(), model);
            isSaved = true;
        }
        catch (Exception exception)
        {
            // No reason to stop the game: the last save is still there.
            Log.Error($"The game could not be saved: {exception}");
        }
        isSaving = false;
        Tell(SaveNews.SaveEnded, SaveStorage.Local);
        if (isSaved) { Report("Save to Local ended"); }
    }

    public void LoadFromLocal()
    {
        if (files is null || fronts.Exists(front => !front.IsSwitchedOn)) { return; }
        isLoading = true;
        Tell(SaveNews.LoadStarted, SaveStorage.Local);

        bool isNewGame = BeginsFromNothing || !files.Exist;
        var saved = BeginsFromNothing ? default : files.Read();
        SavedModel = saved.Model ?? "";
        bool isLoaded = saved.Managers is not null && ApplyLoadedData(saved.Managers);
        IsDataLoaded |= isLoaded;
        if (isLoaded) { Report($"Loaded ({Application.Data.PathOf(saved.File!)}) from local"); }
        // They begin with what was loaded, and hear that the load has ended.
        Managers.Instance.InitializeAll();

        IsLoadAttemptEnded = true;
        isLoading = false;
        Tell(SaveNews.LoadEnded, SaveStorage.Local, isLoaded || isNewGame);
    }

    /// <summary>Deletes the saved game, here and in the cloud.</summary>
    public void ClearSave(Action? endCallback)
    {
        var platform = SocialPlatformManager.Instance;
        if (files is null || platform.IsAuthenticating || IsSaving || IsLoading)
        {
            Log.Warning("The saved game was not deleted: it is in use.");
            endCallback?.Invoke();
            return;
        }
        files.Delete();
        Preferences.Clear();
        Log.Info("Deleted from local");
        Tell(SaveNews.SaveDeleted, SaveStorage.Local);
        platform.Authenticate(() => Cloud.Delete(endCallback).Forget());
    }

    internal Dictionary<string, object?> GetDataForSave() => managers.GetDataForSave(GameTime);

    internal byte[] GetBinaryDataForSave() => BinarySave.Write(GetDataForSave());

    /// <summary>Null when the bytes are damaged.</summary>
    internal Dictionary<string, object?>? ConvertData(byte[] bytes)
    {
        try
        {
            return BinarySave.Read(bytes);
        }
        catch (Exception exception)
        {
            Report(exception.Message);
            return null;
        }
    }

    /// <returns>False when there is nothing, or it is older than what has been played since: nothing is applied then.</returns>
    internal bool ApplyLoadedData(Dictionary<string, object?>? data)
    {
        if (data is null) { return false; }
        float time = SavedManagers.GameTimeOf(data) ?? GameTime;
        if (time < GameTime)
        {
            Report($"UnpackData failed. Reason: Current game time {GameTime} >  data game time {time}");
            return false;
        }
        GameTime = time;
        managers.ApplyLoadedData(data);
        Report($"Loaded gameTime = {GameTime}");
        return true;
    }

    internal void SetLastCloudSave()
    {
        foreach (var front in fronts)
        {
            front.LastCloudSave = GameTime;
        }
    }

    internal void Tell(SaveNews news, SaveStorage storage, bool success = true)
    {
        foreach (var front in fronts)
        {
            front.Tell(news, storage, success);
        }
    }

    internal void Report(string message)
    {
        if (fronts.Exists(front => front.IsLogging)) { Log.Info(message); }
    }
}
