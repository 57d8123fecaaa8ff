using System.Diagnostics.CodeAnalysis;

/// <summary>
/// The addresses and identifiers that the game needs of the world around it, and which services it may use. They are
/// set by hand in settings.json in the data folder; what is not set there is done without.
/// </summary>
public sealed class ServiceSettings
{
    public const string FileName = "settings.json";

    private static ServiceSettings? current;

    /// <summary>Read once in a run.</summary>
    public static ServiceSettings Current => current ??= SettingsFile.Read<ServiceSettings>(FileName);

    /// <exception cref="System.IO.InvalidDataException">The file is there but cannot be read; the message says why.</exception>
    public static void Load() => current = SettingsFile.ReadStrictly<ServiceSettings>(FileName);

    /// <summary>Opens the developers' aids and cheats in a game that was built for players.</summary>
    public bool Cheats { get; init; }

    /// <summary>Whether the game may interrupt play with its tip cards, and offer rewards for reading them.</summary>
    public bool Advertising { get; init; } = true;

    /// <summary>The game's account at the advertising service.</summary>
    [AllowNull]
    public string AdvertisingId { get; init => field = value ?? ""; } = "";

    /// <summary>The page that the privacy window opens.</summary>
    [AllowNull]
    public string PrivacyPolicyUrl { get; init => field = value ?? ""; } = "";

    /// <summary>A folder for the cloud copy of the saved game. One that is synchronised makes it a real one.</summary>
    [AllowNull]
    public string CloudFolder { get; init => field = value ?? ""; } = "";

    /// <summary>Two sites that answer whenever there is a connection.</summary>
    public Uri? PrimarySite { get; init; }

    public Uri? SecondarySite { get; init; }
}
