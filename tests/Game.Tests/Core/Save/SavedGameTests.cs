using System.IO;
using System.Linq;

namespace Shoalkin.Game.Tests;

public class SavedGameTests : SavedGameTest
{
    public enum Damage
    {
        Emptied,
        Truncated,
        Overwritten,
        Locked,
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
        Model.currencySystem.SpendCurrency(ResourceType.Coin, 10);
        var child = ProjectContext.Container!.Resolve<FamilyMemberModelFactory>().Create(player, FamilyMemberScheme.GrowingChild);
        (child.xp, child.skinId) = (77, "striped");
        SaveManager_Legacy.Instance.lastCloudSave = 3;
        Sensitivity = 0.7f;
        Frames(30);
        float time = SaveManager.Instance.GameTime;
        Loop.Quit();

        Restart();
        var loaded = Model.player;
        Assert.Equal((40, 55, 12.5f), (loaded.progress.level, loaded.combat.damageTaker.CurHealth, loaded.satiety.CurSatiety));
        Assert.Equal((20, 30), (Model.currencySystem.CurCoins, Model.currencySystem.TotalAcquiredCoins));
        Assert.Equal([FamilyMemberScheme.Spouse, FamilyMemberScheme.GrowingChild], loaded.family.members.Select(member => member.scheme));
        // It grows all the time.
        Assert.Equal((77, "striped"), (MathF.Round(loaded.family.members[1].xp), loaded.family.members[1].skinId));
        Assert.Equal((3, 0.7f), (SaveManager_Legacy.Instance.lastCloudSave, Sensitivity));
        Assert.InRange(SaveManager.Instance.GameTime, time, time + 0.1f);
        Assert.Same(loaded.progress, ProjectContext.Container!.Resolve<PlayerProgressModel>());
    }

    [Theory]
    [InlineData("SaveData2.dat", Damage.Emptied)]
    [InlineData("SaveData2.dat", Damage.Truncated)]
    [InlineData("SaveData2.dat", Damage.Overwritten)]
    [InlineData("SaveData2.dat", Damage.Locked)]
    [InlineData("ModelData.json", Damage.Emptied)]
    [InlineData("ModelData.json", Damage.Truncated)]
    [InlineData("ModelData.json", Damage.Overwritten)]
    [InlineData("ModelData.json", Damage.Locked)]
    public void What_cannot_be_read_is_kept_and_the_save_before_it_is_used(string file, Damage damage)
    {
        Start();
        Save(1);
        Save(2);
        byte[] content = Folder.Read(file);
        switch (damage)
        {
            case Damage.Emptied: content = []; break;
            case Damage.Truncated: content = content[..^5]; break;
            case Damage.Overwritten: new Random(1).NextBytes(content); break;
        }
        File.WriteAllBytes(Folder.PathOf(file), content);

        using (damage == Damage.Locked ? new FileStream(Folder.PathOf(file), FileMode.Open, FileAccess.ReadWrite, FileShare.None) : null)
        {
            Restart();
        }
        Assert.Equal((1, 1), (Experience, Sensitivity));
        Assert.Contains(Folder.List("Damaged "), kept => Folder.Read(kept).AsSpan().SequenceEqual(content));

        Restart();
        Assert.Equal((1, 1), (Experience, Sensitivity));
        Save(3);
        Restart();
        Assert.Equal((3, 3), (Experience, Sensitivity));
    }

    [Fact]
    public void Nothing_is_saved_while_the_start_still_loads()
    {
        Start();
        Save(1);
        Restart(() => SaveManager.LoadEnded += (_, _) =>
        {
            // The player's experience is still that of a new game.
            Loop.Pause(true);
            SaveManager.Instance.SaveToLocal();
            SaveManager_Legacy.Instance.SaveToLocal();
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
            SaveManager.LoadEnded += (_, args) => heard.Add($"new loaded {args.success}");
            SaveManager_Legacy.LoadEnded += (_, args) => heard.Add($"old loaded {args.success}");
            SaveManager.SaveStarted += (_, _) => throw new InvalidOperationException("One listener fails");
            SaveManager.SaveStarted += (_, _) => heard.Add("new saves");
            SaveManager_Legacy.SaveStarted += (_, _) => heard.Add("old saves");
            SaveManager.SaveEnded += (_, _) => heard.Add($"new saved {SaveManager_Legacy.Instance.IsSaving}");
            SaveManager_Legacy.SaveEnded += (_, _) => heard.Add("old saved");
        });
        Assert.Equal(["new loaded True", "old loaded True"], heard);

        heard.Clear();
        Loop.Pause(true);
        Assert.Equal(["new saves", "old saves", "new saved False", "old saved"], heard);
        Assert.Equal(["SaveData1.dat"], Folder.List("SaveData"));
    }

    [Fact]
    public void A_cleared_game_does_not_return()
    {
        Start();
        Save(1);
        Save(2);
        SaveManager.Instance.ClearSave();
        SaveManager.Instance.SceneObject.SetActive(false);
        SaveManager_Legacy.Instance.SaveToLocal();
        Loop.Quit();
        Assert.Empty(Folder.List());

        Restart();
        Assert.Equal((0, 1), (Experience, Sensitivity));
        Assert.False(SaveManager.Instance.IsDataLoaded);
    }

    [Fact]
    public void A_full_disk_costs_nothing_but_that_save()
    {
        Start();
        Save(1);
        var disk = Folder;
        Application.Data = new DyingFolder(disk.PathOf(""), steps: 1);
        Save(2);
        Assert.False(SaveManager.Instance.IsSaving);
        Application.Data = disk;
        Restart();
        Assert.Equal((1, 1), (Experience, Sensitivity));
    }
}
