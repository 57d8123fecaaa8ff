namespace Shoalkin.Content;

/// <summary>What there is to find in the forest: food, gems, keys, scrolls, chests and heaps.</summary>
internal static class ForestFinds
{
    public static void AddSpawners()
    {
        ForestFood.AddSpawner();
        ForestHeaps.AddSpawner();
        Treasure.AddSpawner();
        ForestChests.AddSpawner();
        Butterflies.AddSpawner();
    }
}
