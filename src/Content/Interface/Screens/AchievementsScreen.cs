/*
 * Lays out the achievements window and leaves its contents to components. Build makes a card with
 * a scroll view and hands AchievementsTable the template whose objects BuildRow furnishes.
 * BuildRow gives a row's labels to an AchievementRow, and the AchievementProgress beside it keeps
 * trophy and bar in step with that row's achievement.
 */
using Shoalkin.Engine.Interface;

namespace Shoalkin.Content;

/// <summary>The list of what there is to achieve.</summary>
internal static class AchievementsScreen
{
    private static readonly Template row = new("Achievement", BuildRow);

    public static void Build(SceneObject canvas)
    {
        var screen = canvas.AddRectangle("Achievements window").SceneObject;
        var window = screen.Add<AchievementsWindow>();
        var card = screen.AddCard("AchievementsWindow/Title", new Vector2(1240, 960));
        var view = card.AddScrollView("Achievements");
        // Six whole rows.
        view.Rectangle.Fill(new Edges(60, 130, 42, 122));
        view.SceneObject.Add(new AchievementsTable
        {
            RowTemplate = row,
            ContentTransform = view.Content.Transform,
            SimpleFontMaterial = Theme.Plain,
            PositiveFontMaterial = Theme.Golden,
        });
        card.AddCloseButton("AchievementsWindow/Back", window.Back);
    }

    private static void BuildRow(SceneObject root)
    {
        root.Add(new Image { Sprite = Theme.Inset });
        // Six rows take 648 of the 708 that the margins leave of the card's height (960 - 130 -
        // 122), so with taller ones the last would soon be cut.
        root.Add(new LayoutElement { Height = 108 });
        var trophy = root.AddImage("Trophy", Icons.Trophy);
        trophy.Rectangle.PinTo(new Vector2(0, 0.5f), new Vector2(26, 0), new Vector2(74));
        // Name and description end 220 before the right edge, because the bar takes 28 + 180 = 208
        // there.
        var name = AddText("Name", 32, new Edges(130, 54, 220, 12));
        name.Font = Fonts.Bold;
        var description = AddText("Description", 26, new Edges(130, 12, 220, 54));
        description.Color = Theme.Mist;
        var count = AddText("Count", 34, new Edges(0, 34, 28, 12));
        (count.Font, count.Alignment) = (Fonts.Bold, HorizontalAlignment.Right);

        var bar = root.AddImage("Progress", Theme.BarGround);
        bar.Rectangle.PinTo(new Vector2(1, 0), new Vector2(-28, 20), new Vector2(180, 16));
        var fill = bar.SceneObject.AddImage("Fill", Theme.BarFill, Theme.Sun);
        fill.Rectangle.Fill(new Edges(3));
        // Lets FillAmount cut the picture: at 25 percent AchievementProgress sets 0.25, and a
        // quarter shows.
        fill.Fill = ImageFill.FromLeft;
        root.Add(new AchievementProgress(root.Add(new AchievementRow { NameText = name, CountText = count, DescriptionText = description }), trophy, fill));

        Label AddText(string part, float size, Edges margins)
        {
            var text = root.AddText(part, size);
            text.Alignment = HorizontalAlignment.Left;
            text.Rectangle.Fill(margins);
            return text;
        }
    }
}
