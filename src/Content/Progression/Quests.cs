using System.Linq;
using Shoalkin.Engine.Interface;

namespace Shoalkin.Content;

/// <summary>What the player is asked to do between meals, and what it brings.</summary>
public static class Quests
{
    /// <summary>Of the player. Whoever has played for two hours is still asked for more each time.</summary>
    private const int FullLevel = 25;

    /// <summary>Metres around the middle of a sight that one is to swim through.</summary>
    private const float Passage = 4;

    /// <summary>Whom nobody calls harmless.</summary>
    private static readonly Species[] feared = [.. WildLife.Kinds.Where(static kind => kind.Attack > 40).Select(static kind => kind.Species)];

    // Finds, skills and hunts take turns.
    private static readonly QuestTable table = new(
        new("Finds", Weight: 50,
        [
            new("Glitter", Icons.Coin, [Icons.Coin], static () => new FindCoinsQuest { maxLevel = 3, targetValue = new(3, 5), experience = 70, coins = 7 }),
            new("Wishes", Icons.Coin, [Icons.Coin, Icons.Egg], static () => new FindCoinsQuest { minLevel = 3, maxLevel = 5, targetValue = new(4, 6), experience = 60, coins = 10 }),
        ]),
        // Each trail of coins leads to another sight of the reef, or into a cave. Every few levels there is a new one.
        new("Journeys", Weight: 60,
        [
            Trail("Columns", level: 2, ReefMap.FallenColumns, MapGrowth.Columns),
            Trail("Arch", level: 2, ReefMap.GreatArch, MapGrowth.Arch, arrival: Passage),
            Trail("Purse", level: 2, ReefMap.AnemoneMeadow, MapGrowth.Anemone),
            Trail("Needles", level: 3, ReefMap.Pinnacle, MapGrowth.Needles, arrival: Passage),
            Trail("Hall", level: 5, ReefMap.KelpHall, MapGrowth.Kelp),
            Trail("Ring", level: 7, ReefMap.SeagrassRing, MapGrowth.Grass, arrival: 8),
            Trail("Dance", level: 10, ReefMap.CanyonSquare, Icons.Fish),
            Trail("Lanterns", level: 13, ReefMap.DeepLanterns, MapGrowth.Whips),
            Trail("Hideout", level: 4, Caves.Plans[1], MapGrowth.Cave),
            Trail("Necklace", level: 6, Caves.Plans[2], Icons.Egg),
            Trail("Hoard", level: 9, Caves.Plans[3], MapGrowth.Cave),
            Trail("Bend", level: 11, ReefMap.CanyonBend, Icons.Shell),
            Trail("Chimneys", level: 16, ReefMap.Chimneys, Icons.Starfish),
        ]),
        // Last in turn: nobody begins with a hunt but who has skipped the first coins.
        new("Hunts", Weight: 0.01f,
        [
            new("Hunt", null, [], static () => new HuntArchetypeQuest { maxLevel = 8, targetValue = new(1, 6), experience = 80, coins = 20 }),
            Hunt("Lurkers", level: 9, experience: 220, coins: 40, WildKinds.Moray, WildKinds.Anglerfish),
            Hunt("GreatHunt", level: 15, experience: 330, coins: 45, isLastResort: true, prey: feared),
        ]),
        // Each teaches a way to win, and pays for doing it. When enemies learn a new blow, the player learns to escape it.
        new("Lessons", Weight: 50, Turns: 2, Quests:
        [
            Lesson("Dart", SkillQuest.Deed.Dodge, from: 2, to: 8, Icons.Fin, new(3, 5), experience: 30, coins: 6),
            Lesson("Stalk", SkillQuest.Deed.Ambush, from: 2, to: 12, Icons.Lurker, new(1, 3), experience: 90, coins: 18),
            Lesson("Riposte", SkillQuest.Deed.Riposte, from: 5, to: 14, Icons.Tail, new(2, 4), experience: 50, coins: 10),
            Escape("Gnash", Blows.Flurry, Icons.Teeth, experience: 60, coins: 10),
            Escape("Whirl", Blows.Whirl, Icons.Shell, experience: 80, coins: 12),
            Lesson("Untouched", SkillQuest.Deed.Untouched, from: 10, to: int.MaxValue, Icons.Star, new(1, 3), experience: 250, coins: 35),
            Escape("Rush", Blows.Rush, Icons.Fin, experience: 110, coins: 15),
            Lesson("Matador", SkillQuest.Deed.Dodge, from: 13, to: int.MaxValue, Icons.Skull, new(3, 8), experience: 110, coins: 16, isForChampions: true),
            Lesson("Assassin", SkillQuest.Deed.Ambush, from: 17, to: int.MaxValue, Icons.Shadow, new(1, 1), experience: 500, coins: 80, isForChampions: true),
            Lesson("Answer", SkillQuest.Deed.Riposte, from: 18, to: int.MaxValue, Icons.Tail, new(2, 5), experience: 190, coins: 28, isForChampions: true),
            Lesson("Master", SkillQuest.Deed.Untouched, from: 20, to: int.MaxValue, Icons.Trophy, new(1, 1), experience: 1200, coins: 200, isForChampions: true),
        ]),
        new("Nests", Weight: 30,
        [
            new("Nest", null, [], static () => new HuntArchetypeQuest { minLevel = 3, maxLevel = 11, targetValue = new(1, 5), experience = 110, coins = 18 }),
            new("Feast", null, [], static () => new HuntArchetypeQuest { IsLastResort = true, ArchetypeIds = [.. feared.Select(static kind => kind.Id)], minLevel = 6, maxLevel = 14, targetValue = new(1, 5), experience = 130, coins = 20 }),
            Hunt("Hunters", level: 12, experience: 300, coins: 45, WildKinds.Barracuda, WildKinds.Shark),
            Hunt("Spinners", level: 14, experience: 320, coins: 45, WildKinds.Turtle, WildKinds.Stingray),
        ]),
        // Each leads to a kind that has just come to the reef.
        new("Arrivals", Weight: 60,
        [
            Hunt("Octopus", level: 8, experience: 220, coins: 40, WildKinds.Octopus),
            Hunt("Sawfish", level: 13, experience: 330, coins: 50, WildKinds.Sawfish),
        ]),
        new("Champions", Weight: 120,
        [
            new("Duel", Icons.Skull, [Icons.Skull], static () => new HuntMinibossQuest { minLevel = 4, maxLevel = 11, iterative = false, experience = 200, coins = 60 }),
            new("Tyrant", Icons.Skull, [Icons.Skull, Icons.Teeth], static () => new HuntMinibossQuest { minLevel = 8, maxLevel = 17, iterative = false, experience = 400, coins = 70 }),
            new("Champions", Icons.Skull, [Icons.Skull, Icons.Heart], static () => new HuntMinibossQuest { minLevel = 12, targetValue = new(1, 3), targetValueSpread = 50, experience = 500, coins = 90 }),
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

    /// <param name="name">The key of its texts.</param>
    /// <param name="level">From which on it is given. Much later it gives way to those that are new by then.</param>
    /// <param name="sight">From above.</param>
    /// <param name="sign">Of the sight, as on the map.</param>
    /// <param name="arrival">Metres around the sight within which the last coin lies.</param>
    /// <param name="treasure">Coins that spring up where it ends, besides those for its level.</param>
    private static QuestTable.Entry Trail(string name, int level, Vector2 sight, Sprite sign, float arrival = 25, int treasure = 10) => new(name, sign, [Icons.Coin, sign], () => new FindCoinsQuest
    {
        NearestSprite = Icons.Coin,
        Sight = sight,
        Arrival = arrival,
        Treasure = treasure + (3 * level),
        minLevel = level,
        maxLevel = level < 10 ? level + 9 : int.MaxValue,
        // Any coin counts: with fewer to find, those on the way would end the journey far from its sight.
        targetValue = new(7, 10),
        experience = 20 + (4 * level),
        coins = 1,
    });

    /// <summary>Whoever only swims past a cave has not seen it, and whoever knows it already comes for what it hides.</summary>
    private static QuestTable.Entry Trail(string name, int level, Caves.Plan cave, Sprite sign) => Trail(name, level, cave.Place, sign, arrival: cave.Size, treasure: 20);

    /// <summary>For kinds that one is to fear. They fight back, so a few are enough.</summary>
    private static QuestTable.Entry Hunt(string name, int level, float experience, float coins, params Species[] prey) => Hunt(name, level, experience, coins, isLastResort: false, prey);

    private static QuestTable.Entry Hunt(string name, int level, float experience, float coins, bool isLastResort, Species[] prey) =>
        new(name, null, [], () => new HuntArchetypeQuest { IsLastResort = isLastResort, ArchetypeIds = [.. prey.Select(static kind => kind.Id)], IsForMatches = true, minLevel = level, targetValue = new(1, 3), experience = experience, coins = coins });

    private static QuestTable.Entry Lesson(string name, SkillQuest.Deed deed, int from, int to, Sprite sign, IntPBI count, float experience, float coins, bool isForChampions = false) =>
        new(name, sign, [sign, Icons.Teeth], () => new SkillQuest { Wanted = deed, IsForChampions = isForChampions, minLevel = from, maxLevel = to, targetValue = count, targetValueSpread = 5, experience = experience, coins = coins });

    /// <summary>To let those miss who strike in a way of their own.</summary>
    private static QuestTable.Entry Escape(string name, Blow blow, Sprite sign, float experience, float coins)
    {
        var fighters = WildLife.Kinds.Where(kind => kind.Blow == blow).Select(static kind => kind.Species).ToList();
        return new(name, sign, [.. fighters.Take(2).Select(Portrait.Of)], () => new SkillQuest
        {
            Wanted = SkillQuest.Deed.Dodge,
            ArchetypeIds = fighters.ConvertAll(static kind => kind.Id),
            minLevel = blow.Level,
            maxLevel = blow.Level + 12,
            targetValue = new(2, 6),
            targetValueSpread = 5,
            experience = experience,
            coins = coins,
        });
    }
}
