using System.Linq;

namespace Shoalkin.Desktop;

/// <summary>Tells which scenes there are. The gallery has hundreds, so those that begin with the same word share a line.</summary>
internal static class SceneNames
{
    public static string Describe(IEnumerable<string> names) =>
        string.Concat(names.GroupBy(FirstWord).OrderBy(static family => family.Key, StringComparer.Ordinal).Select(static family => $"\n  {Describe(family)}"));

    /// <summary>"turtle -face -moves" stands for turtle, turtle-face and turtle-moves.</summary>
    private static string Describe(IGrouping<string, string> family) =>
        family.Count() == 1 ? family.First() : string.Join(' ', family.Select(name => name == family.Key ? name : name[family.Key.Length..]).Prepend(family.Contains(family.Key) ? "" : $"{family.Key}...")).TrimStart();

    private static string FirstWord(string name) => name.Split('-')[0];
}
