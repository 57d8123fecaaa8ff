using Shoalkin.Engine.Animation;

/// <summary>
/// Comes up when the player has died, of whatever generation it is. Its animation turns the sound down and may bring an advertisement; its
/// button leads back to life.
/// </summary>
public sealed class DeathWindow : WindowSingleton<DeathWindow>
{
    /// <summary>Written by the animation, within 0..1.</summary>
    public float masterVolume = 1;

    private PlayerCombatModel playerCombatModel = null!;
    private float animationNormalizedTime;
    private bool isAdShown;

    /// <summary>Stands on the window's own object, so that it begins with each opening.</summary>
    public required Timeline Animation { get; init; }

    /// <summary>The player is dead and has not returned yet. One who was saved dead will come to the sea alive.</summary>
    public bool IsDue => PlayerSpawner_Legacy.IsPlayerSpawned
        ? PlayerSpawner_Legacy.Player!.DamageTaker is { CurLifeState: DamageTaker_Legacy.LifeState.Dead }
        : PlayerSpawner.IsPlayerSpawned && playerCombatModel.damageTaker.CurLifeState == EntityLifeState.Destroyed;

    private static float MasterVolume
    {
        set => SettingsManager.Required.MasterVolume = value;
    }

    public void Construct(PlayerCombatModel playerCombatModel) => this.playerCombatModel = playerCombatModel;

    /// <summary>At most once for each death.</summary>
    public void ShowAd()
    {
        animationNormalizedTime = Animation.NormalizedTime;
        if (isAdShown) { return; }
        isAdShown = true;
        if (AdManager.Instance is { IsTimeForSkippableAd: true, deathAd: true }) { AdsController.Required.ShowAd(isRewarded: false); }
    }

    public void RespawnPlayer()
    {
        if (PlayerSpawner_Legacy.IsPlayerSpawned) { PlayerSpawner_Legacy.Required.Respawn(); }
        else { PlayerSpawner.Required.Respawn(); }
    }

    public void OpenNextWindow() => PlayWindow.Open();

    protected override void OnWindowInitialize()
    {
        playerCombatModel.damageTaker.LifeStateChanged += OnLifeStateChanged;
        PlayerSpawner_Legacy.PlayerSpawned += OnOlderPlayerSpawned;
    }

    protected override void OnWindowDestroy()
    {
        playerCombatModel?.damageTaker.LifeStateChanged -= OnLifeStateChanged;
        PlayerSpawner_Legacy.PlayerSpawned -= OnOlderPlayerSpawned;
    }

    /// <summary>Opened again in the same death, it goes on where it was.</summary>
    protected override void OnOpen()
    {
        if (animationNormalizedTime == 0) { return; }
        Animation.Play(animationNormalizedTime);
        MasterVolume = masterVolume;
    }

    protected override void OnUpdate() => MasterVolume = masterVolume;

    protected override void OnDisable()
    {
        if (!ApplicationQuittingChecker.IsQuitting) { MasterVolume = 1; }
    }

    private void Begin()
    {
        animationNormalizedTime = 0;
        isAdShown = false;
        // A player who died and went to the menu comes to this window on the way back to the sea.
        if (SceneChanger.Instance is not { CurActiveScene.Id: SceneChanger.SceneId.Menu }) { Open(); }
    }

    private void OnLifeStateChanged(object? sender, DamageTakerModel.LifeStateChangedArgs args)
    {
        if (args.newState == EntityLifeState.Destroyed) { Begin(); }
    }

    /// <summary>The body goes with the player, and so does what listens to it.</summary>
    private void OnOlderPlayerSpawned() => PlayerSpawner_Legacy.Player!.DamageTaker?.changeLifeStateEvent += OnOlderLifeStateChanged;

    private void OnOlderLifeStateChanged(DamageTaker_Legacy taker, DamageTaker_Legacy.LifeState newState)
    {
        if (newState == DamageTaker_Legacy.LifeState.Dead) { Begin(); }
    }
}
