/// <summary>Tuning of the player's creature.</summary>
public sealed class PlayerManager : ManagerSingleton<PlayerManager>, ISkinOwner
{
    private const string cheatSpeedModifier = "Flash";
    private const string cheatPowerModifier = "OnePunchMan";

    public PlayerMovementConfig movementConfig = new();
    public PlayerCombatConfig combatConfig = new();
    public PlayerSatietyConfig satietyConfig = new();

    /// <summary>Experience needed to rise from a level.</summary>
    public FloatPBI levelUpExperience = new(800, 8000);

    /// <summary>The highest level; all numbers that grow with the level reach their maximum there.</summary>
    public int endLevel = 300;

    /// <summary>Percentage of extra experience, paid out of cheerfulness.</summary>
    public ModChar bonusXpPerc = new(0);

    [Save] public float curCheerful;
    [Save] public float curRestTime;
    [Save] public bool isCheerfulnessInitialized;

    /// <summary>The names of the caves in which the player has been, the last one last.</summary>
    [Save] public List<string> knownCaves = [];

    /// <summary>Cheerfulness spent for each point of bonus experience.</summary>
    public ModChar cheerfulSpendSpeed = new(1);

    /// <summary>Percentage by which chances of drops and chests are multiplied.</summary>
    public ModChar luck = new(100);

    /// <summary>A cheat: health never falls below 1.</summary>
    public bool deadpool;

    public string CurSkinId
    {
        get => SkinManager.Required.playerSkinId;
        set => SkinManager.Required.playerSkinId = value;
    }

    public float ApplyLuck(float chance) => luck / 100 * chance;

    public void SetCheatSpeed(float speedMultiplier) =>
        movementConfig.speedMedium.SetMultiplier(cheatSpeedModifier, ModChar.ModLevel.Base, speedMultiplier);

    public void SetCheatChangeDepthSpeed(float multiplier)
    {
        movementConfig.maxDescendSpeed.SetMultiplier(cheatSpeedModifier, ModChar.ModLevel.Base, multiplier);
        movementConfig.descendAcceleration.SetMultiplier(cheatSpeedModifier, ModChar.ModLevel.Base, multiplier);
    }

    public void SetCheatAttackPower(float attackPowerMulty) =>
        combatConfig.attackPower.SetMultiplier(cheatPowerModifier, ModChar.ModLevel.Cur, attackPowerMulty);

    protected override void OnManagerInitialize()
    {
        FloatPBI.limitLevel = endLevel;
        IntPBI.limitLevel = endLevel;
    }

    protected override void OnManagerDestroy() { }
}
