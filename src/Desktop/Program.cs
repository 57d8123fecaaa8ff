using Shoalkin.Content;

namespace Shoalkin.Desktop;

/// <summary>The program's entry point.</summary>
public static class Program
{
    public static int Main(string[] arguments)
    {
        // The window takes a while to open.
        SaveWarmUp.Begin();
        GameScenes.Register();
        return Host.Play(arguments, GameScenes.First);
    }
}
