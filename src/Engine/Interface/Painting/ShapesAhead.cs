using System.Linq;

namespace Shoalkin.Engine.Interface;

/// <summary>Measures ahead of time what windows will be painted with, so that none needs a while to open.</summary>
public static class ShapesAhead
{
    /// <summary>The start needs all processors for what is seen at once.</summary>
    private static readonly TimeSpan patience = TimeSpan.FromSeconds(1);

    /// <summary>Begins in the background with all letters and shapes of an object and those below it, hidden or not.</summary>
    public static void Prepare(SceneObject root)
    {
        var sprites = root.FindAllInChildren<Image>(inactive: true).Select(static image => image.Sprite).OfType<Sprite>().ToHashSet();
        var letters = root.FindAllInChildren<Label>(inactive: true).SelectMany(static label => label.Text.Select(letter => (label.Font, letter))).ToHashSet();
        Leisure.RunAfter(patience, () =>
        {
            foreach (var sprite in sprites)
            {
                foreach (var layer in sprite.Layers) { layer.Field.Prepare(); }
            }
            foreach (var (font, letter) in letters) { font.Field(font.Glyph(letter))?.Prepare(); }
        });
    }
}
