/*
 * Tests the experience rules on a progress model, manager and controller built by hand, without
 * loading a scene. The constructor writes each event of the progress model into news as text, so a
 * test can compare the state reached and also the order and number of messages.
 */
namespace Shoalkin.Game.Tests;

public class LevelTests : WorldTest
{
    private readonly PlayerProgressModel progress = new();
    private readonly List<string> news = [];

    // Without a manager in the world numbers grow up to level 100: here by 10 a level.
    private readonly PlayerManager manager = new() { levelUpExperience = new(100, 1090), endLevel = 6 };
    private readonly PlayerLevelController controller;

    public LevelTests()
    {
        controller = new PlayerLevelController(progress, manager);
        progress.XpGained += (_, args) => news.Add($"+{args.xp} +{args.bonusXp} {args.origin}");
        progress.LevelUpOccurred += (_, args) => news.Add($"{args.oldLevel} to {args.newLevel}");
        progress.LevelChanged += (_, _) => news.Add("changed");
    }

    /// <summary>
    /// Level 1 needs 100, level 2 needs 110 and level 3 needs 120. From 50, a grant of 300 makes
    /// 350, which pays for all three and leaves 20 at level 4. A grant of 0.3 counts as 1, whatever
    /// exceeds the last level is dropped, and zero, negative or infinite grants and NaN are ignored
    /// without a message.
    /// </summary>
    [Theory]
    [InlineData(1, 0, 0.3f, 1, 1, "+1 +0 Food")]
    [InlineData(1, 99, 1, 2, 0, "+1 +0 Food, 1 to 2, changed")]
    [InlineData(1, 50, 300, 4, 20, "+300 +0 Food, 1 to 4, changed")]
    [InlineData(5, 0, 900, 6, 0, "+900 +0 Food, 5 to 6, changed")]
    [InlineData(6, 0, 900, 6, 0, "")]
    [InlineData(1, 7, 0, 1, 7, "")]
    [InlineData(1, 7, -5, 1, 7, "")]
    [InlineData(1, 7, float.NaN, 1, 7, "")]
    [InlineData(1, 7, float.PositiveInfinity, 1, 7, "")]
    public void Experience_raises_the_level_and_is_told_once(int level, float xp, float grant, int newLevel, float newXp, string told)
    {
        (progress.level, progress.curXp) = (level, xp);
        controller.AddXp(grant, allowBonusXp: true, XpOrigin.Food);
        Assert.Equal((newLevel, newXp), (progress.level, progress.curXp));
        Assert.Equal(told, string.Join(", ", news));
    }

    /// <summary>
    /// The bonus is a share of the 50 granted, limited by what cheerfulness can pay. At 5 percent
    /// it is 2.5, which costs 5 at a price of 2 and is then rounded up to 3.
    /// </summary>
    [Theory]
    [InlineData(50, 1, 10, 10, 0)]
    [InlineData(50, 1, 100, 25, 75)]
    [InlineData(5, 2, 100, 3, 95)]
    [InlineData(50, 0, 0, 25, 0)]
    [InlineData(-50, 1, 10, 0, 10)]
    public void Cheerfulness_pays_for_a_bonus(float percent, float price, float cheerful, float bonus, float cheerfulLeft)
    {
        manager.bonusXpPerc.StartValue = percent;
        manager.cheerfulSpendSpeed.StartValue = price;
        manager.curCheerful = cheerful;
        controller.AddXp(50, allowBonusXp: false, XpOrigin.Other);
        Assert.Equal(cheerful, manager.curCheerful);
        controller.AddXp(50, allowBonusXp: true, XpOrigin.Quest);
        Assert.Equal(["+50 +0 Other", $"+50 +{bonus} Quest", "1 to 2", "changed"], news);
        Assert.Equal((bonus, cheerfulLeft), (progress.curXp, manager.curCheerful));
    }

    /// <summary>
    /// The way starts at 25 of 100. Of 150 percent, 75 finish level 1 and the other 75 are taken
    /// from the 110 of level 2: 82.5, rounded to 83.
    /// </summary>
    [Theory]
    [InlineData(75, 2, 0)]
    [InlineData(150, 2, 83)]
    [InlineData(300, 4, 33)]
    [InlineData(1e30f, 6, 0)]
    public void A_percentage_counts_in_the_levels_that_it_covers(float percent, int level, float xp)
    {
        progress.curXp = 25;
        controller.AddXpPercent(percent, XpOrigin.Other, allowBonusXp: false);
        Assert.Equal((level, xp), (progress.level, progress.curXp));
    }
}
