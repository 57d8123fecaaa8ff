namespace Shoalkin.Content;

/// <summary>How many coins, keys and scrolls there are in the forest, and what they are worth.</summary>
public static class Treasure
{
    public static void Tune(SceneObject managers)
    {
        var resources = managers.FindInChildren<ResourceManager_Legacy>()!;
        Coins.Tune(resources);
        (resources.DropMinRadius, resources.DropMaxRadius) = (1.2f, 2.6f);
        resources.forestGemExperience = new(5);
        resources.forestKeyExperience = new(20);
        resources.forestScrollExperience = new(20);
        var enemies = managers.FindInChildren<EnemyManager_Legacy>()!;
        // What a boss has hoarded lies around it, and nothing of it in the thorns or up in the trees.
        (enemies.bossGemsRange, enemies.bossScrollsRange, enemies.dropMaxRadius, enemies.dropMaxHeight) = ((25, 40), (2, 4), 6, 2.5f);
        // The chest at its cave needs one, and among so many coins one is overlooked.
        enemies.bossKeysRange = (2, 3);
        enemies.DropResources.AddRange(
            [.. Coins.CommonDrops(), new(ResourceType.Scroll, 1, 6), new(ResourceType.Key, 1, 6)]);
    }

    public static void AddSpawner()
    {
        var spawner = new SceneObject("Finds");
        spawner.AddChild("Spawned");
        spawner.AddChild("Pool");
        spawner.Add(new ResourceSpawner_Legacy
        {
            resourceSpawnSettings =
            [
                new() { type = ResourceType.Coin, objectTemplate = FindLooks.Coin, minimum = 15, maximum = 40 },
                new() { type = ResourceType.Scroll, objectTemplate = FindLooks.Scroll, minimum = 2, maximum = 3, cooldown = 150 },
                // Most of them lie where one has to look for them.
                new() { type = ResourceType.Key, objectTemplate = FindLooks.Key, minimum = 2, maximum = 6, cooldown = 60, hardPlace = 70 },
            ],
        });
        new SceneObject("Thanks").Add(new GratitudeSpawner { template = FindLooks.Bag });
    }
}
