using System.IO;
using System.Linq;
using System.Runtime.InteropServices;
using System.Text;
using Microsoft.Win32.SafeHandles;

namespace Shoalkin.Engine;

/// <summary>A folder of files that the game keeps. It is made when the first file is written.</summary>
public partial class DataFolder(string path)
{
    private readonly string folder = Path.GetFullPath(path);

    /// <summary>Open for as long as the folder is ours.</summary>
    private FileStream? claim;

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
            Fill(unfinished, content);
            Move(unfinished, target);
        }
        catch
        {
            Remove(unfinished);
            throw;
        }
        FlushNames();
    }

    public void WriteText(string name, string content) => Write(name, Encoding.UTF8.GetBytes(content));

    /// <summary>
    /// Makes the folder this game's own until it is unclaimed or the program ends, in whatever way. False if another program has it: two would save
    /// over each other.
    /// </summary>
    public bool Claim()
    {
        Directory.CreateDirectory(folder);
        try
        {
            claim ??= new FileStream(PathOf("in use"), FileMode.OpenOrCreate, FileAccess.ReadWrite, FileShare.None);
            return true;
        }
        catch (IOException exception) when (IsTaken(exception))
        {
            return false;
        }
    }

    /// <summary>Others may have the folder now.</summary>
    public void Unclaim()
    {
        claim?.Dispose();
        claim = null;
    }

    /// <summary>Whether a write failed for want of room, on the disk or of what one user may fill.</summary>
    public static bool IsFull(IOException exception) => OperatingSystem.IsWindows()
        ? exception.HResult is unchecked((int)0x80070070) or unchecked((int)0x80070027)
        : exception.HResult is 28 or 69 or 122;

    /// <summary>Whether a file could not be opened because another program has it, and not because the disk is read-only or the like.</summary>
    private static bool IsTaken(IOException exception) => OperatingSystem.IsWindows()
        ? exception.HResult is unchecked((int)0x80070020)
        : exception.HResult is 11 or 35;

    /// <summary>Takes the place of a file that has the new name already.</summary>
    public void Rename(string name, string newName) => Move(PathOf(name), PathOf(newName));

    /// <summary>Does nothing if there is no such file.</summary>
    public void Delete(string name)
    {
        if (Has(name)) { Remove(PathOf(name)); }
    }

    // All that changes the disk. A test can have it fail at any point.

    protected virtual void Fill(string file, ReadOnlySpan<byte> content)
    {
        using var stream = new FileStream(file, FileMode.Create, FileAccess.Write);
        stream.Write(content);
        stream.Flush(flushToDisk: true);
    }

    protected virtual void Move(string file, string newFile)
    {
        // Somebody may have made a folder where a file belongs.
        if (Directory.Exists(file)) { Directory.Move(file, newFile); }
        else { File.Move(file, newFile, overwrite: true); }
    }

    protected virtual void Remove(string file) => File.Delete(file);

    /// <summary>A power cut could take away the name of a file whose content is safe on the disk.</summary>
    private void FlushNames()
    {
        if (OperatingSystem.IsWindows()) { return; }
        // .NET opens no folders.
        using var handle = new SafeFileHandle(OpenFolder(folder, 0), ownsHandle: true);
        if (handle.IsInvalid) { return; }
        try
        {
            RandomAccess.FlushToDisk(handle);
        }
        catch (IOException)
        {
            // The file is there, and most likely stays.
        }
    }

    [LibraryImport("libc", EntryPoint = "open", StringMarshalling = StringMarshalling.Utf8)]
    private static partial int OpenFolder(string path, int flags);
}
