/*
 * Tests saving to and loading from a cloud, which is here either a plain folder or a substitute
 * for a signed-in platform. AddCloud names the folder in the service settings, which the tests do
 * before they start the game. A restart then plays the part of another device or a later session.
 * The list heard records callbacks and the events hooked up by Listen, so the tests can check
 * their order as well as the data. Other tests cover a missing cloud, a missing sign-in, the
 * spacing of saves and the protection of a longer game.
 */
using System.IO;
using System.Linq;
using System.Text.Json;
using Shoalkin.Content;

namespace Shoalkin.Game.Tests;

public class CloudSaveTests : SavedGameTest
{
    private readonly List<string> heard = [];

    [Fact]
    public void Another_device_finds_what_the_managers_keep_in_the_clouds_folder()
    {
        string cloud = AddCloud();
        Start();
        Listen();
        (Sensitivity, Experience) = (3, 3);
        Frames(10);
        SaveManager.Required.SaveToCloud(() => heard.Add("called back"), withoutGamePause: true);
        Assert.Equal(["called back", "saved Cloud"], heard);
        Assert.Equal(SaveManager.Required.GameTime, SaveManager_Legacy.Required.lastCloudSave);

        Restart();
        // The subscriptions do not outlast the restart, so they are made again; each later event
        // is still heard once.
        Listen();
        // The cloud save wrote nothing locally, so the new session starts with the default
        // sensitivity.
        Assert.Equal(1, Sensitivity);
        SaveManager.Required.LoadFromCloud(() => heard.Add("called back"));
        Assert.Equal(["called back", "loaded Cloud True", "saved Local"], heard[2..]);
        // The manager's sensitivity comes back, but the experience does not travel with the
        // cloud's copy and stays at 0. The load is followed by a local save, as the events above
        // show.
        Assert.Equal((3, 0), (Sensitivity, Experience));

        // Bytes that are no save must end in a reported failure and leave the loaded values alone.
        File.WriteAllBytes(Path.Combine(cloud, "SaveData"), [1, 2, 3]);
        SaveManager.Required.LoadFromCloud();
        Assert.Equal("loaded Cloud False", heard[^1]);
        Assert.Equal(3, Sensitivity);

        SaveManager.Required.ClearSave();
        // Clearing the save also removes the copy in the cloud folder.
        Assert.Empty(Directory.GetFiles(cloud));
    }

    [Fact]
    public void One_cloud_serves_both_games_and_brings_the_wolf_its_pack()
    {
        string cloud = AddCloud();
        StartInForest();
        FamilyManager_Legacy.Required.MakeChild(withRespawn: false);
        Frames(120);
        // Many a copy is made by a wolf that sleeps.
        (PlayerManager_Legacy.Required.healthPart, PlayerManager_Legacy.Required.isSleeping) = (0.5f, true);
        SaveManager.Required.SaveToCloud(null, withoutGamePause: true);

        Restart();
        Frames(240);
        SaveManager.Required.SaveToCloud(null, withoutGamePause: true);
        // Each game keeps a file of its own, so saving from the second one does not replace the
        // forest's.
        Assert.Equal(2, Directory.GetFiles(cloud).Length);

        EndProgram();
        StartInForest();
        SaveManager.Required.LoadFromCloud();
        Frames(2);
        Assert.Equal(2, FamilyManager_Legacy.Required.familySaveData.Count);
        // The loaded data must also reach the scene: the spawned members have to match the saved
        // ones, in order.
        Assert.Equal(FamilyManager_Legacy.Required.familySaveData, FamilySpawner_Legacy.Required.SpawnedFamily.Select(static member => member.SaveData));
        // The save was made asleep, yet the loaded wolf is awake, and the manager's health share
        // agrees with that of the living wolf.
        Assert.Equal((Clearing.Wolf.DamageTaker.CurHealthPerc, false), (PlayerManager_Legacy.Required.CurHealthPerc, PlayerManager_Legacy.Required.isSleeping));

        static void StartInForest()
        {
            Clearing.Start(fill: static () =>
            {
                ForestFamily.AddSpawner();
                new SceneObject("Navigation").Add(new NavSurface { Layers = Layers.Solid }).Build();
            });
            // The first cub would come by itself.
            Clearing.Wolf.FamilyCreator.Enabled = false;
        }
    }

    /// <summary>Whoever has the data folder synchronised already needs no other.</summary>
    [Fact]
    public void The_clouds_copy_may_lie_among_the_saves()
    {
        // An empty name makes the data folder itself the cloud folder.
        AddCloud("");
        Start();
        SaveManager.Required.SaveToCloud(null, withoutGamePause: true);
        Save(1);
        Save(2);
        Restart();
        // The cloud's copy must survive the local saves and a restart, although it lies among
        // their files.
        Assert.True(Folder.Has("SaveData"));
        // A truncated model file makes the newest save unreadable. Both values then come from the
        // save before it, so the sensitivity goes back to 1 as well and does not stay at 2.
        Folder.WriteText("ModelData.json", "{");
        Restart();
        Assert.Equal((1, 1), (Experience, Sensitivity));
    }

    private static string AddCloud(string name = "cloud")
    {
        string cloud = Folder.PathOf(name);
        Directory.CreateDirectory(cloud);
        // The settings file is what tells the game of the folder, so this has to run before the
        // start.
        Folder.WriteText(ServiceSettings.FileName, JsonSerializer.Serialize(new { CloudFolder = cloud }));
        return cloud;
    }

    [Fact]
    public void Without_a_cloud_the_calls_end_and_nothing_is_lost()
    {
        Start();
        Save(1);
        Listen();
        SaveManager.Required.SaveToCloud(() => heard.Add("called back"), withoutGamePause: false);
        SaveManager.Required.LoadFromCloud(() => heard.Add("called back"));
        // Both calls still run their callback and raise their event; only the load's flag shows
        // that nothing was there.
        Assert.Equal(["called back", "saved Cloud", "called back", "loaded Cloud False"], heard);
        Assert.False(SaveManager.Required.IsSaving || SaveManager.Required.IsLoading || SaveManager.Required.IsTimeToCloudSave());
        Restart();
        Assert.Equal((1, 1), (Experience, Sensitivity));
    }

    [Fact]
    public void Nobody_signed_in_means_saving_here_and_waiting_two_seconds_for_the_platform()
    {
        Start();
        Listen();
        var platform = SocialPlatformManager.Required;
        platform.Services = new ForeignPlatform { IsSignedIn = false };
        SocialPlatformManager.AuthAttemptEnded += () => heard.Add("attempt ended");
        SaveManager.Required.SaveToCloud(() => heard.Add("called back"), withoutGamePause: false);
        SaveManager.Required.LoadFromCloud(() => heard.Add("called back"));
        // Without a sign-in, the save goes to the local storage instead. The load just calls back
        // and raises no LoadEnded.
        Assert.Equal(["saved Local", "called back", "called back"], heard);

        heard.Clear();
        // Game time is stopped to show that the wait for the platform runs on real frame time.
        Time.Scale = 0;
        platform.Authenticate(() => heard.Add("called back"));
        // 19 frames of 0.1 seconds make 1.9, still within the two seconds; two more make 2.1 and
        // end the attempt.
        Frames(19, 0.1f);
        Assert.True(platform.IsAuthenticating);
        Assert.Empty(heard);
        Frames(2, 0.1f);
        Assert.False(platform.IsAuthenticating);
        Assert.Equal(["attempt ended", "called back"], heard);
    }

    [Fact]
    public void Cloud_saves_are_spaced_by_play_time_after_failures_too()
    {
        Start();
        SocialPlatformManager.Required.Services = new ForeignPlatform { IsSignedIn = true };
        var manager = SaveManager.Required;
        // The interval is given in minutes: 1/60 is one second, so 0.9 seconds are too few and 1.1
        // are enough.
        manager.cloudSaveFrequency = 1 / 60f;
        Frames(9, 0.1f);
        Assert.False(manager.IsTimeToCloudSave());
        Frames(2, 0.1f);
        Assert.True(manager.IsTimeToCloudSave());
        manager.SaveToCloud(null, withoutGamePause: true);
        // The attempt itself starts the interval anew, so a cloud that fails is not tried again on
        // the next check.
        Assert.False(manager.IsTimeToCloudSave());
    }

    /// <summary>Whoever begins on a new device may not think of loading at once.</summary>
    [Fact]
    public void A_longer_game_in_the_cloud_is_saved_over_only_when_the_player_asks_for_it()
    {
        string file = Path.Combine(AddCloud(), "SaveData");
        Start();
        // These frames give the cloud's copy a longer play time than the restarted game has when
        // it saves.
        Frames(20);
        SaveManager.Required.SaveToCloud(null, withoutGamePause: true);
        byte[] longer = File.ReadAllBytes(file);

        Restart();
        SaveManager.Required.SaveToCloud(null, withoutGamePause: true);
        Assert.Equal(longer, File.ReadAllBytes(file));
        // isWish marks the player's own request, and only this lets the shorter game replace the
        // longer one.
        SaveManager.Required.SaveToCloud(null, withoutGamePause: false, isWish: true);
        Assert.NotEqual(longer, File.ReadAllBytes(file));
    }

    private void Listen()
    {
        SaveManager.SaveEnded += (_, args) => heard.Add($"saved {args.storageType}");
        SaveManager.LoadEnded += (_, args) => heard.Add($"loaded {args.storageType} {args.success}");
    }
}
