/*
 * Checks the window that lists talents, for the present generation of the game and for the legacy
 * one. Talents are learned through the managers before the window is opened by key, and the rows
 * it builds are then read as text. The rest concerns the way about: the scroll position of each
 * list, and the menu to which Escape returns.
 */
using System.Linq;
using Shoalkin.Engine.Interface;

namespace Shoalkin.Game.Tests;

public class TalentsWindowTests : MenuTest
{
    private static TalentsWindow Window => TalentsWindow.Required;

    /// <summary>
    /// Searched afresh at each use, so it follows the list when another quality is shown.
    /// </summary>
    private static List<TalentRow> Rows => Window.ScrollRect.Content.SceneObject.FindAllInChildren<TalentRow>();

    private static void Learn(string name, int levels)
    {
        // Single throws if no talent or more than one has this name, so a renamed talent fails
        // here.
        var talent = TalentManager.Required.Talents.Single(talent => talent.Name == name);
        for (int i = 0; i < levels; i++) { TalentManager.Required.ChooseTalent(talent, null); }
    }

    [Fact]
    public void What_was_learned_last_stands_first_and_the_rest_is_a_secret()
    {
        Learn("SharpTeeth", 1);
        Learn("QuickBite", 5);
        Learn("StrongFins", 1);
        // A skin's talent belongs to the skin.
        SkinManager.Required.Skins[1].Talent!.LevelUp(Talent.LevelUpCause.Other);
        Press(KeyCode.D2);

        // The reverse of the order of learning above; the skin's talent must not appear.
        Assert.Equal(["Strong Fins 1/5", "Quick Bite 5/5", "Sharp Teeth 1/5"], Rows.Take(3).Select(Describe));
        Assert.Equal("Your bites go deeper: another +6 damage, and more with each level to come.", Rows[2].DescriptionText.Text);
        // A talent at its highest level, 5/5, is written in another style than one at 1/5.
        Assert.NotSame(Rows[0].LevelText.Style, Rows[1].LevelText.Style);
        // Talents not yet learned show no name, hence the text begins with the space: " 0/1".
        Assert.All(Rows.Skip(3), static row => Assert.Equal((" 0/1", true), (Describe(row), row.HiddenDescriptionPanel.IsActive)));
        Assert.Equal(8, Rows.Count);

        Press(KeyCode.D3);
        Assert.Equal(4, Rows.Count);

        static string Describe(TalentRow row) => $"{(row.NameLoc.SceneObject.IsActive ? row.NameLoc.SceneObject.Get<Label>().Text : "")} {row.LevelText.Text}";
    }

    [Fact]
    public void Each_quality_keeps_its_place_in_the_list()
    {
        Press(KeyCode.D2);
        Press(KeyCode.Down, 15);
        float place = Window.ScrollRect.VerticalNormalizedPosition;
        // Must lie clear of both ends, or its return further down would prove nothing.
        Assert.InRange(place, 0.1f, 0.9f);

        Press(KeyCode.D2);
        // The key pressed in the open window brings up a list at its top, which is 1; the earlier
        // place returns after the window was left and opened again.
        Assert.Equal(1, Window.ScrollRect.VerticalNormalizedPosition);
        Press(KeyCode.Escape);
        Assert.True(MenuWindow.Required.IsOpened);
        Press(KeyCode.D2);
        Assert.Equal(place, Window.ScrollRect.VerticalNormalizedPosition, 0.001f);
    }

    [Fact]
    public void The_older_generation_reads_of_its_own_talents_and_goes_back_to_its_own_menu()
    {
        var player = new SceneObject("Wolf");
        player.Add<PlayerSpellController>();
        player.Add<PlayerWaterFinder>();
        PlayerSpawner_Legacy.Player = player.Add<Player_Legacy>();
        var menu = new SceneObject("Older menu").Add<MenuWindow_Legacy>();
        menu.OnInitializeUI();
        // Closed first, so that finding it open at the end shows that Escape opened it.
        menu.Close();
        var talent = new SceneObject("ThickHide").Add(new Talent_Legacy { priorityCount = 3 });
        var manager = TalentManager_Legacy.Required;
        manager.Talents.Add(talent);
        // The talent needs its quality here as well as its place in the list above.
        manager.TalentToQuality[talent] = Quality.Simple;
        talent.LevelUp(TalentBase.LevelUpCause.Other);

        Press(KeyCode.D2);
        // Single also makes sure that no talent of the newer generation gets in among the old.
        Assert.Equal("1/3", Assert.Single(Rows).LevelText.Text);
        Press(KeyCode.Escape);
        Assert.True(menu.IsOpened);
    }
}
