using System.Runtime.InteropServices;
using Raylib_cs;
using Shoalkin.Engine.Graphics;

namespace Shoalkin.Desktop.Drawing;

/// <summary>Brings pictures to the GPU, with their mip maps if they have any.</summary>
internal static unsafe class TextureUpload
{
    /// <summary>Of 255: what is less opaque is cut out.</summary>
    private const uint CutOff = 128;

    /// <remarks>The card could make the smaller copies, too, but a slow one takes a tenth of a second.</remarks>
    public static uint Load(Texture texture)
    {
        var (width, height) = (texture.Width, texture.Height);
        int levels = 1, size = width * height;
        for (var (w, h) = (width, height); texture.HasMipMaps && (w > 1 || h > 1); levels++)
        {
            (w, h) = (Half(w), Half(h));
            size += w * h;
        }
        // Not the runtime's memory, which would keep the megabytes of each picture until it next looks for what is free.
        uint* first = (uint*)NativeMemory.Alloc((nuint)size, sizeof(uint));
        var all = new Span<uint>(first, size);
        texture.CopyPixels(MemoryMarshal.AsBytes(all));
        int start = 0;
        int held = texture.HasHoles ? Held(all[..(width * height)]) : 0;
        for (var (w, h) = (width, height); start + (w * h) < size; (w, h) = (Half(w), Half(h)))
        {
            int next = start + (w * h);
            Shrink(all[start..next], w, h, all[next..]);
            if (texture.HasHoles) { Hold(all.Slice(next, Half(w) * Half(h)), (float)held / (width * height)); }
            start = next;
        }
        uint id = Rlgl.LoadTexture(first, width, height, PixelFormat.UncompressedR8G8B8A8, levels);
        NativeMemory.Free(first);
        return id;
    }

    /// <summary>How many pixels are left when a picture is cut out.</summary>
    private static int Held(ReadOnlySpan<uint> pixels)
    {
        int count = 0;
        foreach (uint pixel in pixels) { count += pixel >> 24 >= CutOff ? 1 : 0; }
        return count;
    }

    /// <summary>Makes a copy so much more opaque that the same share of it is left.</summary>
    private static void Hold(Span<uint> pixels, float share)
    {
        Span<int> counts = stackalloc int[256];
        counts.Clear();
        foreach (uint pixel in pixels) { counts[(int)(pixel >> 24)]++; }
        uint least = 255;
        for (float rest = (share * pixels.Length) - counts[255]; rest > 0 && least > 1; rest -= counts[(int)least]) { least--; }
        foreach (ref uint pixel in pixels) { pixel = (pixel & 0xFFFFFF) | (Math.Min((pixel >> 24) * CutOff / least, 255) << 24); }
    }

    private static int Half(int side) => Math.Max(1, side / 2);

    /// <summary>Each pixel becomes the average of four. It is done for every second of its bytes at once, whose sums find room in the gaps.</summary>
    private static void Shrink(ReadOnlySpan<uint> from, int width, int height, Span<uint> to)
    {
        const uint Even = 0x00FF00FF, Rounding = 0x00020002;
        int right = width > 1 ? 1 : 0, below = height > 1 ? width : 0;
        int target = 0;
        for (int y = 0; y < Half(height); y++)
        {
            int source = y * 2 * width;
            for (int x = 0; x < Half(width); x++, source += 2)
            {
                uint a = from[source], b = from[source + right], c = from[source + below], d = from[source + right + below];
                uint even = (a & Even) + (b & Even) + (c & Even) + (d & Even) + Rounding;
                uint odd = ((a >> 8) & Even) + ((b >> 8) & Even) + ((c >> 8) & Even) + ((d >> 8) & Even) + Rounding;
                to[target++] = ((even >> 2) & Even) | (((odd >> 2) & Even) << 8);
            }
        }
    }
}
