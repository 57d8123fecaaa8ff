using System.IO;

namespace Shoalkin.Engine.Localisation;

/// <summary>
/// Reads the texts of a file: a term at the beginning of a line, and indented below it each language with its text.
/// <code>
/// # What a player reads in the settings.
/// SettingsWindow/Title
///     English: Settings
///     Russian: Настройки
/// </code>
/// A text may go on in further lines that begin with "|"; each is a new line for the player. Lines that begin with "#"
/// are comments.
/// </summary>
public static class TextFile
{
    public readonly record struct Entry(string Term, string Language, string Text, int Line);

    public static IEnumerable<Entry> Read(string path)
    {
        string? term = null;
        Entry? entry = null;
        int number = 0;
        foreach (string line in File.ReadLines(path))
        {
            number++;
            string content = line.Trim();
            if (content.Length == 0 || content[0] == '#') { continue; }

            if (content[0] == '|')
            {
                if (entry is not { } begun) { throw Fault("there is no text to go on with"); }
                entry = begun with { Text = begun.Text + "\n" + content[1..].TrimStart() };
                continue;
            }
            if (entry is { } finished) { yield return finished; }
            entry = null;

            if (!char.IsWhiteSpace(line[0]))
            {
                term = content;
                continue;
            }
            int colon = content.IndexOf(':', StringComparison.Ordinal);
            if (colon < 0) { throw Fault("a language and a colon should begin the line"); }
            if (term is null) { throw Fault("there is no term above"); }
            entry = new Entry(term, content[..colon], content[(colon + 1)..].Trim(), number);
        }
        if (entry is { } last) { yield return last; }

        FormatException Fault(string what) => new($"{Path.GetFileName(path)}, line {number}: {what}.");
    }
}
