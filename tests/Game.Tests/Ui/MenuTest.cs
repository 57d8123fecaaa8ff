using Shoalkin.Content;

namespace Shoalkin.Game.Tests;

/// <summary>The main menu as it is when the game has begun.</summary>
public abstract class MenuTest : WorldTest
{
    protected MenuTest()
    {
        GameScenes.Register();
        Scenes.Register(GameScenes.Main, static _ =>
        {
            MainScene.BuildRules();
            PlayerBody.AddSpawner();
        });
        Scenes.Active = Scenes.Load(GameScenes.Menu);
        Frames(5);
        Assert.True(MenuWindow.Required.IsOpened);
    }

    protected static T Model<T>() where T : class => ProjectContext.Container!.Resolve<T>();
}
