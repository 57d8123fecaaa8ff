using System.Linq;
using Shoalkin.Engine.Localisation;

namespace Shoalkin.Content;

/// <summary>Whom the wolf meets in the forest: kinds of enemies and allies, how strong they are, and how many there may be.</summary>
internal static class ForestSquads
{
    /// <summary>Minutes from the first boss to the next. Each level that the player gains shortens them.</summary>
    private const float BossCooldown = 16;

    /// <summary>Kinds, with what they are as fighters. Health and power are shares of those of their archetype.</summary>
    private static readonly (BeastKind Kind, string Archetype, EnemyRank Rank, int Level, float Experience, float Health, float Power)[] enemies =
    [
        (ForestKinds.Hare, "AWeak", EnemyRank.Simple, Level: 1, Experience: 30, Health: 1, Power: 1),
        (ForestKinds.Fox, "AMedium", EnemyRank.Simple, Level: 1, Experience: 120, Health: 0.95f, Power: 0.9f),
        (ForestKinds.Boar, "AMedium", EnemyRank.Simple, Level: 1, Experience: 120, Health: 1.05f, Power: 1.15f),
        (ForestKinds.Goat, "AMedium", EnemyRank.Simple, Level: 1, Experience: 120, Health: 1.05f, Power: 0.85f),
        (ForestKinds.Lynx, "AStrong", EnemyRank.Simple, Level: 1, Experience: 220, Health: 0.85f, Power: 1.2f),
        (ForestKinds.Stray, "AStrong", EnemyRank.Simple, Level: 7, Experience: 220, Health: 0.9f, Power: 0.95f),
        (ForestKinds.Wolverine, "AStrong", EnemyRank.Simple, Level: 8, Experience: 220, Health: 0.9f, Power: 1),
        (ForestKinds.Bison, "AStrong", EnemyRank.Simple, Level: 12, Experience: 220, Health: 1.25f, Power: 1.05f),
        (ForestKinds.Bear, "AMiniBoss", EnemyRank.MiniBoss, Level: 4, Experience: 500, Health: 1, Power: 1),
        (ForestKinds.Tusker, "AMiniBoss", EnemyRank.MiniBoss, Level: 4, Experience: 500, Health: 1, Power: 1),
        (ForestKinds.Stag, "ABoss", EnemyRank.Boss, Level: 1, Experience: 1500, Health: 1, Power: 1),
        (ForestKinds.Deer, "AConvoy", EnemyRank.Convoy, Level: 1, Experience: 120, Health: 1, Power: 1),
    ];

    public static IEnumerable<BeastKind> Kinds => enemies.Select(static enemy => enemy.Kind);

    public static void Tune(SceneObject managers)
    {
        var creatures = managers.FindInChildren<NPCManager_Legacy>()!;
        AddArchetype("AWeak", health: 24, power: 4, speed: 0.6f);
        AddArchetype("AMedium", health: 120, power: 32.5f, speed: 0.5f);
        AddArchetype("AStrong", health: 170, power: 32.5f, speed: 0.5f);
        // Champions, whose panel shows a skull, strike seldom and hard.
        AddArchetype("AMiniBoss", health: 450, power: 53, speed: 0.25f);
        AddArchetype("ABoss", health: 1200, power: 54, speed: 0.27f);
        AddArchetype("AConvoy", health: 140, power: 16, speed: 0.45f);
        AddArchetype("AAlly", health: 110, power: 8, speed: 0.6f);
        (creatures.Hearing, creatures.HearingMaximum) = (new(11, 16), new(20, 26));
        (creatures.VisionAngle, creatures.VisionDistance) = (new(90, 110), new(16, 22));
        (creatures.ReinforceHealthMax, creatures.ReinforceAttackPower, creatures.ReinforceAttackSpeed) = (80, 42, 5);
        creatures.ReinforceMax = 6;
        creatures.AttackRange = 1.2f;
        // An enemy that the wolf leaves for a moment is still wounded when it comes back.
        creatures.HealthRegen = 0.2f;
        creatures.PlayerHealthPercToDistract = 60;
        // Over the trunk of a fallen tree.
        creatures.jumpExtraHeight = 0.95f;
        // An ally that finds nobody to fight leaves: the wolf comes from one side, and its enemies may stand on the other.
        creatures.TargetDistributionRadius = 16;

        var manager = managers.FindInChildren<EnemyManager_Legacy>()!;
        // Darker, the fur of a stray wolf is a black lump.
        manager.deathEmissionColor = new(0.94f, 0.93f, 0.92f);
        // Seconds in which a fleeing wolf gets out of their sight.
        manager.combatExitTime = 3;
        // All spells together would beat bears and the stag without any skill.
        (manager.mightyReceivedMagicMult, manager.mightyArmorMult) = (0.9f, 0.5f);
        // Online settings that say nothing about it leave it as it is.
        manager.bossCooldownFromRemote = BossCooldown;
        // Four or five blows are as many as a wolf can stand.
        manager.simpleAttackPowerMult = 1;
        // Nobody falls by three mistakes. Champions strike harder, as their skull says.
        (manager.largestWound, manager.leastWoundByMiniboss) = (28, 30);
        foreach (var (kind, archetype, rank, level, experience, health, power) in enemies)
        {
            var scheme = manager.SceneObject.AddChild(kind.Id);
            scheme.Add(new LocalisedLabel { Term = $"Enemies/{kind.Id}" });
            scheme.Add(new EnemyScheme
            {
                archetypeId = archetype,
                healthMaxMult = health,
                attackPowerMult = power,
                rank = rank,
                template = ForestCreatures.Make(kind.Id, kind.Build),
                playerLevelMin = level,
                // Worth a fight, also to those who have their level.
                extraDropResources = rank == EnemyRank.MiniBoss ? [new DropResource(ResourceType.Coin, 12, 100), new DropResource(ResourceType.Key, 1, 100)] : [],
                commonKind = kind == ForestKinds.Tusker ? ForestKinds.Boar.Id : null,
                // In six steps a fox becomes a match for a great wolf, but no giant. Bosses grow in their own way.
                reinforceAddScale = rank == EnemyRank.Boss ? 0 : 8,
                infoPanelOffset = new Vector3(0, kind.Height + 0.5f, 0),
            });
            if (!manager.ArchetypeExperiences.Exists(entry => entry.archetypeId == archetype)) { manager.ArchetypeExperiences.Add(new(archetype, experience)); }
        }

        void AddArchetype(string id, float health, float power, float speed) =>
            creatures.SceneObject.AddChild(id).Add(new FighterArchetype
            {
                HealthMax = health,
                AttackPower = power,
                AttackSpeed = speed,
                // A blow hurts as much as it looks: by chance a goat struck as hard as the stag.
                CritChance = id == "AAlly" ? 3 : 0,
            });
    }

    public static void AddSpawners()
    {
        var enemies = new SceneObject("Enemies");
        enemies.Add(new EnemySpawner_Legacy
        {
            // A few equals and champions to look out for, and many short hunts between them.
            outgrownShare = new(82, 62),
            squadCountMin = new(11, 13),
            squadCountMax = new(14, 16),
            // One of each kind, each with a part of the forest to itself.
            minibossCountMax = new(2, 3),
            minibossNeighborRadius = 90,
            minibossExtraEndGame = 2,
            neighborRadius = 45,
            // From farther away hardly anybody could come: the forest ends there.
            arrivalRange = 1.1f,
            squadSizeInfos = [new(new(40, 20)), new(new(40, 40), playerMinLevel: 3), new(new(20, 30), playerMinLevel: 3), new(new(5, 15), playerMinLevel: 10)],
            archetypePriorities = [new("AWeak", new(45, 5)), new("AMedium", new(40, 40)), new("AStrong", new(3, 110))],
            minibossMightRange = new(new Vector2(-45, -5), new Vector2(50, 80)),
            reinforceInfos = [new(4), new(7), new(11), new(12), new(14), new(16)],
            minibossReinforceInfos = [new(5), new(8), new(13), new(16), new(20), new(25)],
            bossMinUnlockLevel = 9,
            bossCooldown = BossCooldown,
            // Less would leave no might for a guard beside the stag.
            bossSquadMinMight = 87,
            bossSquadMaxMight = 129,
            bossSquadLastAddMight = 0,
            convoySizeInfos = [1, 4, 8, 12],
            bossGrowth = 5.2f,
            deadBodyTemplate = ForestCreatures.Remains,
            bossDeadBodyTemplate = ForestCreatures.MakeBossRemains(ForestKinds.Stag.Build),
        });
        enemies.Add(new ForestRivalry { Might = (new Vector2(30, 55), new Vector2(-12, 15)), FairToll = 3, AfterVictory = 0.2f, AfterDefeat = 0.82f, Beginning = 1, EagernessPerLevel = 1, Limits = new(0.6f, 3) });
        enemies.Add<Succession>();
        enemies.Add<Stumble>();
        enemies.Add<Wariness>();
        new SceneObject("Prey ring").Add<PreyRing>();
        new SceneObject("Blow rings").Add<BlowRings>();
        new SceneObject("Foe in sight").Add(new FoeInSight { FindFoe = WolfFoes.FindOpponent });
        // Whoever bites has to look out: its enemy turns to it. Of a mighty one's blows the pack takes its share, the more so when the wolf is wounded.
        new SceneObject("Targets").Add(new TargetDistributor_Legacy { distractAggro = 7, playerToSimpleAggroMult = 3, bossStartAggro = 1, playerToBossAggroMult = 0.5f, playerToMiniBossAggroMult = 0.5f });
    }
}
