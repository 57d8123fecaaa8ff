/*
 * Builds the two windows that offer a cub, and the screen for its birth. Both offers go through
 * the same steps: AddWindow makes the card, texts and price follow, then the window's component is
 * added, and AddAnswers ties the buttons to its methods.
 */
using Shoalkin.Engine.Interface;

namespace Shoalkin.Content;

/// <summary>The small windows about the pack: it could have a cub, or one more than it has room for.</summary>
internal static class PackOffers
{
    public static void Build(SceneObject canvas)
    {
        BuildChildOffer(canvas);
        BuildExtraChild(canvas);
        // FindFamily is passed as a method and not called here, so the coats are looked up when
        // the stage asks for its cast, and not when the screen is built.
        var birth = new BirthStage { Cast = FindFamily, Distance = 2.9f, Height = -0.92f, Closest = 0.63f, ChildSize = 0.6f, CurtainColor = Color.Clear };
        NewChildScreen.Build(canvas, "ForestChild/Title", Icons.Star, secretHeight: -260, birth).Add(new MenuView { HasCards = false });
    }

    /// <summary>Everybody in the coat that they wear.</summary>
    private static (Species Parent, Species Mate, Species Child) FindFamily()
    {
        // Without a mate in the saved family Find gives null, which passes through FindCoat and
        // ends at ForestKinds.Mate.
        var mate = FamilyManager_Legacy.Required.familySaveData.Find(static member => member.schemeId == FamilyMemberScheme_Legacy.Id.Spouse);
        return (FindCoat(PlayerManager_Legacy.Required.CurSkin) ?? ForestKinds.Wolf, FindCoat(mate?.SeenSkin) ?? ForestKinds.Mate, ForestKinds.Cub);
    }

    /// <summary>
    /// Null for a missing skin, for one without material and for an id that no coat has. The caller
    /// chooses what to show instead.
    /// </summary>
    private static BeastKind? FindCoat(Skin_Legacy? skin) => skin?.material is null ? null : Array.Find(ForestKinds.Coats, coat => coat.Id == skin.Id);

    private static void BuildChildOffer(SceneObject canvas)
    {
        var (screen, card) = AddWindow(canvas, "Child offer", "ChildOffer/Title", new Vector2(860, 680));
        AddText(card, "ChildOffer/Text", bottom: 220);
        var (price, cost) = SkinScreen.AddTerm(card, "Price", ForestIcons.Coin);
        price.Transform.Rectangle!.PinTo(new Vector2(0.5f, 0), new Vector2(0, 146), new Vector2(740, 56));
        // The component has to exist before the answers, since the buttons call its methods.
        var window = screen.Add(new ChildOfferWindow { CostPanel = price, CostText = cost });
        AddAnswers(card, "ChildOffer", window.MakeChild, window.Back);
    }

    private static void BuildExtraChild(SceneObject canvas)
    {
        var (screen, card) = AddWindow(canvas, "Extra child", "ExtraChild/Title", new Vector2(860, 700));
        AddText(card, "ExtraChild/Text", bottom: 240);
        // Stays without a number here; ExtraChildWindow holds the label as BonusCoinsText.
        var coins = card.AddText("Coins", 44, style: Theme.Golden);
        coins.Font = Fonts.Bold;
        coins.Rectangle.PinTo(new Vector2(0.5f, 0), new Vector2(-36, 158), new Vector2(180, 60));
        card.AddImage("Coin", ForestIcons.Coin).Rectangle.PinTo(new Vector2(0.5f, 0), new Vector2(70, 160), new Vector2(56));
        var window = screen.Add(new ExtraChildWindow { BonusCoinsText = coins });
        AddAnswers(card, "ExtraChild", window.GetChild, window.Back);
    }

    /// <summary>
    /// Returns both objects because they serve different ends: the window's component goes on the
    /// screen, its contents on the card.
    /// </summary>
    private static (SceneObject Screen, SceneObject Card) AddWindow(SceneObject canvas, string name, string title, Vector2 size)
    {
        var screen = canvas.AddRectangle($"{name} window").SceneObject;
        var card = MenuView.AddTo(screen).AddCard(title, size);
        card.AddImage("Glow", Theme.Glow, Theme.Sun.WithAlpha(0.4f)).Rectangle.PinTo(new Vector2(0.5f, 1), new Vector2(0, -80), new Vector2(320));
        card.AddImage("Cub", ForestIcons.Cub).Rectangle.PinTo(new Vector2(0.5f, 1), new Vector2(0, -130), new Vector2(180));
        return (screen, card);
    }

    private static void AddText(SceneObject card, string term, float bottom) =>
        card.AddTerm(term, 32).SceneObject.Get<Label>().Rectangle.PinTo(new Vector2(0.5f, 0), new Vector2(0, bottom), new Vector2(740, 130));

    /// <summary>
    /// On a card of 860 the first button ends at 444 and the second begins at 476. A narrower card
    /// would push them into each other. Enter accepts and Escape declines in both windows.
    /// </summary>
    private static void AddAnswers(SceneObject card, string name, Action accept, Action decline)
    {
        var yes = card.AddButton("Yes", $"{name}/Yes", accept);
        yes.Rectangle.PinTo(Vector2.Zero, new Vector2(44, 40), new Vector2(400, 88));
        yes.Shortcut = KeyCode.Enter;
        var no = card.AddButton("No", $"{name}/No", decline, Theme.QuietButtonGround);
        no.Rectangle.PinTo(new Vector2(1, 0), new Vector2(-44, 40), new Vector2(340, 88));
        no.Shortcut = KeyCode.Escape;
    }
}
