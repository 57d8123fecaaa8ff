using System.Reflection;
using Shoalkin.Content;

namespace Shoalkin.Desktop;

/// <summary>The program's entry point.</summary>
public static class Program
{
    /// <summary>In place of all options, for the build: makes what is the same at every start.</summary>
    private const string MakeReady = "--make-ready";

    private static Assembly[] Makers => [typeof(Loop).Assembly, typeof(SaveWarmUp).Assembly, typeof(GameScenes).Assembly];

    public static int Main(string[] arguments)
    {
        if (arguments is [MakeReady, var file])
        {
            ReadyMade.Keep(file, GameScenes.PrepareAll, Makers);
            return 0;
        }
        WarmUp();
        GameScenes.Register();
        return Host.Play(arguments, GameScenes.First);
    }

    /// <summary>
    /// Comes before all else, since it says how memory is taken. The window takes a while to open: meanwhile, code is made ready
    /// that would hold up a picture when it is needed first.
    /// </summary>
    public static void WarmUp()
    {
        SystemMemory.TakeLargePages();
        ReadyMade.Open(ReadyMade.FilePath, Makers);
        SaveWarmUp.Begin();
        JitWarmUp.Begin(typeof(Loop).Assembly, typeof(SaveWarmUp).Assembly, typeof(GameScenes).Assembly, typeof(Program).Assembly);
    }
}
