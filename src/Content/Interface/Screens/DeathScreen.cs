using Shoalkin.Engine.Animation;
using Shoalkin.Engine.Interface;
using Shoalkin.Engine.Localisation;

namespace Shoalkin.Content;

/// <summary>The end of a life, which falls slowly over the world, and the way back.</summary>
internal static class DeathScreen
{
    private const float Seconds = 3;

    public static void Build(SceneObject canvas)
    {
        var cause = Build(canvas, "Death");
        cause.Add<TextParameters>();
        cause.Add<DeathCause>();
        AddAdvice(cause, "Death/Recovery");
    }

    /// <summary>One more text, below the way back.</summary>
    /// <param name="text">The first one.</param>
    /// <param name="term">Of this one.</param>
    /// <param name="line">Counted from above.</param>
    public static SceneObject AddAdvice(SceneObject text, string term, int line = 0)
    {
        var advice = text.Transform.Parent!.SceneObject.AddTerm(term, 30, Theme.OverWater).SceneObject;
        advice.Get<Label>().Rectangle.PinTo(new Vector2(0.5f), new Vector2(0, -208 - (line * 68)), new Vector2(1300, 78));
        return advice;
    }

    /// <param name="canvas">Holds all windows.</param>
    /// <param name="terms">Of the title, the text and the way back.</param>
    /// <returns>The text.</returns>
    public static SceneObject Build(SceneObject canvas, string terms)
    {
        var screen = canvas.AddRectangle("Death window").SceneObject;
        var animation = new Timeline(Seconds);
        var window = screen.Add(new DeathWindow { Animation = animation });

        var shade = screen.AddShade(0.7f);
        var middle = new Vector2(0.5f);
        var words = screen.AddRectangle("Words").SceneObject;
        words.AddTitle($"{terms}/Title").Rectangle.PinTo(middle, new Vector2(0, 90), new Vector2(1100, 90));
        var cause = words.AddTerm($"{terms}/Text", 34, Theme.OverWater).SceneObject;
        cause.Get<Label>().Rectangle.PinTo(middle, new Vector2(0, 10), new Vector2(1100, 60));
        var button = screen.AddButton("Return", $"{terms}/Return", () =>
        {
            window.RespawnPlayer();
            window.OpenNextWindow();
            // Now it covers nothing that somebody reads.
            window.ShowAd();
        });
        button.Rectangle.PinTo(middle, new Vector2(0, -110), new Vector2(420, 88));
        button.Shortcut = KeyCode.Enter;

        var shadeGroup = shade.Add(new CanvasGroup());
        var wordsGroup = words.Add(new CanvasGroup());
        var buttonGroup = button.SceneObject.Add(new CanvasGroup());
        screen.Add(animation
            .Follow(new Curve((0, 1), (2.5f, 0.2f)), volume => window.masterVolume = volume)
            .Follow(new Curve((0, 0), (1.2f, 1)), alpha => shadeGroup.Alpha = alpha)
            .Follow(new Curve((0.5f, 0), (1.4f, 1)), alpha => wordsGroup.Alpha = alpha)
            .Follow(new Curve((1.2f, 0), (1.8f, 1)), alpha =>
            {
                buttonGroup.Alpha = alpha;
                buttonGroup.BlocksPointers = alpha > 0;
            }));
        return cause;
    }
}
