/*
 * Follows achievement progress from the deed to the save and the platform. Begin starts the game,
 * subscribes the shared unlocked list and lets three frames pass before a test acts. Two tests
 * then restart the game, once with its saves kept and once with them deleted, and compare progress
 * and unlock news with what was there before. The last one performs deeds one after another in a
 * single game, so its expected numbers build on the steps before them.
 */
using System.Linq;

namespace Shoalkin.Game.Tests;

public class AchievementTests : SavedGameTest
{
    private readonly List<string> unlocked = [];

    private static Achievement Named(string name) => AchievementManager.Required.IdToAchievement[name];

    private static Dictionary<string, double> KnownToPlatform => SettingsFile.Read<Dictionary<string, double>>("achievements.json");

    private void Begin()
    {
        Start();
        Listen();
        Frames(3);
    }

    private void Listen() => AchievementManager.AchievementUnlocked += (_, args) => unlocked.Add(args.achievement.Name);

    [Fact]
    public void Progress_only_grows_is_told_once_and_is_there_after_a_restart()
    {
        Begin();
        var hunter = Named("Hunter");
        hunter.CurProgress = 30;
        // A lower value is ignored: after 30, writing 10 leaves 30.
        hunter.CurProgress = 10;
        Assert.Equal(30, hunter.CurProgress);
        Assert.Empty(unlocked);
        Named("FirstBlood").CurProgress = 7;
        // Progress is raised twice here, but the unlock may be told only once.
        Named("FirstBlood").CurProgress++;
        Assert.Equal(["FirstBlood"], unlocked);
        // A key that no achievement answers to must outlive saving, restarting and saving again.
        AchievementManager.Required.achievementIdToCurProgress["Of another game"] = 1;

        SaveManager.Required.SaveToLocal();
        Restart();
        Frames(3);
        SaveManager.Required.SaveToLocal();
        Assert.Contains("Of another game", AchievementManager.Required.achievementIdToCurProgress);
        Assert.Equal((30, true), (Named("Hunter").CurProgress, Named("FirstBlood").IsMaxProgress));
        Listen();
        Named("FirstBlood").CurProgress++;
        // The list still holds the entry from before the restart, so a single entry means that the
        // finished achievement was not told again.
        Assert.Single(unlocked);
    }

    [Fact]
    public void The_platform_hears_of_progress_and_gives_back_what_this_device_has_lost()
    {
        Begin();
        Named("Hunter").CurProgress = 20;
        Named("HealthyAppetite").CurProgress = 50;
        Loop.Quit();
        // The platform is given percentages, not counts: 20 becomes 40 and 50 becomes 100, so both
        // goals are 50.
        Assert.Equal((40, 100), (KnownToPlatform["Hunter"], KnownToPlatform["HealthyAppetite"]));

        // With the local saves deleted, progress can come back only from what the platform holds,
        // and 40 percent must turn into 20 again.
        foreach (string file in Folder.List("SaveData").Concat(Folder.List("ModelData"))) { Folder.Delete(file); }
        unlocked.Clear();
        Restart(Listen);
        Frames(3);
        Assert.Equal((20, true), (Named("Hunter").CurProgress, Named("HealthyAppetite").IsMaxProgress));
        // What the platform knows to be done is no news.
        Assert.Empty(unlocked);
    }

    [Fact]
    public void Every_deed_counts_towards_its_achievement()
    {
        Begin();
        var player = Model.player;
        var wallet = Model.currencySystem;
        var levels = ProjectContext.Container!.Resolve<PlayerLevelController>();
        var hit = new DamageInfo { damageDealer = player.combat.damageDealer, damageTypeFlags = DamageType.Physical };

        // Two levels' worth of experience gives 3 and not 2, as the progress follows the level
        // reached, counted from 1.
        Check("HalfGrown", 3, () => levels.AddXpPercent(200, XpOrigin.Other, allowBonusXp: false));
        Check("HealthyAppetite", 1, () => player.satiety.NotifyEatingFinished(new FoodModel(), 10));
        Check("OutOfTheBlue", 0, () => player.combat.damageDealer.NotifyHitInflicted(new(hit, 5)));
        // The same hit counts only once the stealth flag is added to it.
        hit.damageTypeFlags |= DamageType.Stealth;
        Check("OutOfTheBlue", 1, () => player.combat.damageDealer.NotifyHitInflicted(new(hit, 5)));
        Check("ProudParent", 1, () => player.family.NotifyChildRaised(new FamilyMemberModel()));
        // A spouse is a new family member too, but only a child counts.
        Check("NewLife", 0, () => player.family.NotifyFamilyMemberCreated(player.family.Spouse!));
        Check("NewLife", 1, () => player.family.NotifyFamilyMemberCreated(new FamilyMemberModel()));

        // TreasureChest ends at 300, the forest coins alone. Magpie ends at 350, which is 300 from
        // the forest and 50 from the quest: spending 100 takes nothing away, and the 400 added to
        // the legacy resources count for neither.
        wallet.AddCurrency(ResourceType.Coin, 300, ResourceOrigin.Forest);
        wallet.SpendCurrency(ResourceType.Coin, 100);
        // Where coins of quests go as well, and from which no fish pays.
        ResourceManager_Legacy.Required.AddResource(ResourceType.Coin, 400, ResourceOrigin.Quest);
        Check("TreasureChest", 300, () => wallet.AddCurrency(ResourceType.Coin, 50, ResourceOrigin.Quest));
        Check("Magpie", 350, () => { });
        Check("FullWardrobe", 1, () => SkinManager.Required.BuySkin(SkinManager.Required.Skins[1]));

        // A skin's own talent is not learned.
        Check("AllRounder", 0, () => SkinManager.Required.SetSkinForAll(SkinManager.Required.Skins[1]));
        // Two levels of one talent count as 1, so talents are counted here and not their levels.
        // Specialist in turn moves only with the fourth level of KeenEye.
        Check("AllRounder", 1, () => Learn("ThickHide", 2));
        Check("Specialist", 0, () => Learn("KeenEye", 2));
        Check("Specialist", 1, () => Learn("KeenEye", 2));

        // Compares the total after the deed, not the growth, so earlier deeds matter. The name is
        // part of the comparison to show in a failure which achievement was wrong.
        static void Check(string name, float progress, Action deed)
        {
            deed();
            Assert.Equal((name, progress), (name, Named(name).CurProgress));
        }

        static void Learn(string name, int count)
        {
            var talent = TalentManager.Required.Talents.Single(talent => talent.Name == name);
            for (int i = 0; i < count; i++) { talent.LevelUp(Talent.LevelUpCause.PlayerLevelUp); }
        }
    }
}
