/*
 * Builds the window in which skins are looked through, bought and worn. The longer Build makes a
 * card on the left with texts, terms and deeds, and puts arrows, a number and the row of portraits
 * around the creature on the right. What changes with the skin goes to SkinWindow through its
 * initialiser; this class keeps only fixed measures. Presses on the card and the arrows call
 * SkinWindow's methods, so the window has to exist before they are attached. The shorter Build
 * supplies the heroes, the menu's gains and the coin.
 */
using Shoalkin.Engine.Interface;
using Shoalkin.Engine.Localisation;

namespace Shoalkin.Content;

/// <summary>The looks that the player can wear: one on the menu's creature, with its story beside it, and all of them in a row.</summary>
internal static class SkinScreen
{
    /// <summary>
    /// Widths on the card derive from this. The card's middle is 470 left of the screen's, so it
    /// spans -850 to -90.
    /// </summary>
    private const float CardWidth = 760;

    /// <summary>The middle of the creature, seen from the screen's middle.</summary>
    private static readonly Vector2 creature = new(410, 90);

    private static readonly Vector2 middle = new(0.5f);

    private static readonly Vector2 top = new(0.5f, 1);

    private static readonly Vector2 bottom = new(0.5f, 0);

    public static void Build(SceneObject canvas) => Build(canvas, Cast.Heroes, MenuScreen.AddGains, Icons.Coin);

    /// <param name="canvas">Gets the window.</param>
    /// <param name="looks">Whose portraits are shown, in the order of the skins.</param>
    /// <param name="addGains">Shows what the player can pay with.</param>
    /// <param name="coin">What it pays with.</param>
    public static SceneObject Build(SceneObject canvas, IEnumerable<Species> looks, Action<SceneObject> addGains, Sprite coin)
    {
        var screen = canvas.AddRectangle("Skin window").SceneObject;
        screen.AddRectangle("Turn").SceneObject.Add<SkinRotatePanel>();
        var page = screen.AddPage();
        var number = page.AddText("Number", 36, style: Theme.OverWater);
        number.Font = Fonts.Bold;
        // Beside its feet.
        number.Rectangle.PinTo(middle, creature + new Vector2(390, -364), new Vector2(300, 50));

        var panel = page.AddPanel("Panel");
        panel.Rectangle.PinTo(middle, new Vector2(-470, 0), new Vector2(CardWidth, 840));
        var card = panel.SceneObject;
        var (name, story, condition, effect, effectGround) = AddTexts(card);
        var terms = card.AddChild("Terms").Add(new VerticalLayout { Spacing = 14, Alignment = new Vector2(0.5f, 0) });
        // Room for two lines: 56 + 14 + 56 is 126 of 130. Lines gather at the bottom, so a single
        // one stands just above the deeds.
        terms.Rectangle.PinTo(bottom, new Vector2(0, 246), new Vector2(CardWidth - 120, 130));
        var (level, levelNumber) = AddTerm(terms.SceneObject, "NeedLevel", Icons.Lock);
        var (bonus, bonusNumber) = AddTerm(terms.SceneObject, "Bonus", Icons.Star);
        var (price, priceNumber) = AddTerm(terms.SceneObject, "Price", coin);
        // Belongs to the price's line, so it goes when that line is switched off.
        var shortage = price.AddTerm("SkinWindow/Shortage", 28).SceneObject;
        shortage.Get<Label>().Color = Theme.Coral;

        var worn = card.AddTerm("SkinWindow/Worn", 34, Theme.Golden).SceneObject;
        worn.Get<Label>().Rectangle.PinTo(bottom, new Vector2(0, 140), new Vector2(CardWidth - 100, 84));
        // The worn note and the two deeds share one place, 140 above the card's bottom, and both
        // deeds answer to Enter. SkinWindow gets all three, and only one may be active at a time.
        var wear = AddDeed(card, "Wear", Theme.ButtonGround);
        var buy = AddDeed(card, "Buy", Theme.WarmButtonGround);
        // Dims the button and stops its input only once enabled; until then the button looks and
        // works as usual.
        buy.SceneObject.Add(new CanvasGroup { Alpha = 0.5f, Interactable = false, Enabled = false });

        // The initialiser runs before Add is called, so the references are set by the time the
        // component joins the screen.
        var window = screen.Add(new SkinWindow
        {
            CurSkinNumberText = number,
            DressedPanel = worn,
            DressSkinButton = wear.SceneObject,
            BuySkinButton = buy.SceneObject.Add<Tovik.UI.Button>(),
            SkinPriceText = priceNumber,
            PricePanel = price,
            PriceNegativeFrame = shortage,
            NeedLevelPanel = level,
            NeedLevelText = levelNumber,
            BlockPanel = AddMark(card, Icons.Lock, Theme.Mist),
            PurchasedPanel = AddMark(card, Icons.Check, Theme.Kelp),
            TitleLoc = name,
            DescriptionLoc = story,
            BonusConditionLoc = condition,
            BonusEffectLoc = effect,
            BonusEffectPanel = effectGround,
            BonusPanel = bonus,
            BonusNumberText = bonusNumber,
            FontPositiveMaterial = Theme.Golden,
            FontNegativeMaterial = Theme.Danger,
        });
        wear.Clicked += window.DressSkin;
        buy.Clicked += window.BuySkin;
        AddWays(page, card, window);
        SkinRow.AddTo(page, new Vector2(creature.X, -436), looks);
        addGains(page);
        return screen;
    }

    /// <summary>To the other skins, and out of here.</summary>
    private static void AddWays(SceneObject screen, SceneObject card, SkinWindow window)
    {
        AddArrow(screen, "Previous", Icons.Back, -1, KeyCode.Left, KeyCode.A).Clicked += () => window.ScrollSkin(next: false);
        AddArrow(screen, "Next", Icons.Next, 1, KeyCode.Right, KeyCode.D).Clicked += () => window.ScrollSkin(next: true);
        var back = card.AddButton("Back", "SkinWindow/Back", window.Back, Theme.QuietButtonGround);
        back.Rectangle.PinTo(bottom, new Vector2(0, 36), new Vector2(340, 76));
    }

    /// <summary>A sign beside the skin's name.</summary>
    private static SceneObject AddMark(SceneObject card, Sprite sign, Color color)
    {
        var mark = card.AddImage(sign.Name, sign, color);
        // The lock and the check stand in the same corner, so one would cover the other if both
        // were active.
        mark.Rectangle.PinTo(Vector2.One, new Vector2(-28, -40), new Vector2(64));
        return mark.SceneObject;
    }

    private static (LocalisedLabel Name, LocalisedLabel Story, LocalisedLabel Condition, LocalisedLabel Effect, SceneObject EffectGround) AddTexts(SceneObject card)
    {
        var name = card.AddTitle("");
        // 540 wide and centred, the name ends 110 short of the card's edge; a mark takes 28 + 64 =
        // 92 of that.
        name.Rectangle.PinTo(top, new Vector2(0, -36), new Vector2(CardWidth - 220, 70));
        var story = card.AddTerm("", 30).SceneObject.Get<Label>();
        story.Color = Theme.Mist;
        story.Rectangle.PinTo(top, new Vector2(0, -122), new Vector2(CardWidth - 120, 160));

        var ground = card.AddPanel("Effect", Theme.Inset);
        // Runs from 296 to 448 below the card's top; the terms begin at 840 - 246 - 130 = 464, so
        // 16 stay between them.
        ground.Rectangle.PinTo(top, new Vector2(0, -296), new Vector2(CardWidth - 100, 152));
        ground.SceneObject.AddImage("Sign", Icons.Star).Rectangle.PinTo(new Vector2(0, 0.5f), new Vector2(26, 0), new Vector2(72));
        var effect = ground.SceneObject.AddTerm("", 30).SceneObject.Get<Label>();
        effect.Alignment = HorizontalAlignment.Left;
        effect.Rectangle.Fill(new Edges(124, 10, 24, 46));
        var condition = ground.SceneObject.AddTerm("", 26, Theme.Golden).SceneObject.Get<Label>();
        condition.Alignment = HorizontalAlignment.Left;
        // Takes the upper 36 of the ground's 152 (106 below, 10 above); the effect starts 46 below
        // the top, where this ends.
        condition.Rectangle.Fill(new Edges(124, 106, 24, 10));
        // The texts were made with empty terms; what is returned are the LocalisedLabels through
        // which SkinWindow can name them.
        return (name.SceneObject.Get<LocalisedLabel>(), story.SceneObject.Get<LocalisedLabel>(), condition.SceneObject.Get<LocalisedLabel>(), effect.SceneObject.Get<LocalisedLabel>(), ground.SceneObject);
    }

    /// <summary>A line that says what something costs, brings or asks for.</summary>
    public static (SceneObject Line, Label Number) AddTerm(SceneObject terms, string name, Sprite sign)
    {
        var line = terms.AddChild(name).Add(new HorizontalLayout { Spacing = 14, Alignment = new Vector2(0.5f), FillsAcross = false });
        line.SceneObject.Add(new LayoutElement { Height = 56 });
        line.SceneObject.AddImage("Sign", sign, size: 50);
        var text = line.SceneObject.AddTerm($"SkinWindow/{name}", 32).SceneObject.Get<Label>();
        var number = line.SceneObject.AddText("Number", 38, style: Theme.Golden);
        (number.Font, number.Wraps, text.Wraps) = (Fonts.Bold, false, false);
        return (line.SceneObject, number);
    }

    private static Button AddDeed(SceneObject card, string name, Sprite ground)
    {
        // Made with an empty action: SkinWindow, whose methods the deeds call, needs the buttons
        // first.
        var button = card.AddButton(name, $"SkinWindow/{name}", static () => { }, ground);
        button.Rectangle.PinTo(bottom, new Vector2(0, 140), new Vector2(420, 84));
        button.Shortcut = KeyCode.Enter;
        return button;
    }

    private static Button AddArrow(SceneObject screen, string name, Sprite sign, int side, KeyCode key, KeyCode otherKey)
    {
        var button = screen.AddRoundButton(name, sign, size: 96);
        // side is -1 or 1, so the arrows stand at X 10 and 810, level with the creature. The left
        // one reaches -38, clear of the card's edge at -90.
        button.Rectangle.PinTo(middle, creature + new Vector2(side * 400, 0), new Vector2(96));
        (button.Shortcut, button.OtherShortcut) = (key, otherKey);
        return button;
    }
}
