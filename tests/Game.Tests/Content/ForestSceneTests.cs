/*
 * Loads the forest through GameScenes and Scenes, as the game does, and checks what a new player
 * finds there. Both tests must register the scenes before loading one; the first then steps frames
 * and closes the hints window before it looks at the running game, while the second reads the
 * habitats directly after loading.
 */
using System.Linq;
using Shoalkin.Content;

namespace Shoalkin.Game.Tests;

public class ForestSceneTests : WorldTest
{
    [Fact]
    public void The_forest_stands_where_the_sea_stands_in_the_other_game()
    {
        GameScenes.Register();
        Scenes.Active = Scenes.Load(GameScenes.Forest);
        Frames(60);
        // It begins with what a newcomer should know, once.
        Assert.True(HintsWindow.Required.IsOpened);
        HintsWindow.Required.CloseWindow();
        Frames(30);

        Assert.Equal((GameScenes.Forest, SceneChanger.SceneId.Main), (Scenes.Active.Name, SceneChanger.Required.CurActiveScene.Id));
        Assert.True(PlayerSpawner_Legacy.IsPlayerSpawned);
        Assert.Equal((true, 1f), (GameWindow_Legacy.Required.IsOpened, Time.Scale));
    }

    /// <summary>Else a part of the forest that was hunted empty would stay so, and nobody would need help.</summary>
    [Fact]
    public void Wherever_the_player_is_newcomers_have_many_homes_that_it_does_not_see()
    {
        GameScenes.Register();
        Scenes.Active = Scenes.Load(GameScenes.Forest);
        // Sight is a product of two managers' settings, so raising either one leaves fewer homes
        // unseen and can fail the count below.
        float sight = EnemySpawner_Legacy.Required.arrivalRange * NPCManager_Legacy.Required.GraphicRange;
        for (int x = -100; x <= 100; x += 20)
        {
            for (int z = -100; z <= 100; z += 20)
            {
                int homes = HabitatArea_Legacy.Instances.Count(home => ((home.Center - new Vector3(x, 0, z)) with { Y = 0 }).IsLonger(sight));
                Assert.True(homes >= 12, $"{homes} homes are out of sight from {x}, {z}");
            }
        }
    }
}
