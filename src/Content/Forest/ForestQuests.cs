using Shoalkin.Engine.Interface;

namespace Shoalkin.Content;

/// <summary>What the wolf is asked to do between fights, and what it brings.</summary>
public static class ForestQuests
{
    private static readonly QuestTable table = new(
        new("Finds", Weight: 40,
        [
            new("ForestGems", ForestIcons.Coin, [ForestIcons.Coin], static () => new FindResourceQuest_Legacy { minLevel = 0, resourceType = ResourceType.Coin, targetValue = new(3, 9), experience = 20, coins = 3 }),
            new("ForestKey", ForestIcons.Key, [ForestIcons.Key, ForestIcons.Chest], static () => new FindResourceQuest_Legacy { resourceType = ResourceType.Key, minLevel = 3, iterative = false, experience = 90, coins = 10 }),
            new("ForestScrolls", ForestIcons.Scroll, [ForestIcons.Scroll], static () => new FindResourceQuest_Legacy { resourceType = ResourceType.Scroll, minLevel = 4, targetValue = new(1, 3), experience = 90, coins = 12 }),
        ]),
        // Each trail of coins leads to another sight of the forest.
        new("Journeys", Weight: 50,
        [
            Trail("Stones", level: 2, ForestMap.StoneRing, MapTrees.StoneRing),
            Trail("Birches", level: 2, ForestMap.Birches, MapTrees.Birch),
            Trail("Falls", level: 3, ForestMap.Falls, ForestIcons.Water),
            Trail("Flowers", level: 4, ForestMap.Meadow, ForestIcons.Flower),
            Trail("Lookout", level: 5, ForestMap.Lookout, MapTrees.Pine),
            Trail("Burrow", level: 6, Burrows.Plans[1].Place, MapTrees.Burrow),
            Trail("Reeds", level: 7, ForestMap.Swamp, MapTrees.Reeds),
        ]),
        new("Needs", Weight: 45,
        [
            // Whoever turns thirsty during the quest has not done it.
            new("Thirst", ForestIcons.Water, [ForestIcons.Water], static () => new DrinkQuest_Legacy { minLevel = 0, iterative = false, experience = 40, coins = 6 }),
            new("Earthworks", ForestIcons.Paw, [ForestIcons.Paw, ForestIcons.Chest], static () => new UnearthQuest_Legacy { minLevel = 0, targetValue = new(1, 4), experience = 20, coins = 10 }),
        ]),
        new("Neighbours", Weight: 40,
        [
            new("Present", Icons.Gift, [ForestIcons.Berries, Icons.Gift], static () => new GiftQuest_Legacy { minLevel = 2, iterative = false, experience = 100, coins = 15 }),
            new("FavouriteGuest", Icons.Gift, [Icons.Gift, Icons.Heart], static () => new GiftSpecificQuest_Legacy { minLevel = 0, iterative = false, experience = 160, coins = 25 }),
            new("Rescue", Icons.Heart, [Icons.Heart, Icons.Teeth], static () => new DefendQuest_Legacy { minLevel = 2, iterative = false, experience = 120, coins = 20 }),
        ]),
        new("Pack", Weight: 40,
        [
            new("Lessons", ForestIcons.Cub, [ForestIcons.Cub, ForestIcons.Mushroom], static () => new TeachQuest_Legacy { minLevel = 0, targetValue = new(1, 4), experience = 70, coins = 10 }),
        ]),
        new("Hunts", Weight: 50,
        [
            new("ForestHunt", Icons.Teeth, [Portrait.Of(ForestKinds.Fox), Portrait.Of(ForestKinds.Boar)], static () => new DefeatQuest_Legacy { minLevel = 0, iterative = false, experience = 60, coins = 12, archetypes = [new("AWeak"), new("AMedium"), new("AStrong")] }),
            new("Strangers", Icons.Teeth, [Portrait.Of(ForestKinds.Stray), Portrait.Of(ForestKinds.Lynx)], static () => new DefeatQuest_Legacy { minLevel = 6, iterative = false, experience = 140, coins = 30, archetypes = [new("AStrong")] }),
            Hunt(ForestKinds.Wolverine, level: 8, experience: 150),
            Hunt(ForestKinds.Bison, level: 12, experience: 200),
            new("BearHunt", Icons.Skull, [Portrait.Of(ForestKinds.Bear), Portrait.Of(ForestKinds.Tusker)], static () => new DefeatQuest_Legacy { minLevel = 4, iterative = false, experience = 160, coins = 60, archetypes = [new("AMiniBoss")] }),
        ]));

    /// <summary>Every quest with its sign.</summary>
    public static IEnumerable<(string Name, Sprite? Sign)> Signs => table.Signs;

    /// <summary>Both managers of quests find them below themselves: one gives them, the other remembers them.</summary>
    /// <param name="managers">Those of the older generation are children of it.</param>
    internal static void Tune(SceneObject managers)
    {
        var older = managers.FindInChildren<QuestManager_Legacy>()!.SceneObject;
        older.Transform.SetParent(managers.Transform.Parent!.SceneObject.FindInChildren<QuestManager>()!.Transform);
        table.AddTo(older);
    }

    public static QuestSpawner AddSpawner() => new SceneObject("Quests").Add<QuestSpawner_Legacy>();

    /// <summary>Leads to a kind that one has hardly met yet.</summary>
    private static QuestTable.Entry Hunt(BeastKind kind, int level, float experience) =>
        new($"{kind.Id}Hunt", Icons.Teeth, [Portrait.Of(kind)], () => new DefeatQuest_Legacy { minLevel = level, iterative = false, experience = experience, coins = 40, scheme = kind.Id });

    /// <param name="sign">Of the sight, as on the map.</param>
    private static QuestTable.Entry Trail(string name, int level, Vector2 sight, Sprite sign) =>
        new(name, sign, [ForestIcons.Coin, sign], () => new FindCoinsQuest_Legacy { NearestSprite = ForestIcons.Coin, Sight = sight, Treasure = 12, minLevel = level, targetValue = new(3, 6), experience = 45, coins = 2 });
}
