namespace Shoalkin.Desktop.Drawing;

/// <summary>
/// Mesa's software renderer counts on a sheet for each part of a picture which of its threads are done with it. When the count
/// is full it throws the sheet away, though the last thread still has to sign off. On a busy machine that thread may be held up
/// for a moment, and then it writes into memory that is somebody else's by now: once in a few hundred starts the game crashed.
/// Whoever asks for the sheet keeps it from being thrown away.
/// </summary>
internal static unsafe class UnfinishedParts
{
    /// <summary>For some ten pictures, by when every thread has had its turn.</summary>
    private const int Kept = 256;

    // OpenGL's own number.
    private const int WhenAllIsDrawn = 0x9117;

    /// <summary>Of whoever draws on this thread. Without room for any where another renderer draws.</summary>
    [ThreadStatic]
    private static nint[]? sheets;

    [ThreadStatic]
    private static int next;

    private static readonly delegate* unmanaged<int, int, nint> ask = (delegate* unmanaged<int, int, nint>)DriverFunctions.Find("glFenceSync");
    private static readonly delegate* unmanaged<nint, void> letGo = (delegate* unmanaged<nint, void>)DriverFunctions.Find("glDeleteSync");

    /// <summary>To be called before another picture is begun. The renderer starts on what it has got, as it then would anyway.</summary>
    public static void Keep()
    {
        sheets ??= ask != null && letGo != null && OffscreenContext.IsSoftware(OffscreenContext.FindRenderer()) ? new nint[Kept] : [];
        if (sheets.Length == 0) { return; }
        next = (next + 1) % Kept;
        if (sheets[next] != 0) { letGo(sheets[next]); }
        sheets[next] = ask(WhenAllIsDrawn, 0);
    }
}
