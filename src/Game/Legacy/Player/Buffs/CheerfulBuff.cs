/// <summary>
/// Rest gives the older generation's player cheerfulness, which pays for extra experience. While there is some of it the buff
/// is on; once it is spent, rest is counted until there is enough for all of it. The player manager holds the saved values of
/// both, so that neither needs a player in the world.
/// </summary>
public sealed class CheerfulBuff : PlayerBuff
{
    private static CheerfulBuff? instance;
    private static bool isInitialized;

    public FloatPBI cheerfulMax = new(3000, 9000);

    /// <summary>Minutes of rest for all of it.</summary>
    public float cheerfulTimeRec = 300;

    /// <summary>Minutes that may be missing when the player comes back.</summary>
    public float restThreshold = 20;

    /// <summary>Minutes that it must have been away for that.</summary>
    public float inactiveTimeForRec = 30;

    private DateTime? pauseDateTime;
    private bool prevCanCheerUp;
    private float secondsInactiveAtGameStart;

    public static event EventHandler? Initialized;

    public static event EventHandler? CanCheerUpStateChanged;

    public static event EventHandler? CheerfulRestored;

    public static CheerfulBuff? Instance
    {
        get
        {
            if (!instance.Exists())
            {
                instance = Scenes.FindFirst<CheerfulBuff>(inactive: true);
                instance?.Initialize();
            }
            return instance;
        }
    }

    /// <inheritdoc cref="ManagerSingleton{T}.Required"/>
    public static CheerfulBuff Required => Instance ?? throw new MissingException(typeof(CheerfulBuff));

    public float CurCheerful
    {
        get => Player.curCheerful;
        set => Player.curCheerful = Math.Clamp(value, 0, MaxCheerful);
    }

    public float MaxCheerful => cheerfulMax.GetValue(Player.level);

    public override float NormalizedBuffValue => CurCheerful / MaxCheerful;

    public float CheerfulTimeRecSeconds => cheerfulTimeRec * 60;

    /// <summary>Seconds.</summary>
    public float CurRestTime
    {
        get => Player.curRestTime;
        set => Player.curRestTime = Math.Clamp(value, 0, CheerfulTimeRecSeconds);
    }

    /// <summary>Seconds of rest.</summary>
    public float TimeLeftToFullRestore => Math.Max(CheerfulTimeRecSeconds - CurRestTime, 0);

    public bool HasEnoughRestToCheerUpDuringGame => CurRestTime >= CheerfulTimeRecSeconds;

    public bool HasEnoughRestToCheerUpAfterPause => CurRestTime >= CheerfulTimeRecSeconds - (restThreshold * 60);

    /// <summary>An advertisement would do it at once.</summary>
    public bool CanCheerUp => !IsTurnedOn && AdManager_Legacy.Required.IsCheerUpAdReady;

    private static PlayerManager_Legacy Player => PlayerManager_Legacy.Required;

    private static float SecondsSinceLastSession => Player.LastSessionEndTime == default ? 0 : SecondsSince(Player.LastSessionEndTime);

    private bool IsSpent => CurCheerful.NearlyEqual(0);

    /// <summary>Counts the time since the game was left. Done once in a run.</summary>
    public void Initialize()
    {
        if (isInitialized) { return; }
        isInitialized = true;
        instance = this;
        if (Player.IsMaxLevel) { Empty(); }
        else if (Player.isCheerfulnessInitialized) { ComeBack(); }
        else
        {
            Player.isCheerfulnessInitialized = true;
            Fill();
            TurnOn();
        }

        PlayerManager_Legacy.GotExperience += OnGotExperience;
        PlayerManager_Legacy.LevelChanged += OnLevelChanged;
        Tovik.Input.CheeredUp += OnCheeredUp;
        RemoteSettingsLoader.Loaded += OnRemoteSettingsLoaded;
        SaveManager_Legacy.LoadEnded += OnLoadEnded;
        Initialized?.Invoke(this, EventArgs.Empty);
    }

    /// <summary>What is left of the cheerfulness takes so much less rest to complete.</summary>
    public void ApplyRestForInactivePeriod(float seconds)
    {
        if (Player.IsMaxLevel) { return; }
        if (IsTurnedOn || CurCheerful > 0)
        {
            CurRestTime = Math.Min(CurRestTime + Math.Max(seconds, 0), (1 - NormalizedBuffValue) * CheerfulTimeRecSeconds);
            return;
        }
        CurRestTime += seconds;
        RestoreAfterAbsence(seconds);
    }

    protected override void OnStart() => Initialize();

    protected override void OnUpdate()
    {
        if (CanCheerUp != prevCanCheerUp)
        {
            prevCanCheerUp = !prevCanCheerUp;
            CanCheerUpStateChanged?.Invoke(this, EventArgs.Empty);
        }
        if (IsTurnedOn || Player.IsMaxLevel) { return; }
        CurRestTime += Math.Clamp(Time.UnscaledDelta, 0, Time.MaxDelta);
        if (HasEnoughRestToCheerUpDuringGame) { Restore(); }
    }

    protected override void OnPause(bool paused)
    {
        if (Player.IsMaxLevel) { return; }
        if (paused) { pauseDateTime = DateTime.Now; }
        else if (pauseDateTime is { } start)
        {
            ApplyRestForInactivePeriod(SecondsSince(start));
            pauseDateTime = null;
        }
    }

    protected override void OnDestroy()
    {
        PlayerManager_Legacy.GotExperience -= OnGotExperience;
        PlayerManager_Legacy.LevelChanged -= OnLevelChanged;
        Tovik.Input.CheeredUp -= OnCheeredUp;
        RemoteSettingsLoader.Loaded -= OnRemoteSettingsLoaded;
        SaveManager_Legacy.LoadEnded -= OnLoadEnded;
    }

    private static float SecondsSince(DateTime time) => (float)(DateTime.Now - time).TotalSeconds;

    private void ComeBack()
    {
        secondsInactiveAtGameStart = SecondsSinceLastSession;
        ApplyRestForInactivePeriod(secondsInactiveAtGameStart);
        RestoreAfterAbsence(secondsInactiveAtGameStart);
        if (!IsTurnedOn && CurCheerful > 0) { TurnOn(); }
    }

    private void RestoreAfterAbsence(float seconds)
    {
        if (IsSpent && HasEnoughRestToCheerUpAfterPause && seconds >= inactiveTimeForRec * 60) { Restore(); }
    }

    private void Restore()
    {
        Fill();
        TurnOn();
        CheerfulRestored?.Invoke(this, EventArgs.Empty);
    }

    private void Fill()
    {
        CurCheerful = MaxCheerful;
        CurRestTime = 0;
    }

    /// <summary>At the highest level there is nothing left to be cheerful for.</summary>
    private void Empty()
    {
        CurCheerful = CurRestTime = 0;
        TurnOff();
    }

    private void OnGotExperience(object? sender, PlayerManager_Legacy.GotExperienceEventArgs args)
    {
        if (IsSpent) { TurnOff(); }
    }

    private void OnLevelChanged(object? sender, EventArgs args)
    {
        if (IsTurnedOn && Player.IsMaxLevel) { Empty(); }
    }

    private void OnCheeredUp(object? sender, EventArgs args)
    {
        if (!Player.IsMaxLevel) { Restore(); }
    }

    /// <summary>There may be less to have now, and less rest to take.</summary>
    private void OnRemoteSettingsLoaded(object? sender, RemoteSettingsLoader.LoadedArgs args)
    {
        if (Player.IsMaxLevel)
        {
            Empty();
            return;
        }
        CurCheerful = Player.curCheerful;
        CurRestTime = Player.curRestTime;
        RestoreAfterAbsence(secondsInactiveAtGameStart);
    }

    private void OnLoadEnded(object? sender, SaveManager_Legacy.LoadEndedArgs args)
    {
        if (!args.success || !Player.isCheerfulnessInitialized) { return; }
        if (Player.IsMaxLevel)
        {
            Empty();
            return;
        }
        if (CurCheerful == 0) { TurnOff(); }
        ComeBack();
    }
}
