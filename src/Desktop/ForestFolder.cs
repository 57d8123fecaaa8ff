using System.IO;
using System.Linq;
using System.Threading;

namespace Shoalkin.Desktop;

/// <summary>
/// The forest's own folder within one that the player has named. Both games once saved into that itself, and mixed their coins
/// and quests: the first time, a wolf that has lived there brings along a copy of all that it has.
/// </summary>
public static class ForestFolder
{
    public static string Within(string folder) => Path.Combine(folder, "Forest");

    /// <summary>Does nothing where there is one. If something interrupts it the next start begins it anew.</summary>
    public static void Prepare(string folder)
    {
        string own = Within(folder);
        if (Directory.Exists(own) || !Directory.Exists(folder)) { return; }
        try
        {
            Copy(folder, own);
        }
        catch (IOException) when (SpinWait.SpinUntil(() => Directory.Exists(own), millisecondsTimeout: 1000))
        {
            // Somebody has started the forest twice, and the other one was quicker.
        }
    }

    private static void Copy(string folder, string own)
    {
        string unfinished = own + " unfinished";
        Directory.CreateDirectory(unfinished);
        bool hasWolf = Directory.EnumerateFiles(folder, "*SaveData*.dat").Any(HasWolf);
        foreach (string file in Directory.EnumerateFiles(folder))
        {
            string name = Path.GetFileName(file);
            bool isWanted = name == ServiceSettings.FileName || (hasWolf && Path.GetExtension(name) is ".dat" or ".json");
            if (isWanted) { File.Copy(file, Path.Combine(unfinished, name), overwrite: true); }
        }
        Directory.Move(unfinished, own);
    }

    /// <summary>Champions come to the forest together with its wolf.</summary>
    private static bool HasWolf(string file)
    {
        try
        {
            return BinarySave.Read(File.ReadAllBytes(file)).GetValueOrDefault(nameof(EnemyManager_Legacy)) is Dictionary<string, object?> enemies
                && enemies.GetValueOrDefault(nameof(EnemyManager_Legacy.areMinibossesInitialized)) is true;
        }
        catch (Exception exception) when (exception is not IOException and not UnauthorizedAccessException)
        {
            // Damaged. There may be an earlier one.
            return false;
        }
    }
}
