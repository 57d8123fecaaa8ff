using System.IO;

namespace Shoalkin.Engine;

/// <summary>The files that come with the game.</summary>
[OutlivesWorld]
public static class Assets
{
    private static string? folder;

    /// <summary>Beside the program; for tests, the one of the source tree that they were built in.</summary>
    public static string Folder
    {
        get
        {
            if (folder is not null) { return folder; }
            for (var candidate = AppContext.BaseDirectory; candidate is not null; candidate = Path.GetDirectoryName(candidate))
            {
                folder = Path.Combine(candidate, "assets");
                if (Directory.Exists(folder)) { return folder; }
            }
            folder = null;
            throw new DirectoryNotFoundException($"No folder \"assets\" beside or above {AppContext.BaseDirectory}.");
        }
    }

    /// <param name="name">Path within the folder, with forward slashes.</param>
    public static string PathOf(string name) => Path.Combine(Folder, name);

    public static byte[] Read(string name) => File.ReadAllBytes(PathOf(name));
}
