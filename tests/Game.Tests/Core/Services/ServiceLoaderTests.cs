/*
 * Holds back the Scene module by leaving out the SceneChanger, to show that the player's block
 * ends by its time limit while loading itself waits. Once a SceneChanger appears, loading runs to
 * its end.
 */
namespace Shoalkin.Game.Tests;

public class ServiceLoaderTests : WorldTest
{
    [Fact]
    public void The_player_waits_no_longer_than_it_may_while_loading_goes_on()
    {
        var heard = new List<string>();
        ServiceLoader.BlockStateChanged += (_, _) => heard.Add("free");
        ServiceLoader.LoadEnded += (_, _) => heard.Add("ended");
        var loader = new SceneObject("Services").Add(new ServiceLoader { maxBlockTime = 2 });
        Time.Scale = 0;
        Frames(1);
        loader.LoadServices().Forget();

        // These 18 frames make 1.8 s, under the limit of 2; the next four make 2.2 s. The limit
        // runs out although the time scale is 0, so it must not depend on game time.
        Frames(18, 0.1f);
        Assert.True(loader.IsGameBlockActive);
        Frames(4, 0.1f);
        Assert.Equal((false, false, ServiceLoader.ModuleId.Scene), (loader.IsGameBlockActive, loader.IsLoadEnded, loader.LoadingModule));

        new SceneObject("Scenes").Add(new SceneChanger { AllScenes = [new(Scenes.Active.Name, SceneChanger.SceneId.Main)] });
        Frames(2);
        Assert.True(loader.IsLoadEnded);
        Assert.Equal(["free", "free", "ended"], heard);
        // Without advertisements the attempt counts, but nothing is loaded.
        Assert.Equal(ServiceLoader.ModuleId.Scene | ServiceLoader.ModuleId.Ads, loader.LoadAttemptCompletedMask);
        Assert.Equal(ServiceLoader.ModuleId.Scene, loader.LoadedModulesMask);
    }
}
