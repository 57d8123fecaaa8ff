using System.Linq;
using System.Threading.Tasks;

namespace Shoalkin.Engine.Interface;

/// <summary>Makes the distance fields of letters and shapes ahead of time, so that no window needs a while to open.</summary>
public static class DistanceFieldWarmUp
{
    /// <summary>The start needs all processors for what is seen at once.</summary>
    private static readonly TimeSpan patience = TimeSpan.FromSeconds(1);

    /// <summary>Begins in the background with all letters and shapes of an object and those below it, hidden or not.</summary>
    public static void Prepare(SceneObject root)
    {
        var fields = FieldsOf(root);
        BackgroundThreads.RunAfter(patience, () =>
        {
            foreach (var field in fields) { field.Prepare(); }
        });
    }

    /// <summary>The same for what is in the first picture.</summary>
    public static void PrepareNow(SceneObject root)
    {
        var fields = FieldsOf(root);
        Task.Run(() => Parallel.ForEach(fields, static field => field.Prepare())).Forget();
    }

    /// <summary>For a whole window that is there from the first picture on.</summary>
    public static void PrepareNow<T>() where T : Component => Scenes.FindAll<T>().ForEach(static window => PrepareNow(window.SceneObject));

    /// <returns>They are found out as they are asked for, on any thread.</returns>
    private static IEnumerable<DistanceField> FieldsOf(SceneObject root)
    {
        var sprites = root.FindAllInChildren<Image>(inactive: true).Select(static image => image.Sprite).OfType<Sprite>().ToHashSet();
        var letters = root.FindAllInChildren<Label>(inactive: true).SelectMany(static label => label.Text.Select(letter => (label.Font, letter))).ToHashSet();
        return Fields();

        IEnumerable<DistanceField> Fields()
        {
            foreach (var sprite in sprites)
            {
                for (int i = 0; i < sprite.Layers.Length; i++) { yield return sprite.Layers[i].Field; }
            }
            foreach (var (font, letter) in letters)
            {
                if (font.Field(font.Glyph(letter)) is { } field) { yield return field; }
            }
        }
    }
}
