using System.Runtime.InteropServices;

namespace Shoalkin.Desktop;

/// <summary>The language that the player's system speaks, by its English name.</summary>
public static unsafe partial class SystemLanguage
{
    private const int LongestName = 85;

    /// <summary>One without a name here is as good as English to the game.</summary>
    public static string Find() => Code().ToLowerInvariant() switch
    {
        "ru" => "Russian",
        "uk" => "Ukrainian",
        "be" => "Belarusian",
        _ => "English",
    };

    private static string Code()
    {
        string name = OperatingSystem.IsWindows() ? WindowsName() : UnixName();
        return name.Split('_', '-', '.')[0];
    }

    private static string UnixName()
    {
        foreach (string variable in new[] { "LC_ALL", "LC_MESSAGES", "LANG" })
        {
            if (Environment.GetEnvironmentVariable(variable) is { Length: > 0 } name) { return name; }
        }
        return "";
    }

    private static string WindowsName()
    {
        char* name = stackalloc char[LongestName];
        int length = GetUserDefaultLocaleName(name, LongestName);
        return length > 1 ? new string(name, 0, length - 1) : "";
    }

    [LibraryImport("kernel32.dll")]
    private static partial int GetUserDefaultLocaleName(char* name, int length);
}
