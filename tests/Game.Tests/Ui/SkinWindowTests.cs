/*
 * Plays through the skin window with keys and pointer as a player would. One test follows a skin
 * from locked to worn, comparing the State text, which gathers the visible signs of the window,
 * after each step. The other turns the creature on show and expects its old heading back. Levels
 * and coins are given through the models, so that the window has to pick them up by itself.
 */
using Shoalkin.Engine.Interface;

namespace Shoalkin.Game.Tests;

public class SkinWindowTests : MenuTest
{
    private static SkinWindow Window => SkinWindow.Required;

    private static SkinManager Skins => SkinManager.Required;

    private static string Browsed => Skins.BrowsedSkin.Skin!.Id;

    private static Quaternion Heading => Scenes.FindFirst<MenuSkinSpawner>()!.SkinsRoot.LocalRotation;

    /// <summary>What the window says about the skin, and offers.</summary>
    private static string State
    {
        // Builds the text from the signs that are active, in the fixed order below, so an expected
        // text must keep that order: "worn, owned" and not the reverse.
        get
        {
            var parts = new List<string>();
            Add("worn", Window.DressedPanel);
            Add("owned", Window.PurchasedPanel);
            Add("wear", Window.DressSkinButton);
            Add("locked", Window.BlockPanel);
            Add($"level {Window.NeedLevelText.Text}", Window.NeedLevelPanel);
            Add($"price {Window.SkinPriceText.Text}", Window.PricePanel);
            // The red frame counts only while a price is shown. Otherwise the inactive price panel
            // itself is passed, which adds nothing.
            Add("short of coins", Window.PricePanel.IsActive ? Window.PriceNegativeFrame : Window.PricePanel);
            Add(Window.BuySkinButton.IsInteractable ? "buy" : "no buying", Window.BuySkinButton.SceneObject);
            return string.Join(", ", parts);

            void Add(string part, SceneObject sign)
            {
                if (sign.IsActive) { parts.Add(part); }
            }
        }
    }

    [Fact]
    public void A_skin_is_found_unlocked_bought_and_worn_by_the_whole_family()
    {
        Press(KeyCode.D1);
        Assert.Equal((Skins.Skins[0].Id, "worn, owned", "1 / 7"), (Browsed, State, Window.CurSkinNumberText.Text));
        // Left of the first skin lies the last, so the list goes round; two steps right then lead
        // over the first to the second.
        Press(KeyCode.Left);
        Assert.Equal((Skins.Skins[^1].Id, "locked, level 25"), (Browsed, State));
        Press(KeyCode.Right);
        Press(KeyCode.Right);
        Assert.Equal("locked, level 3", State);

        // Two levels' worth of experience lifts the lock of level 3, and the price takes its
        // place.
        Model<PlayerLevelController>().AddXpPercent(200, XpOrigin.Quest, allowBonusXp: false);
        Assert.Equal("price 80, short of coins, no buying", State);
        // Enter must buy nothing while the coins are short.
        Press(KeyCode.Enter);
        Assert.False(Skins.BrowsedSkin.Skin!.IsAcquired);

        Model<CurrencySystemModel>().AddCurrency(ResourceType.Coin, 130, ResourceOrigin.Quest);
        // Leaves the skin and comes back, so that it is shown anew with the 130 coins.
        Press(KeyCode.Left);
        Press(KeyCode.Right);
        // The first look gave more health, and that was lost without a word.
        Assert.Equal(("price 80, buy", "SkinWindow/Instead"), (State, Window.BonusConditionLoc.Term));
        // One press both buys and puts on: 130 - 80 leaves 50 coins, and each member of the family
        // wears the skin.
        Press(KeyCode.Enter);
        Assert.Equal(("worn, owned", "SkinWindow/OnlyWorn", 50), (State, Window.BonusConditionLoc.Term, Model<CurrencySystemModel>().CurCoins));
        Assert.All(Model<FamilyModel>().members, static member => Assert.Equal(Browsed, member.CurSkinId));

        Press(KeyCode.Left);
        Assert.Equal("owned, wear", State);
        // Closed while the first skin was in view; the worn one must remain the second.
        Press(KeyCode.Escape);
        Assert.Equal((true, false, Skins.Skins[1].Id), (MenuWindow.Required.IsOpened, Skins.IsBrowsingSkins, Skins.playerSkinId));
    }

    [Fact]
    public void The_creature_turns_with_a_drag_and_back_when_the_window_closes()
    {
        Window.Open();
        Frames(2);
        var start = Heading;
        var place = new Vector2(900, 400);
        Pointers.Press(0, place);
        Frames(1);
        Pointers.Move(0, place + new Vector2(200, 0));
        Frames(90);
        Pointers.Release(0, place);
        // The turn since the start, whatever the heading was then.
        var turned = Heading * Quaternion.Inverse(start);
        // Subtracting 360 reads the angle as a turn the other way: 300 becomes -60. The drag to
        // the right must turn by 10 to 230 degrees in that direction.
        Assert.InRange(Angles.ToEuler(turned).Y - 360, -230, -10);

        Window.Back();
        // No frame passes after Back, so the heading must be restored at once.
        Assert.Equal(start, Heading);
    }
}
