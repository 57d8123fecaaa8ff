/*
 * Lays out two rows at the left of the screen, the family's health with its counts and the next
 * child, and hands their widgets to panel components that fill them. AddTo builds both with the
 * player's own signs. AddChild takes any ChildPanelBase, with signs, height and coin to match, so
 * one layout can serve several kinds of family. AddSign, Place and AddNumber put things at a
 * distance from the row's left edge, centred on its height.
 */
using Shoalkin.Engine.Interface;
using Tovik.UI;
using Button = Shoalkin.Engine.Interface.Button;

namespace Shoalkin.Content;

/// <summary>How the player's family is, below the player's own state, and what its next child takes.</summary>
internal static class FamilyStatus
{
    private const float RowHeight = 56;
    private const float RoomBelow = 90;

    /// <summary>
    /// Anchor of what lies in a row: the x of an offset counts from the left edge, and a y of 0 is
    /// the middle of the height.
    /// </summary>
    private static readonly Vector2 left = new(0, 0.5f);

    public static void AddTo(SceneObject screen)
    {
        // A row is 56 high, so this one ends at 228 and the next, at 236, leaves a gap of 8.
        AddFlock(AddRow(screen, "Family", top: 172));
        AddChild(screen, new ChildPanel(), Icons.Egg, Icons.Child);
    }

    public static SceneObject AddRow(SceneObject screen, string name, float top)
    {
        // Upwards is positive, so the distance from the upper edge is negated: 172 becomes -172.
        var row = screen.AddRectangle(name).PinTo(new Vector2(0, 1), new Vector2(52, -top), new Vector2(420, RowHeight)).SceneObject;
        row.Add<SignFreeArea>();
        return row;
    }

    private static void AddFlock(SceneObject row)
    {
        var bar = AddHealthBar(row, Icons.Family);
        // The heads reach from 284 to 318 and the count starts at 320. The number ready to fight
        // starts at 290 and overlaps both, so showing all of them at once would lay one over the
        // other.
        row.Add(new FlockHealthPanel
        {
            FlockHealthBar = bar,
            FlockCountText = AddNumber(row, "Count", 320),
            FlockCountIcon = Place(row.AddImage("Heads", Icons.Fish), 284, 34),
            CombatFlockCountText = AddNumber(row, "Ready to fight", 290),
            SimpleFontMaterial = Theme.OverWater,
            NegativeFontMaterial = Theme.Danger,
        });
    }

    /// <summary>
    /// The sign takes 0 to 56 and the bar 76 to 276. No panel is attached here; the caller has to
    /// connect the returned bar to one.
    /// </summary>
    public static Bar AddHealthBar(SceneObject row, Sprite sign)
    {
        AddSign(row, sign, "Sign");
        var bar = row.AddBar("Health", Theme.Kelp, display: Bar.ValueDisplay.None);
        bar.BlinkThresholdPerc = 25;
        bar.Transform.Rectangle!.PinTo(left, new Vector2(76, 0), new Vector2(200, 28));
        return bar;
    }

    /// <param name="panel">Decides what is shown of the row.</param>
    /// <param name="wanted">The sign of a child that there is not yet.</param>
    /// <param name="growing">The sign of one that grows.</param>
    /// <param name="top">How far below the upper edge the row is.</param>
    /// <param name="coin">That of the land, if it is not the sea's.</param>
    public static void AddChild(SceneObject screen, ChildPanelBase panel, Sprite wanted, Sprite growing, float top = 236, Sprite? coin = null)
    {
        var row = AddRow(screen, "Next child", top);
        // Right below, the bar of whom the player fights would seem to be one more of the family's.
        row.AddRectangle("Room below").PinTo(Vector2.Zero, new Vector2(0, -RoomBelow), new Vector2(280, RoomBelow)).SceneObject.Add<SignFreeArea>();
        (panel.GetChildIcon, panel.GrowChildIcon) = (AddSign(row, wanted, "Wanted"), AddSign(row, growing, "Growing"));

        // Holds the lock, the term and the number, so that the panel can treat them as one thing.
        var levelLock = row.AddRectangle("Locked").SceneObject;
        // Neither shows against the sky without a ground.
        var ground = levelLock.AddImage("Ground", Theme.BarGround);
        ground.Rectangle.PinTo(left, new Vector2(70, 0), new Vector2(150, 44));
        ground.SceneObject.Add(new HorizontalLayout { Padding = new Edges(12, 0), Spacing = 8, Alignment = new Vector2(0.5f), FillsAcross = false });
        // The width follows the contents, which vary with the language and the level, so the 150
        // above does not last. The height stays 44.
        ground.SceneObject.Add(new SizeFitter { FitsWidth = true, FitsHeight = false });
        ground.SceneObject.AddImage("Lock", Icons.Lock, Theme.Mist, 34);
        ground.SceneObject.AddTerm("Other/LevelShort", 28).SceneObject.Get<Label>().Wraps = false;
        var level = ground.SceneObject.AddText("Level", 32, style: Theme.OverWater);
        (level.Font, level.Wraps) = (Fonts.Bold, false);

        // The button, the growth bar and the level lock share the space right of the sign, so the
        // panel has to choose between them. Button is the engine's type by the alias above; the
        // panel takes the one of Tovik.UI, which is added to the same object under its full name.
        var (button, price, cost) = AddButton(row, coin ?? Icons.Coin);
        var bar = row.AddBar("Growth", Theme.Sun, display: Bar.ValueDisplay.Percent);
        bar.BlinkThresholdPerc = 0;
        bar.Transform.Rectangle!.PinTo(left, new Vector2(76, 0), new Vector2(140, 34));

        (panel.LevelLockPanel, panel.LevelText) = (levelLock, level);
        (panel.GetChildButton, panel.GetChildCostPanel, panel.GetChildCostText) = (button.SceneObject.Add<Tovik.UI.Button>(), price, cost);
        panel.ChildExpBar = bar;
        // Added after its fields are filled, so that the panel has its widgets from its first
        // moment in the scene.
        row.Add(panel);
        button.Clicked += panel.GetChild;
    }

    /// <summary>
    /// Coin and cost lie in an object of their own, so the price can be hidden while the button
    /// stays.
    /// </summary>
    private static (Button Button, SceneObject Price, Label Cost) AddButton(SceneObject row, Sprite coin)
    {
        var button = row.AddChild("Have a child").AddPressable(KeyCode.C);
        button.Rectangle.PinTo(left, new Vector2(72, 0), new Vector2(170, RowHeight));
        button.SceneObject.Add(new Image { Sprite = Theme.ButtonGround });
        // Starts disabled, so its alpha and its blocking of presses count only once something
        // enables it.
        button.SceneObject.Add(new CanvasGroup { Alpha = 0.8f, Interactable = false, BlocksPointers = false, Enabled = false });
        Place(button.SceneObject.AddImage("Plus", Icons.Plus), 14, 34);
        button.SceneObject.AddKeyCap("Keys/Child", new Vector2(1, 0.1f));

        var price = button.SceneObject.AddRectangle("Price").SceneObject;
        Place(price.AddImage("Coin", coin), 54, 36);
        // The coin ends at 90 and the number takes 94 to 164, just within the button's 170.
        return (button, price, AddNumber(price, "Cost", 94));
    }

    public static Image AddSign(SceneObject row, Sprite sign, string name) => Place(row.AddImage(name, sign), 0, RowHeight);

    public static Image Place(Image image, float x, float size)
    {
        image.Rectangle.PinTo(left, new Vector2(x, 0), new Vector2(size));
        return image;
    }

    public static Label AddNumber(SceneObject parent, string name, float x)
    {
        // With no wrapping and left alignment the first digit stays at x, however long the number
        // gets.
        var number = parent.AddText(name, 32, style: Theme.OverWater);
        (number.Font, number.Wraps, number.Alignment) = (Fonts.Bold, false, HorizontalAlignment.Left);
        number.Rectangle.PinTo(left, new Vector2(x, 0), new Vector2(70, 44));
        return number;
    }
}
