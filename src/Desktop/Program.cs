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
        return new Host(options).Run(() =>
        {
            GameScenes.Register();
            Scenes.Active = Scenes.Load(options.Scene ?? GameScenes.First);
        });
    }
}
