/*
 * Runs the older player manager and its cheerfulness buff on a small tree of managers, without
 * starting a game. The constructor builds the tree inactive and writes each event into the news as
 * text. A test sets what the managers should find at their start, calls Begin to wake them, then
 * changes or advances them and compares values and news.
 */
namespace Shoalkin.Game.Tests;

/// <summary>The older generation's level, experience and cheerfulness go on without a player in the world.</summary>
public class OlderProgressTests : WorldTest
{
    private readonly List<string> news = [];
    private readonly SceneObject managers;
    private readonly PlayerManager_Legacy player;
    private readonly CheerfulBuff cheerfulness;

    public OlderProgressTests()
    {
        var root = new SceneObject("Managers");
        root.Add<Managers>();
        // Inactive, so that a test can still set values before the managers start.
        managers = root.AddChild("Older generation", active: false);
        managers.AddChild("Ads").Add(new AdManager_Legacy { cheerUpCooldownTimer = 1000 });
        player = managers.AddChild("Player").Add(new PlayerManager_Legacy { level = 1, endLevel = 5 });
        cheerfulness = player.SceneObject.AddChild("Cheerfulness").Add<CheerfulBuff>();
        PlayerManager_Legacy.GotExperience += (_, args) => news.Add($"+{args.experience} +{args.bonusExperience} {args.levelUps}");
        PlayerManager_Legacy.LevelChanged += (_, _) => news.Add("changed");
        PlayerManager_Legacy.LevelUpOccurred += (_, args) => news.Add($"{args.oldLevel} to {args.newLevel}");
        CheerfulBuff.CheerfulRestored += (_, _) => news.Add("cheerful");
    }

    /// <summary>
    /// Level 1 takes 800. A grant of 999.5 is rounded up to 1000, which leaves 200 at level 2. A
    /// huge grant ends at level 5 with nothing left over, and a negative one or NaN does nothing
    /// and tells nothing. Level changes are told before the grant itself.
    /// </summary>
    [Theory]
    [InlineData(999.5f, 2, 200, "changed, 1 to 2, +1000 +0 1")]
    [InlineData(799, 1, 799, "+799 +0 0")]
    [InlineData(1e6f, 5, 0, "changed, 1 to 2, changed, 2 to 3, changed, 3 to 4, changed, 4 to 5, +1000000 +0 4")]
    [InlineData(-1, 1, 0, "")]
    [InlineData(float.NaN, 1, 0, "")]
    public void Experience_raises_the_level_and_heals(float grant, int level, float left, string told)
    {
        Begin();
        player.HealthCurrent = 50;
        player.AddExperience(grant, allowBonusExperience: false, PlayerManager_Legacy.ExperienceOrigin.Quest);
        Assert.Equal((level, left), (player.level, player.curExperience));
        Assert.Equal(told, string.Join(", ", news));
        // Half of the health is there before the grant, and reaching a new level fills it up.
        Assert.Equal((level > 1 ? 1 : 0.5f, level - 1), (player.healthPart, player.prevLevel == 0 ? 0 : player.prevLevel));
    }

    /// <summary>
    /// With 600 of 800, a fifth of a level is 160 and still fits. Of half a level, the missing 200
    /// use up a quarter, and the other quarter is taken from level 2, which costs about 872.7. That
    /// makes 418.2, told as 419.
    /// </summary>
    [Theory]
    [InlineData(20, 160)]
    [InlineData(50, 200 + (0.25f * (800 + (7200 / 99f))))]
    public void Parts_of_levels_count_from_where_the_player_stands(float percent, float experience)
    {
        Begin();
        player.curExperience = 600;
        player.AddExperiencePercent(percent, PlayerManager_Legacy.ExperienceOrigin.Gift, allowBonusExperience: false);
        Assert.Equal($"+{MathF.Ceiling(experience)}", news[^1].Split(' ')[0]);
    }

    [Fact]
    public void Cheerfulness_pays_until_it_is_spent()
    {
        player.experienceBonusPerc.StartValue = 20;
        Begin();
        Assert.Equal((3000, true), (player.curCheerful, cheerfulness.IsTurnedOn));
        player.curCheerful = 5;
        player.AddExperience(100, allowBonusExperience: true, PlayerManager_Legacy.ExperienceOrigin.Chest);
        // A bonus of 20 percent would be 20, but only 5 cheerfulness is left to pay for it.
        Assert.Equal(["+100 +5 0"], news);
        Assert.Equal((0, 105, false), (player.curCheerful, player.curExperience, cheerfulness.IsTurnedOn));

        // Half a second of rest is missing. 20 frames are a third of a second, 40 are two thirds.
        player.curRestTime = (300 * 60) - 0.5f;
        Frames(20);
        Assert.False(cheerfulness.IsTurnedOn);
        Frames(20);
        Assert.Equal((3000, 0, true), (player.curCheerful, player.curRestTime, cheerfulness.IsTurnedOn));
        Assert.Equal("cheerful", news[^1]);
    }

    /// <summary>Rest is told in minutes, of which 300 are enough.</summary>
    [Theory]
    [InlineData(0, 270, 35, 3000, 0)]
    [InlineData(0, 270, 20, 0, 290)]
    [InlineData(0, 100, 60, 0, 160)]
    [InlineData(1500, 0, 100, 1500, 100)]
    [InlineData(1500, 0, 1000, 1500, 150)]
    [InlineData(0, 10, -20, 0, 0)]
    [InlineData(0, 290, null, 0, 290)]
    public void Whoever_stays_away_comes_back_rested(float cheerful, float rest, int? away, float newCheerful, float newRest)
    {
        // Without this, the first start would fill the cheerfulness to 3000. In the rows, 270 and
        // 35 minutes pass 300 and restore it, while 270 and 20 only add up to 290. With 1500 left,
        // even 1000 minutes away bring the rest no further than 150.
        player.isCheerfulnessInitialized = true;
        (player.curCheerful, player.curRestTime) = (cheerful, rest * 60);
        // Minus 20 puts the end of the session into the future, and the rest of 10 falls to 0, not
        // below. With null no end is known, and the rest stays as it was.
        if (away is { } minutes) { player.LastSessionEndTime = DateTime.Now.AddMinutes(-minutes); }
        Begin();
        Assert.Equal((newCheerful, newCheerful > 0), (player.curCheerful, cheerfulness.IsTurnedOn));
        Assert.Equal(newRest, player.curRestTime / 60, 0.1f);
    }

    [Fact]
    public void At_the_highest_level_there_is_nothing_to_be_cheerful_for()
    {
        Begin();
        player.AddExperience(1e6f, allowBonusExperience: true, PlayerManager_Legacy.ExperienceOrigin.Other);
        Assert.Equal((0, false), (player.curCheerful, cheerfulness.IsTurnedOn));
        Tovik.Input.InvokeCheeredUp(this);
        Frames(5);
        // Cheering up does nothing here, and no rest gathers either.
        Assert.Equal((0, 0, false), (player.curCheerful, player.curRestTime, cheerfulness.IsTurnedOn));
    }

    [Fact]
    public void A_buff_works_on_what_it_knows_and_only_while_it_is_on()
    {
        var allies = managers.AddChild("Allies").Add<AllyManager>();
        Begin();
        // No value has the first name, and the buff must pass over it. The second adds half of
        // 120, which makes 180.
        var buff = new SceneObject("Loved").Add(new PlayerBuff { modifiers = [new("nonsense", 1), new("companionTime", 50, ModChar.ValueType.PercFromSource)] });
        buff.TurnOn();
        Assert.Equal(180, allies.companionTime.CurValue);
        buff.TurnOff();
        Assert.Equal(120, allies.companionTime.CurValue);
    }

    [Fact]
    public void Cheats_can_be_taken_back()
    {
        Begin();
        player.SetCheatSpeed(2);
        Assert.Equal((12, 16, -3, 20), (player.SpeedMedium, player.speedMaximum.CurValue, player.SpeedBackwardMaximum, player.SpeedAcceleration));
        // The factor works on the raised speeds: 12, 16 and 20 are halved to 6, 8 and 10.
        player.SetCheatSpeed(0.5f);
        Assert.Equal((6, 8, 10), (player.SpeedMedium, player.speedMaximum.CurValue, player.SpeedAcceleration));
    }

    /// <summary>
    /// Values meant for the start must be set before this call. The news is cleared after the first
    /// frame, so that tests see only what they cause themselves.
    /// </summary>
    private void Begin()
    {
        managers.SetActive(true);
        Frames(1);
        news.Clear();
    }
}
