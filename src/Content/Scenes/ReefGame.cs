/*
 * Bundles the reef game's scenes, tuning, screens, achievements, quests and songs into one
 * Generation. BuildScreens goes into it as a method, so the screens are built only when it is
 * called, all under the root it is given. FindFamily is handed on in the same way to the stage of
 * the new child's screen, so the player's skin is looked up when that stage asks.
 */
using System.Linq;
using Shoalkin.Engine.Interface;

namespace Shoalkin.Content;

/// <summary>What the reef's game has in place of the older generation's.</summary>
internal static class ReefGame
{
    public static readonly Generation Generation = new()
    {
        Scenes = [new(GameScenes.Menu, SceneChanger.SceneId.Menu), new(GameScenes.Main, SceneChanger.SceneId.Main)],
        Movement = PlayerTuning.Movement,
        Controls = PlayerTuning.Controls,
        Combat = PlayerTuning.Combat,
        BuildScreens = BuildScreens,
        AddAchievements = Achievements.AddTo,
        AddQuests = Quests.AddTo,
        Songs = Music.Reef,
    };

    private static void BuildScreens(SceneObject root)
    {
        GameScreen.Build(root);
        MapScreen.Build(root, MapScreen.Reef);
        HintsScreen.Build(root);
        MenuScreen.Build(root);
        SkinScreen.Build(root);
        TalentsScreen.Build(root);
        AchievementsScreen.Build(root);
        SettingsScreen.Build(root);
        PrivacyScreen.Build(root);
        LevelScreen.Build(root, "LevelWindow/Title", Talents.MeasureGrowth);
        DeathScreen.Build(root);
        NewChildScreen.Build(root, "NewChild/Title", Icons.Egg, secretHeight: 0, new BirthStage { Cast = FindFamily, Distance = 3.6f, ChildSize = 0.45f, CurtainColor = Color.Hex(0x0B4468, 0.75f) });
        AchievementNote.AddTo(root);
        LoadingScreen.Build(root);
        SaveWarning.AddTo(root);
        DebugScreen.AddTo(root);
        ErrorScreen.Build(root);
    }

    /// <summary>The whole family wears one look.</summary>
    private static (Species Parent, Species Mate, Species Child) FindFamily()
    {
        // Without a chosen skin the first hero is taken. First throws if no hero has the skin's
        // name as its Id, so names and Ids must be kept alike.
        var look = Cast.Heroes.First(static species => species.Id == (SkinManager.Required.PlayerSkin?.Name ?? Cast.Heroes[0].Id));
        return (look, look, look);
    }
}
