using System.IO;

namespace Shoalkin.Engine.Localisation;

/// <summary>
/// Everything that a player reads, by term and language. The texts come from the files in assets/texts, which are read
/// when the first one is needed.
/// </summary>
public static class Texts
{
    [OutlivesWorld]
    private static Dictionary<(string Term, string Language), string>? texts;

    [OutlivesWorld]
    private static readonly List<string> languages = ["English", "Russian"];

    private static string language = "English";

    /// <summary>Raised after the language has changed.</summary>
    public static event Action? LanguageChanged;

    /// <summary>Those a player can choose.</summary>
    public static IReadOnlyList<string> Languages => languages;

    public static string Language
    {
        get => language;
        set
        {
            string wanted = WithoutRegion(value);
            if (!languages.Contains(wanted)) { throw new ArgumentException($"There are no texts in \"{value}\"."); }
            if (language == wanted) { return; }
            language = wanted;
            LocalisedLabel.RefreshAll();
            LanguageChanged?.Invoke();
        }
    }

    /// <summary>The English name of the language that the player's system speaks, such as "German". The window finds it out.</summary>
    public static string SystemLanguage { get; set; } = "English";

    /// <summary>The text in the current language, or null if there is none.</summary>
    public static string? Translate(string? term) =>
        term is not null && All.TryGetValue((term, language), out string? text) ? text : null;

    /// <summary>All texts of all languages.</summary>
    public static IReadOnlyDictionary<(string Term, string Language), string> All => texts ??= Load(Assets.PathOf("texts"));

    /// <summary>Reads every file of a folder. A term that stands twice is a mistake in the files.</summary>
    public static Dictionary<(string Term, string Language), string> Load(string folder)
    {
        var found = new Dictionary<(string, string), string>();
        foreach (string path in Directory.GetFiles(folder, "*.txt"))
        {
            foreach (var entry in TextFile.Read(path))
            {
                if (!found.TryAdd((entry.Term, entry.Language), entry.Text))
                {
                    throw new FormatException($"{Path.GetFileName(path)}, line {entry.Line}: \"{entry.Term}\" has a text in {entry.Language} already.");
                }
            }
        }
        return found;
    }

    private static string WithoutRegion(string name)
    {
        int region = name.IndexOf(" (", StringComparison.Ordinal);
        return region < 0 ? name : name[..region];
    }
}
