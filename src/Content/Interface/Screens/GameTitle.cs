using Shoalkin.Engine.Interface;

namespace Shoalkin.Content;

/// <summary>The name of the game, whose letters float like things in the water, or stand like carved wood.</summary>
internal sealed class GameTitle : Component
{
    private const string Title = "Shoalkin";

    private readonly List<(RectangleTransform Letter, Vector2 Home)> letters = [];

    /// <summary>Adds the name around the middle of a rectangle, and tells how wide it is.</summary>
    public static RectangleTransform AddTo(SceneObject parent, float size, Opening opening)
    {
        var layout = new TextLayout();
        layout.Arrange(Title, Fonts.Bold, size);
        var ground = parent.AddRectangle("Name");
        (ground.AnchorMin, ground.AnchorMax, ground.SizeDelta) = (new Vector2(0.5f), new Vector2(0.5f), layout.Size);
        var name = ground.SceneObject.Add(new GameTitle { Enabled = opening.LettersFloat });
        for (int i = 0; i < Title.Length; i++)
        {
            var letter = ground.SceneObject.AddText($"{Title[i]}", size, $"{Title[i]}", opening.Letters);
            (letter.Font, letter.Wraps, letter.SmallestFontSize, letter.Alignment) = (Fonts.Bold, false, 0, HorizontalAlignment.Left);
            letter.Rectangle.PinTo(new Vector2(0, 0.5f), new Vector2(layout.Glyphs[i].Position.X, 0), new Vector2(size, layout.Size.Y));
            name.letters.Add((letter.Rectangle, letter.Rectangle.AnchoredPosition));
        }
        return ground;
    }

    protected override void OnUpdate()
    {
        for (int i = 0; i < letters.Count; i++)
        {
            var (letter, home) = letters[i];
            letter.AnchoredPosition = home + new Vector2(0, MathF.Sin((Time.UnscaledNow * 1.3f) - (i * 0.75f)) * letter.SizeDelta.X * 0.035f);
        }
    }
}
