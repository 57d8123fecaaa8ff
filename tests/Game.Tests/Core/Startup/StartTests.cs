using Shoalkin.Content;

namespace Shoalkin.Game.Tests;

public class StartTests : WorldTest
{
    [Fact]
    public void The_game_starts_from_its_first_scene_and_is_ready()
    {
        GameScenes.Register();
        Scenes.Active = Scenes.Load(GameScenes.First);
        Frames(10);

        Assert.True(ProjectContext.Container!.Resolve<GameSessionCoordinator>().IsReady);
        Assert.Equal(SceneChanger.SceneId.Main, SceneChanger.Instance.CurActiveScene.Id);
        Assert.Equal(CoreSceneObject.sceneName, Managers.Instance.SceneObject.Scene.Name);
        Assert.Equal([], Faults);
        Assert.Same(ProjectContext.Container.Resolve<RootModel>().player.combat, ProjectContext.Container.Resolve<PlayerCombatModel>());
    }
}
