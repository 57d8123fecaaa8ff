using Shoalkin.Engine.Interface;

namespace Shoalkin.Content;

/// <summary>What the player is asked to do between meals, and what it brings.</summary>
public static class Quests
{
    private static readonly QuestTable table = new(
        // Each trail of coins leads to another sight of the reef.
        new("Finds", Weight: 50,
        [
            new("Glitter", Icons.Coin, [Icons.Coin], static () => new FindCoinsQuest { targetValue = new(3, 10), experience = 60, coins = 6 }),
            Trail("Columns", level: 2, ReefMap.FallenColumns),
            Trail("Arch", level: 2, ReefMap.GreatArch),
            Trail("Purse", level: 3, ReefMap.AnemoneMeadow),
            Trail("Needles", level: 3, ReefMap.Pinnacle),
            Trail("Hideout", level: 4, Caves.Plans[1].Place),
            Trail("Necklace", level: 5, Caves.Plans[2].Place, Icons.Egg),
            Trail("Hoard", level: 6, Caves.Plans[3].Place),
        ]),
        // Last in turn: nobody begins with a hunt but who has skipped the first coins.
        new("Hunts", Weight: 0.01f,
        [
            new("Hunt", null, [Icons.Teeth], static () => new HuntArchetypeQuest { targetValue = new(1, 6), experience = 80, coins = 20 }),
            new("GreatHunt", null, [Icons.Teeth, Icons.Heart], static () => new HuntArchetypeQuest { minLevel = 6, targetValue = new(2, 8), experience = 100, coins = 25 }),
        ]),
        // Each teaches a way to win. Whoever has found its first coins would rather do something else than find more.
        new("Lessons", Weight: 50, Turns: 2, Quests:
        [
            new("Dart", null, [Icons.Fin, Icons.Teeth], static () => new HuntArchetypeQuest { minLevel = 2, targetValue = new(1, 6), experience = 90, coins = 18 }),
            new("Stalk", null, [Icons.Lurker, Icons.Teeth], static () => new HuntArchetypeQuest { minLevel = 2, targetValue = new(1, 6), experience = 90, coins = 18 }),
        ]),
        new("Nests", Weight: 30, Turns: 2, Quests:
        [
            new("Nest", null, [Icons.Teeth, Icons.Egg], static () => new HuntArchetypeQuest { minLevel = 3, targetValue = new(1, 5), experience = 110, coins = 18 }),
            new("Feast", null, [Icons.Meat, Icons.Heart], static () => new HuntArchetypeQuest { minLevel = 3, targetValue = new(1, 5), experience = 100, coins = 20 }),
        ]),
        new("Champions", Weight: 60, Turns: 2, Quests:
        [
            new("Duel", Icons.Skull, [Icons.Skull], static () => new HuntMinibossQuest { minLevel = 4, iterative = false, experience = 200, coins = 60 }),
            new("Tyrant", Icons.Skull, [Icons.Skull, Icons.Teeth], static () => new HuntMinibossQuest { minLevel = 7, iterative = false, experience = 320, coins = 50 }),
            new("Champions", Icons.Skull, [Icons.Skull, Icons.Heart], static () => new HuntMinibossQuest { minLevel = 9, targetValue = new(1, 3), targetValueSpread = 50, experience = 220, coins = 70 }),
        ]));

    /// <summary>Every quest with its sign.</summary>
    public static IEnumerable<(string Name, Sprite? Sign)> Signs => table.Signs;

    /// <summary>Tells the quests' manager on this object, which finds them below itself.</summary>
    public static void AddTo(SceneObject questManager) => table.AddTo(questManager);

    public static QuestSpawner AddSpawner() => new SceneObject("Quests").Add<QuestSpawner>();

    private static QuestTable.Entry Trail(string name, int level, Vector2 sight, Sprite? sign = null) =>
        new(name, Icons.Coin, [Icons.Coin, sign ?? Icons.Map], () => new FindCoinsQuest { Sight = sight, Treasure = 15, minLevel = level, targetValue = new(3, 8), experience = 55, coins = 2 });
}
