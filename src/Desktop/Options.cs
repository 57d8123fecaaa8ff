using System.Globalization;
using System.IO;
using Shoalkin.Content;

namespace Shoalkin.Desktop;

/// <summary>What the player or a script asked for on the command line.</summary>
public sealed record Options
{
    public const string Help = """
        Usage: play [options]
          --data DIR         keep saved games and settings in this folder
          --seed N           make chance repeat itself
          --scene NAME       start in this scene
          --frames N         quit after so many drawn frames
          --screenshot FILE  save the last frame as a PNG picture
          --help             show this text
        """;

    private string? dataFolder;

    /// <summary>The forest is another game, and keeps away from what is saved of the reef.</summary>
    public string DataFolder => FolderAroundForest is { } folder
        ? ForestFolder.Within(folder)
        : dataFolder
        ?? Path.Combine(
            Environment.GetFolderPath(Environment.SpecialFolder.LocalApplicationData, Environment.SpecialFolderOption.DoNotVerify),
            Scene == GameScenes.Forest ? "Shoalkin forest" : "Shoalkin");

    /// <summary>The one that was named, if the forest has its own within.</summary>
    public string? FolderAroundForest => Scene == GameScenes.Forest ? dataFolder : null;

    public int? Seed { get; private set; }

    public string? Scene { get; private set; }

    public int? Frames { get; private set; }

    public string? Screenshot { get; private set; }

    public bool WantsHelp { get; private set; }

    /// <exception cref="OptionException">An option is unknown or its value makes no sense; the message is for the player.</exception>
    public static Options Parse(IReadOnlyList<string> arguments)
    {
        var options = new Options();
        for (int i = 0; i < arguments.Count; i++)
        {
            string name = arguments[i];
            string Value() => ++i < arguments.Count && arguments[i].Length > 0 ? arguments[i] : throw new OptionException($"{name} needs a value");
            switch (name)
            {
                case "--data": options.dataFolder = Value(); break;
                case "--seed": options.Seed = Number(name, Value(), int.MinValue); break;
                case "--scene": options.Scene = Value(); break;
                case "--frames": options.Frames = Number(name, Value(), 1); break;
                case "--screenshot": options.Screenshot = Value(); break;
                case "--help" or "-h": options.WantsHelp = true; break;
                default: throw new OptionException($"unknown option {name} (see --help)");
            }
        }
        return options;
    }

    private static int Number(string name, string text, int least) =>
        int.TryParse(text, NumberStyles.AllowLeadingSign, CultureInfo.InvariantCulture, out int number) && number >= least
            ? number
            : throw new OptionException($"{name} needs a whole number{(least > int.MinValue ? $" from {least}" : "")}, not \"{text}\"");
}

public sealed class OptionException(string message) : Exception(message);
