/*
 * Keeps a dictionary in memory that is read from the data folder at first use, and writes the
 * whole of it back on each Set.
 */
using System.Text.Json;

namespace Shoalkin.Engine;

/// <summary>Small texts by name that are kept between runs of the program.</summary>
public static class Preferences
{
    private const string FileName = "preferences.json";

    private static Dictionary<string, string>? values;

    /// <summary>
    /// A missing or unreadable file gives an empty dictionary, never null.
    /// </summary>
    private static Dictionary<string, string> Values => values ??= SettingsFile.Read<Dictionary<string, string>>(FileName);

    public static string? Get(string name) => Values.GetValueOrDefault(name);

    public static void Set(string name, string value)
    {
        Values[name] = value;
        Application.Data.WriteText(FileName, JsonSerializer.Serialize(Values));
    }

    public static void Clear()
    {
        Values.Clear();
        Application.Data.Delete(FileName);
    }
}
