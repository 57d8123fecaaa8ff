/*
 * Opens the achievements by key, closes them, changes two achievements behind the closed window
 * and opens it again to see that the rows follow.
 */
using Shoalkin.Engine.Interface;

namespace Shoalkin.Game.Tests;

public class AchievementsWindowTests : MenuTest
{
    private static List<AchievementRow> Rows => AchievementsWindow.Required.SceneObject.FindAllInChildren<AchievementRow>();

    [Fact]
    public void The_list_shows_how_far_the_player_is_whenever_it_is_opened()
    {
        Press(KeyCode.D3);
        int count = Rows.Count;
        Assert.Equal(AchievementManager.Required.Achievements.Count, count);
        Press(KeyCode.Escape);
        Assert.True(MenuWindow.Required.IsOpened);

        // Progress is cut to whole steps and stops at the goal: 2.7 of 5 reads 2/5, and 4 of 1
        // reads 1/1.
        AchievementManager.Required.Achievements[1].CurProgress = 2.7f;
        AchievementManager.Required.Achievements[0].CurProgress = 4;
        Press(KeyCode.D3);
        // The same number as before: opening again must not add a second set of rows.
        Assert.Equal(count, Rows.Count);
        Assert.Equal(("First Errand", "1/1"), (Rows[0].NameText.Text, Rows[0].CountText.Text));
        Assert.Equal(("2/5", "Complete 5 quests"), (Rows[1].CountText.Text, Rows[1].DescriptionText.Text));
        Assert.NotSame(Rows[0].CountText.Style, Rows[1].CountText.Style);
    }
}
