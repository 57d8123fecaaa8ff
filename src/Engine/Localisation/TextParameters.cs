using System.Linq;
using System.Text;

namespace Shoalkin.Engine.Localisation;

/// <summary>
/// Values for the places in a text that are written as {name}. On the object of a <see cref="LocalisedLabel"/> they are
/// put into its text.
/// </summary>
public sealed class TextParameters : Component
{
    private readonly Dictionary<string, (string Value, bool IsTerm)> values = [];

    /// <param name="isTerm">The value is a term whose translation is shown, or several, one a line, which are listed.</param>
    public void Set(string name, string value, bool isTerm = false)
    {
        if (values.TryGetValue(name, out var old) && old == (value, isTerm)) { return; }
        values[name] = (value, isTerm);
        Find<LocalisedLabel>()?.Refresh();
    }

    public void Clear()
    {
        if (values.Count == 0) { return; }
        values.Clear();
        Find<LocalisedLabel>()?.Refresh();
    }

    /// <summary>The text with the values in it. A name that has none stays as it is written.</summary>
    public string Apply(string text)
    {
        if (values.Count == 0 || !text.Contains('{', StringComparison.Ordinal)) { return text; }
        var result = new StringBuilder(text);
        foreach (var (name, (value, isTerm)) in values)
        {
            result.Replace("{" + name + "}", isTerm ? Translate(value) : value);
        }
        return result.ToString();
    }

    private static string Translate(string terms) => string.Join(", ", terms.Split('\n').Select(static term => Texts.Translate(term) ?? term));
}
