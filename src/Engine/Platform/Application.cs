using System.Reflection;
using System.Runtime.InteropServices;

namespace Shoalkin.Engine;

/// <summary>The program as the player's system sees it.</summary>
public static class Application
{
    private static DataFolder? data;

    /// <summary>Saved games, preferences and settings. Whoever starts the program says where.</summary>
    public static DataFolder Data
    {
        get => data ?? throw new InvalidOperationException("Nobody has said where the game keeps its files.");
        set => data = value;
    }

    public static string Version { get; } =
        typeof(Application).Assembly.GetCustomAttribute<AssemblyInformationalVersionAttribute>()?.InformationalVersion.Split('+')[0] ?? "";

    /// <summary>The kind of system that the program runs on, such as "linux-x64".</summary>
    public static string Platform { get; } = RuntimeInformation.RuntimeIdentifier;

    /// <summary>Built for developers: debug aids may show.</summary>
    public static bool IsDebugBuild { get; } =
#if DEBUG
        true;
#else
        false;
#endif

    public static bool IsQuitRequested { get; private set; }

    /// <summary>Shows a page to the player. Whoever opens the window sets it; without a window no page opens.</summary>
    public static Action<Uri>? Browser { get; set; }

    /// <summary>Opens a web page outside of the game. Anything else that an address could start is refused.</summary>
    public static void OpenWebPage(string address)
    {
        if (Uri.TryCreate(address, UriKind.Absolute, out var page) && (page.Scheme == Uri.UriSchemeHttps || page.Scheme == Uri.UriSchemeHttp)) { Browser?.Invoke(page); }
        else { Log.Warning($"\"{address}\" is not the address of a web page."); }
    }

    /// <summary>Ends the program after this frame.</summary>
    public static void Quit() => IsQuitRequested = true;
}
