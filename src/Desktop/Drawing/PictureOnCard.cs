using Raylib_cs;

namespace Shoalkin.Desktop.Drawing;

/// <summary>Brings pictures to the card.</summary>
internal static unsafe class PictureOnCard
{
    /// <summary>With ever smaller copies down to a single pixel. The card could make them, too, but a slow one takes a tenth of a second.</summary>
    public static uint LoadWithCopies(ReadOnlySpan<byte> pixels, int width, int height)
    {
        int levels = 1, size = width * height;
        for (var (w, h) = (width, height); w > 1 || h > 1; levels++)
        {
            (w, h) = (Half(w), Half(h));
            size += w * h;
        }
        byte[] all = new byte[size * 4];
        pixels.CopyTo(all);
        int start = 0;
        for (var (w, h) = (width, height); w > 1 || h > 1; (w, h) = (Half(w), Half(h)))
        {
            int next = start + (w * h * 4);
            Shrink(all.AsSpan(start..next), w, h, all.AsSpan(next));
            start = next;
        }
        fixed (byte* first = all) { return Rlgl.LoadTexture(first, width, height, PixelFormat.UncompressedR8G8B8A8, levels); }
    }

    private static int Half(int side) => Math.Max(1, side / 2);

    /// <summary>Each pixel becomes the average of four.</summary>
    private static void Shrink(ReadOnlySpan<byte> from, int width, int height, Span<byte> to)
    {
        int right = width > 1 ? 4 : 0, below = height > 1 ? width * 4 : 0;
        int target = 0;
        for (int y = 0; y < Half(height); y++)
        {
            int source = y * 2 * width * 4;
            for (int x = 0; x < Half(width); x++, source += 8)
            {
                for (int part = 0; part < 4; part++)
                {
                    int at = source + part;
                    to[target++] = (byte)((from[at] + from[at + right] + from[at + below] + from[at + right + below] + 2) / 4);
                }
            }
        }
    }
}
