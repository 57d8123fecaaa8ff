using System.Linq;

namespace Shoalkin.Desktop;

/// <summary>Tells which scenes there are. The gallery has hundreds, so those that begin with the same word share a line.</summary>
internal static class SceneNames
{
    public static string Describe(IEnumerable<string> names) =>
        string.Concat(names.GroupBy(FirstWord).OrderBy(static family => family.Key, StringComparer.Ordinal).Select(static family => $"\n  {Describe(family)}"));

    /// <summary>"turtle -face -moves" stands for turtle, turtle-face and turtle-moves; "cave... -near -far" where there is no cave itself.</summary>
    private static string Describe(IGrouping<string, string> family)
    {
        if (family.Count() == 1) { return family.First(); }
        string word = family.Key;
        var names = family.Select(name => name == word ? name : name[word.Length..]);
        return string.Join(' ', family.Contains(word) ? names : names.Prepend($"{word}..."));
    }

    private static string FirstWord(string name) => name.Split('-')[0];
}
