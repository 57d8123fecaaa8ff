using System.Linq;
using Shoalkin.Engine.Interface;

namespace Shoalkin.Content;

/// <summary>What the player learns at new levels. Each row says what every level of a talent brings.</summary>
internal static class Talents
{
    /// <summary>Seconds of play after a new level. Most fights end in that time, and a finished quest is celebrated to its end.</summary>
    public const float LevelWindowDelay = 5;

    /// <summary>By which each level of any talent makes the player mightier, and with it the squads that come.</summary>
    private const float Might = 3.4f;

    // What comes with each level of any talent. The title of the choice tells it, and the talents' texts only what they add to that.
    private const float HealthGrowth = 16;
    private const float BiteGrowth = 4;

    private static readonly TalentBase.Modifier[] growth = [Growth("combatConfig/maxHealth", HealthGrowth), Growth("combatConfig/attackPower", BiteGrowth)];

    private static readonly Row[] rows =
    [
        new(1, Quality.Simple, "ThickHide", Icons.Heart, Share("combatConfig/maxHealth", 10)) { IsQuiet = true },
        new(1, Quality.Simple, "SharpTeeth", Icons.Teeth, Share("combatConfig/attackPower", 12)) { IsQuiet = true },
        new(1, Quality.Simple, "StrongFins", Icons.Fin, Percent("movementConfig/speedMedium", 8)) { Make = static () => new DartTalent() },
        // Of its speeds only whole metres per second count.
        new(8, Quality.Simple, "DeepDiver", Icons.Anchor, Units("movementConfig/maxAscendSpeed", 1), Units("movementConfig/maxDescendSpeed", 1), Units("combatConfig/stealthDamageMod", 20)) { Make = static () => new StealthStunTalent() },
        new(11, Quality.Simple, "SlowDigestion", Icons.Meat, Percent("satietyConfig/satietyTime", 15), Share("combatConfig/maxHealth", 6)) { Make = static () => new HitsForStunTalent { hitsForStun = 10 } },
        new(14, Quality.Simple, "QuickBite", Icons.Zooplankton, Percent("satietyConfig/eatTime", -8), Percent("combatConfig/attackSpeed", 8)) { Make = static () => new CritByFirstHitTalent() },
        new(5, Quality.Simple, "CoinSense", Icons.Coin, Units("resourcePickExtraDistance", 2)) { IsQuiet = true },
        new(1, Quality.Simple, "Mending", Icons.Leaf, Percent("combatConfig/healthRegen", 40)) { IsQuiet = true },

        new(6, Quality.Rare, "KeenEye", Icons.Eyeball, Units("combatConfig/critChance", 8)) { Make = static () => new WeakSpotTalent() },
        new(7, Quality.Rare, "TailSlap", Icons.Tail, Units("combatConfig/stunChance", 8)) { Make = static () => new StunByDodgeTalent() },
        new(5, Quality.Rare, "HardScales", Icons.Shell, Units("combatConfig/armor", 8)) { IsQuiet = true },
        new(25, Quality.Rare, "Shade", Icons.Shadow, Percent("combatConfig/detectability", -12)),
        new(10, Quality.Rare, "Fortune", Icons.Gift, Units("luck", 30)) { IsQuiet = true },
        new(16, Quality.Rare, "PackCare", Icons.Egg, Percent("npcCombatConfig/playerFlockHealthRegen", 80)) { IsQuiet = true },

        new(4, Quality.Hero, "BloodScent", Icons.Blood, Units("combatConfig/vampirism", 2)) { Make = static () => new HealByVictoryTalent() },
        new(13, Quality.Hero, "Crusher", Icons.Skull, Units("combatConfig/critDamage", 50)) { Make = static () => new LowHpCritTalent { hpThrehsold = 30 } },
        new(4, Quality.Hero, "Ambush", Icons.Lurker, Units("combatConfig/stealthDamageMod", 75)),
        new(18, Quality.Hero, "Undying", Icons.Starfish, Units("combatConfig/combatHealthRegen", 0.8f)),
    ];

    public static void AddTo(TalentManager manager)
    {
        manager.talentBookVfxTemplates = [.. Effects.TalentsLearned];
        manager.levelWindowDelay = LevelWindowDelay;
        // The first choices are between two ways to live, and everybody understands them. Later ones bring what is new, so that it
        // comes for two hours.
        manager.overrideTalents =
        [
            new(level: 2, "ThickHide", "SharpTeeth"),
            new(level: 3, "Mending", "StrongFins"),
            new(level: 4, "BloodScent", "Ambush"),
            new(level: 5, "StrongFins", "HardScales"),
            new(level: 6, "ThickHide", "KeenEye"),
            new(level: 7, "TailSlap", "HardScales"),
            new(level: 8, "DeepDiver", "StrongFins"),
            new(level: 10, "Fortune", "KeenEye"),
            new(level: 11, "SlowDigestion", "StrongFins"),
            new(level: 13, "Crusher", "BloodScent"),
            new(level: 14, "QuickBite", "SharpTeeth"),
            new(level: 16, "PackCare", "KeenEye"),
            new(level: 18, "Undying", "Ambush"),
            new(level: 20, "Fortune", "TailSlap"),
            new(level: 25, "Shade", "PackCare"),
        ];
        foreach (var quality in Enum.GetValues<Quality>())
        {
            var shelf = manager.SceneObject.AddChild(quality.ToString());
            var (levels, extraLevels) = TermsOf(quality);
            foreach (var row in rows)
            {
                if (row.Quality != quality) { continue; }
                var talent = shelf.AddChild(row.Name).Add(row.Make());
                talent.icon = row.Icon;
                talent.modifiers = [.. Grow(row.Modifiers)];
                talent.playerMinLevel = row.Level;
                (talent.priorityCount, talent.extraCount) = (levels, extraLevels);
                talent.mightPerLevel = Might;
                talent.isQuiet = row.IsQuiet;
            }
        }
    }

    /// <summary>What the player has, and what it will have at least with the talent that it is about to choose.</summary>
    public static (float OldBite, float Bite, float OldHealth, float Health) MeasureGrowth()
    {
        var (bite, health) = (PlayerManager.Required.combatConfig.attackPower, PlayerManager.Required.combatConfig.maxHealth);
        return (bite, bite.With(BiteGrowth), health, health.With(HealthGrowth));
    }

    public static TalentBase.Modifier Percent(string name, float value) => new(name, value, ModChar.ValueType.PercFromSource);

    public static TalentBase.Modifier Units(string name, float value) => new(name, value);

    /// <summary>Percent of what the player has by then: a fixed number would be worth less with each level.</summary>
    private static TalentBase.Modifier Share(string name, float value) => new(name, value, ModChar.ValueType.PercFromSource, ModChar.ModLevel.Cur);

    private static TalentBase.Modifier Growth(string name, float value) => new(name, value, untold: value);

    /// <summary>Whatever one learns, one is bigger and stronger than before.</summary>
    private static IEnumerable<TalentBase.Modifier> Grow(TalentBase.Modifier[] modifiers) =>
        modifiers.Concat(growth).GroupBy(static one => (one.name, one.level)).Select(static same => same.First() with { value = same.Sum(static one => one.value), untold = same.Sum(static one => one.untold) });

    private static (int Levels, int ExtraLevels) TermsOf(Quality quality) => quality switch
    {
        Quality.Simple => (5, 5),
        Quality.Rare => (3, 3),
        _ => (2, 1),
    };

    /// <param name="Level">Of the player, from which on it is offered.</param>
    /// <param name="Quality">How often it is offered, and how far it can be learned.</param>
    /// <param name="Name">The key of its texts.</param>
    /// <param name="Icon">Its picture.</param>
    /// <param name="Modifiers">What each level of it brings.</param>
    private sealed record Row(int Level, Quality Quality, string Name, Sprite Icon, params Talent.Modifier[] Modifiers)
    {
        /// <summary>Of a talent that does more than to change numbers.</summary>
        public Func<Talent> Make { get; init; } = static () => new Talent();

        /// <inheritdoc cref="TalentBase.isQuiet"/>
        public bool IsQuiet { get; init; }
    }
}
