using System.IO;
using System.Linq;
using System.Reflection;

namespace Shoalkin.Engine;

/// <summary>
/// What takes long to make and is the same at every start. The build has it made once and keeps it in a file beside the program.
/// Without that file, or with one that other code has made, things are made when somebody asks for them.
/// </summary>
[OutlivesWorld]
public static class ReadyMade
{
    private static ReadyFile? file;
    private static ReadyFileWriter? writer;

    /// <summary>Beside the program.</summary>
    public static string FilePath { get; } = Path.Combine(AppContext.BaseDirectory, "shoalkin.ready");

    /// <summary>All that is made now is kept for later starts, so that what may be put off is to be done at once.</summary>
    public static bool IsKeeping => writer is not null;

    /// <summary>Lets <see cref="Get"/> read what these assemblies have made, if there is any of it.</summary>
    public static void Open(string path, params Assembly[] makers) => file = ReadyFile.Open(path, Describe(makers));

    /// <param name="name">Nothing else has it.</param>
    /// <param name="make">Gives plain data: numbers, texts, meshes, materials and pictures, and lists and objects of them.</param>
    public static T Get<T>(string name, Func<T> make)
        where T : class
    {
        if (file?.Read(name) is T ready) { return ready; }
        var made = make();
        writer?.Add(name, made);
        return made;
    }

    /// <summary>Writes down all that is asked for meanwhile.</summary>
    public static void Keep(string path, Action ask, params Assembly[] makers)
    {
        (file, writer) = (null, new ReadyFileWriter());
        try
        {
            ask();
            writer.Save(path, Describe(makers));
        }
        finally
        {
            writer = null;
        }
    }

    /// <summary>The compiler gives a module another number whenever anything in it has changed.</summary>
    private static string Describe(Assembly[] makers) => string.Join(' ', makers.Select(static maker => maker.ManifestModule.ModuleVersionId));
}
