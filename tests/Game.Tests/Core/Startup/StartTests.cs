/*
 * Starts the whole game from its registered main scene and checks that the session is ready, the
 * managers are in place and the models are shared.
 */
using Shoalkin.Content;

namespace Shoalkin.Game.Tests;

public class StartTests : WorldTest
{
    [Fact]
    public void The_game_starts_in_the_sea_and_is_ready()
    {
        var errors = new List<string>();
        // Listens before anything is loaded, so that errors during startup count as well as those
        // of the five seconds played afterwards.
        Log.Written += entry => { if (entry.Level >= LogLevel.Error) { errors.Add(entry.Message); } };
        GameScenes.Register();
        Scenes.Active = Scenes.Load(GameScenes.Main);
        Frames(10);

        Assert.True(ProjectContext.Container!.Resolve<GameSessionCoordinator>().IsReady);
        Assert.Equal(SceneChanger.SceneId.Main, SceneChanger.Required.CurActiveScene.Id);
        Assert.Equal(CoreSceneObject.sceneName, Managers.Required.SceneObject.Scene.Name);
        Assert.Same(ProjectContext.Container.Resolve<RootModel>().player.combat, ProjectContext.Container.Resolve<PlayerCombatModel>());

        Frames(5 * 60);
        Assert.Equal([], errors);
    }
}
