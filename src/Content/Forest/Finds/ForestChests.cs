using static ChestManager;

namespace Shoalkin.Content;

/// <summary>How many chests there are in the forest, and what is in them.</summary>
public static class ForestChests
{
    /// <summary>Metres from which one can open a chest: whoever is farther off may mean something else.</summary>
    internal const float Reach = 3.4f;

    public static void Tune(SceneObject managers)
    {
        var chests = managers.FindInChildren<ChestManager>()!;
        chests.appearDisappearScaleEffect = true;
        chests.interactionRange = Reach;
        // Fights teach most.
        chests.chestOpenExp = 50;
        chests.allowHeroScrolls = true;
        chests.chestRewards =
        [
            new ChestRewardTier(Quality.Simple, gems: 30, scrolls: 1, keys: 1, experience: 120),
            new ChestRewardTier(Quality.Rare, gems: 60, scrolls: 2, keys: 2, experience: 200),
            // Nobody wants to hear of a great find and get nothing to hold.
            new ChestRewardTier(Quality.Hero, gems: 250, scrolls: 4, keys: 3, experience: 0),
        ];
        chests.rewardQualityPriorities = [(Quality.Simple, 55), (Quality.Rare, 33), (Quality.Hero, 12)];
        chests.rewardTypePriorities =
        [
            (ChestRewardType.Gem, 25),
            (ChestRewardType.Scroll, 20),
            (ChestRewardType.Experience, 17),
            (ChestRewardType.TalentSimple, 20),
            (ChestRewardType.TalentRare, 20),
            (ChestRewardType.TalentHero, 20),
        ];
        chests.scrollPriorityBlocks = new() { [Quality.Simple] = 15, [Quality.Rare] = 20 };
        foreach (var quality in Enum.GetValues<Quality>())
        {
            chests.rewardTypeIcons.AddRange(
                [(ChestRewardType.Gem, quality, ForestIcons.Coin), (ChestRewardType.Scroll, quality, ForestIcons.Scroll), (ChestRewardType.Key, quality, ForestIcons.Key), (ChestRewardType.Experience, quality, Icons.Star)]);
        }
        // The first ones show what chests are good for, and teach one spell at a time.
        chests.overrideChests = new()
        {
            [1] = (Quality.Simple, ChestRewardType.Scroll),
            [2] = (Quality.Simple, ChestRewardType.Gem),
            [3] = (Quality.Simple, ChestRewardType.Scroll),
            [4] = (Quality.Simple, ChestRewardType.TalentSimple),
            [5] = (Quality.Simple, ChestRewardType.Scroll),
        };
    }

    /// <summary>Needs places for chests and <see cref="SpawnBounds"/> in its scene.</summary>
    public static void AddSpawner()
    {
        var spawner = new SceneObject("Chests");
        spawner.AddChild("Spawned");
        spawner.AddChild("Pool");
        spawner.Add(new ChestSpawner { ChestTemplate = ChestLooks.Chest, align = true });
    }
}
