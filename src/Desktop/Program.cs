using Shoalkin.Content;

namespace Shoalkin.Desktop;

/// <summary>The program's entry point.</summary>
public static class Program
{
    public static int Main(string[] arguments)
    {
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
        SaveWarmUp.Begin();
        JitWarmUp.Begin(typeof(Loop).Assembly, typeof(SaveWarmUp).Assembly, typeof(GameScenes).Assembly, typeof(Program).Assembly);
    }
}
