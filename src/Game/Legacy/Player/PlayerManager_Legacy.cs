/// <summary>Tuning and progress of the older generation's player.</summary>
public sealed class PlayerManager_Legacy : ManagerSingleton<PlayerManager_Legacy>
{
    /// <summary>Health as a part of the maximum.</summary>
    [Save] public float healthPart = 1;

    [Save] public float sleepTimer;
    [Save] public bool isSleeping;
    [Save] public int deathsCount;

    public int endLevel = 300;

    [Save] public int level;
    [Save] public float curExperience;

    /// <summary>Percent of each hit that is kept off.</summary>
    public ModChar armor = new(0);

    public FloatPBI levelUpExperience = new(800, 8000);

    /// <summary>What cheerfulness adds to experience, in percent.</summary>
    public ModChar experienceBonusPerc = new(0);

    /// <summary>Jumps in a row.</summary>
    public ModChar jumpCount = new(1);

    /// <summary>Above one half the player jumps from the water, too.</summary>
    public ModChar swimJump = new(0);

    /// <summary>Seconds in which the player can be brought back to life.</summary>
    public float secondBreathTime = 9;

    [Save] public float curCheerful;
    [Save] public float curRestTime;
    [Save] public bool isCheerfulnessInitialized;
    [Save] public float saturationTimeLeft;
    [Save] public Gender gender;
    [Save] public bool isGenderChosen;
    [Save] public HashSet<string> shownEffects = [];

    /// <summary>Seconds played on this level.</summary>
    [Save] public float curLevelTime;

    [Save] public float prevLevelTime;

    public static event EventHandler? GotExperience;

    public static event EventHandler? LevelChanged;

    public static event EventHandler? LevelUpOccurred;

    /// <summary>By the clock on the player's wall; unset before the first save.</summary>
    [Save] public DateTime LastSessionEndTime { get; set; }

    /// <summary>Ground and obstacles.</summary>
    public LayerMask ColliderLayerMask { get; init; }

    public LayerMask JumpLayerMask => ColliderLayerMask;

    public LayerMask WaterLayerMask { get; init; }

    public bool IsMaxLevel => level >= endLevel;

    /// <summary>Those that stand below this manager.</summary>
    public List<PlayerBuff> Buffs { get; } = [];

    protected override void OnManagerInitialize()
    {
        SceneObject.FindAllInChildren(Buffs);
        SaveManager_Legacy.SaveStarted += OnSaveStarted;
    }

    protected override void OnManagerDestroy() => SaveManager_Legacy.SaveStarted -= OnSaveStarted;

    protected override void OnUpdate() => curLevelTime += Time.Delta;

    private void OnSaveStarted(object? sender, SaveManager_Legacy.SaveStartedArgs args) => LastSessionEndTime = DateTime.Now;
}
