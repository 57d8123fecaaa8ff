using System.IO;
using System.Runtime.CompilerServices;

namespace Shoalkin.Engine.Tests;

/// <summary>A test in a fresh world: nothing is left of the tests before it.</summary>
public abstract class WorldTest : IDisposable
{
    private readonly string dataFolder = Path.Combine(Path.GetTempPath(), $"shoalkin-{Guid.NewGuid():N}");

    protected WorldTest()
    {
        ClassState.Reset();
        Application.Data = new DataFolder(dataFolder);
        Log.Written += entry =>
        {
            if (entry.Level == LogLevel.Exception) { Faults.Add(entry.Message + "\n" + entry.Stack); }
        };
    }

    /// <summary>Exceptions that callbacks threw and the engine logged.</summary>
    protected List<string> Faults { get; } = [];

    public void Dispose()
    {
        if (Directory.Exists(dataFolder)) { Directory.Delete(dataFolder, recursive: true); }
    }

    [ModuleInitializer]
    internal static void Capture() => ClassState.Capture(typeof(WorldTest).Assembly);

    /// <summary>All is forgotten but the files, as when the program has ended.</summary>
    protected static void EndProgram()
    {
        var files = Application.Data;
        ClassState.Reset();
        Application.Data = files;
    }

    protected static void Frames(int count, float seconds = 1 / 60f)
    {
        for (int i = 0; i < count; i++)
        {
            Loop.Step(seconds);
        }
    }
}
