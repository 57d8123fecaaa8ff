/*
 * Checks the notices of the older generation: those in the running game show the counts of purse
 * and coats, and two on a panel built by hand vanish together. Time passes only through Frames, so
 * each check depends on the number of frames run before it.
 */
using System.Linq;
using Shoalkin.Content;
using Shoalkin.Engine.Interface;

namespace Shoalkin.Game.Tests;

public class OlderNoticeTests : WorldTest
{
    private static ResourceManager_Legacy Purse => ResourceManager_Legacy.Instance;

    [Fact]
    public void The_purse_counts_whatever_comes_and_goes()
    {
        Clearing.Start();
        Assert.Equal(["0", "0", "1/6"], Counts());
        Purse.AddResource(ResourceType.Coin, 30, ResourceOrigin.Other);
        Purse.AddResource(ResourceType.Key, 2, ResourceOrigin.Other);
        Purse.SpendResource(ResourceType.Coin, 12);
        Coats.CheatGetAllSkins();
        Frames(200);
        // 30 coins less 12 are 18.
        Assert.Equal(["18", "2", "6/6"], Counts());
        Assert.Empty(Faults);

        static IEnumerable<string> Counts() => Scenes.FindAll<MainNotice_Legacy>().FindAll(static notice => notice.SceneObject.IsActive).Select(static notice => notice.CountText.Text);
    }

    [Fact]
    public void Those_that_are_there_for_a_moment_leave_together()
    {
        Clearing.Start();
        // The panel stays inactive until its notices hang below it, so that it wakes with both in
        // place.
        var panel = new SceneObject("Notices", active: false);
        var coins = AddPlace().Add(new GemNotice_Legacy { CountText = new Label() });
        var keys = AddPlace().Add(new KeyNotice_Legacy { CountText = new Label() });
        panel.Add<MainNoticesPanel_Legacy>();
        panel.SetActive(true);
        // The places are inactive, so the search must include such objects.
        foreach (var part in panel.FindAllInChildren<IInitializableUI>(inactive: true)) { part.OnInitializeUI(); }

        coins.TurnOn();
        Frames(60);
        keys.TurnOn();
        Frames(90);
        // The coins have been on for 150 frames and the keys for 90. After 35 more both are gone,
        // although the keys came 60 frames later.
        Assert.Equal((true, true), (coins.IsTurnedOn, keys.IsTurnedOn));
        Frames(35);
        Assert.Equal((false, false), (coins.SceneObject.IsActive, keys.SceneObject.IsActive));

        SceneObject AddPlace()
        {
            var place = panel.AddChild("Notice");
            place.SetActive(false);
            return place;
        }
    }

    private static SkinManager_Legacy Coats => SkinManager_Legacy.Instance;
}
