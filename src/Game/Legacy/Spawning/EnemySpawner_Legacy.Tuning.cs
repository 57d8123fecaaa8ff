/// <content>Its numbers. The forest sets its own where its squads are made.</content>
public sealed partial class EnemySpawner_Legacy
{
    /// <summary>Seconds between squads, once there are enough.</summary>
    public float spawnCooldown = 15;

    /// <summary>How likely a squad has members of one kind, in percent.</summary>
    public float sameSchemeChance = 50;

    /// <summary>How likely a squad that was made stronger is not made weaker again, in percent.</summary>
    public FloatPBI oneSideStrengthening = new(0, 100);

    /// <summary>Members may be replaced by stronger ones.</summary>
    public bool archetypeStrengthening = true;

    // Squads keep apart by this much, in metres.
    public float neighborRadius = 90;
    public float minibossNeighborRadius = 250;

    /// <summary>Where new squads come from, as so many times the distance from which creatures are seen.</summary>
    public float arrivalRange = 1.5f;

    /// <summary>How strong squads are, compared with the player and its family.</summary>
    public MightRange mightRange = new();

    /// <summary>Percentage of simple squads that the player has outgrown: they leave it alone, and are beaten quickly.</summary>
    public FloatPBI outgrownShare = new(0, 0);

    // How many there are at most, and how many squads there should be at least.
    public IntPBI eNPCCountMax = new(300, 400);
    public IntPBI squadCountMax = new(100, 100);
    public IntPBI squadCountMin = new(50, 60);

    /// <summary>How likely a squad gets another member in place of stronger ones, in percent.</summary>
    public float mightBySquadSizePriority = 70;

    /// <summary>Squads stay so small that there can be as many as there may be.</summary>
    public bool maximizeSquadCount = true;

    public int addSquadSize;

    // By how much, in percent, there may be too many of an archetype or a size.
    public float archetypePriorityOverweightMax = 30;
    public float squadSizePriorityOverweightMax = 30;

    /// <summary>From when on squads are reinforced, step by step.</summary>
    public List<ReinforceInfo> reinforceInfos = [];

    /// <summary>From one member on.</summary>
    public List<SquadSizeInfo> squadSizeInfos = [];

    public List<ArchetypePriority> archetypePriorities = [];

    /// <summary>Seconds for which a habitat stays empty.</summary>
    public float habitatCooldown = 30;

    public MightRange minibossMightRange = new();

    /// <summary>Seconds, by the clock on the wall, until a dead miniboss is replaced.</summary>
    public float minibossCooldown = 40;

    public IntPBI minibossCountMax = new(5, 15);

    /// <summary>How many more there are once all bosses are beaten.</summary>
    public int minibossExtraEndGame = 10;

    /// <summary>Percent.</summary>
    public FloatPBI minibossReinforceDecreaseChance = new(70, 30);

    public List<ReinforceInfo> minibossReinforceInfos = [];

    // How strong the first boss is with its convoy, the last one, and what the last one gets on top.
    public float bossSquadMinMight = 50;
    public float bossSquadMaxMight = 130;
    public float bossSquadLastAddMight = 20;
    public float bossMightRangeWidth = 10;

    /// <summary>How many times the health and the power of the first boss the last one has. It is the same with their convoys.</summary>
    public float bossGrowth = 1;

    public float bossMightBySquadSizePriority = 70;
    public bool bossSquadCanBeWeakened = true;

    /// <summary>A boss is always as strong as it can be.</summary>
    public bool bossForceReinforce;

    /// <summary>The player's level from which the first of them can be fought. The last one takes the highest level.</summary>
    public int bossMinUnlockLevel = 10;

    /// <summary>How much more often the convoy may be reinforced than its boss.</summary>
    public int convoyReinforceDiff;

    /// <summary>Minutes between two bosses.</summary>
    public float bossCooldown = 300;

    /// <summary>Seconds.</summary>
    public float convoyRespawnCooldown = 60;

    /// <summary>How many bosses there are, one after another.</summary>
    public int bossCount = 15;

    public List<BossReinforceInfo> bossReinforceInfos = [];

    /// <summary>The boss from which on the convoy has one member, two, and so on.</summary>
    public List<int> convoySizeInfos = [];

    // How likely any free habitat will do, within 0..1: at first, and later.
    public float startRandomPointChance;
    public float randomPointChance = 0.3f;

    public Template? deadBodyTemplate;
    public Template? bossDeadBodyTemplate;

    /// <summary>From when on there are squads of a size, and how many of them.</summary>
    /// <param name="priority">Compared with the other sizes.</param>
    /// <param name="mightMult">How much more such a squad is worth than its members.</param>
    /// <param name="playerMinLevel">The player's level.</param>
    /// <param name="minAdultChildCount">The player's children.</param>
    public sealed record SquadSizeInfo(FloatPBI priority, float mightMult = 0, int playerMinLevel = 0, int minAdultChildCount = 0);

    public sealed record ReinforceInfo(int minPlayerLevel = 10, int minAdultChildCount = 1);

    public sealed record BossReinforceInfo(int minBossNumber = 0, int minAdultChildCount = 1);

    public sealed record ArchetypePriority(string archetypeId, FloatPBI priority)
    {
    }

    /// <summary>Two percentages that grow with the player.</summary>
    public sealed class MightRange(Vector2 min, Vector2 max)
    {
        public MightRange() : this(new Vector2(-70, -40), new Vector2(-20, 30)) { }

        /// <param name="might">What the percentages are of: they are added to it.</param>
        public (float Low, float High) GetValue(float might)
        {
            var player = PlayerManager_Legacy.Required;
            float part = player.endLevel == 1 ? 0 : Math.Clamp((player.level - 1f) / (player.endLevel - 1), 0, 1);
            var value = Vector2.Lerp(min, max, part);
            return (might * (1 + (value.X / 100)), might * (1 + (value.Y / 100)));
        }
    }
}
