using Shoalkin.Engine.Interface;

namespace Shoalkin.Content;

/// <summary>What the player is asked to do between meals, and what it brings.</summary>
public static class Quests
{
    private static readonly QuestTable table = new(
        new("Finds", Weight: 50,
        [
            new("Glitter", Icons.Coin, [Icons.Coin], static () => new FindCoinsQuest { targetValue = new(3, 10), experience = 60, coins = 6 }),
            new("Purse", Icons.Coin, [Icons.Coin], static () => new FindCoinsQuest { minLevel = 3, targetValue = new(5, 18), experience = 30, coins = 7 }),
            new("Necklace", Icons.Coin, [Icons.Coin, Icons.Egg], static () => new FindCoinsQuest { minLevel = 5, targetValue = new(4, 12), experience = 55, coins = 5 }),
        ]),
        // Last in turn: nobody begins with a hunt but who has skipped the first coins.
        new("Hunts", Weight: 0.01f,
        [
            new("Hunt", null, [Icons.Teeth], static () => new HuntArchetypeQuest { targetValue = new(1, 6), experience = 80, coins = 20 }),
            new("GreatHunt", null, [Icons.Teeth, Icons.Heart], static () => new HuntArchetypeQuest { minLevel = 6, targetValue = new(2, 8), experience = 100, coins = 25 }),
        ]),
        new("Nests", Weight: 50,
        [
            new("Nest", null, [Icons.Teeth, Icons.Egg], static () => new HuntArchetypeQuest { minLevel = 2, targetValue = new(1, 5), experience = 110, coins = 18 }),
        ]),
        new("Champions", Weight: 40,
        [
            new("Duel", Icons.Skull, [Icons.Skull], static () => new HuntMinibossQuest { minLevel = 5, iterative = false, experience = 200, coins = 60 }),
            new("Champions", Icons.Skull, [Icons.Skull, Icons.Heart], static () => new HuntMinibossQuest { minLevel = 10, targetValue = new(1, 3), targetValueSpread = 50, experience = 220, coins = 70 }),
            new("Tyrant", Icons.Skull, [Icons.Skull, Icons.Teeth], static () => new HuntMinibossQuest { minLevel = 8, iterative = false, experience = 320, coins = 50 }),
        ]));

    /// <summary>Every quest with its sign.</summary>
    public static IEnumerable<(string Name, Sprite? Sign)> Signs => table.Signs;

    /// <summary>Tells the quests' manager on this object, which finds them below itself.</summary>
    public static void AddTo(SceneObject questManager) => table.AddTo(questManager);

    public static QuestSpawner AddSpawner() => new SceneObject("Quests").Add<QuestSpawner>();
}
