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
}
