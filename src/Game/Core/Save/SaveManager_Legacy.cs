/// <summary>The save manager that the older generation knows. Where there is no newer one it loads by itself.</summary>
public sealed class SaveManager_Legacy : SaveManagerBase<SaveManager_Legacy>
{
    /// <summary>Used where there is no newer save manager.</summary>
    public string saveFileName = "SaveData";

    /// <summary>Minutes of play between two cloud saves once the last level is reached.</summary>
    public float endGameCloudSaveFrequency = 20;

    private PlayerManager_Legacy? player;

    protected override float CloudSaveFrequency => IsMaxLevel ? endGameCloudSaveFrequency : cloudSaveFrequency;

    private bool IsMaxLevel => player.Exists() && player.level == player.endLevel;

    protected override void OnManagerInitialize()
    {
        player = Scenes.FindFirst<PlayerManager_Legacy>(inactive: true);
        if (Scenes.FindFirst<SaveManager>(inactive: true) is not null) { return; }
        Store.Start(saveFileName, null, null);
        Store.EndStart();
    }

    protected override void OnUpdate()
    {
        base.OnUpdate();
        // There are no more level-ups to save at.
        if (IsMaxLevel && !IsSavingToCloud && IsTimeToCloudSave()) { SaveToCloud(null, withoutGamePause: true); }
    }
}
