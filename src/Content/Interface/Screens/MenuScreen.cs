/*
 * Builds the main menu on one page: the title, a column of ways, the player's gains, the language
 * button and the small print. The general Build takes the window component, one term, one sign and
 * a callback for the gains, so that different menus can share the layout; the short one fills
 * these in for the reef. AddGains is itself put together from AddGainsRow, AddLevel and AddGain,
 * which are public so that another callback can build its own row from them.
 */
using Shoalkin.Engine.Interface;
using Shoalkin.Engine.Localisation;

namespace Shoalkin.Content;

/// <summary>The main menu: the game's name and the ways that lead from here.</summary>
internal static class MenuScreen
{
    public static void Build(SceneObject canvas) => Build(canvas, new MenuWindow(), "MenuWindow/Continue", Icons.Fish, AddGains, Opening.Reef);

    /// <param name="canvas">Gets the window.</param>
    /// <param name="menu">That of the generation that plays.</param>
    /// <param name="continueTerm">What leads back into the game.</param>
    /// <param name="looks">The sign of the way to the skins.</param>
    /// <param name="addGains">Shows what the player has come to.</param>
    /// <param name="opening">Gives the name its letters.</param>
    public static SceneObject Build<T>(SceneObject canvas, T menu, string continueTerm, Sprite looks, Action<SceneObject> addGains, Opening opening) where T : MenuWindowBase<T>
    {
        var screen = canvas.AddRectangle("Menu window").SceneObject;
        // The window comes from the caller and is attached here, so each call needs a new one. The
        // buttons below are bound to its methods.
        screen.Add(menu);
        var page = screen.AddPage();
        var top = page.AddRectangle("Top");
        // GameTitle centres itself in its parent, so this box decides where the name stands.
        top.PinTo(new Vector2(0, 1), new Vector2(120, -60), new Vector2(820, 300));
        GameTitle.AddTo(top.SceneObject, 190, opening);

        var column = page.AddChild("Ways").Add(new VerticalLayout { Spacing = 12 });
        column.Rectangle.PinTo(new Vector2(0, 0.5f), new Vector2(140, -128), new Vector2(440, 600));
        PlayButton.AddTo(column.SceneObject, menu.Play, continueTerm);
        AddWay(column, "Skins", looks, KeyCode.D1, menu.ShowSkins);
        AddWay(column, "Talents", Icons.Star, KeyCode.D2, menu.ShowTalents);
        AddWay(column, "Achievements", Icons.Trophy, KeyCode.D3, menu.ShowAchievements);
        // Settings are opened by a component that sits on the column, not by the menu window as
        // with the other ways.
        AddWay(column, "Settings", Icons.Settings, KeyCode.D4, column.SceneObject.Add<SettingsButton>().OpenSettingsWindow);
        column.SceneObject.AddButton("Quit", "MenuWindow/Quit", menu.Quit, Theme.QuietButtonGround);

        addGains(page);
        AddLanguage(page);
        AddSmallPrint(page, menu.OpenPrivacyPolicy);
        CheatButtons.AddToMenu(page);
        return screen;
    }

    private static void AddWay(VerticalLayout column, string name, Sprite sign, KeyCode key, Action pressed)
    {
        // The name serves twice, for the object and as the end of its term: "Skins" shows the text
        // of "MenuWindow/Skins". A new name therefore needs a term to match.
        var button = column.SceneObject.AddButton(name, $"MenuWindow/{name}", pressed, Theme.QuietButtonGround);
        button.AddSign(sign);
        button.AddNumber(key);
    }

    /// <summary>What the player has come to.</summary>
    public static void AddGains(SceneObject screen)
    {
        // The layout lines up children in the order in which they are added, so the level stands
        // to the left of the coins. Both panels sit on the row itself and write into the labels
        // they are given.
        var row = AddGainsRow(screen);
        row.Add(new PlayerLevelPanel { LevelText = AddLevel(row) });
        row.Add(new CoinsCountPanel { CountText = AddGain(row, "Coins", Icons.Coin) });
    }

    public static SceneObject AddGainsRow(SceneObject screen)
    {
        var row = screen.AddRectangle("Gains").PinTo(Vector2.One, new Vector2(-48, -40), new Vector2(600, 60)).SceneObject;
        // Aligned to the right, so that the row keeps its distance from the edge of the screen and
        // grows to the left as numbers get longer.
        row.Add(new HorizontalLayout { Spacing = 12, Alignment = new Vector2(1, 0.5f) });
        return row;
    }

    /// <summary>The level stands on a disc, as it does in the game: a star means talents.</summary>
    public static Label AddLevel(SceneObject row)
    {
        var disc = row.AddImage("Level", Theme.GlassDisc, size: 68);
        var number = disc.SceneObject.AddText("Number", 34, style: Theme.Title);
        number.Font = Fonts.Bold;
        number.Rectangle.Fill(new Edges(8));
        return number;
    }

    public static Label AddGain(SceneObject row, string name, Sprite sign)
    {
        // Sets one gain apart from the next: with the row's spacing of 12 on either side, the gap
        // of 16 comes to 40, against 12 between a sign and its own number. The first entry needs
        // none, and a level disc counts as an entry.
        if (row.Transform.Children.Count > 0) { row.AddChild("Gap").Add(new LayoutElement { Width = 16 }); }
        row.AddImage(name, sign, size: 56);
        // The label is returned empty; the caller hands it to whatever counts. It must not wrap,
        // or a long number would break into lines.
        var number = row.AddText("Number", 42, style: Theme.OverWater);
        (number.Font, number.Wraps) = (Fonts.Bold, false);
        return number;
    }

    private static void AddLanguage(SceneObject screen)
    {
        var button = screen.AddButton("Language", "SettingsWindow/Language", static () => { }, Theme.QuietButtonGround);
        button.Rectangle.PinTo(new Vector2(1, 0), new Vector2(-40, 32), new Vector2(260, 68));
        button.AddSign(Icons.Globe);
        // The button's own label goes to the panel, which shows the language on it. It has to
        // exist already, or the next line fails on null.
        var name = button.SceneObject.FindInChildren<LocalisedLabel>()!;
        name.SceneObject.Get<Label>().FontSize = 28;
        var panel = button.SceneObject.Add(new LanguageSettingPanel { LanguageLoc = name });
        // Bound only here because the panel needs the label of the finished button. Each click
        // goes one language forward; there is no way back from this button.
        button.Clicked += () => panel.SelectNextLanguage(next: true);
    }

    private static void AddSmallPrint(SceneObject screen, Action openPrivacyPolicy)
    {
        var privacy = screen.AddButton("Privacy", "MenuWindow/Privacy", openPrivacyPolicy, Theme.QuietButtonGround);
        privacy.Rectangle.PinTo(Vector2.Zero, new Vector2(40, 32), new Vector2(220, 60));
        privacy.SceneObject.FindInChildren<Label>()!.FontSize = Theme.SmallestText;
        var signIn = screen.AddButton("Sign in", "MenuWindow/SignIn", static () => { }, Theme.QuietButtonGround);
        signIn.Rectangle.PinTo(new Vector2(0.5f, 0), new Vector2(0, 32), new Vector2(300, 68));
        // SignInButton sits on the button's own object, so the button is first made with an empty
        // action.
        signIn.Clicked += signIn.SceneObject.Add<SignInButton>().SignIn;
        var version = screen.AddText("Version", Theme.SmallestText, style: Theme.OverWater);
        version.Alignment = HorizontalAlignment.Left;
        // Starts 24 to the right of the privacy button, which ends at 40 + 220 = 260. Both have
        // their middle at a height of 62 (44 + 36 / 2 and 32 + 60 / 2), so moving one means moving
        // the other.
        version.Rectangle.PinTo(Vector2.Zero, new Vector2(284, 44), new Vector2(1100, 36));
        version.SceneObject.Add(new VersionText { Text = version });
        version.SceneObject.Add<PointerArea>();
        version.SceneObject.Add<DevModeSwitcher>();
    }
}
