/*
 * Reads the drawn pixels back, has the library encode them as PNG in memory whatever the file's
 * extension, and writes them through .NET, so that a failed write ends in a message and false.
 */
using System.IO;
using Raylib_cs;

namespace Shoalkin.Desktop;

/// <summary>A picture of what was drawn last.</summary>
internal static class Screenshot
{
    /// <returns>False if the file cannot be written.</returns>
    public static unsafe bool Save(string file)
    {
        // The library collects drawing commands; those still waiting would be missing from the
        // pixels read next.
        Rlgl.DrawRenderBatchActive();
        var image = Raylib.LoadImageFromScreen();
        int size = 0;
        byte* png;
        fixed (byte* type = ".png\0"u8) { png = (byte*)Raylib.ExportImageToMemory(image, (sbyte*)type, &size); }
        try
        {
            if (Path.GetDirectoryName(Path.GetFullPath(file)) is { } folder) { Directory.CreateDirectory(folder); }
            File.WriteAllBytes(file, new ReadOnlySpan<byte>(png, size));
            return true;
        }
        catch (Exception exception) when (exception is IOException or UnauthorizedAccessException)
        {
            Terminal.Write($"The picture cannot be saved: {exception.Message}");
            return false;
        }
        finally
        {
            // Both are native memory that the garbage collector does not free, even after a failed
            // write.
            Raylib.MemFree(png);
            Raylib.UnloadImage(image);
        }
    }
}
