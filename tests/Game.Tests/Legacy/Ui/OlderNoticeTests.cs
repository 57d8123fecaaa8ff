/*
 * Checks the counters of coins, keys and coats, the notices that show for a moment, and the small
 * panels that pop up for finds. Resources are changed through the manager or announced by a raised
 * event, and the texts are read back after a number of frames. The frame counts matter, since they
 * decide what is still showing and which finds are added together.
 */
using System.Linq;
using Shoalkin.Engine.Interface;

namespace Shoalkin.Game.Tests;

public class OlderNoticeTests : WorldTest
{
    private static ResourceManager_Legacy Purse => ResourceManager_Legacy.Required;

    [Fact]
    public void The_purse_counts_whatever_comes_and_goes()
    {
        Clearing.Start();
        Assert.Equal(["0", "0"], Counts());
        Purse.AddResource(ResourceType.Coin, 30, ResourceOrigin.Other);
        Purse.AddResource(ResourceType.Key, 2, ResourceOrigin.Other);
        Purse.SpendResource(ResourceType.Coin, 12);
        Frames(200);
        // 30 coins less 12 leave 18, and the keys stay at 2. Time passes first, so this is the
        // count once it has settled.
        Assert.Equal(["18", "2"], Counts());

        // Coats are bought in the menu, and counted there.
        MenuWindow_Legacy.Required.Open();
        Assert.Equal(["1/8"], Counts());
        Coats.CheatGetAllSkins();
        Assert.Equal(["8/8"], Counts());

        // Notices of windows that are not showing exist too, so just the active ones are read.
        // That is why opening the menu turns two counts into one.
        static IEnumerable<string> Counts() => Scenes.FindAll<MainNotice_Legacy>().FindAll(static notice => notice.SceneObject.IsActive).Select(static notice => notice.CountText.Text);
    }

    [Fact]
    public void Those_that_are_there_for_a_moment_leave_together()
    {
        Clearing.Start();
        var panel = new SceneObject("Notices", active: false);
        var coins = AddPlace().Add(new GemNotice_Legacy { CountText = new Label() });
        var keys = AddPlace().Add(new KeyNotice_Legacy { CountText = new Label() });
        panel.Add<MainNoticesPanel_Legacy>();
        // Switched on after both notices are in their places, so that the panel finds them when it
        // starts.
        panel.SetActive(true);
        foreach (var part in panel.FindAllInChildren<IInitializableUI>(inactive: true)) { part.OnInitializeUI(); }

        coins.TurnOn();
        Frames(60);
        keys.TurnOn();
        Frames(90);
        // The coins have been on for 150 frames and the keys for 90.
        Assert.Equal((true, true), (coins.IsTurnedOn, keys.IsTurnedOn));
        Frames(35);
        // By now it is 185 frames for the coins and 125 for the keys. The later notice has held
        // the earlier one, and both go at the same time.
        Assert.Equal((false, false), (coins.SceneObject.IsActive, keys.SceneObject.IsActive));

        SceneObject AddPlace()
        {
            var place = panel.AddChild("Notice");
            place.SetActive(false);
            return place;
        }
    }

    [Fact]
    public void What_the_wolf_finds_pops_up_and_quick_finds_add_up()
    {
        Clearing.Start();
        GameWindow_Legacy.Required.Open();
        Find(ResourceType.Coin, 1);
        Frames(5);
        Find(ResourceType.Coin, 2);
        // The second find came five frames after the first, so 1 and 2 share one panel in the
        // middle.
        Assert.Equal(["+3 at 0"], Shown());
        Frames(20);
        // There are five places, and none of these has left its own.
        Find(ResourceType.Coin, 1);
        Frames(20);
        Find(ResourceType.Coin, 1);
        Find(ResourceType.Key, 1);
        Find(ResourceType.Scroll, 1);
        // The later coins came 20 frames apart and are not added up, so with the key and the
        // scroll there are four new panels around the old one. The list is sorted as text, which
        // says nothing about the order in which the places were filled.
        Assert.Equal(["+1 at -100", "+1 at -200", "+1 at 100", "+1 at 200", "+3 at 0"], Shown());
        Frames(70);
        Assert.Empty(Shown());

        static IEnumerable<string> Shown() => Scenes.FindAll<ResourcePickPanel>().Select(static panel => $"{panel.Text.Text} at {panel.Transform.Rectangle!.AnchoredPosition.X}").Order(StringComparer.Ordinal);

        static void Find(ResourceType type, int amount) =>
            OlderEvents.RaiseOn<PlayerResourcePicker_Legacy>(null, "ResourcePicked", null, new PlayerResourcePicker_Legacy.ResourcePickedEventArgs(type, amount, ResourceOrigin.Forest));
    }

    private static SkinManager_Legacy Coats => SkinManager_Legacy.Required;
}
