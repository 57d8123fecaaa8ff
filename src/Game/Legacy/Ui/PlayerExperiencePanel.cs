/// <summary>The experience of the older generation's player. Each new level fills the bar up once.</summary>
public sealed class PlayerExperiencePanel : PlayerProgressBarBase
{
    /// <summary>
    /// Read from the manager at each call, so the bar has experience to show even while no player
    /// is spawned.
    /// </summary>
    protected override float CurExperience => PlayerManager_Legacy.Required.curExperience;

    protected override float MaxExperience => PlayerManager_Legacy.Required.LevelUpExperience;

    /// <summary>
    /// Null while there is no player.
    /// </summary>
    protected override PlayerCommand? CurCommand => PlayerSpawner_Legacy.Player.OrNull()?.InputHandler.CurCommand;

    /// <summary>
    /// Both generations' save managers are listened to, since a load by either one can end while
    /// the panel exists.
    /// </summary>
    public override void OnInitializeUI()
    {
        PlayerManager_Legacy.GotExperience += OnGotExperience;
        PlayerSpawner_Legacy.PlayerSpawned += ShowExperienceAtOnce;
        SaveManager.LoadEnded += OnLoadEnded;
        SaveManager_Legacy.LoadEnded += OnOlderLoadEnded;
        RemoteSettingsLoader.Loaded += OnRemoteSettingsLoaded;
        base.OnInitializeUI();
    }

    /// <summary>
    /// Has to mirror the five subscriptions: the events are static and would go on calling a
    /// destroyed panel.
    /// </summary>
    protected override void OnDestroy()
    {
        PlayerManager_Legacy.GotExperience -= OnGotExperience;
        PlayerSpawner_Legacy.PlayerSpawned -= ShowExperienceAtOnce;
        SaveManager.LoadEnded -= OnLoadEnded;
        SaveManager_Legacy.LoadEnded -= OnOlderLoadEnded;
        RemoteSettingsLoader.Loaded -= OnRemoteSettingsLoaded;
    }

    private void OnGotExperience(object? sender, PlayerManager_Legacy.GotExperienceEventArgs args) => ShowGain(args.levelUps);

    /// <summary>
    /// A load is shown as a gain without level-ups, so the bar is not filled up for any level.
    /// </summary>
    private void OnLoadEnded(object? sender, SaveManager.LoadEndedArgs args) => ShowGain(0);

    private void OnOlderLoadEnded(object? sender, SaveManager_Legacy.LoadEndedArgs args) => ShowGain(0);

    /// <summary>
    /// New settings bypass ShowGain and are shown without a gain.
    /// </summary>
    private void OnRemoteSettingsLoaded(object? sender, RemoteSettingsLoader.LoadedArgs args) => ShowExperienceAtOnce();
}
