using System.Linq;
using Shoalkin.Engine.Interface;

namespace Shoalkin.Content;

/// <summary>A tip that lies over everything else. The game stands still until it is closed.</summary>
public sealed class TipCard : Component
{
    /// <summary>In the order in which one needs them. What the hints of the first hour tell comes last.</summary>
    [OutlivesWorld]
    private static readonly (string Term, Sprite Icon)[] tips =
    [
        ("Tips/Flight", Icons.Fin),
        ("Tips/Hunger", Icons.Heart),
        ("Tips/Children", Icons.Egg),
        ("Tips/Skins", Icons.Coin),
        ("Tips/Talents", Icons.Star),
        ("Tips/Meat", Icons.Meat),
        ("Tips/Family", Icons.Fish),
        ("Tips/Champions", Icons.Skull),
        ("Tips/Map", Icons.Map),
        ("Tips/Hearing", Icons.Teeth),
        ("Tips/Rocks", Icons.Anchor),
        ("Tips/Dart", Icons.Tail),
        ("Tips/Hiding", Icons.Lurker),
    ];

    [OutlivesWorld]
    private static readonly (string Term, Sprite Icon)[] forestTips =
    [
        ("ForestTips/Flight", ForestIcons.Paw),
        ("ForestTips/Meat", Icons.Meat),
        ("ForestTips/Gifts", Icons.Gift),
        ("ForestTips/Help", Icons.Exclamation),
        ("ForestTips/Pack", ForestIcons.Pack),
        ("ForestTips/Cubs", ForestIcons.Cub),
        ("ForestTips/Heaps", Icons.Leaf),
        ("ForestTips/Boss", Icons.Skull),
        ("ForestTips/Ambush", Icons.Lurker),
    ];

    public event Action? Closed;

    /// <summary>With the tips that were shown since all had their turn. They are saved: whoever comes back wants new ones.</summary>
    private static HashSet<string> Shown => GuideManager.Required.shownHints;

    private static (string Term, Sprite Icon)[] Deck => PlayerSpawner_Legacy.IsPlayerSpawned ? forestTips : tips;

    /// <summary>There is a tip that the player has not read yet.</summary>
    public static bool HasNews => LastBlow.IsToBeTold || Array.Exists(Deck, static tip => !Shown.Contains(tip.Term));

    /// <param name="parent">The card is gone when this is.</param>
    public static TipCard Open(Transform parent)
    {
        var card = new SceneObject("Tip card", parent).Add(new Canvas { DrawingOrder = 100, TakesAllKeys = true, ReferenceResolution = SettingsManager.Required.UIScaleResolution }).SceneObject.Add<TipCard>();
        card.Build();
        Window.Cover(true);
        return card;
    }

    protected override void OnDestroy() => Window.Cover(false);

    private void Build()
    {
        // There may be a window below, whose words would look out around the card.
        SceneObject.AddShade(0.88f);

        var panel = SceneObject.AddPanel("Card").Rectangle;
        panel.SizeDelta = new Vector2(1000, 520);
        var top = new Vector2(0.5f, 1);
        panel.SceneObject.AddTitle("TipCard/Title").Rectangle.PinTo(top, new Vector2(0, -36), new Vector2(800, 70));
        var (term, icon) = LastBlow.Tell() is { } advice ? (advice, Icons.Teeth) : Draw(Deck);
        panel.SceneObject.AddImage("Icon", icon).Rectangle.PinTo(new Vector2(0, 0.5f), new Vector2(60, 20), new Vector2(180));
        var text = panel.SceneObject.AddTerm(term, 38).SceneObject.Get<Label>();
        text.Alignment = HorizontalAlignment.Left;
        text.Rectangle.Fill(new Edges(290, 150, 60, 120));

        var button = panel.SceneObject.AddButton("Close", "TipCard/Close", Close);
        button.Rectangle.PinTo(new Vector2(0.5f, 0), new Vector2(0, 36), new Vector2(380, 84));
        button.ClosesByKeys();
    }

    private static (string Term, Sprite Icon) Draw((string Term, Sprite Icon)[] deck)
    {
        var unread = Array.FindAll(deck, static tip => !Shown.Contains(tip.Term));
        if (unread.Length == 0)
        {
            Shown.ExceptWith(deck.Select(static tip => tip.Term));
            unread = deck;
        }
        var tip = unread[Dice.Int(0, Math.Min(unread.Length, 3))];
        Shown.Add(tip.Term);
        return tip;
    }

    private void Close()
    {
        // Gone before anybody hears of it, so that the next card has room.
        SceneObject.DestroyNow();
        Closed?.Invoke();
    }
}
