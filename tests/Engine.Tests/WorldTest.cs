using System.IO;
using System.Runtime.CompilerServices;
using Shoalkin.Engine.Interface;

namespace Shoalkin.Engine.Tests;

/// <summary>A test in a fresh world: nothing is left of the tests before it.</summary>
public abstract class WorldTest : IDisposable
{
    private readonly string dataFolder = Path.Combine(Path.GetTempPath(), $"shoalkin-{Guid.NewGuid():N}");

    protected WorldTest() => BeginProgram(new DataFolder(dataFolder));

    /// <summary>Exceptions that callbacks threw and the engine logged. What is still here at the end fails the test.</summary>
    protected List<string> Faults { get; } = [];

    public void Dispose()
    {
        if (Directory.Exists(dataFolder)) { Directory.Delete(dataFolder, recursive: true); }
        Assert.True(Faults.Count == 0, string.Join('\n', Faults));
    }

    [ModuleInitializer]
    internal static void Capture() => ClassState.Capture(typeof(WorldTest).Assembly);

    /// <summary>All is forgotten but the files, as when the program has ended.</summary>
    protected void EndProgram() => BeginProgram(Application.Data);

    /// <summary>For tests that are about faults.</summary>
    protected string[] TakeFaults()
    {
        string[] taken = [.. Faults];
        Faults.Clear();
        return taken;
    }

    protected static void Frames(int count, float seconds = 1 / 60f)
    {
        for (int i = 0; i < count; i++)
        {
            Loop.Step(seconds);
        }
    }

    /// <param name="key">Goes down, and up again.</param>
    /// <param name="held">Frames in between.</param>
    /// <param name="after">Frames in which something may come of it.</param>
    protected static void Press(KeyCode key, int held = 2, int after = 2)
    {
        Keys.Press(key);
        Frames(held);
        Keys.Release(key);
        Frames(after);
    }

    /// <summary>Moves a finger evenly across the screen.</summary>
    protected static void Drag(Vector2 from, Vector2 to, int frames)
    {
        Pointers.Press(0, from);
        for (int i = 1; i <= frames; i++)
        {
            Pointers.Move(0, Vector2.Lerp(from, to, i / (float)frames));
            Frames(1);
        }
        Pointers.Release(0, to);
    }

    private void BeginProgram(DataFolder files)
    {
        // Whoever listened to the log is forgotten, too.
        ClassState.Reset();
        Application.Data = files;
        Log.Written += entry =>
        {
            if (entry.Level == LogLevel.Exception) { Faults.Add(entry.Message + "\n" + entry.Stack); }
        };
    }
}
