using Shoalkin.Content;

namespace Shoalkin.Desktop;

/// <summary>The program's entry point.</summary>
public static class Program
{
    public static int Main(string[] arguments)
    {
        // The window takes a while to open.
        SaveWarmUp.Begin();
        Rehearsal.Begin(typeof(Loop).Assembly, typeof(SaveWarmUp).Assembly, typeof(GameScenes).Assembly, typeof(Program).Assembly);
        GameScenes.Register();
        return Host.Play(arguments, GameScenes.First);
    }
}
