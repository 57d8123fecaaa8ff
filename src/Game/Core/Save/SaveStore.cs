using System.Threading.Tasks;
using Newtonsoft.Json;

/// <summary>
/// The one saved game behind the save managers of both generations: the marked members of all managers, the state model
/// and the play time. What happens to it is told to both.
/// </summary>
public sealed class SaveStore
{
    /// <summary>
    /// Seconds that a crash or a power cut can cost at most: the player's own, for on a slow machine the game's pass more slowly.
    /// </summary>
    private const float saveFrequency = 120;

    /// <summary>Seconds between two tries while the disk takes nothing.</summary>
    private const float retryFrequency = 15;

    private static SaveStore? instance;

    private readonly List<ISaveFront> fronts = [];
    private SavedManagers managers = null!;
    private RootModel? rootModel;
    private SaveFiles? files;
    private bool isStartOver;
    private bool isSaving;
    private bool isLoading;

    /// <summary>The game's last save, which is on its way to the disk.</summary>
    private Task? writing;

    private bool isSaveDue;
    private (float Real, float Game) lastSaveTime;
    private float retryTime;

    /// <summary>Seconds of play before the clock of this run began.</summary>
    private double earlierGameTime;

    private SaveStore() => Cloud = new CloudSave(this);

    public static SaveStore Instance => instance ??= new SaveStore();

    public CloudSave Cloud { get; }

    /// <summary>Saved data has reached the managers.</summary>
    public bool IsDataLoaded { get; internal set; }

    public bool IsSaving => isSaving || Cloud.IsSaving;

    public bool IsLoading => isLoading || Cloud.IsLoading;

    /// <summary>What is saved while the player plays may be written beside the game: a disk can take longer than a frame.</summary>
    public bool WritesInBackground { get; set; }

    /// <summary>The last try to save has failed. It goes on trying.</summary>
    public bool IsFailing { get; set; }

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
    /// <param name="fileName">Of the managers' files.</param>
    /// <param name="modelFileName">Of the state model's file; none where only the managers are saved.</param>
    /// <param name="model">What is written there.</param>
    /// <param name="cloudName">Of the cloud copy; without it, that of the managers' files.</param>
    public void Start(string fileName, string? modelFileName, RootModel? model, string? cloudName = null)
    {
        files = new SaveFiles(fileName, modelFileName);
        Cloud.Name = cloudName ?? fileName;
        rootModel = model;
        GameTime = 0;
        var root = Managers.Required.SceneObject;
        managers = new SavedManagers(root.FindAllInChildren<ISaveable>(inactive: true));
        root.FindAllInChildren(fronts, inactive: true);
        if (WritesInBackground) { BackgroundThreads.Run(managers.WarmUp).Forget(); }
        if (BeginsFromNothing) { ClearSave(null); }
        LoadFromLocal();
    }

    /// <summary>All that was saved is in place, or never will be: from now on it may be saved over.</summary>
    public void EndStart()
    {
        isStartOver = true;
        lastSaveTime = (Time.RealNow, GameTime);
    }

    /// <summary>Both managers hear that the game is left. Saving once is enough.</summary>
    public void SaveOnLeaving(ISaveFront front)
    {
        if (IsFirst(front)) { SaveToLocal(); }
    }

    /// <summary>The player has something to lose: saves in the next frame, when all that belongs to it has happened.</summary>
    public void SaveSoon() => isSaveDue |= CanSave;

    /// <summary>Every frame, while time stands still, too.</summary>
    public void Update(ISaveFront front)
    {
        if (!IsFirst(front)) { return; }
        if (writing is not null)
        {
            if (!writing.IsCompleted) { return; }
            EndWriting();
        }
        bool isLongAgo = Time.RealNow - lastSaveTime.Real >= saveFrequency && GameTime > lastSaveTime.Game;
        isSaveDue |= isLongAgo || (IsFailing && Time.RealNow >= retryTime);
        if (!isSaveDue || !CanSave || isSaving) { return; }
        BeginWriting(WritesInBackground);
        if (writing!.IsCompleted) { EndWriting(); }
    }

    /// <summary>The game is on the disk afterwards, unless that is impossible.</summary>
    public void SaveToLocal()
    {
        if (writing is not null) { EndWriting(); }
        if (!CanSave || isSaving) { return; }
        BeginWriting(inBackground: false);
        EndWriting();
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
        Managers.Required.InitializeAll();

        isLoading = false;
        Tell(SaveNews.LoadEnded, SaveStorage.Local, isLoaded || isNewGame);
    }

    /// <summary>Deletes the saved game, here and in the cloud.</summary>
    public void ClearSave(Action? endCallback)
    {
        if (writing is not null) { EndWriting(); }
        var platform = SocialPlatformManager.Required;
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

    private bool IsFirst(ISaveFront front) => fronts.Count > 0 && fronts[0] == front;

    private void BeginWriting(bool inBackground)
    {
        isSaving = true;
        isSaveDue = false;
        lastSaveTime = (Time.RealNow, GameTime);
        Tell(SaveNews.SaveStarted, SaveStorage.Local);
        try
        {
            string? model = rootModel is null ? null : JsonConvert.SerializeObject(rootModel, SaveManager.jsonSettings);
            byte[] data = SaveFiles.Seal(GetDataForSave(), model);
            if (inBackground)
            {
                writing = Task.Run(() => files!.Write(data, model));
                return;
            }
            files!.Write(data, model);
            writing = Task.CompletedTask;
        }
        catch (Exception exception)
        {
            writing = Task.FromException(exception);
        }
    }

    /// <summary>Waits for it if need be.</summary>
    private void EndWriting()
    {
        try
        {
            writing!.GetAwaiter().GetResult();
            IsFailing = false;
        }
        catch (Exception exception)
        {
            // No reason to stop the game: the last save is still there.
            if (!IsFailing) { Log.Error($"The game could not be saved: {exception}"); }
            IsFailing = true;
            retryTime = Time.RealNow + retryFrequency;
        }
        writing = null;
        isSaving = false;
        Tell(SaveNews.SaveEnded, SaveStorage.Local);
        if (!IsFailing) { Report("Save to Local ended"); }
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
