using System.Linq;
using Shoalkin.Engine.Interface;

namespace Shoalkin.Content;

/// <summary>What the player is asked to do between meals, and what it brings. The categories take turns, and so do the quests of each.</summary>
public static class Quests
{
    private static readonly Category[] categories =
    [
        new("Finds", Weight: 50,
        [
            new("Glitter", Icons.Coin, [Icons.Coin], static () => new FindCoinsQuest { targetValue = new(4, 12), experience = 20, coins = 4 }),
            new("Purse", Icons.Coin, [Icons.Coin, Icons.Map], static () => new FindCoinsQuest { minLevel = 3, targetValue = new(8, 25), experience = 22, coins = 5 }),
        ]),
        new("Hunts", Weight: 60,
        [
            new("Hunt", null, [Icons.Teeth], static () => new HuntArchetypeQuest { targetValue = new(1, 6), experience = 60, coins = 15 }),
            new("GreatHunt", null, [Icons.Teeth, Icons.Heart], static () => new HuntArchetypeQuest { minLevel = 6, targetValue = new(3, 10), experience = 70, coins = 18 }),
        ]),
        new("Champions", Weight: 40,
        [
            new("Duel", Icons.Skull, [Icons.Skull], static () => new HuntMinibossQuest { minLevel = 5, iterative = false, experience = 200, coins = 60 }),
            new("Champions", Icons.Skull, [Icons.Skull, Icons.Heart], static () => new HuntMinibossQuest { minLevel = 10, targetValue = new(1, 3), targetValueSpread = 50, experience = 220, coins = 70 }),
        ]),
    ];

    /// <summary>Every quest with its sign. A hunt has none: it shows its prey.</summary>
    public static IEnumerable<(string Name, Sprite? Sign)> Signs =>
        categories.SelectMany(static category => category.Quests).Select(static quest => (quest.Name, quest.Sign));

    /// <summary>Tells the quests' manager on this object, which finds them below itself.</summary>
    public static void AddTo(SceneObject questManager)
    {
        foreach (var category in categories)
        {
            var shelf = questManager.AddChild(category.Name).Add(new QuestCategory { priority = new(category.Weight, category.Weight) }).SceneObject;
            foreach (var (name, _, pictures, make) in category.Quests)
            {
                shelf.AddChild(name).Add(make()).HintSprites.AddRange(pictures);
            }
        }
    }

    public static QuestSpawner AddSpawner() => new SceneObject("Quests").Add<QuestSpawner>();

    /// <param name="Name">Of its object.</param>
    /// <param name="Weight">How likely it has the next turn, compared with the others.</param>
    /// <param name="Quests">Those that belong to it.</param>
    private sealed record Category(string Name, float Weight, Entry[] Quests);

    /// <param name="Name">The key of its texts.</param>
    /// <param name="Sign">Its picture on the screen.</param>
    /// <param name="Pictures">One or two that explain it.</param>
    /// <param name="Make">Makes the quest itself.</param>
    private sealed record Entry(string Name, Sprite? Sign, Sprite[] Pictures, Func<Quest> Make);
}
