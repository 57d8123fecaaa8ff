using Shoalkin.Content;

namespace Shoalkin.Desktop;

/// <summary>The program's entry point.</summary>
public static class Program
{
    public static int Main(string[] arguments)
    {
        Options options;
        try
        {
            options = Options.Parse(arguments);
        }
        catch (OptionException exception)
        {
            Console.Error.WriteLine(exception.Message);
            return 2;
        }
        if (options.WantsHelp)
        {
            Console.WriteLine(Options.Help);
            return 0;
        }
        // The window takes a while to open.
        SaveWarmUp.Begin();

        GameScenes.Register();
        string scene = options.Scene ?? GameScenes.First;
        if (!Scenes.IsRegistered(scene))
        {
            Console.Error.WriteLine($"there is no scene {scene}");
            return 2;
        }
        return new Host(options).Run(() => Scenes.Active = Scenes.Load(scene));
    }
}
