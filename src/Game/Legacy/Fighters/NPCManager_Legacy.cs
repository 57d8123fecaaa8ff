/// <summary>Tuning of the older generation's creatures.</summary>
public sealed class NPCManager_Legacy : ManagerSingleton<NPCManager_Legacy>
{
    private const float healthWithoutPlayer = 100;

    /// <summary>Degrees of the sector in which a squad hears the player.</summary>
    public ModChar hearingSectorAngle = new(90);

    /// <summary>How much higher than the higher end of a gap creatures jump, metres.</summary>
    public float jumpExtraHeight = 0.2f;

    public float jumpAnimationSpeedMult = 0.5f;

    /// <summary>Followers that are left further behind come after the player at once, metres.</summary>
    public float teleportDistance = 50;

    /// <summary>How far behind the player they appear.</summary>
    public float teleportBackOffset = 7;

    /// <summary>Between the fighters of a skirmish, as a part of their reach.</summary>
    public float skirmishDistance = 0.5f;

    // The player's flock heals by percents of the maximum per second.
    public ModChar playerFlockHealthRegen = new(1);
    public ModChar playerFlockCombatHealthRegen = new(0);

    /// <summary>Percentage of the damage dealt that heals whoever of the flock dealt it.</summary>
    public ModChar playerPackVampirism = new(0);

    public float playerFlockAttackPowerMult = 1;

    // What health and damage per second count for.
    public float mightHealthValue = 0.05f;
    public float mightDPSValue = 1;

    /// <summary>Squads grow as they appear and shrink as they disappear.</summary>
    public bool appearDisappearScaleEffect;

    public float scaleEffectDuration = 0.5f;

    /// <summary>Of the time that the player takes to eat.</summary>
    public float eatTimeMult = 0.5f;

    /// <summary>Enemy squads of each size that were defeated in their first fight.</summary>
    [Save] public Dictionary<int, int> squadSizeToKills = [];

    private readonly Dictionary<Template, float> templateToNavRadius = [];

    /// <summary>Metres, by the player's level like all that grows here.</summary>
    public FloatPBI Hearing { get; set; } = new(0, 1);

    public FloatPBI HearingMaximum { get; set; } = new(0, 1);

    /// <summary>Degrees.</summary>
    public FloatPBI VisionAngle { get; set; } = new(0, 0);

    public FloatPBI VisionDistance { get; set; } = new(0, 0);

    public float CombatVisionDistanceModifier { get; set; }

    /// <summary>Degrees per second.</summary>
    public float RotationSpeed { get; set; } = 230;

    public float RotationSpeedFight { get; set; } = 300;

    public FloatPBI Acceleration { get; set; } = new(13, 19);

    /// <summary>Seconds for which a companion on its way stands still.</summary>
    public float IdleTimeMin { get; set; } = 5;

    public float IdleTimeMax { get; set; } = 15;

    /// <summary>Seconds by which attacks in a skirmish differ.</summary>
    public FloatRange AttackDelayRange { get; set; } = new(0, 0.3f);

    /// <summary>Degrees of the sector that two enemies of an ally take, and four.</summary>
    public FloatRange SkirmishSectorAngleRange { get; set; } = new(60, 180);

    /// <summary>Percent of the maximum per second.</summary>
    public float HealthRegen { get; set; } = 1;

    public float AttackRange { get; set; } = 1;

    /// <summary>Percentage of an ordinary hit.</summary>
    public float CritDamage { get; set; } = 200;

    /// <summary>Seconds.</summary>
    public float StunTime { get; set; } = 1;

    /// <summary>Percentage of their health at which bosses and companions give up.</summary>
    public float SurrenderHealth { get; set; } = 5;

    /// <summary>Around the player; only there fighters are told whom to fight.</summary>
    public float TargetDistributionRadius
    {
        get => field < 1 ? 1 : Math.Min(field, HearingMaximum.GetValue(PlayerManager_Legacy.Required.level));
        set;
    } = 10;

    /// <summary>A player in better health may draw enemies away from its flock.</summary>
    public float PlayerHealthPercToDistract { get; set; } = 30;

    public TargetDistributor_Legacy.PlayerOpponent PlayerOpponent { get; set; } = TargetDistributor_Legacy.PlayerOpponent.AttackPriority;

    // What each step of reinforcement adds, in percent.
    public float ReinforceHealthMax { get; set; } = 20;

    public float ReinforceAttackPower { get; set; } = 10;

    public float ReinforceAttackSpeed { get; set; } = 10;

    /// <summary>The most steps.</summary>
    public int ReinforceMax { get; set; } = 3;

    /// <summary>Creatures and their panels are seen within this distance.</summary>
    public float GraphicRange { get; set; } = 90;

    // Masks of one bit each.
    public int GroundNavArea { get; } = 1 << NavAreas.Walkable;

    public int WaterNavArea { get; } = 1 << NavAreas.Water;

    public int JumpNavArea { get; } = 1 << NavAreas.Jump;

    /// <summary>Everywhere but in the foam of waterfalls.</summary>
    public int AnyNavArea { get; } = ~(1 << NavAreas.Foam);

    public List<FighterArchetype> Archetypes { get; } = [];

    public Dictionary<string, FighterArchetype> IdToArchetype { get; } = [];

    public float ScaleEffectDuration => appearDisappearScaleEffect ? scaleEffectDuration : 0;

    /// <summary>Seconds.</summary>
    public float EatTime => PlayerManager_Legacy.Required.eatTime * eatTimeMult;

    /// <summary>The health of the player's family and companions. The first of a squad stands for all of it.</summary>
    public float PlayerFlockCurHealth => SumFlock(static member => member.CurHealth);

    public float PlayerFlockMaxHealth => SumFlock(static member => member.MaxHealth);

    /// <summary>What the flock's health will be when it has eaten all that waits for it.</summary>
    public float PlayerFlockPotentialHealth
    {
        get
        {
            if (!PlayerSpawner_Legacy.IsPlayerSpawned) { return healthWithoutPlayer; }
            if (PlayerSpawner_Legacy.Player!.FlockFeeder is not { } feeder) { return PlayerFlockCurHealth; }
            float foodHealth = 0;
            int count = 0;
            foreach (var eater in feeder.Eaters)
            {
                if (eater is FamilyMember { SaveData.Scheme.canBeTarget: false }) { continue; }
                foodHealth += eater.QueuedFoodTotalHealth;
                count++;
            }
            if (count == 0) { return PlayerFlockCurHealth; }
            float maximum = PlayerFlockMaxHealth;
            return Math.Clamp(PlayerFlockCurHealth + (foodHealth / count / 100 * maximum), 0, maximum);
        }
    }

    public float CalculateMight(float health, float dps) => (mightHealthValue * health) + (mightDPSValue * dps);

    /// <summary>The room that a creature takes on its way; 0 for what does not find its own.</summary>
    public float GetNavRadius(Template template)
    {
        if (templateToNavRadius.TryGetValue(template, out float radius)) { return radius; }
        if (template.Original.FindInChildren<NavAgent>(inactive: true) is { } agent)
        {
            var scale = agent.Transform.Scale;
            radius = agent.Radius * Math.Max(scale.X, scale.Z);
        }
        return templateToNavRadius[template] = radius;
    }

    protected override void OnManagerInitialize()
    {
        SceneObject.FindAllInChildren(Archetypes);
        foreach (var archetype in Archetypes) { IdToArchetype[archetype.Id] = archetype; }
    }

    protected override void OnManagerDestroy() { }

    private static float SumFlock(Func<DamageTaker_Legacy, float> healthOf)
    {
        if (!PlayerSpawner_Legacy.IsPlayerSpawned) { return healthWithoutPlayer; }
        float sum = 0;
        if (FamilySpawner_Legacy.Instance is { } family)
        {
            foreach (var (data, member) in family.SaveDataToFamilyMember)
            {
                if (data.Scheme.canBeTarget) { sum += healthOf(member.DamageTaker); }
            }
        }
        if (AllySpawner.Instance is { } allies)
        {
            foreach (var squad in allies.CompanionSquadTimers.Keys)
            {
                if (squad.AliveMembers is [var first, ..]) { sum += healthOf(first.DamageTaker); }
            }
        }
        return sum;
    }
}
