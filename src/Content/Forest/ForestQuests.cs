/*
 * Lists the forest's quests and puts them where the quest managers look for them. Each entry of
 * the table joins a text key and pictures to a function that makes a new quest whenever it is
 * called, so quests share no state through the table. Trail, Skill and Hunt write such entries for
 * quests that differ only in numbers, places and enemies. Tune joins the older manager to the
 * newer one and then fills in the table, while the spawner is made separately by AddSpawner.
 */
using System.Linq;
using Shoalkin.Engine.Interface;

namespace Shoalkin.Content;

/// <summary>What the wolf is asked to do between fights, and what it brings.</summary>
public static class ForestQuests
{
    /// <summary>Of the player, at which quests ask for the most.</summary>
    private const int FullLevel = 25;

    /// <summary>
    /// Has to stand above the table, whose initialiser passes it to Skill and Hunt: further down it
    /// would still be null, and Hunt would fail on it while the class is being set up. Several
    /// quests share this one array, so nobody may change it.
    /// </summary>
    private static readonly BeastKind[] mighty = [ForestKinds.Bear, ForestKinds.Tusker];

    /// <summary>
    /// The level ranges decide what a group can offer. Below level 2 there are no Journeys, and
    /// below 3 no Skills, so beginners get gems, heaps, drinking, lessons, the favourite guest and
    /// ForestHunt. Past level 16 only BisonHunt and Lords are left of the Hunts; int.MaxValue means
    /// no upper end. Trails pay by level: Stones at level 2 has a Treasure of 8 + 2 * 2 = 12 and 22
    /// + 5 * 2 = 32 experience, Darkness at level 16 has 40 and 102. A skill without enemies gets
    /// an empty list of ids, which counts everybody.
    /// </summary>
    private static readonly QuestTable table = new(
        new("Finds", Weight: 40,
        [
            new("ForestGems", ForestIcons.Coin, [ForestIcons.Coin], static () => new FindCoinsQuest_Legacy { minLevel = 0, maxLevel = 4, targetValue = new(3, 9), experience = 20, coins = 3 }),
            new("ForestKey", ForestIcons.Key, [ForestIcons.Key, ForestIcons.Chest], static () => new FindResourceQuest_Legacy { resourceType = ResourceType.Key, minLevel = 3, iterative = false, experience = 90, coins = 10 }),
            new("ForestScrolls", ForestIcons.Scroll, [ForestIcons.Scroll], static () => new FindResourceQuest_Legacy { resourceType = ResourceType.Scroll, minLevel = 4, targetValue = new(1, 4), experience = 120, coins = 12 }),
            new("Earthworks", ForestIcons.Paw, [ForestIcons.Paw, ForestIcons.Chest], static () => new UnearthQuest_Legacy { minLevel = 0, targetValue = new(1, 5), experience = 60, coins = 12 }),
            // Whoever turns thirsty during the quest has not done it.
            new("Thirst", ForestIcons.Water, [ForestIcons.Water], static () => new DrinkQuest_Legacy { minLevel = 0, maxLevel = 6, iterative = false, experience = 40, coins = 6 }),
        ]),
        // Each trail of coins leads to another sight of the forest. Every few levels there is a new one.
        new("Journeys", Weight: 50,
        [
            Trail("Stones", level: 2, ForestMap.StoneRing, MapTrees.StoneRing),
            Trail("Birches", level: 2, ForestMap.Birches, MapTrees.Birch),
            Trail("Falls", level: 3, ForestMap.Falls, ForestIcons.Water),
            Trail("Flowers", level: 5, ForestMap.Meadow, ForestIcons.Flower),
            Trail("Burrow", level: 6, Burrows.Plans[1].Place, MapTrees.Burrow),
            Trail("Lookout", level: 8, ForestMap.Lookout, MapTrees.Pine),
            Trail("Reeds", level: 10, ForestMap.Swamp, MapTrees.Reeds),
            Trail("Giants", level: 13, ForestMap.EastOaks, Icons.Leaf),
            Trail("Darkness", level: 16, ForestMap.DarkSpruces, ForestIcons.Moon),
        ]),
        new("Neighbours", Weight: 40,
        [
            new("Present", Icons.Gift, [ForestIcons.Berries, Icons.Gift], static () => new GiftQuest_Legacy { minLevel = 2, iterative = false, experience = 100, coins = 15 }),
            new("FavouriteGuest", Icons.Gift, [Icons.Gift, Icons.Heart], static () => new GiftSpecificQuest_Legacy { minLevel = 0, iterative = false, experience = 160, coins = 25 }),
            new("Rescue", Icons.Heart, [Icons.Heart, Icons.Teeth], static () => new DefendQuest_Legacy { minLevel = 2, iterative = false, experience = 120, coins = 20 }),
            new("Lessons", ForestIcons.Cub, [ForestIcons.Cub, ForestIcons.Mushroom], static () => new TeachQuest_Legacy { minLevel = 0, targetValue = new(1, 4), experience = 70, coins = 10 }),
        ]),
        // Each teaches a way to win, and pays for doing it.
        new("Skills", Weight: 60, Turns: 2, Quests:
        [
            Skill("Ground", SkillQuest.Deed.Dodge, from: 3, to: 9, ForestIcons.Strike, new(2, 6), experience: 40, coins: 7),
            Skill("Paws", SkillQuest.Deed.Ambush, from: 4, to: 13, ForestIcons.Paw, new(1, 4), experience: 90, coins: 15),
            Skill("Stumble", SkillQuest.Deed.Riposte, from: 5, to: 14, Icons.Teeth, new(2, 6), experience: 60, coins: 10),
            Skill("Aside", SkillQuest.Deed.Dodge, from: 8, to: 19, Portrait.Of(ForestKinds.Boar), new(2, 6), experience: 110, coins: 14, ForestKinds.Boar, ForestKinds.Goat, ForestKinds.Bison),
            Skill("Fur", SkillQuest.Deed.Untouched, from: 10, to: int.MaxValue, Icons.Star, new(1, 3), experience: 300, coins: 40),
            Skill("Quick", SkillQuest.Deed.Dodge, from: 12, to: int.MaxValue, ForestIcons.Claws, new(2, 7), experience: 150, coins: 18, ForestKinds.Lynx, ForestKinds.Stray, ForestKinds.Wolverine),
            Skill("BearDance", SkillQuest.Deed.Dodge, from: 14, to: int.MaxValue, Icons.Skull, new(2, 6), experience: 180, coins: 24, mighty),
            Skill("BearPaws", SkillQuest.Deed.Ambush, from: 17, to: int.MaxValue, ForestIcons.Moon, new(1, 1), experience: 700, coins: 90, mighty),
            Skill("BearBite", SkillQuest.Deed.Riposte, from: 18, to: int.MaxValue, Icons.Teeth, new(2, 6), experience: 220, coins: 28, mighty),
            Skill("BearMaster", SkillQuest.Deed.Untouched, from: 20, to: int.MaxValue, Icons.Trophy, new(1, 1), experience: 1500, coins: 200, mighty),
        ]),
        new("Hunts", Weight: 50,
        [
            Hunt("ForestHunt", from: 0, to: 6, experience: 60, coins: 12, countsAnybody: true, ForestKinds.Fox, ForestKinds.Boar, ForestKinds.Goat, ForestKinds.Lynx, ForestKinds.Hare),
            Hunt("BearHunt", from: 4, to: 11, experience: 160, coins: 60, mighty),
            Hunt("Strangers", from: 7, to: 13, experience: 200, coins: 30, ForestKinds.Stray, ForestKinds.Lynx),
            Hunt("WolverineHunt", from: 8, to: 16, experience: 300, coins: 40, ForestKinds.Wolverine),
            Hunt("BisonHunt", from: 12, to: int.MaxValue, experience: 450, coins: 50, ForestKinds.Bison),
            Hunt("Lords", from: 12, to: int.MaxValue, experience: 600, coins: 100, mighty),
        ]));

    /// <summary>Every quest with its sign.</summary>
    public static IEnumerable<(string Name, Sprite? Sign)> Signs => table.Signs;

    /// <summary>Both managers of quests find them below themselves: one gives them, the other remembers them.</summary>
    /// <param name="managers">Those of the older generation are children of it.</param>
    internal static void Tune(SceneObject managers)
    {
        var older = managers.FindInChildren<QuestManager_Legacy>()!.SceneObject;
        // The newer manager is not below managers, so the search starts one step higher. For this
        // managers must have a parent.
        var newer = managers.Transform.Parent!.SceneObject.FindInChildren<QuestManager>()!;
        // Set on the newer manager only.
        newer.FullLevel = FullLevel;
        // Once the older manager hangs below the newer one, whatever the table adds to the older
        // lies below both. That is how one set of quests serves the two.
        older.Transform.SetParent(newer.Transform);
        table.AddTo(older);
    }

    /// <summary>
    /// Makes a new object at each call, so it is meant to be called once for a scene. The caller
    /// sees the spawner only as a QuestSpawner.
    /// </summary>
    public static QuestSpawner AddSpawner() => new SceneObject("Quests").Add<QuestSpawner_Legacy>();

    /// <param name="name">The key of its texts.</param>
    /// <param name="level">From which on it is given.</param>
    /// <param name="sight">From above.</param>
    /// <param name="sign">Of the sight, as on the map.</param>
    private static QuestTable.Entry Trail(string name, int level, Vector2 sight, Sprite sign) =>
        new(name, sign, [ForestIcons.Coin, sign], () => new FindCoinsQuest_Legacy { NearestSprite = ForestIcons.Coin, Sight = sight, Treasure = 8 + (2 * level), minLevel = level, targetValue = new(6, 9), experience = 22 + (5 * level), coins = 1 });

    /// <param name="enemies">With whom it counts. Without any, with all.</param>
    private static QuestTable.Entry Skill(string name, SkillQuest.Deed deed, int from, int to, Sprite sign, IntPBI count, float experience, float coins, params BeastKind[] enemies) =>
        new(name, sign, [sign, Icons.Teeth], () => new SkillQuest_Legacy { Wanted = deed, SchemeIds = [.. enemies.Select(static kind => kind.Id)], minLevel = from, maxLevel = to, targetValue = count, targetValueSpread = 5, experience = experience, coins = coins });

    /// <summary>
    /// The sixth argument chooses between the two overloads: a bool leads to the one below, a kind
    /// or an array of kinds to this one. Naming countsAnybody in the call matters, because without
    /// it this method would call itself.
    /// </summary>
    private static QuestTable.Entry Hunt(string name, int from, int to, float experience, float coins, params BeastKind[] prey) =>
        Hunt(name, from, to, experience, coins, countsAnybody: false, prey);

    /// <summary>
    /// The first two kinds give the pictures, so their order counts: ForestHunt names five and
    /// shows the fox and the boar, WolverineHunt has one and shows one. Portraits are made along
    /// with the table, but the ids are gathered anew for each quest, which thus has a list of its
    /// own. Only ForestHunt sets countsAnybody. No targetValue is given here, so a hunt keeps the
    /// default of its class.
    /// </summary>
    private static QuestTable.Entry Hunt(string name, int from, int to, float experience, float coins, bool countsAnybody, params BeastKind[] prey) => new(name, Icons.Teeth, [.. prey.Take(2).Select(Portrait.Of)], () => new DefeatQuest_Legacy
    {
        SchemeIds = [.. prey.Select(static kind => kind.Id)],
        countsAnybody = countsAnybody,
        minLevel = from,
        maxLevel = to,
        iterative = false,
        experience = experience,
        coins = coins,
    });
}
