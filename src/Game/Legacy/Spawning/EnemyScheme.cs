using Shoalkin.Engine.Graphics;
using Shoalkin.Engine.Localisation;

/// <summary>One kind of enemy of the older generation. The object's name is its id.</summary>
public sealed class EnemyScheme : FighterScheme
{
    /// <summary>Power by which size follows strength: whoever is many times as strong is hardly larger.</summary>
    private const float growthScale = 0.2f;

    private const float preyShare = 0.15f;

    /// <summary>By health and bite, of somebody against whom a player who does nothing but bite wins every other fight.</summary>
    private const float evenShare = 2;

    public EnemyRank rank;

    /// <summary>Makes such a creature.</summary>
    public Template? template;

    /// <summary>For a kill.</summary>
    public float experienceMult = 1;

    /// <summary>What such a creature drops besides the common drops.</summary>
    public List<DropResource> extraDropResources = [];

    /// <summary>The player's level from which there are any.</summary>
    public int playerLevelMin = 1;

    /// <summary>By reinforcement; the last one serves all higher ones.</summary>
    public List<Material> reinforceMaterials = [];

    /// <summary>Percent of its size for each step of reinforcement.</summary>
    public float reinforceAddScale = 15;

    /// <summary>From the creature to its panel.</summary>
    public Vector3 infoPanelOffset;

    /// <summary>Seconds between the end of its death and the moment that it counts, for effects that take longer.</summary>
    public float deathTimeOffset;

    /// <summary>The id of the common kind that it is a mighty one of.</summary>
    public string? commonKind;

    private LocalisedLabel? localize;

    public string Id => Name;

    /// <summary>The term of what the player knows it by.</summary>
    public string? NameTerm => (localize ??= Find<LocalisedLabel>())?.Term;

    /// <summary>A boss and its convoy are stronger each time.</summary>
    private float Growth => rank is EnemyRank.Boss or EnemyRank.Convoy ? EnemySpawner_Legacy.Instance?.BossGrowth ?? 1 : 1;

    private float RankAttackPowerMult => rank switch
    {
        EnemyRank.Simple => EnemyManager_Legacy.Required.simpleAttackPowerMult * EnemyManager_Legacy.Required.lessonAttackPowerMult,
        EnemyRank.MiniBoss => EnemyManager_Legacy.Required.minibossAttackPowerMult,
        EnemyRank.Boss => EnemyManager_Legacy.Required.bossAttackPowerMult,
        EnemyRank.Convoy => EnemyManager_Legacy.Required.convoyAttackPowerMult,
        _ => 1,
    };

    /// <param name="wish">The id of a kind or an archetype that somebody wants to see beaten.</param>
    public bool IsWanted(string? wish) => wish is not null && (wish == Id || wish == archetypeId || wish == commonKind);

    public float GetMaxHealth(int reinforce) => Reinforce(Archetype.HealthMax * healthMaxMult * Growth, Tuning.ReinforceHealthMax, reinforce);

    public float GetAttackPower(int reinforce) =>
        Reinforce(RankAttackPowerMult * Archetype.AttackPower * attackPowerMult * Growth, Tuning.ReinforceAttackPower, reinforce);

    public float GetAttackSpeed(int reinforce) => Reinforce(Archetype.AttackSpeed, Tuning.ReinforceAttackSpeed, reinforce);

    public float GetScaleMult(int reinforce) => Reinforce(MathF.Pow(Growth, growthScale), reinforceAddScale, reinforce);

    /// <summary>No match for the player: it is food that runs.</summary>
    public bool IsPrey(int reinforce) => ShareOfPlayer(reinforce) < preyShare;

    /// <summary>It would mostly win against a player who does nothing but bite.</summary>
    public bool IsStrongerThanPlayer(int reinforce) => ShareOfPlayer(reinforce) > evenShare;

    /// <summary>None where the creature's own will do.</summary>
    public Material? GetMaterial(int reinforce) =>
        reinforceMaterials.Count == 0 ? null : reinforceMaterials[Math.Clamp(reinforce, 0, reinforceMaterials.Count - 1)];

    private float ShareOfPlayer(int reinforce) =>
        PlayerManager_Legacy.Required.ShareOf(GetMaxHealth(reinforce), GetAttackPower(reinforce) * GetAttackSpeed(reinforce));

    protected override void OnStart()
    {
        if (!HasArchetype) { Log.Error($"Схема {Id}. Архетип {archetypeId} не найден"); }
    }
}
