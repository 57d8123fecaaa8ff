/// <summary>Allies and companions of the older generation.</summary>
public sealed class AllyManager : ManagerSingleton<AllyManager>
{
    /// <summary>A demanded food lies within this radius of an ally.</summary>
    public FloatPBI demandRadius = new(60, 120);

    /// <summary>Chance that the most plentiful food is demanded, percent.</summary>
    public FloatPBI demandMaxFoodChance = new(100, 25);

    /// <summary>Demanded things nearer than this are moved away.</summary>
    public FloatPBI minDemandRadius = new(25, 35);

    /// <summary>Seconds that a companion stays.</summary>
    public ModChar companionTime = new(120);

    public ModChar companionsMaximum = new(1);

    /// <summary>Degrees per second.</summary>
    public float gratitudeRotateSpeed = 180;

    public bool gratitudeRotateOnFly = true;

    /// <summary>Seconds in which the bag of thanks grows to its size.</summary>
    public float gratitudeAppearScaleTime = 0.3f;

    /// <summary>Seconds between that and the reward, after a skirmish.</summary>
    public float gratitudeDelaySkirmish = 1.5f;

    /// <summary>Seconds between that and the reward, after a feeding.</summary>
    public float gratitudeDelayHungry = 0.5f;

    /// <summary>Seconds for which the ally looks back before it leaves.</summary>
    public float gratitudeEndWait = 0.3f;

    public bool gratitudeHidePanel = true;

    // Talents raise these.
    public ModChar spellExtendPercByScroll = new(0);
    public ModChar spellExtendPercByGem = new(0);
    public ModChar giftWhenJoin = new(0);
    public ModChar instantKillHealthThreshold = new(0);
    public ModChar companionArmorByShield = new(0);
    public ModChar extraForestPickScroll = new(0);

    /// <summary>Percentages of health at which companions of a kind surrender, where they differ from the common one.</summary>
    public Dictionary<AllyScheme, float> companionSurrenderHealthOverrides = [];

    /// <summary>How many enemies one companion of a kind distracts.</summary>
    public Dictionary<AllyScheme, ModChar> allySchemeToDistractCount = [];

    [Save] public int playerGiftsCount;

    [Save] public Dictionary<string, int> allyIdToJoinCount = [];

    public AllyScheme? companionWithShieldScheme;

    public float GiftRange { get; set; } = 10;

    public float DemandRadius => demandRadius.GetValue(PlayerManager_Legacy.Required.level);

    public float DemandMaxFoodChance => demandMaxFoodChance.GetValue(PlayerManager_Legacy.Required.level);

    public float MinDemandRadius => minDemandRadius.GetValue(PlayerManager_Legacy.Required.level);

    public List<ItemTypeId> Demands { get; set; } = [];

    /// <summary>Animals that the player helps in a skirmish have a panel, which tells them from their enemies.</summary>
    public bool AllySkirmishPanel { get; set; }

    /// <summary>Larger companions would push the family.</summary>
    public float CompanionMaxRadius { get; set; } = 0.6f;

    /// <summary>Help in a skirmish can earn a companion.</summary>
    public bool SkirmishCompanion { get; set; }

    public bool SaveCompanions { get; set; } = true;

    public bool CompanionApproachesWhenJoin { get; set; } = true;

    public float CompanionApproachRange { get; set; } = 1;

    /// <summary>Seconds.</summary>
    public float CompanionApproachTime { get; set; } = 2;

    public List<DropResource> GratitudeResources { get; set; } = [];

    public List<AllyScheme> Schemes { get; private set; } = [];

    public Dictionary<string, AllyScheme> IdToScheme { get; } = [];

    [Save] public List<(string allySchemeId, float timeLeft)> SavedCompanions { get; set; } = [];

    /// <summary>Talents add these to the thanks.</summary>
    public List<DropResource> ExtraGratitude { get; } = [];

    protected override void OnManagerInitialize()
    {
        Schemes = SceneObject.FindAllInChildren<AllyScheme>();
        foreach (var scheme in Schemes)
        {
            IdToScheme[scheme.Id] = scheme;
            allySchemeToDistractCount[scheme] = new ModChar(0);
        }
        SaveManager_Legacy.SaveStarted += OnSaveStarted;
    }

    protected override void OnManagerDestroy() => SaveManager_Legacy.SaveStarted -= OnSaveStarted;

    private void OnSaveStarted(object? sender, SaveManager_Legacy.SaveStartedArgs args)
    {
        // Those of the last time are not lost before they are back.
        if (AllySpawner.Instance is not { } allies || !allies.AreCompanionsLoaded) { return; }
        SavedCompanions.Clear();
        foreach (var (squad, timer) in allies.CompanionSquadTimers)
        {
            // A squad whose last member just died has nobody to come back.
            if (timer.TimeLeft <= 0 || squad.AliveMembers is not [{ AllyScheme: { } scheme }, ..]) { continue; }
            SavedCompanions.Add((scheme.Id, timer.TimeLeft));
        }
    }
}
