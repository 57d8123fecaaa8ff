/*
 * Checks the signs that tell the player how things stand: the experience bar, the flash at the
 * edges, the progress of a meal and the warning before an ad. Each test changes the state of the
 * player or a manager directly, runs frames so that the display can follow, and reads the
 * components. How many frames pass matters, as several of these signs move or fade over time.
 */
using Shoalkin.Engine.Interface;

namespace Shoalkin.Game.Tests;

public class StatusTests : ScreenTest
{
    [Fact]
    public void The_way_to_the_next_level_fills_up_once_and_begins_anew()
    {
        var bar = Find<PlayerProgressBar>().ExperienceBar;
        var levels = ProjectContext.Container!.Resolve<PlayerLevelController>();
        levels.AddXp(PlayerManager.Required.levelUpExperience.GetValue(1) / 2, allowBonusXp: false, XpOrigin.Food);
        Frames(120);
        Assert.Equal(0.5f, bar.CurValuePart, 3);

        // Half a level and 210 percent more pass two level borders, from 1 to 3.
        levels.AddXpPercent(210, XpOrigin.Food, allowBonusXp: false);
        var parts = new List<float>();
        for (int i = 0; i < 240; i++)
        {
            // Keeps the bar's value of each single frame, since a fall between two looks would go
            // unseen.
            Frames(1);
            parts.Add(bar.CurValuePart);
        }
        Assert.Equal((3, "3"), (Player.progress.level, Find<PlayerLevelPanel>().LevelText!.Text));
        // Expects 1 in both respects: a bar that never came near full yields 0 and fails, and so
        // does one that empties once for each of the two levels.
        Assert.Equal(1, parts.Exists(static part => part > 0.99f) ? Falls(parts) : 0);
        Assert.Equal(Player.progress.curXp / bar.MaxValue, parts[^1], 3);
    }

    [Fact]
    public void Only_wounds_that_matter_light_up_the_edges()
    {
        var edges = Named("Health flash").Get<Image>();
        var health = Player.combat.damageTaker;
        // One scratch is 0.6 percent of full health and stays dark; two within a frame make 1.2
        // percent and light the edges.
        float scratch = health.MaxHealth * 0.006f;
        health.CurHealth -= scratch;
        Frames(1);
        Assert.False(edges.Enabled);

        health.CurHealth -= scratch;
        health.CurHealth -= scratch;
        Frames(5);
        Assert.True(edges.Enabled);
        var pain = edges.Color;
        health.CurHealth -= 20 * scratch;
        // The flash of this wound, 12 percent, has to be over before healing is looked at.
        Frames(100);
        // A bite heals a little, a meal more.
        health.CurHealth += 5 * scratch;
        Frames(5);
        Assert.False(edges.Enabled);
        health.CurHealth += 12 * scratch;
        Frames(5);
        // Alpha is set to 1 on both sides so that only the colours are compared: healing by 7.2
        // percent must not look like pain.
        Assert.NotEqual(pain with { A = 1 }, edges.Color with { A = 1 });
        Frames(60);
        Assert.False(edges.Enabled);
    }

    [Fact]
    public void A_meal_shows_in_place_of_the_experience()
    {
        var progress = Find<PlayerProgressBar>();
        // The command stays at 0.3 of its time, which the bar must show until it is cancelled.
        PlayerSpawner.Player!.InputHandler.ExecuteCommand(new Chewing());
        Frames(2);
        Assert.Equal((false, true, 0.3f), (progress.ExperienceBar.SceneObject.IsActive, progress.ProgressBar.SceneObject.IsActive, progress.ProgressBar.CurValue));
        PlayerSpawner.Player.InputHandler.CancelCommand();
        Frames(2);
        Assert.Equal((true, false), (progress.ExperienceBar.SceneObject.IsActive, progress.ProgressBar.SceneObject.IsActive));
    }

    [Fact]
    public void A_tip_that_interrupts_the_game_is_announced()
    {
        var panel = Find<AdWarningPanel>();
        Assert.False(panel.SceneObject.IsActiveSelf);
        (AdManager.Required.eatAd, AdManager.Required.skippableAdCooldownTimer) = (true, 0);
        (Player.satiety.isEating, Player.satiety.normalizedEatTime) = (true, 0.6f);
        Frames(90);
        Assert.True(panel.SceneObject.IsActiveSelf);
        // Compared to one decimal: about half of the warning is over after 90 frames. 95 more end
        // it, and the game stands still.
        Assert.Equal(0.5f, panel.Bar.CurValue, 1);
        Frames(95);
        Assert.False(panel.SceneObject.IsActiveSelf);
        Assert.Equal(0, Time.Scale);
    }

    /// <summary>
    /// Counts the steps at which a value is lower than the one before: 0.8, 1, 0.1, 0.4 gives 1. A
    /// slow fall over three frames would count as 3.
    /// </summary>
    private static int Falls(List<float> parts)
    {
        int falls = 0;
        for (int i = 1; i < parts.Count; i++)
        {
            if (parts[i] < parts[i - 1]) { falls++; }
        }
        return falls;
    }

    /// <summary>
    /// Never advances by itself, so the bar has a steady value to show.
    /// </summary>
    private sealed class Chewing : PlayerCommand
    {
        public override PlayerCommandId Id => PlayerCommandId.Eat;

        public override float GetExecutedTimePart() => 0.3f;

        public override void Update(float deltaTime) { }

        protected override void OnExecute() { }
    }
}
