/*
 * Checks when the window that offers talents opens after a new level, and what each choice does.
 * GainLevels starts most scenarios; the window then waits for a quiet stretch of roughly 300
 * frames, which fights, meals, bites and swimming put off. Several levels are answered one after
 * another before play goes on. Frame counts such as 310 or 400 are chosen to lie just beyond that
 * wait.
 */
using Shoalkin.Engine.Interface;

namespace Shoalkin.Game.Tests;

public class LevelWindowTests : ScreenTest
{
    private static LevelWindow Window => LevelWindow.Required;

    private static TalentManager Talents => TalentManager.Required;

    /// <summary>
    /// One level is 100 percent of experience, and bonuses are kept out so that the number of
    /// levels is exact: from level 1, a count of 2 leads to level 3.
    /// </summary>
    private static void GainLevels(int count) =>
        ProjectContext.Container!.Resolve<PlayerLevelController>().AddXpPercent(count * 100, XpOrigin.Other, allowBonusXp: false);

    private static SquadModel AddEnemy()
    {
        var enemy = Newcomer.Add("Shark", Player.movement.Position + new Vector3(0, 0, 60)).SquadModel;
        Model.npcSystem.SpawnedSquads.Add(enemy);
        return enemy;
    }

    /// <summary>
    /// Fixes the named talent as an offer for the given player level, so the test does not depend
    /// on chance.
    /// </summary>
    private static Talent Named(string name, int playerLevel)
    {
        var talent = Talents.Talents.Find(talent => talent.Name == name)!;
        Talents.overrideTalents.Add(new(playerLevel, "", name));
        return talent;
    }

    [Fact]
    public void Each_new_level_is_answered_in_turn_and_then_play_goes_on()
    {
        GainLevels(1);
        Frames(270);
        GainLevels(1);
        // The second level begins the wait anew, and no other window counts towards it.
        Frames(270);
        SettingsWindow.Required.Open();
        Frames(400);
        GameWindow.Required.Open();
        // Counted from the second level, 270 and 20 frames make 290 and are too few; the 40 that
        // follow make 330 and suffice. The 400 in the settings add nothing.
        Frames(20);
        Assert.False(Window.IsOpened);
        Frames(40);
        Assert.Equal((true, 0f, "2"), (Window.IsOpened, Time.Scale, Window.LevelText.Text));
        Assert.Equal(("Thick Hide", "(0/5)"), (Window.Talent1Panel.TitleText.Text, Window.Talent1Panel.RarityText.Text));
        Assert.Equal("Your bites go deeper: another +3 damage, and more with each level to come.", Window.Talent2Panel.DescriptionText.Text);

        Window.GetTalent2();
        // The talent not taken is counted as passed over under its quality.
        Assert.Equal((1, 1), (Talents.Talents.Find(static talent => talent.Name == "SharpTeeth")!.CurLevel, Talents.QualityToSkippedCount[Quality.Simple]));
        // Two levels were gained, so the window stays open for the second and only closes after
        // that choice.
        Assert.Equal((true, "3"), (Window.IsOpened, Window.LevelText.Text));
        Window.GetTalent1();
        Assert.Equal((false, true, 1f), (Window.IsOpened, GameWindow.Required.IsOpened, Time.Scale));
        Frames(300);
        Assert.False(Window.IsOpened);
    }

    [Fact]
    public void Nobody_has_to_choose_or_hold_still_in_a_fight_or_at_a_meal()
    {
        GainLevels(1);
        var enemy = AddEnemy();
        enemy.IsInCombat = true;
        Frames(400);
        Assert.Equal((true, false), (Player.combat.IsInCombat, Window.IsOpened));
        (enemy.IsInCombat, Player.satiety.consumedFood) = (false, new FoodModel());
        // The fight has ended but a meal has begun in the same step, so the wait is held up by the
        // meal alone.
        Frames(400);
        Assert.Equal((false, false), (Window.IsWaiting, Window.IsOpened));
        Player.satiety.consumedFood = null;
        Frames(400);
        Assert.Equal((false, true), (Player.combat.IsInCombat, Window.IsOpened));
    }

    /// <summary>It waited for as long as anybody was near: players held still for ten seconds, as they had been told, and nothing came.</summary>
    [Fact]
    public void Beside_an_enemy_nobody_is_told_to_hold_still_but_whoever_does_may_choose()
    {
        GainLevels(1);
        var enemy = AddEnemy();
        enemy.isDanger = true;
        // Swimming for 4000 frames opens the window in the next test, but not beside an enemy that
        // is a danger. There it takes the 70 frames of rest that follow.
        Press(KeyCode.W, 4000);
        Assert.Equal((false, false), (Window.IsWaiting, Window.IsOpened));
        Frames(70);
        Assert.True(Window.IsOpened);
    }

    [Fact]
    public void Nobody_is_stopped_on_the_way_unless_it_goes_on_and_on()
    {
        // After 3600 frames on the way, one minute, the player is still left alone; by 4000 the
        // window opens anyway. Taking the talent at the end clears the level for the next round.
        foreach (int framesOnTheWay in new[] { 3600, 4000 })
        {
            GainLevels(1);
            Press(KeyCode.W, framesOnTheWay);
            Assert.Equal(framesOnTheWay == 4000, Window.IsOpened);
            Frames(70);
            Assert.True(Window.IsOpened);
            Window.GetTalent1();
        }
    }

    [Fact]
    public void Whoever_has_learned_everything_is_not_told_to_hold_still_for_more()
    {
        foreach (var talent in Talents.Talents)
        {
            // With each talent at its highest level there is nothing left to offer, so a new level
            // must not start a wait.
            while (talent.CurLevel < talent.MaxLevel) { talent.LevelUp(Talent.LevelUpCause.Other); }
        }
        GainLevels(1);
        Press(KeyCode.W, 400, after: 0);
        Assert.False(Window.IsWaiting);
    }

    [Fact]
    public void Whoever_bites_is_not_interrupted_and_takes_nothing_before_it_was_seen()
    {
        GainLevels(2);
        Press(KeyCode.F, 400, after: 0);
        Frames(30);
        Assert.False(Window.IsOpened);
        // Stopping at the very frame of opening matters, because the key pressed next has to come
        // too early to count.
        while (!Window.IsOpened) { Frames(1); }
        foreach (string level in (string[])["2", "3"])
        {
            // The first press is ignored, as the offer has only just appeared; after 60 frames the
            // same key takes it. The choice for level 3 begins with the same delay.
            Press(KeyCode.D1);
            Assert.Equal((true, level), (Window.IsOpened, Window.LevelText.Text));
            Frames(60);
            Press(KeyCode.D1);
        }
        Assert.False(Window.IsOpened);
    }

    [Fact]
    public void A_talent_that_comes_alone_can_be_taken_and_passes_nothing_over()
    {
        Talents.overrideTalents.Clear();
        var talent = Named("Fortune", playerLevel: 2);
        GainLevels(1);
        Frames(310);
        Assert.Equal((true, false), (Window.SignelTalentPanel.SceneObject.IsActive, Window.TwoTalentsPanel.IsActive));
        Window.GetTalent1();
        Assert.Equal((1, true), (talent.CurLevel, GameWindow.Required.IsOpened));
        // There was no second talent to pass over, so nothing is counted.
        Assert.Empty(Talents.QualityToSkippedCount);
    }

    [Fact]
    public void Whoever_reads_a_tip_has_both_talents()
    {
        Window.LevelsBetweenBoth = 1;
        GainLevels(1);
        Frames(310);
        // The canvas group marks the refusal: while it is disabled, both talents can be had.
        Assert.False(Window.GetAllButtonCanvasGroup.Enabled);
        Window.GetBothTalents();
        Frames(5);
        // The talents come with reading a tip, so the window stays until Escape closes it.
        Assert.True(Window.IsOpened);
        Press(KeyCode.Escape);
        foreach (string name in (string[])["ThickHide", "SharpTeeth"])
        {
            Assert.Equal(1, Talents.Talents.Find(talent => talent.Name == name)!.CurLevel);
        }
        Assert.False(Window.IsOpened);
    }

    /// <summary>
    /// Four levels gained end at level 5, where both are refused; nine end at level 10, where they
    /// are offered.
    /// </summary>
    [Theory]
    [InlineData(4, true)]
    [InlineData(9, false)]
    public void Both_are_offered_at_every_tenth_level(int gained, bool isRefused)
    {
        GainLevels(gained);
        Frames(310);
        // Answers the levels before the last one singly, until the window shows the level in
        // question.
        while (Window.LevelText.Text != $"{gained + 1}") { Window.GetTalent1(); }
        Assert.Equal(isRefused, Window.GetAllButtonCanvasGroup.Enabled);
    }

    [Fact]
    public void Whoever_has_just_read_a_tip_is_not_offered_one_that_is_not_there()
    {
        Window.LevelsBetweenBoth = 1;
        GainLevels(2);
        Frames(310);
        Window.GetBothTalents();
        Press(KeyCode.Enter);
        Frames(60, 0.1f);
        // With LevelsBetweenBoth at 1 the offer would be due again at level 3, so the refusal
        // comes from the tip that was just read.
        Assert.Equal((true, "3", true), (Window.IsOpened, Window.LevelText.Text, Window.GetAllButtonCanvasGroup.Enabled));
    }
}
