namespace Shoalkin.Content;

/// <summary>The numbers and kinds of the forest. Whoever has more than a few lines of them keeps them in a file of its own.</summary>
internal static class ForestTuning
{
    /// <param name="managers">Each manager is a child of it.</param>
    public static void Apply(SceneObject managers) { }
}
