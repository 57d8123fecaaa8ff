/*
 * Gathers what sets the forest apart into one Generation, from its scenes and songs to its save
 * name.
 */
namespace Shoalkin.Content;

/// <summary>What the older generation's game has in place of the reef's.</summary>
internal static class ForestGame
{
    /// <summary>
    /// Build, AddTo and Apply are handed over as methods and run only when called, whereas Movement
    /// and Controls are read at once.
    /// </summary>
    public static readonly Generation Generation = new()
    {
        Scenes = [(GameScenes.ForestMenu, SceneChanger.SceneId.Menu), (GameScenes.Forest, SceneChanger.SceneId.Main)],
        Movement = ForestTuning.Movement,
        Controls = PlayerTuning.Controls,
        BuildScreens = ForestScreens.Build,
        Songs = Music.Forest,
        CloudSaveName = "ForestSaveData",
        AddAchievements = ForestAchievements.AddTo,
        TuneOlderManagers = ForestTuning.Apply,
    };
}
