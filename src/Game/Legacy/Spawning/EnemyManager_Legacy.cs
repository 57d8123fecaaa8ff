/// <summary>Tuning of the older generation's enemies, and how far the player has got with their bosses.</summary>
public sealed class EnemyManager_Legacy : ManagerSingleton<EnemyManager_Legacy>
{
    /// <summary>The dead sink into the ground at once.</summary>
    public bool buryBodyStartInstantly;

    /// <summary>Seconds.</summary>
    public float buryTime = 2;

    /// <summary>Seconds for which a squad still looks for a player that it has lost.</summary>
    public float combatExitTime = 2;

    /// <summary>The faster the player, the shorter.</summary>
    public bool combatExitTimeMultiplyBySpeed = true;

    public float combatExitTimeMinMult = 0.5f;

    /// <summary>Percentage of its hearing that a squad has meanwhile.</summary>
    public float combatExitTempHearingRadius = 70;

    /// <summary>Percentage of its hearing at which a squad becomes wary.</summary>
    public float vigilanceRadius = 50;

    /// <summary>Seconds.</summary>
    public float vigilanceDuration = 6;

    public Color deathEmissionColor = new(0.5f, 0.5f, 0.5f);

    // The part of a stun that strikes them.
    public float minibossReceivedStunMult = 0.5f;
    public float bossReceivedStunMult;

    /// <summary>The part of a spell's harm that strikes both.</summary>
    public float mightyReceivedMagicMult = 1;

    /// <summary>The part of the player's armour that holds against both.</summary>
    public float mightyArmorMult = 1;

    /// <summary>For those who still learn to fight, plain enemies strike with a part of their force.</summary>
    public float lessonAttackPowerMult = 1;

    /// <summary>Percent of the player's health that a plain enemy takes with one blow at most.</summary>
    public float largestWound = 100;

    /// <summary>Percent of the player's health that a miniboss takes with one blow at least, unless the player fares badly.</summary>
    public float leastWoundByMiniboss;

    public float simpleAttackPowerMult = 1.1f;
    public float minibossAttackPowerMult = 1.1f;
    public float bossAttackPowerMult = 1.1f;
    public float convoyAttackPowerMult = 1.05f;

    /// <summary>Percent of the maximum per second, out of combat.</summary>
    public float bossHealthRegen = 2.5f;

    /// <summary>Those who go with a boss leave when it does.</summary>
    public bool convoyEscape;

    // What a boss leaves behind, and how far it flies.
    public (int min, int max) bossGemsRange = (30, 90);
    public (int min, int max) bossKeysRange = (1, 2);
    public (int min, int max) bossScrollsRange = (3, 9);
    public float dropMinRadius = 4;
    public float dropMaxRadius = 15;
    public float dropMaxHeight = 6;

    /// <summary>So many minibosses may be in the world.</summary>
    [Save] public int curMinibossLimit;

    [Save] public bool areMinibossesInitialized;

    /// <summary>Of their usual strength, what enemies have by how the player has fared.</summary>
    [Save] public float rivalry = 1;

    /// <summary>Every so many kills leave gems behind; 0 if none does.</summary>
    public ModChar killsForExtraGem = new(0);

    public ModChar extraGemCount = new(0);

    /// <summary>In the order of the archetypes.</summary>
    public List<ArchetypeExtraGems> archetypesExtraGems = [];

    // By the clock on the player's wall, which goes on while the game is closed.
    [Save] public DateTime minibossSpawnCooldownStartTime;
    [Save] public DateTime bossRespawnTime;

    /// <summary>One more than there are bosses when all of them are beaten.</summary>
    [Save] public int curBossNumber = 1;

    [Save] public bool bossDeathRegistered;
    [Save] public bool bossInjureRegistered = true;

    public bool bossCooldownLoaded;

    /// <summary>Minutes.</summary>
    public float bossCooldownFromRemote = 300;

    public List<ArchetypeExperience> ArchetypeExperiences { get; init; } = [];

    /// <summary>Percent for each step of reinforcement.</summary>
    public float ReinforceAddExp { get; set; } = 20;

    public List<DropResource> DropResources { get; init; } = [];

    /// <summary>Those whose archetype is known.</summary>
    public List<EnemyScheme> Schemes { get; } = [];

    public Dictionary<string, EnemyScheme> IdToScheme { get; } = [];

    public Dictionary<FighterArchetype, HashSet<EnemyScheme>> ArchetypeToSchemes { get; } = [];

    public Dictionary<FighterArchetype, EnemyRank> ArchetypeToRank { get; } = [];

    public Dictionary<EnemyRank, HashSet<EnemyScheme>> RankToSchemes { get; } = [];

    public List<FighterArchetype> Archetypes => NPCManager_Legacy.Required.Archetypes;

    protected override void OnManagerInitialize()
    {
        foreach (var rank in Enum.GetValues<EnemyRank>()) { RankToSchemes[rank] = []; }
        foreach (var archetype in Archetypes) { ArchetypeToSchemes[archetype] = []; }
        archetypesExtraGems = Archetypes.ConvertAll(static archetype => new ArchetypeExtraGems(archetype.Id));
        // Whoever has no archetype says so itself.
        foreach (var scheme in SceneObject.FindAllInChildren<EnemyScheme>().FindAll(static scheme => scheme.HasArchetype))
        {
            Schemes.Add(scheme);
            IdToScheme[scheme.Id] = scheme;
            ArchetypeToSchemes[scheme.Archetype].Add(scheme);
            ArchetypeToRank[scheme.Archetype] = scheme.rank;
            RankToSchemes[scheme.rank].Add(scheme);
        }
    }

    protected override void OnManagerDestroy() { }

    /// <summary>What killing such a creature teaches.</summary>
    public sealed record ArchetypeExperience(string archetypeId, float experience)
    {
        public FighterArchetype Archetype => NPCManager_Legacy.Required.IdToArchetype[archetypeId];
    }

    /// <summary>What such creatures leave behind while the right companion is there.</summary>
    public sealed record ArchetypeExtraGems(string archetypeId)
    {
        public ModChar extraGems = new(0);
    }
}
