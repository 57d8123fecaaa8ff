using Shoalkin.Engine.Interface;

namespace Shoalkin.Content;

/// <summary>What the player sees when the game cannot go on: a word of regret, and what a developer would want to know.</summary>
internal static class ErrorScreen
{
    public static void Build(SceneObject canvas)
    {
        var screen = canvas.AddChild("Error window", active: false);
        screen.Add<RectangleTransform>().Fill();
        screen.AddShade(0.75f);
        var card = screen.AddCard("ErrorWindow/Title", new Vector2(1300, 860));
        card.AddTerm("ErrorWindow/Text", 30).SceneObject.Get<Label>().Rectangle.PinTo(new Vector2(0.5f, 1), new Vector2(0, -112), new Vector2(1140, 90));

        var report = card.AddPanel("Report", Theme.Inset);
        report.Rectangle.Fill(new Edges(60, 200, 60, 220));
        var view = report.SceneObject.AddScrollView("View");
        view.Rectangle.Fill(new Edges(24, 16, 12, 16));
        var error = view.Content.SceneObject.AddText("Error", Theme.SmallestText);
        (error.SmallestFontSize, error.VerticalAlignment) = (0, VerticalAlignment.Top);
        var platform = AddDetail("Platform", new Vector2(0, 0), new Vector2(70, 146));
        var version = AddDetail("Version", new Vector2(1, 0), new Vector2(-70, 146));
        error.Alignment = platform.Alignment = HorizontalAlignment.Left;
        version.Alignment = HorizontalAlignment.Right;

        var window = screen.Add(new ErrorWindow { ErrorText = error, PlatformText = platform, GameVersionText = version });
        // Escape would end the game for somebody who only wants to see it again.
        card.AddCloseButton("ErrorWindow/Quit", window.ExitGame).OtherShortcut = KeyCode.None;

        Label AddDetail(string name, Vector2 corner, Vector2 place)
        {
            var text = card.AddText(name, Theme.SmallestText);
            text.Color = Theme.Mist;
            text.Rectangle.PinTo(corner, place, new Vector2(560, 40));
            return text;
        }
    }
}
