namespace Shoalkin.Content;

/// <summary>Whoever lives in the forest besides the player: enemies, allies and the family.</summary>
public static class ForestLife
{
    public static void AddSpawners()
    {
        ForestFamily.AddSpawner();
        ForestSquads.AddSpawners();
        ForestAllies.AddSpawners();
    }
}
