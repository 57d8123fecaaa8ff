/*
 * Covers how the online services start up offline and how remote settings reach the game's
 * managers. The tests share one LocalOnlineServices, which takes its answer from a file in the
 * application data, so whether that file was written decides what the services can do. The
 * settings tests go through Load, which collects the loader's answers; the managers that receive
 * the values have to exist before it is called.
 */
namespace Shoalkin.Game.Tests.Core.Services;

public class OnlineServicesTests : WorldTest
{
    private readonly LocalOnlineServices services = new();

    [Fact]
    public void Without_a_connection_the_services_wait_until_they_are_asked_again()
    {
        // Added inactive, so that Construct can hand over the services before the controller
        // becomes active and begins its first attempt.
        var controller = new SceneObject("Online", active: false).Add<OnlineServicesController>();
        controller.Construct(services);
        controller.SceneObject.SetActive(true);
        Frames(5);
        Assert.True(controller.IsInitializing);
        Frames(20);
        Assert.True(controller.IsInitializationAttemptEnded);
        Assert.Equal(OnlineServicesState.Uninitialized, controller.State);

        Application.Data.WriteText(LocalOnlineServices.FileName, "{}");
        // The file is there now, but a whole second changes nothing: a failed attempt is not
        // repeated until Initialize is called.
        Frames(60);
        Assert.Equal(OnlineServicesState.Uninitialized, controller.State);
        controller.Initialize();
        Assert.True(controller.IsInitializing);
        Frames(2);
        Assert.Equal(OnlineServicesState.Initialized, controller.State);
        // Once initialized, a further call starts no new attempt, so the attempt still counts as
        // ended.
        controller.Initialize();
        Assert.True(controller.IsInitializationAttemptEnded);
    }

    [Fact]
    public void Remote_settings_change_what_they_name_and_leave_what_makes_no_sense()
    {
        Application.Data.WriteText(LocalOnlineServices.FileName, """
            {
                "cheerfulMaxStart": 100, "cheerfulMaxEnd": 0, "bossCooldown": -5, "bossAttackPowerMult": "high", "convoyAttackPowerMult": 2,
                "allowCheatsInBuild": true, "levelUpExperienceMin": 0, "levelUpExperienceMax": 9000
            }
            """);
        var managers = new SceneObject("Managers");
        var buff = managers.Add<CheerfulBuff>();
        managers.Add<NPCManager_Legacy>();
        var enemies = managers.Add<EnemyManager_Legacy>();
        var cheats = managers.Add<CheatManager>();
        var player = managers.Add<PlayerManager_Legacy>();
        Assert.Equal([true], Load());

        // The start of 100 is taken, while an end of 0 is refused and leaves 9000 standing.
        Assert.Equal((100, 9000), (buff.cheerfulMax.Minimum, buff.cheerfulMax.Maximum));
        // A negative cooldown and a word in place of a number are refused, so 300 and 1.1 stay;
        // the convoy's 2 is taken.
        Assert.Equal((300, 1.1f, 2), (enemies.bossCooldownFromRemote, enemies.bossAttackPowerMult, enemies.convoyAttackPowerMult));
        Assert.True(enemies.bossCooldownLoaded && cheats.allowCheatsInBuild);
        Assert.Equal((800, 9000), (player.levelUpExperience.Minimum, player.levelUpExperience.Maximum));
    }

    [Fact]
    public void Services_without_settings_answer_all_the_same() => Assert.Equal([false], Load());

    private List<bool> Load()
    {
        var answers = new List<bool>();
        RemoteSettingsLoader.Loaded += (_, e) => answers.Add(e.success);
        var loader = new SceneObject("Remote").Add<RemoteSettingsLoader>();
        loader.Construct(services);
        loader.Initialize();
        // The second call must not bring a second answer, which is why the tests expect a list of
        // exactly one.
        loader.Initialize();
        Frames(2);
        return answers;
    }
}
