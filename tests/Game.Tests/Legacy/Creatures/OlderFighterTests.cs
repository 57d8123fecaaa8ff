/*
 * Checks the figures that schemes and managers derive from archetypes: health, power, speed, might
 * and size, as well as the lookup tables and the flock's summed health. The constructor builds the
 * managers below an inactive object, with two archetypes of equal values. Each test adds the
 * schemes it needs, activates the managers and then reads the results. The expected numbers start
 * from those shared values of 200 health, 10 power and 2 speed.
 */
namespace Shoalkin.Game.Tests;

/// <summary>What the older generation's creatures are made of. The strongest are three times reinforced.</summary>
public class OlderFighterTests : WorldTest
{
    private readonly SceneObject managers;
    private readonly PlayerManager_Legacy player;
    private readonly NPCManager_Legacy tuning;
    private readonly SceneObject enemies;

    public OlderFighterTests()
    {
        var root = new SceneObject("Managers");
        root.Add<Managers>();
        managers = root.AddChild("Older generation", active: false);
        // With an end level of 101, level 51 lies exactly halfway, (51 - 1) / (101 - 1) = 0.5.
        player = managers.AddChild("Player").Add(new PlayerManager_Legacy { endLevel = 101 });
        tuning = managers.AddChild("Creatures").Add<NPCManager_Legacy>();
        foreach (string name in (ReadOnlySpan<string>)["Wolf", "Bear"])
        {
            tuning.SceneObject.AddChild(name).Add(new FighterArchetype { HealthMax = 200, AttackPower = 10, AttackSpeed = 2 });
        }
        // Keeps the scene object rather than the manager, because AddEnemy hangs the schemes below
        // it.
        enemies = managers.AddChild("Enemies").Add<EnemyManager_Legacy>().SceneObject;
        managers.AddChild("Allies").Add<AllyManager>();
        managers.AddChild("Family").Add<FamilyManager_Legacy>();
    }

    [Fact]
    public void Enemies_grow_with_reinforcement_and_rank()
    {
        var scheme = AddEnemy("Leader", "Wolf", EnemyRank.Convoy);
        (scheme.healthMaxMult, scheme.attackPowerMult) = (2, 3);
        managers.SetActive(true);
        // 200 * 2 = 400 without reinforcement. Two of three steps add two thirds of 60 percent,
        // 400 * 1.4 = 560.
        Assert.Equal((400, 560), (scheme.GetMaxHealth(0), scheme.GetMaxHealth(2)));
        // Power grows by up to 30 percent, so two of three steps give 1.2. The factor 1.05 comes
        // on top of that and of the scheme's own 3.
        Assert.Equal(1.05f * 10 * 3 * 1.2f, scheme.GetAttackPower(2), 0.001f);
        Assert.Equal((2.4f, 1.3f), (scheme.GetAttackSpeed(2), scheme.GetScaleMult(2)));
    }

    [Theory]
    [InlineData(0, 200, 10, 2)]
    [InlineData(51, 260, 11.5f, 2.3f)]
    [InlineData(200, 320, 13, 2.6f)]
    public void Allies_and_family_grow_with_the_player(int level, float health, float power, float speed)
    {
        var ally = managers.AddChild("Ally").Add(new AllyScheme { archetypeId = "Wolf" });
        var child = managers.AddChild("Child").Add(new FamilyMemberScheme_Legacy { archetypeId = "Wolf", id = FamilyMemberScheme_Legacy.Id.ChildEndStage, mightFactor = 0.5f });
        managers.SetActive(true);
        player.level = level;
        tuning.playerFlockAttackPowerMult = 2;
        Assert.Equal((health, power * 2, speed), (ally.MaxHealth, ally.AttackPower, ally.AttackSpeed));
        // Might is reckoned without the flock's doubled power. At level 0 it is 0.05 * 200 + 10 *
        // 2 = 30, and 15 for the child with its factor of 0.5.
        float might = (0.05f * health) + (power * speed);
        Assert.Equal((might, might / 2), (ally.Might, child.Might));

        var family = FamilyManager_Legacy.Required;
        (family.familyHealthBonusPerc.StartValue, family.adultChildrenAttackPowerBonusPerc.StartValue) = (10, 50);
        Assert.Equal(health * 1.1f, child.MaxHealth, 0.01f);
        // The flock's factor 2 times the 50 percent bonus for grown children, 2 * 1.5 = 3. As a
        // spouse the same scheme falls back to 2.
        Assert.Equal(power * 3, child.AttackPower, 0.01f);
        child.id = FamilyMemberScheme_Legacy.Id.Spouse;
        Assert.Equal(power * 2, child.AttackPower, 0.01f);
    }

    [Fact]
    public void Enemies_are_found_by_all_that_they_are()
    {
        var (grey, white) = (AddEnemy("Grey", "Wolf", EnemyRank.Simple), AddEnemy("White", "Wolf", EnemyRank.Boss));
        // Its archetype does not exist, so it must be left out of the lists below.
        AddEnemy("Ghost", "Nobody", EnemyRank.Simple);
        enemies.Get<EnemyManager_Legacy>().archetypesExtraGems.Add(new("Bear"));
        managers.SetActive(true);
        Frames(1);
        var manager = EnemyManager_Legacy.Required;
        var (wolf, bear) = (tuning.IdToArchetype["Wolf"], tuning.IdToArchetype["Bear"]);
        Assert.Equal([grey, white], manager.Schemes);
        Assert.Equal([grey, white], manager.ArchetypeToSchemes[wolf]);
        // An archetype without enemies still has an entry, an empty one, so looking it up does not
        // fail.
        Assert.Empty(manager.ArchetypeToSchemes[bear]);
        Assert.Equal([grey], manager.RankToSchemes[EnemyRank.Simple]);
        // Wolves come as Simple and as Boss here, and Boss is the rank that stands for the
        // archetype.
        Assert.Equal(EnemyRank.Boss, manager.ArchetypeToRank[wolf]);
        // Bear was the one entry given; the missing Wolf is added, and the list follows the order
        // of the archetypes.
        Assert.Equal(["Wolf", "Bear"], manager.archetypesExtraGems.ConvertAll(static gems => gems.archetypeId));
    }

    [Theory]
    [InlineData(0.5f, 1)]
    [InlineData(7, 7)]
    [InlineData(10, 8)]
    public void Fighters_are_matched_no_further_than_they_hear(float radius, float used)
    {
        managers.SetActive(true);
        tuning.HearingMaximum = new(8, 8);
        tuning.TargetDistributionRadius = radius;
        Assert.Equal(used, tuning.TargetDistributionRadius);
    }

    [Fact]
    public void The_flock_is_as_healthy_as_those_who_can_be_hurt()
    {
        managers.SetActive(true);
        // Without a player the flock counts as fully healthy at 100 rather than as empty.
        Assert.Equal((100, 100, 100), Flock());

        var wolf = new SceneObject("Wolf");
        var feeder = wolf.Add<PlayerFlockFeeder_Legacy>();
        PlayerSpawner_Legacy.Player = wolf.Add<Player_Legacy>();
        var family = new SceneObject("Family").Add<FamilySpawner_Legacy>();
        AddMember(FamilyMemberScheme_Legacy.Id.Spouse, canBeTarget: true);
        feeder.Eaters.Add(AddMember(FamilyMemberScheme_Legacy.Id.ChildStartStage, canBeTarget: false));
        feeder.Eaters.Add(new Eater(30));
        var squad = new Squad_Legacy { AliveMembers = { AddCompanion(), AddCompanion() } };
        new SceneObject("Allies").Add<AllySpawner>().CompanionSquadTimers[squad] = new Timer();
        // Those who count have half their health, so 100 stands against 200. Queued food lifts the
        // potential health to 160. The child cannot be a target and adds nothing to the maximum.
        Assert.Equal((100, 200, 160), Flock());

        (float, float, float) Flock() => (tuning.PlayerFlockCurHealth, tuning.PlayerFlockMaxHealth, tuning.PlayerFlockPotentialHealth);

        FamilyMember AddMember(FamilyMemberScheme_Legacy.Id id, bool canBeTarget)
        {
            FamilyManager_Legacy.Required.IdToScheme[id] =
                new FamilyMemberScheme_Legacy { id = id, canBeTarget = canBeTarget, archetypeId = "Wolf", healthMaxMult = 0.5f };
            var root = new SceneObject($"{id}");
            root.Add(new FamilyMemberDamageTaker { CurHealthPart = 0.5f });
            var member = root.Add<FamilyMember>();
            var data = new FamilyManager_Legacy.FamilyMemberData { schemeId = id };
            // The spawner keeps both directions of the pairing, so both tables are filled alike.
            family.SaveDataToFamilyMember[data] = member;
            family.FamilyMemberToSaveData[member] = data;
            return member;
        }

        static NPC_Legacy AddCompanion()
        {
            var root = new SceneObject("Companion");
            root.Add(new NPCDamageTaker_Legacy { CurHealthPart = 0.5f });
            return root.Add<NPC_Legacy>();
        }
    }

    private sealed record Eater(float QueuedFoodTotalHealth) : IEater
    {
        public Vector3 Position => default;

        public float HealthPart => 1;

        public void Eat(IFood food, Action<bool, IFood>? endCallback) { }

        public void RestoreHealthByFood(float healthDeltaPart) { }

        public IEnumerable<IFood> GetEatQueue() => [];
    }

    private EnemyScheme AddEnemy(string name, string archetypeId, EnemyRank rank) =>
        enemies.AddChild(name).Add(new EnemyScheme { archetypeId = archetypeId, rank = rank });
}
