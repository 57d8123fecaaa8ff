using System.IO;
using System.Linq;
using System.Text;

namespace Shoalkin.Engine;

/// <summary>A folder of files that the game keeps. It is made when the first file is written.</summary>
public sealed class DataFolder(string path)
{
    private readonly string folder = Path.GetFullPath(path);

    /// <summary>The full path of a file of this name.</summary>
    public string PathOf(string name) => Path.Combine(folder, name);

    /// <summary>Names of the files that begin with <paramref name="prefix"/>, in alphabetical order.</summary>
    public List<string> List(string prefix = "")
    {
        if (!Directory.Exists(folder)) { return []; }
        var names = Directory.EnumerateFiles(folder)
            .Select(file => Path.GetFileName(file))
            .Where(name => name.StartsWith(prefix, StringComparison.Ordinal))
            .ToList();
        names.Sort(StringComparer.Ordinal);
        return names;
    }

    public bool Has(string name) => File.Exists(PathOf(name));

    public byte[] Read(string name) => File.ReadAllBytes(PathOf(name));

    public string ReadText(string name) => File.ReadAllText(PathOf(name));

    /// <summary>Writes a whole file, or leaves the old one as it is: also when the program is killed or the disk is full.</summary>
    public void Write(string name, ReadOnlySpan<byte> content)
    {
        string target = PathOf(name);
        // The sign comes first, so that no search for the name's beginning finds an unfinished file.
        string unfinished = PathOf("~" + name);
        Directory.CreateDirectory(folder);
        try
        {
            using (var file = new FileStream(unfinished, FileMode.Create, FileAccess.Write))
            {
                file.Write(content);
                file.Flush(flushToDisk: true);
            }
            File.Move(unfinished, target, overwrite: true);
        }
        catch
        {
            File.Delete(unfinished);
            throw;
        }
    }

    public void WriteText(string name, string content) => Write(name, Encoding.UTF8.GetBytes(content));

    /// <summary>Takes the place of a file that has the new name already.</summary>
    public void Rename(string name, string newName) => File.Move(PathOf(name), PathOf(newName), overwrite: true);

    /// <summary>Does nothing if there is no such file.</summary>
    public void Delete(string name)
    {
        if (Has(name)) { File.Delete(PathOf(name)); }
    }
}
