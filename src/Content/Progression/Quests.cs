using Shoalkin.Engine.Interface;

namespace Shoalkin.Content;

/// <summary>What the player is asked to do between meals, and what it brings.</summary>
public static class Quests
{
    /// <summary>Of the player. Whoever has played for two hours is still asked for more each time.</summary>
    private const int FullLevel = 25;

    // Finds, skills and hunts take turns.
    private static readonly QuestTable table = new(
        new("Finds", Weight: 50,
        [
            new("Glitter", Icons.Coin, [Icons.Coin], static () => new FindCoinsQuest { maxLevel = 3, targetValue = new(3, 5), experience = 70, coins = 7 }),
            new("Wishes", Icons.Coin, [Icons.Coin, Icons.Egg], static () => new FindCoinsQuest { minLevel = 3, maxLevel = 8, targetValue = new(4, 6), experience = 60, coins = 10 }),
        ]),
        // Each trail of coins leads to another sight of the reef, or into a cave. Every few levels there is a new one, and none
        // comes again before all others.
        new("Journeys", Weight: 60, Turns: 2, Quests:
        [
            Trail("Columns", level: 2, ReefMap.FallenColumns, MapGrowth.Columns),
            Trail("Arch", level: 2, ReefMap.GreatArch, MapGrowth.Arch),
            Trail("Purse", level: 2, ReefMap.AnemoneMeadow, MapGrowth.Anemone),
            Trail("Needles", level: 3, ReefMap.Pinnacle, MapGrowth.Needles),
            Trail("Hall", level: 5, ReefMap.KelpHall, MapGrowth.Kelp),
            Trail("Ring", level: 7, ReefMap.SeagrassRing, MapGrowth.Grass),
            Trail("Dance", level: 10, ReefMap.CanyonSquare, Icons.Fish),
            Trail("Lanterns", level: 13, ReefMap.DeepLanterns, MapGrowth.Whips),
            Trail("Hideout", level: 4, Caves.Plans[1], MapGrowth.Cave),
            Trail("Necklace", level: 6, Caves.Plans[2], Icons.Egg),
            Trail("Hoard", level: 8, Caves.Plans[3], MapGrowth.Cave),
        ]),
        // Last in turn: nobody begins with a hunt but who has skipped the first coins.
        new("Hunts", Weight: 0.01f,
        [
            new("Hunt", null, [Icons.Teeth], static () => new HuntArchetypeQuest { targetValue = new(1, 6), experience = 80, coins = 20 }),
            new("GreatHunt", null, [Icons.Teeth, Icons.Heart], static () => new HuntArchetypeQuest { minLevel = 10, targetValue = new(2, 6), experience = 100, coins = 25 }),
        ]),
        // Each teaches a way to win, and pays for doing it.
        new("Lessons", Weight: 50, Turns: 2, Quests:
        [
            new("Dart", Icons.Fin, [Icons.Fin, Icons.Teeth], static () => new SkillQuest { Wanted = SkillQuest.Deed.Dodge, minLevel = 2, targetValue = new(3, 5), targetValueSpread = 5, experience = 30, coins = 6 }),
            new("Stalk", Icons.Lurker, [Icons.Lurker, Icons.Teeth], static () => new SkillQuest { Wanted = SkillQuest.Deed.Ambush, minLevel = 2, targetValue = new(1, 5), targetValueSpread = 5, experience = 70, coins = 14 }),
            new("Riposte", Icons.Tail, [Icons.Fin, Icons.Tail], static () => new SkillQuest { Wanted = SkillQuest.Deed.Riposte, minLevel = 5, targetValue = new(2, 4), targetValueSpread = 5, experience = 50, coins = 10 }),
        ]),
        new("Nests", Weight: 30,
        [
            new("Nest", null, [Icons.Teeth, Icons.Egg], static () => new HuntArchetypeQuest { minLevel = 3, targetValue = new(1, 5), experience = 110, coins = 18 }),
            new("Feast", null, [Icons.Meat, Icons.Heart], static () => new HuntArchetypeQuest { minLevel = 3, targetValue = new(1, 5), experience = 100, coins = 20 }),
        ]),
        new("Champions", Weight: 120,
        [
            new("Duel", Icons.Skull, [Icons.Skull], static () => new HuntMinibossQuest { minLevel = 4, iterative = false, experience = 200, coins = 60 }),
            new("Tyrant", Icons.Skull, [Icons.Skull, Icons.Teeth], static () => new HuntMinibossQuest { minLevel = 8, iterative = false, experience = 320, coins = 50 }),
            new("Champions", Icons.Skull, [Icons.Skull, Icons.Heart], static () => new HuntMinibossQuest { minLevel = 12, targetValue = new(1, 3), targetValueSpread = 50, experience = 220, coins = 70 }),
        ]));

    /// <summary>Every quest with its sign.</summary>
    public static IEnumerable<(string Name, Sprite? Sign)> Signs => table.Signs;

    /// <summary>Tells the quests' manager on this object, which finds them below itself.</summary>
    public static void AddTo(SceneObject questManager)
    {
        questManager.Get<QuestManager>().FullLevel = FullLevel;
        table.AddTo(questManager);
    }

    public static QuestSpawner AddSpawner() => new SceneObject("Quests").Add<QuestSpawner>();

    /// <param name="sign">Of the sight, as on the map.</param>
    /// <param name="arrival">Metres around the sight within which the last coin lies.</param>
    /// <param name="treasure">Coins that spring up where it ends.</param>
    private static QuestTable.Entry Trail(string name, int level, Vector2 sight, Sprite sign, float arrival = 25, int treasure = 15) =>
        new(name, sign, [Icons.Coin, sign], () => new FindCoinsQuest { NearestSprite = Icons.Coin, Sight = sight, Arrival = arrival, Treasure = treasure, minLevel = level, targetValue = new(3, 8), experience = 55, coins = 2 });

    /// <summary>Whoever only swims past a cave has not seen it, and whoever knows it already comes for what it hides.</summary>
    private static QuestTable.Entry Trail(string name, int level, Caves.Plan cave, Sprite sign) => Trail(name, level, cave.Place, sign, arrival: cave.Size, treasure: 25);
}
