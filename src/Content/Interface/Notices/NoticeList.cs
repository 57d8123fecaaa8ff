/*
 * Keeps the templates for the lines of notices and, in AddTo, makes the column they are meant for,
 * with a NoticeSpawner that is handed them all. Each template's builder calls AddLine first, which
 * makes the root a row and returns its CanvasGroup. Then it adds icons and text, and after them
 * the notice component, which takes references to these parts. The templates are static, so every
 * column shares them.
 */
using Shoalkin.Engine.Interface;

namespace Shoalkin.Content;

/// <summary>What the player has just gained or been told, in small lines below the status.</summary>
internal static class NoticeList
{
    private static readonly Template number = new("Number notice", static root =>
    {
        var notice = AddLine(root);
        var symbol = root.AddImage("Symbol", Icons.Star, size: 44);
        var count = root.AddText("Count", 36, style: Theme.OverWater);
        (count.Font, count.Wraps) = (Fonts.Bold, false);
        var boost = root.AddImage("Boost", SpellIcons.Cheerful, size: 36).SceneObject;
        var quest = root.AddImage("For a quest", Icons.Exclamation, Theme.Sun, 36).SceneObject;
        root.Add(new NumberNotice
        {
            CanvasGroup = notice,
            Symbol = symbol,
            CountText = count,
            CheerfulBoostIcon = boost,
            Styles = (Theme.OverWater, Theme.Golden),
            ReasonPanels = [new(NumberNotice.Reason.Quest, quest)],
        });
    });

    private static readonly Template newQuest = Simple("New quest notice", "Notices/NewQuest");

    /// <summary>
    /// Differs from the new quest's line by its term and by a QuestEnd, which Simple adds after the
    /// SimpleNotice.
    /// </summary>
    private static readonly Template skippedQuest = Simple("Skipped quest notice", "Notices/SkippedQuest", static root => root.Add<QuestEnd>());

    private static readonly Template talent = new("Talent notice", static root =>
    {
        var notice = AddLine(root);
        var icon = root.AddImage("Icon", Icons.Star, size: 52);
        var name = root.AddTerm("Notices/Talent", 32, Theme.OverWater);
        name.SceneObject.Get<Label>().Wraps = false;
        var qualities = new List<TalentNotice.QualityIcon>();
        // One small disc for each quality, stored together with the quality it stands for, so that
        // TalentNotice can tell them apart. A quality that is missing from this list has no disc.
        foreach (var (quality, color) in ((Quality, Color)[])[(Quality.Simple, Theme.Mist), (Quality.Rare, Theme.Sky), (Quality.Hero, Theme.Sun)])
        {
            qualities.Add(new(quality, root.AddImage($"{quality}", Theme.Disc, color, 16).SceneObject));
        }
        root.Add(new TalentNotice { CanvasGroup = notice, Icon = icon, Text = name, QualityIcons = qualities });
    });

    /// <param name="screen">What the lines lie on.</param>
    /// <param name="top">How far below the upper edge the status ends.</param>
    /// <param name="coin">That of the land, if it is not the sea's.</param>
    public static void AddTo(SceneObject screen, float top = 312, Sprite? coin = null)
    {
        var list = screen.AddRectangle("Notices");
        // The offset is negative because the list hangs from the upper left corner: with a top of
        // 312 it spans 312 to 672 below the edge.
        list.PinTo(new Vector2(0, 1), new Vector2(52, -top), new Vector2(500, 360));
        list.SceneObject.Add(new VerticalLayout { Spacing = 8 });
        list.SceneObject.Add(new NoticeSpawner
        {
            ExperienceSymbol = Icons.Star,
            CoinSprite = coin ?? Icons.Coin,
            KeySprite = ForestIcons.Key,
            NumberNoticeTemplate = number,
            NewQuestNoticeTemplate = newQuest,
            SkipQuestNoticeTemplate = skippedQuest,
            TalentNoticeTemplate = talent,
            // From the left edge a great leap would go beyond the screen.
            punchScale = 1.2f,
            scaleOnAdd = 1.25f,
        });
    }

    /// <summary>
    /// Makes a line with a sign and a fixed text. What addMore adds comes last, when the row and
    /// its notice are complete; without it nothing more happens.
    /// </summary>
    private static Template Simple(string name, string term, Action<SceneObject>? addMore = null) => new(name, root =>
    {
        var notice = AddLine(root);
        root.AddImage("Sign", Icons.Exclamation, Theme.Sun, 40);
        root.AddTerm(term, 32, Theme.OverWater).SceneObject.Get<Label>().Wraps = false;
        root.Add(new SimpleNotice { CanvasGroup = notice });
        addMore?.Invoke(root);
    });

    /// <summary>
    /// Every builder needs this before its own parts: it sets up the row in which they are placed
    /// side by side.
    /// </summary>
    private static CanvasGroup AddLine(SceneObject root)
    {
        root.Add(new HorizontalLayout { Spacing = 10, Alignment = new Vector2(0, 0.5f), FillsAcross = false });
        // With the pivot at the left edge a line that is scaled grows only to the right: one that
        // is 400 wide reaches 500 at a scale of 1.25. The root must have its rectangle by now, for
        // the exclamation mark checks nothing.
        root.Transform.Rectangle!.Pivot = new Vector2(0, 0.5f);
        // The name and health of whom the player fights stay readable.
        root.Add<SignFreeArea>();
        // One group for the whole row, so that the notice can fade its icons and text together,
        // while clicks go through to what lies behind.
        return root.Add(new CanvasGroup { BlocksPointers = false });
    }
}
