namespace Shoalkin.Content;

/// <summary>Whoever lives in the forest besides the player: enemies, allies and the family.</summary>
internal static class ForestLife
{
    public static void AddSpawners() { }
}
