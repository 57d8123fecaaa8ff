/*
 * Plays the game, leaves or breaks it, starts it again and compares what has come back. Progress
 * is kept in two places, the managers in SaveData1.dat or SaveData2.dat and the model in
 * ModelData.json, and the tests demand that both come from the same save. Experience stands for
 * the model and Sensitivity for the managers, so a pair such as (1, 1) tells which save was used.
 * Restart does not save by itself: what is to be found again must have been saved before, by Save,
 * by Loop.Quit or by the game's own timing.
 */
using System.IO;
using System.Linq;
using System.Threading;
using Shoalkin.Content;

namespace Shoalkin.Game.Tests;

public class SavedGameTests : SavedGameTest
{
    public enum Damage
    {
        Emptied,
        Truncated,
        Overwritten,

        /// <summary>It still looks like a model.</summary>
        Misspelt,
        Locked,
    }

    [Fact]
    public void Nothing_points_at_food_for_who_begins_a_run_wounded()
    {
        Start();
        var health = Model.player.combat.damageTaker;
        // Three tenths of the health are left, and the hint for food must still be absent two
        // frames after the restart.
        health.CurHealth = health.MaxHealth * 0.3f;
        SaveManager.Required.SaveToLocal();
        Restart();
        Frames(2);
        Assert.Equal(GuideElementId.None, GuideSystem.Required.ActiveMask & GuideElementId.Eat);
    }

    [Fact]
    public void A_game_goes_on_where_it_was_left()
    {
        Start();
        var player = Model.player;
        player.progress.level = 40;
        player.combat.damageTaker.CurHealth = 55;
        player.satiety.CurSatiety = 12.5f;
        Model.currencySystem.AddCurrency(ResourceType.Coin, 30, ResourceOrigin.Quest);
        // 30 gained and 10 spent leave 20, so the current and the total number of coins differ and
        // cannot be mistaken for each other after loading.
        Model.currencySystem.SpendCurrency(ResourceType.Coin, 10);
        var child = ProjectContext.Container!.Resolve<FamilyMemberModelFactory>().Create(player, FamilyMemberScheme.GrowingChild);
        (child.xp, child.skinId) = (77, "striped");
        SaveManager_Legacy.Required.lastCloudSave = 3;
        Sensitivity = 0.7f;
        Frames(30);
        float time = SaveManager.Required.GameTime;
        // Nothing was saved explicitly; leaving the game has to do it.
        Loop.Quit();

        Restart();
        var loaded = Model.player;
        Assert.Equal((40, 55, 12.5f), (loaded.progress.level, loaded.combat.damageTaker.CurHealth, loaded.satiety.CurSatiety));
        Assert.Equal((20, 30), (Model.currencySystem.CurCoins, Model.currencySystem.TotalAcquiredCoins));
        Assert.Equal([FamilyMemberScheme.Spouse, FamilyMemberScheme.GrowingChild], loaded.family.members.Select(member => member.scheme));
        // It grows until a talent is chosen, which is offered a moment later.
        Assert.InRange(loaded.family.members[1].xp, 77, 79);
        Assert.Equal("striped", loaded.family.members[1].skinId);
        Assert.Equal((3, 0.7f), (SaveManager_Legacy.Required.lastCloudSave, Sensitivity));
        Assert.InRange(SaveManager.Required.GameTime, time, time + 0.1f);
        // The container must hand out the very object that was loaded, or other parts of the game
        // would work on a progress of their own.
        Assert.Same(loaded.progress, ProjectContext.Container!.Resolve<PlayerProgressModel>());
    }

    [Fact]
    public void A_quest_goes_on_where_it_was_left()
    {
        Start();
        var quest = GetQuest();
        Model.currencySystem.AddCurrency(ResourceType.Coin, 1, ResourceOrigin.Forest);
        Model.currencySystem.AddCurrency(ResourceType.Coin, 1, ResourceOrigin.Forest);
        // The two coins from the forest make the expected progress of 2. It is written out rather
        // than read from the quest, so the count itself is checked too.
        var left = (quest.Name, quest.MaxProgress, 2f, quest.Reward);
        Loop.Quit();

        Restart();
        // At once.
        quest = GetQuest(frames: 1);
        Assert.Equal(left, (quest.Name, quest.MaxProgress, quest.CurProgress, quest.Reward));
        // A new level would halt the game.
        PlayerManager.Required.levelUpExperience = new(10000, 10000);
        quest.CompleteQuest();
        Loop.Quit();

        Restart();
        // The completed quest must not come back with its old progress; the spawner has to offer
        // one that starts at 0.
        Assert.Equal(0, GetQuest().CurProgress);

        // A fresh spawner gets 660 frames to come up with a quest. After a restart one frame must
        // do, because the saved quest is there without waiting.
        static Quest GetQuest(int frames = 660)
        {
            var spawner = Quests.AddSpawner();
            ProjectContext.Container!.Inject(spawner);
            spawner.Initialize();
            Frames(frames);
            return spawner.ActiveQuest!;
        }
    }

    [Theory]
    [InlineData("SaveData2.dat", Damage.Emptied)]
    [InlineData("SaveData2.dat", Damage.Truncated)]
    [InlineData("SaveData2.dat", Damage.Overwritten)]
    [InlineData("SaveData2.dat", Damage.Locked)]
    [InlineData("ModelData.json", Damage.Emptied)]
    [InlineData("ModelData.json", Damage.Truncated)]
    [InlineData("ModelData.json", Damage.Overwritten)]
    [InlineData("ModelData.json", Damage.Misspelt)]
    [InlineData("ModelData.json", Damage.Locked)]
    public void What_cannot_be_read_is_kept_and_the_save_before_it_is_used(string file, Damage damage)
    {
        // Two saves are needed so that there is an earlier one to fall back on. Only one file of
        // the second is damaged, yet both values must return to 1, since files of different saves
        // must not be mixed.
        Start();
        Save(1);
        Save(2);
        byte[] content = Folder.Read(file);
        switch (damage)
        {
            case Damage.Emptied: content = []; break;
            case Damage.Truncated: content = content[..^5]; break;
            // The fixed seed gives the same bytes on every run.
            case Damage.Overwritten: new Random(1).NextBytes(content); break;
            // The text stays valid JSON of the same length, with only the name of the player's
            // part changed, so a check of the syntax alone would accept it.
            case Damage.Misspelt: content = [.. Folder.ReadText(file).Replace("player", "qlayer").Select(letter => (byte)letter)]; break;
        }
        File.WriteAllBytes(Folder.PathOf(file), content);

        // The lock lasts only for this start; for the other kinds of damage the resource is null,
        // which using allows.
        using (damage == Damage.Locked ? new FileStream(Folder.PathOf(file), FileMode.Open, FileAccess.ReadWrite, FileShare.None) : null)
        {
            Restart();
        }
        Assert.Equal((1, 1), (Experience, Sensitivity));
        Assert.Contains(Folder.List("Damaged "), kept => Folder.Read(kept).AsSpan().SequenceEqual(content));

        // The second start must find the earlier save as well, so falling back on it may not use
        // it up. Saving must then work again, which save 3 shows.
        Restart();
        Assert.Equal((1, 1), (Experience, Sensitivity));
        Save(3);
        Restart();
        Assert.Equal((3, 3), (Experience, Sensitivity));
    }

    [Fact]
    public void Of_an_only_save_all_that_can_still_be_read_is_used()
    {
        Start();
        Save(2);
        // There is no earlier save to prefer, so the renamed part is lost but the experience
        // beside it is still read.
        Folder.WriteText("ModelData.json", Folder.ReadText("ModelData.json").Replace("combat", "wombat"));
        Restart();
        Assert.Equal((2, 2), (Experience, Sensitivity));
    }

    [Fact]
    public void Nothing_is_saved_while_the_start_still_loads()
    {
        Start();
        Save(1);
        // Pausing and both calls of SaveToLocal would each save at any other time. Had one done so
        // here, SaveData2.dat would exist and the experience of a new game would have replaced the
        // 1.
        Restart(() => SaveManager.LoadEnded += (_, _) =>
        {
            // The player's experience is still that of a new game.
            Loop.Pause(true);
            SaveManager.Required.SaveToLocal();
            SaveManager_Legacy.Required.SaveToLocal();
        });
        Assert.Equal(["SaveData1.dat"], Folder.List("SaveData"));
        Assert.Equal(1, Experience);
    }

    [Fact]
    public void Both_generations_hear_of_every_save_and_load_and_leaving_saves_once()
    {
        var heard = new List<string>();
        Restart(() =>
        {
            // No save exists at this point, and success is nevertheless true.
            SaveManager.LoadEnded += (_, args) => heard.Add($"new loaded {args.success}");
            SaveManager_Legacy.LoadEnded += (_, args) => heard.Add($"old loaded {args.success}");
            // Registered before the other listener, to show that its exception keeps neither that
            // listener nor the save from going on. It is reported exactly once.
            SaveManager.SaveStarted += (_, _) => throw new InvalidOperationException("One listener fails");
            SaveManager.SaveStarted += (_, _) => heard.Add("new saves");
            SaveManager_Legacy.SaveStarted += (_, _) => heard.Add("old saves");
            // Asks the older manager while the newer one announces the end: IsSaving must already
            // be false there, before the older one's own SaveEnded.
            SaveManager.SaveEnded += (_, _) => heard.Add($"new saved {SaveManager_Legacy.Required.IsSaving}");
            SaveManager_Legacy.SaveEnded += (_, _) => heard.Add("old saved");
        });
        Assert.Equal(["new loaded True", "old loaded True"], heard);

        heard.Clear();
        Loop.Pause(true);
        Assert.Equal(["new saves", "old saves", "new saved False", "old saved"], heard);
        Assert.Contains("One listener fails", Assert.Single(TakeFaults()));
        // Both managers share one save. Had each written its own, SaveData2.dat would be there
        // too.
        Assert.Equal(["SaveData1.dat"], Folder.List("SaveData"));
    }

    [Fact]
    public void A_cleared_game_does_not_return()
    {
        Start();
        Save(1);
        Save(2);
        SaveManager.Required.ClearSave();
        // Switching the manager off, saving through the older one and quitting each try to bring
        // the cleared game back, and the folder must stay empty through all three.
        SaveManager.Required.SceneObject.SetActive(false);
        SaveManager_Legacy.Required.SaveToLocal();
        Loop.Quit();
        Assert.Empty(Folder.List());

        Restart();
        // The sensitivity was 2 before clearing, so the 1 is the value of a new game and not a
        // leftover.
        Assert.Equal((0, 1), (Experience, Sensitivity));
        Assert.False(SaveManager.Required.IsDataLoaded);
    }

    [Fact]
    public void A_full_disk_costs_nothing_but_that_save_and_is_tried_again()
    {
        Start();
        Save(1);
        var disk = Folder;
        // With one step the disk lets a new file appear empty and fails when its first half is
        // due.
        Application.Data = new DyingFolder(disk.PathOf(""), steps: 1);
        Save(2);
        // A failed save must not leave IsSaving set, while IsFailing remembers that a save is
        // still owed.
        Assert.False(SaveManager.Required.IsSaving);
        Assert.True(SaveStore.Instance.IsFailing);
        Application.Data = disk;
        Restart();
        Assert.Equal((1, 1), (Experience, Sensitivity));

        Application.Data = new DyingFolder(disk.PathOf(""), steps: 1);
        Save(3);
        Application.Data = disk;
        // A single frame of 20 seconds brings the second attempt although the game's time stands
        // still, so the wait for it does not depend on Time.Scale.
        Time.Scale = 0;
        Frames(1, seconds: 20);
        Assert.False(SaveStore.Instance.IsFailing);
        Restart();
        Assert.Equal((3, 3), (Experience, Sensitivity));
    }

    [Theory]
    [InlineData("SaveData1.dat")]
    [InlineData("ModelData.json")]
    public void A_folder_named_like_the_next_save_stops_nobody(string name)
    {
        // A directory under that name cannot be written as a file, so the save has to get by
        // without it and still be found at the next start.
        Directory.CreateDirectory(Folder.PathOf(name));
        Start();
        Save(1);
        Restart();
        Assert.Equal((1, 1), (Experience, Sensitivity));
    }

    [Fact]
    public void Whatever_the_player_gains_is_saved_at_once_and_so_is_the_game_on_the_way_to_the_menu()
    {
        Start();
        int saves = 0;
        SaveManager.SaveEnded += (_, _) => saves++;
        Frames(1);
        Assert.Equal(0, saves);

        // Gives the coins that one of the gains below spends. The counter is reset before each
        // gain.
        Model.currencySystem.AddCurrency(ResourceType.Coin, 9, ResourceOrigin.Quest);
        // The change to the menu comes last because it leaves the scene that the others need. Ten
        // frames leave room for a surplus save to show, and the index in the comparison tells
        // which gain failed.
        foreach (var (index, gain) in ((Action[])
        [
            () => Model.player.progress.NotifyXpGained(1, 0, levelUps: 1, XpOrigin.Other),
            () => ProjectContext.Container!.Resolve<FamilyMemberModelFactory>().Create(Model.player, FamilyMemberScheme.GrowingChild),
            () => Model.currencySystem.SpendCurrency(ResourceType.Coin, 3),
            QuestManager.Required.Quests[0].CompleteQuest,
            static () => SceneChanger.Required.ChangeActiveScene(SceneChanger.SceneId.Menu, async: false),
        ]).Index())
        {
            saves = 0;
            gain();
            Frames(10);
            Assert.Equal((index, 1), (index, saves));
        }
    }

    [Fact]
    public void Nor_does_the_wolf_lose_what_it_has_gained()
    {
        Clearing.Start(fill: static () => ForestFamily.AddSpawner());
        Clearing.Wolf.FamilyCreator.Enabled = false;
        int saves = 0;
        SaveManager.SaveEnded += (_, _) => saves++;
        var family = FamilyManager_Legacy.Required;
        // The order matters: MakeChild has to come before AddExperience, which takes the
        // GrowingChild at the moment it is called and relies on there being one.
        foreach (var (index, gain) in ((Action[])
        [
            static () => PlayerManager_Legacy.Required.AddExperiencePercent(100, PlayerManager_Legacy.ExperienceOrigin.Other, allowBonusExperience: false),
            static () => TalentManager_Legacy.Required.FindInChildren<Talent_Legacy>(inactive: true)!.LevelUp(TalentBase.LevelUpCause.PlayerLevelUp),
            static () => ResourceManager_Legacy.Required.SpendResource(ResourceType.Coin, 3),
            () => family.MakeChild(withRespawn: false),
            () => family.AddExperience(10_000, family.GrowingChild!),
        ]).Index())
        {
            saves = 0;
            gain();
            Frames(10);
            Assert.Equal((index, 1), (index, saves));
        }
    }

    [Fact]
    public void Two_minutes_of_play_are_the_most_that_can_be_lost()
    {
        Start();
        int saves = 0;
        SaveManager.SaveEnded += (_, _) => saves++;
        // Set without any notice of a gain, so it causes no save and only the passing of time can.
        Experience = 5;
        // 1195 frames of 0.1 seconds are 119.5 seconds, just short of the two minutes; the next
        // ten bring 120.5 and with them the first save.
        Frames(1195, 0.1f);
        Assert.Equal(0, saves);
        Frames(10, 0.1f);
        Assert.Equal(1, saves);
        // A machine that takes half a second for each picture.
        Frames(250, 0.5f);
        Assert.Equal(2, saves);
        // While time stands still there is nothing new, but for the last seconds before.
        Time.Scale = 0;
        // 500 seconds pass outside the halted game, yet only one save follows, for the few seconds
        // played since the second.
        Frames(1000, 0.5f);
        Assert.Equal(3, saves);
        Restart();
        Assert.InRange(Experience, 5, 6);
    }

    [Fact]
    public void A_slow_disk_holds_nobody_up_until_the_game_is_left()
    {
        Start();
        using var slow = new SlowFolder(Folder.PathOf(""));
        Application.Data = slow;
        SaveStore.Instance.WritesInBackground = true;
        Experience = 1;
        // The writing gets stuck at the gate on another thread while the five frames go on, so
        // IsSaving is still true after them.
        SaveStore.Instance.SaveSoon();
        Frames(5);
        Assert.True(SaveManager.Required.IsSaving);

        Experience = 2;
        // Must come before Quit, which waits for the writing to end and would otherwise wait for
        // ever. Quit then also saves the 2 that was set after the stuck save was asked for.
        slow.Release();
        Loop.Quit();
        Assert.False(SaveManager.Required.IsSaving);
        Restart();
        Assert.Equal(2, Experience);
    }

    /// <summary>Takes nothing until it is released.</summary>
    private sealed class SlowFolder(string path) : DataFolder(path), IDisposable
    {
        /// <summary>
        /// Once set it stays open, so a single Release lets the waiting write and all later ones
        /// through.
        /// </summary>
        private readonly ManualResetEventSlim gate = new();

        public void Release() => gate.Set();

        public void Dispose() => gate.Dispose();

        protected override void Fill(string file, ReadOnlySpan<byte> content)
        {
            gate.Wait();
            base.Fill(file, content);
        }
    }
}
