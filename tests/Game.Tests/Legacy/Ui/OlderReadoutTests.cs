/*
 * Checks the coin readout of the debug panel: hidden at first, filled once development mode is on,
 * and kept over a save and a load. One run of game time carries the whole test, so each expected
 * number depends on the payments and frames before it.
 */
using System.Linq;

namespace Shoalkin.Game.Tests;

/// <summary>What developers read in the forest.</summary>
public class OlderReadoutTests : WorldTest
{
    [Fact]
    public void Coins_count_among_the_latest_for_ten_minutes_and_over_a_restart()
    {
        Clearing.Start();
        var panel = Scenes.FindFirst<DebugPanel_Legacy>(inactive: true)!;
        Pay(4);
        Frames(2);
        Assert.True(panel.Transform.Children.All(static line => !line.SceneObject.IsActive));
        Assert.Equal("", panel.CoinsCountText.Text);

        DebugManager.Required.ChangeDebugState(DebugManager.Mode.Development);
        Frames(60, seconds: 0.1f);
        Pay(5);
        AssertCoins("total 9. 10 mins: 9");
        SaveManager_Legacy.Required.SaveToLocal();
        Assert.Equal([4, 5], DebugManager.Required.CoinsAcquiredByTime.Select(static gain => gain.coins));
        Assert.InRange(DebugManager.Required.CoinsAcquiredByTime.Peek().time, 5.9f, 6.2f);

        SaveManager_Legacy.Required.LoadFromLocal();
        AssertCoins("total 9. 10 mins: 9");
        // The payment of 4 is about 6 seconds old here; 595 more bring it past 600 while that of 5
        // stays just below. The next 10 seconds drop the 5 too, and only the total keeps 9.
        Frames(5950, seconds: 0.1f);
        AssertCoins("total 9. 10 mins: 5");
        Frames(100, seconds: 0.1f);
        AssertCoins("total 9. 10 mins: 0");
        Assert.StartsWith("Game time 00:10:1", panel.GameTimeText.Text);

        static void Pay(int coins) => ResourceManager_Legacy.Required.AddResource(ResourceType.Coin, coins, ResourceOrigin.Quest);

        void AssertCoins(string expected)
        {
            Frames(1);
            Assert.Equal($"Coins: {expected}", panel.CoinsCountText.Text);
        }
    }
}
