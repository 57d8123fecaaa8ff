/*
 * Builds the chest window from two stages on one page: the closed chest with two ways to open it,
 * and the loot with its card and two headings. Build creates the pieces first, hands them to
 * ChestWindow, and then joins the clicks, because the actions are methods of that window. AddWay
 * makes each way as a button and a note on one spot. AddRescuePrice and AddPrice are open to other
 * screens too and split a button into its own words above and a smaller line below.
 */
using Shoalkin.Engine.Interface;
using Shoalkin.Engine.Localisation;

namespace Shoalkin.Content;

/// <summary>A chest that was found: how to open it, and what was in it.</summary>
internal static class ChestScreen
{
    /// <summary>With room for two lines.</summary>
    private const float ButtonHeight = 98;

    private static readonly Vector2 middle = new(0.5f);

    public static void Build(SceneObject canvas)
    {
        var screen = canvas.AddRectangle("Chest window").SceneObject;
        var page = MenuView.AddTo(screen);

        var (closed, chest) = AddStage(page, "Chest", "ChestWindow/Title", ForestIcons.Chest);
        // The two ways stand at 150 and 36; with a height of 98 that leaves 16 between them. A
        // greater ButtonHeight needs other places here.
        var (key, noKey) = AddWay(chest, "ChestWindow/UseKey", "ChestWindow/NoKey", 150, ForestIcons.Key, Theme.WarmButtonGround);
        var (magic, noTip) = AddWay(chest, "ChestWindow/UseTip", "ChestWindow/NoTip", 36, ForestIcons.Pack, Theme.ButtonGround);
        AddRescuePrice(magic, ButtonHeight, 24);
        var back = chest.AddRoundButton("Back", Icons.Close, size: 84);
        back.Rectangle.PinTo(Vector2.One, new Vector2(24, 24), new Vector2(84));

        var loot = page.AddRectangle("Loot").SceneObject;
        var card = loot.AddEntityCard("Find", Vector2.Zero);

        // The window wants a Tovik.UI.Button for the magic way, which is another type than the
        // button from AddWay. It is added to the same object, while the clicks still come from the
        // first one. The CanvasGroup of the key can be fetched here only because AddWay has added
        // it.
        var window = screen.Add(new ChestWindow
        {
            OpenWithKeyButtonCG = key.SceneObject.Get<CanvasGroup>(),
            OpenWithMagicButton = magic.SceneObject.Add<Tovik.UI.Button>(),
            NoKeyNote = noKey,
            NoMagicNote = noTip,
            LootViewActionPanel = card,
            ChestRewardPanel = AddHeading(loot, "ChestWindow/Found"),
            VictoryRewardPanel = AddHeading(loot, "ChestWindow/Victory"),
            ChestPanel = closed,
            LootPanel = loot,
            MoreRewardPanel = page.AddRectangle("More").SceneObject,
            BackButtonGO = back.SceneObject,
        });
        // Enter opens with the key here and takes the find below; the two buttons are on different
        // stages.
        key.Clicked += window.OpenChestWithKey;
        key.Shortcut = KeyCode.Enter;
        magic.Clicked += window.OpenChestWithMagic;
        back.Clicked += window.Back;
        card.AddTake("ChestWindow/Take", TakeAll).Shortcut = KeyCode.Enter;

        // Nobody leaves a find in a chest, so nobody is asked.
        void TakeAll()
        {
            window.ClaimLoot();
            window.LootAgain();
        }
    }

    /// <summary>Adds a smaller line to a button that asks the elders: they do not help again soon.</summary>
    public static void AddRescuePrice(Button button, float left, float right, string term = "ChestWindow/TipPrice")
    {
        // The width stays as it was, but the height must be ButtonHeight, since the edges in
        // AddPrice and AbovePrice are reckoned for it.
        button.Rectangle.SizeDelta = button.Rectangle.SizeDelta with { Y = ButtonHeight };
        AddPrice(button, term, left, right).Add<TextParameters>().Set("minutes", $"{TipCards.RewardPauseMinutes}");
    }

    /// <summary>Adds a smaller line to a button of that height: what it costs.</summary>
    public static SceneObject AddPrice(Button button, string term, float left, float right)
    {
        // Fetched before the price adds a second label, so that the search cannot find that one.
        // On a height of 98 the button's own words get the part from 46 to 94 and the price that
        // from 10 to 46: they touch but do not overlap.
        button.SceneObject.FindInChildren<Label>()!.Rectangle.Fill(AbovePrice(left, right));
        var price = button.SceneObject.AddTerm(term, Theme.SmallestText, Theme.OverWater with { OutlineWidth = 0 }).SceneObject;
        price.Get<Label>().Rectangle.Fill(new Edges(left, 10, right, 52));
        return price;
    }

    /// <summary>Room for what such a button says itself.</summary>
    public static Edges AbovePrice(float left, float right) => new(left, 46, right, 4);

    /// <summary>
    /// Returns the stage to switch everything at once, and the card to add more to it. The glow
    /// goes in before the picture so that it lies behind it.
    /// </summary>
    private static (SceneObject Stage, SceneObject Card) AddStage(SceneObject page, string name, string title, Sprite picture)
    {
        var stage = page.AddRectangle(name).SceneObject;
        var card = stage.AddCard(title, new Vector2(720, 660));
        var glow = card.AddImage("Glow", Theme.Glow, Theme.Sun.WithAlpha(0.5f));
        glow.Rectangle.PinTo(middle, new Vector2(0, 70), new Vector2(420));
        card.AddImage("Picture", picture).Rectangle.PinTo(middle, new Vector2(0, 70), new Vector2(230));
        return (stage, card);
    }

    /// <summary>While it is closed to the player, a note says why in its place.</summary>
    private static (Button Button, SceneObject Note) AddWay(SceneObject card, string term, string reason, float height, Sprite sign, Sprite ground)
    {
        var note = card.AddTerm(reason, 28).SceneObject;
        var button = card.AddButton("Open", term, static () => { }, ground);
        foreach (var place in (ReadOnlySpan<RectangleTransform>)[note.Transform.Rectangle!, button.Rectangle])
        {
            place.PinTo(new Vector2(0.5f, 0), new Vector2(0, height), new Vector2(520, ButtonHeight));
        }
        button.AddSign(sign);
        // Starts disabled but already set to unseen and untouchable, so enabling the group is
        // enough to take the button away and leave the note.
        button.SceneObject.Add(new CanvasGroup { Alpha = 0, Interactable = false, BlocksPointers = false, Enabled = false });
        return (button, note);
    }

    /// <summary>
    /// Hands back the parent of what MenuView returns, so that switching it takes the whole heading
    /// along. Both headings share one place, so only one should be active.
    /// </summary>
    private static SceneObject AddHeading(SceneObject loot, string term) =>
        MenuView.AddHeading(loot, term, new Vector2(0, 380), width: 620).Transform.Parent!.SceneObject;
}
