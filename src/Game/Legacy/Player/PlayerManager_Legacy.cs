/// <summary>Tuning and progress of the older generation's player. It keeps both whether or not there is such a player.</summary>
public sealed class PlayerManager_Legacy : ManagerSingleton<PlayerManager_Legacy>, ISkinOwner_Legacy
{
    private const string cheatSpeedModifier = "Flash";
    private const string cheatPowerModifier = "OnePunchMan";

    // Movement, in metres, seconds and degrees. The two configurations are those of the newer player.
    public PlayerMovementConfig movementConfig = new();
    public PlayerCombatConfig combatConfig = new();
    public float speedForwardCurrent;
    public ModChar speedMaximum = new(8);

    /// <summary>Negative.</summary>
    public float speedBackwardMaximum = -3;

    /// <summary>Of walking, where the water is just not deep enough to swim.</summary>
    public ModChar speedInWaterMinimum = new(3);

    public ModChar speedSwim = new(4.2f);
    public float speedAcceleration = 10;
    public float movementLimit = 50;
    public float eatDrinkRotationSpeed = 120;

    public ModChar jumpPower = new(15);

    /// <summary>Jumps in a row.</summary>
    public ModChar jumpCount = new(1);

    /// <summary>Above one half the player jumps from the water, too.</summary>
    public ModChar swimJump = new(0);

    /// <summary>Between the press, which starts the animation, and the leap.</summary>
    public float jumpTimeOffset = 0.1f;

    /// <summary>A press that comes too early counts for so long.</summary>
    public float jumpQueueTime = 0.1f;

    public float gravity = 130;

    /// <summary>What stops a fall into water.</summary>
    public float waterDrag = 300;

    public float fallSpeedMaximum = 100;

    public float extraIdleStartDelay = 10;

    /// <summary>On these surfaces the player slides or is slowed.</summary>
    public List<SurfaceTag> surfaceTags = [];

    public string waterTagName = "Water";

    // Health and needs. Regeneration and starving are in percent of the maximum per second.
    public ModChar healthMaximum = new(100);

    /// <summary>Seconds until the player is thirsty again.</summary>
    public float drinkCooldown = 180;

    public ModChar eatTime = new(3);

    /// <summary>Seconds for each part of the thirst.</summary>
    public float drinkTime = 3;

    /// <summary>Health as a part of the maximum.</summary>
    [Save] public float healthPart = 1;

    /// <summary>Seconds until the player has to sleep.</summary>
    [Save] public float sleepTimer;

    [Save] public bool isSleeping;
    [Save] public int deathsCount;
    public ModChar healthRegen = new(0.5f);
    public ModChar combatHealthRegen = new(0);

    // Fights. Chances and damages are percentages.
    public ModChar attackPower = new(10);
    public ModChar extraDamageByEnemyHealth = new(0);
    public ModChar critChance = new(2);
    public ModChar critDamage = new(200);
    public ModChar healPerCrit = new(0);

    /// <summary>After so many hits one is critical for sure.</summary>
    public ModChar hitsForCrit = new(0);

    public ModChar stealthDamage = new(200);

    /// <summary>Attacks per second.</summary>
    public ModChar attackSpeed = new(1);

    public ModChar stunChance = new(3);
    public ModChar stunDuration = new(1);
    public ModChar stunByFirstHitDuration = new(0);
    public bool stunImmunity;
    public ModChar miniStunDuration = new(0.2f);
    public ModChar miniStunOnCritChance = new(0);
    public ModChar counterMiniStunChance = new(0);

    /// <summary>Percentage of their usual distance at which creatures notice the player.</summary>
    public ModChar visibility = new(100);

    public ModChar vampirism = new(0);

    /// <summary>Percent of each hit that is kept off.</summary>
    public ModChar armor = new(0);

    /// <summary>Above one half every hit from stealth stuns.</summary>
    public ModChar stealthAlwaysStun = new(0);

    /// <summary>Percent of the maximum at which the player is beaten.</summary>
    public float surrenderHealth = 1;

    /// <summary>Seconds between defeat and what comes of it.</summary>
    public float lossFeedbackTimer = 2;

    public bool deathAnimation;

    /// <summary>Seconds in which the player can be brought back to life.</summary>
    public float secondBreathTime = 9;

    public bool secondBreathInBossFight;

    // Level, experience and the cheerfulness that adds to it.
    public int endLevel = 300;

    [Save] public int level;
    public int prevLevel;

    /// <summary>Gathered since the last level-up.</summary>
    [Save] public float curExperience;

    /// <summary>What it takes to rise from a level.</summary>
    public FloatPBI levelUpExperience = new(800, 8000);

    /// <summary>A new level heals the player and all who are with it.</summary>
    public bool levelUpHeal = true;

    public float thirstExperience = 10;

    /// <summary>The player's part of the experience for what its pack eats.</summary>
    public float feedFlockMultiplier = 0.5f;

    public ModChar skirmishResolveExperience = new(150);
    public ModChar giftExperience = new(150);

    /// <summary>What cheerfulness adds to experience, in percent.</summary>
    public ModChar experienceBonusPerc = new(0);

    [Save] public float curCheerful;

    /// <summary>Seconds.</summary>
    [Save] public float curRestTime;

    [Save] public bool isCheerfulnessInitialized;

    /// <summary>Cheerfulness for each point of bonus experience.</summary>
    public ModChar cheerfulSpendSpeed = new(1);

    // Sleep and digging.
    public bool isSleepEnabled;

    /// <summary>Minutes.</summary>
    public float sleepFrequency = 13;

    /// <summary>Seconds in which the player may choose its place before it falls asleep where it stands.</summary>
    public float timeToManualSleepSec = 20;

    public float sleepBlockingTime = 0.18f;
    public float sleepTime = 1;

    /// <summary>Seconds after which the family lies down wherever it has got to.</summary>
    public float sleepTimeoutTime = 10;

    /// <summary>Percentage by which chances of drops and chests are multiplied.</summary>
    public ModChar luck = new(100);

    public ModChar digTime = new(6);

    /// <summary>Whoever has drunk is not thirsty after a restart.</summary>
    public bool saveSaturation;

    /// <summary>Seconds.</summary>
    [Save] public float saturationTimeLeft;

    public bool instantDig;
    [Save] public Gender gender;
    [Save] public bool isGenderChosen;
    [Save] public HashSet<string> shownEffects = [];

    /// <summary>Above one half the player walks on water.</summary>
    public ModChar waterWalking = new(0);

    /// <summary>Seconds played on this level.</summary>
    [Save] public float curLevelTime;

    [Save] public float prevLevelTime;

    /// <summary>A cheat: nobody of the family is ever beaten.</summary>
    public bool deadpool;

    public float speedCheatMult = 1;

    public static event EventHandler<GotExperienceEventArgs>? GotExperience;

    /// <summary>The level was set, be it to what it was.</summary>
    public static event EventHandler? LevelChanged;

    public static event EventHandler<LevelUpEventArgs>? LevelUpOccurred;

    public enum ExperienceOrigin
    {
        DefendedAlly = 0,
        Gift = 1,
        Quest = 2,
        Chest = 3,
        Other = 4,
    }

    /// <summary>By the clock on the player's wall; unset before the first save.</summary>
    [Save] public DateTime LastSessionEndTime { get; set; }

    /// <summary>Ground and obstacles.</summary>
    public LayerMask ColliderLayerMask { get; init; }

    public LayerMask JumpLayerMask => ColliderLayerMask;

    public LayerMask WaterLayerMask { get; init; }

    /// <summary>Of the sector behind the player; whoever is hunted from there runs as fast as it can.</summary>
    public float EscapeSectorAngle { get; set; } = 120;

    /// <summary>Percent of the maximum with which the player returns to life.</summary>
    public float RespawnHealth { get; set; } = 75;

    /// <summary>Whoever fights lets go of what it carries.</summary>
    public bool DropItemInCombat { get; set; } = true;

    /// <summary>Those that stand below this manager.</summary>
    public List<PlayerBuff> Buffs { get; } = [];

    public Dictionary<string, PlayerBuff> NameToBuff { get; } = [];

    public float SpeedMedium => movementConfig.speedMedium;

    public float SpeedBackwardMaximum => -Math.Min(Math.Abs(speedBackwardMaximum), MovementLimit);

    public float MovementLimit => movementLimit * speedCheatMult;

    public float SpeedAcceleration => speedAcceleration * speedCheatMult;

    /// <summary>The room that the player takes among those who find their own way; 0 without a player.</summary>
    public float ObstacleRadius => PlayerSpawner_Legacy.Player.OrNull()?.Find<NavObstacle>() switch
    {
        null => 0,
        { Shape: NavObstacleShape.Box, Size: var size } => Math.Max(size.X, size.Z) / 2,
        var capsule => capsule.Radius,
    };

    public float SleepFrequencySec => sleepFrequency * 60;

    /// <summary>In points.</summary>
    public float HealthCurrent
    {
        get => healthPart * healthMaximum;
        set => healthPart = value / healthMaximum;
    }

    public float CurHealthPart => healthPart;

    public float CurHealthPerc => CurHealthPart * 100;

    public float Might =>
        NPCManager_Legacy.Required.CalculateMight(healthMaximum.BaseValue, attackPower.BaseValue * attackSpeed)
        + TalentManager_Legacy.Required.CurMightFromTalents;

    /// <summary>How somebody would fare against the player, who is 1, if both did nothing but bite.</summary>
    public float ShareOf(float health, float damagePerSecond) => health * damagePerSecond / (healthMaximum * attackPower * attackSpeed);

    public bool IsMaxLevel => level >= endLevel;

    public int Level
    {
        get => level;
        set
        {
            prevLevel = level;
            level = Math.Clamp(value, 0, endLevel);
            (prevLevelTime, curLevelTime) = (curLevelTime, 0);
            LevelChanged?.Invoke(this, EventArgs.Empty);
            if (prevLevel >= level) { return; }
            LevelUpOccurred?.Invoke(this, new LevelUpEventArgs(prevLevel, level));
            if (levelUpHeal) { HealAll(); }
        }
    }

    /// <summary>What the player needs to rise from its level.</summary>
    public float LevelUpExperience => levelUpExperience.GetValue(level);

    public Skin_Legacy? CurSkin
    {
        get => SkinManager_Legacy.Required.PlayerSkin;
        set => SkinManager_Legacy.Required.playerSkinId = value?.Id ?? "";
    }

    public float ApplyLuck(float chance) => luck / 100 * chance;

    /// <param name="experience">Counts as a whole number, rounded up.</param>
    /// <param name="allowBonusExperience">The player's cheerfulness may add to it.</param>
    /// <param name="origin">What it is granted for.</param>
    public void AddExperience(float experience, bool allowBonusExperience, ExperienceOrigin origin)
    {
        if (IsMaxLevel) { return; }
        float gain = ExperienceRules.RoundUp(experience);
        // So much has been gathered that the gain is lost in it.
        if (curExperience + gain == curExperience) { return; }

        float bonus = allowBonusExperience ? ExperienceRules.TakeBonus(gain, experienceBonusPerc, cheerfulSpendSpeed, ref curCheerful) : 0;
        curExperience += gain;
        curExperience += bonus;
        int levelUps = 0;
        while (!IsMaxLevel && curExperience >= LevelUpExperience)
        {
            curExperience -= LevelUpExperience;
            Level++;
            levelUps++;
        }
        if (IsMaxLevel) { curExperience = 0; }
        GotExperience?.Invoke(this, new GotExperienceEventArgs(gain, bonus, levelUps, origin));
    }

    /// <param name="experiencePercent">100 is one whole level, counted from where the player stands in its own.</param>
    /// <param name="origin">What it is granted for.</param>
    /// <param name="allowBonusExperience">The player's cheerfulness may add to it.</param>
    public void AddExperiencePercent(float experiencePercent, ExperienceOrigin origin, bool allowBonusExperience) =>
        AddExperience(ExperienceRules.OfPercent(experiencePercent, curExperience, level, endLevel, levelUpExperience), allowBonusExperience, origin);

    /// <summary>A cheat. A second call with the inverse takes it back.</summary>
    public void SetCheatSpeed(float speedMultiplier)
    {
        foreach (var speed in (ReadOnlySpan<ModChar>)[movementConfig.speedMedium, speedMaximum, speedSwim, speedInWaterMinimum])
        {
            speed.SetMultiplier(cheatSpeedModifier, ModChar.ModLevel.Base, speedMultiplier);
        }
        speedCheatMult *= speedMultiplier;
    }

    public void SetCheatAttackPower(float attackPowerMulty) =>
        attackPower.SetMultiplier(cheatPowerModifier, ModChar.ModLevel.Cur, attackPowerMulty);

    /// <summary>The player and all who are with it.</summary>
    public void HealAll()
    {
        if (!PlayerSpawner_Legacy.IsPlayerSpawned)
        {
            HealthCurrent = healthMaximum;
            return;
        }
        PlayerSpawner_Legacy.Player!.DamageTaker.HealFully();
        if (FamilySpawner_Legacy.Instance is { } family)
        {
            foreach (var member in family.SaveDataToFamilyMember.Values) { member.DamageTaker.HealFully(); }
        }
        if (AllySpawner.Instance is not { } allies) { return; }
        foreach (var squad in allies.CompanionSquadTimers.Keys)
        {
            foreach (var companion in squad.AliveMembers) { companion.DamageTaker.HealFully(); }
        }
    }

    protected override void OnManagerInitialize()
    {
        SceneObject.FindAllInChildren(Buffs);
        foreach (var buff in Buffs)
        {
            if (!NameToBuff.TryAdd(buff.Name, buff)) { Log.Error($"Two buffs are named {buff.Name}."); }
        }
        SaveManager_Legacy.SaveStarted += OnSaveStarted;
    }

    protected override void OnManagerDestroy() => SaveManager_Legacy.SaveStarted -= OnSaveStarted;

    protected override void OnUpdate() => curLevelTime += Time.Delta;

    private void OnSaveStarted(object? sender, SaveManager_Legacy.SaveStartedArgs args) => LastSessionEndTime = DateTime.Now;

    /// <param name="experience">What was granted.</param>
    /// <param name="bonusExperience">What cheerfulness added.</param>
    /// <param name="levelUps">Levels gained by this grant.</param>
    /// <param name="origin">What it was granted for.</param>
    public readonly record struct GotExperienceEventArgs(float experience, float bonusExperience, int levelUps, ExperienceOrigin origin);

    public readonly record struct LevelUpEventArgs(int oldLevel, int newLevel);
}
