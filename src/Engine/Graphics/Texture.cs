using System.IO.Compression;
using System.Runtime.InteropServices;

namespace Shoalkin.Engine.Graphics;

/// <summary>A picture made of pixels, to be laid on surfaces.</summary>
public sealed class Texture
{
    [NonSerialized]
    private Lazy<byte[]> pixels;

    /// <summary>Where the pixels can be read, if they are kept elsewhere.</summary>
    [NonSerialized]
    private PixelReader? reader;

    public Texture(int width, int height, string name = "") : this(width, height, name, () => new byte[width * height * 4]) { }

    /// <param name="paint">Gives the pixels when somebody first looks at them, on whatever thread that is.</param>
    public Texture(int width, int height, string name, Func<byte[]> paint)
    {
        (Name, Width, Height) = (name, width, height);
        pixels = new Lazy<byte[]>(() => IsPacked ? Pack(paint()) : paint());
    }

    /// <summary>Writes all pixels into the target.</summary>
    internal delegate void PixelReader(Span<byte> target);

    public string Name { get; }

    public int Width { get; }

    public int Height { get; }

    /// <summary>Red, green, blue and opacity of each pixel, row by row from the top left.</summary>
    public byte[] Pixels => IsPacked ? CopyPixels() : pixels.Value;

    /// <summary>
    /// Its pixels take a third of the memory, and some milliseconds whenever somebody looks at them: for what is painted ahead and
    /// may not be seen for long.
    /// </summary>
    public bool IsPacked { get; init; }

    /// <summary>Smaller copies for surfaces far away. Without them distant detail flickers.</summary>
    public bool HasMipMaps { get; init; } = true;

    /// <summary>One smaller copy fades into the next. Where nobody would see a line between them, each pixel costs half without.</summary>
    public bool FadesMipMaps { get; init; } = true;

    /// <summary>It is cut out along its opacity. Smaller copies then keep as much of it, or fine twigs would fall apart into dots.</summary>
    public bool HasHoles { get; init; }

    /// <summary>Goes on from the other side beyond its edges; otherwise the edge pixels do.</summary>
    public bool Repeats { get; init; } = true;

    /// <summary>Blends neighbouring pixels when it is shown large.</summary>
    public bool IsSmooth { get; init; } = true;

    /// <summary>Nobody needs the picture any more; the drawing side frees its copy.</summary>
    public bool IsReleased { get; private set; }

    public Color this[int x, int y]
    {
        get
        {
            var pixel = Pixels.AsSpan(((y * Width) + x) * 4, 4);
            return new Color(pixel[0] / 255f, pixel[1] / 255f, pixel[2] / 255f, pixel[3] / 255f);
        }
        set
        {
            var pixel = Pixels.AsSpan(((y * Width) + x) * 4, 4);
            pixel[0] = ToByte(value.R);
            pixel[1] = ToByte(value.G);
            pixel[2] = ToByte(value.B);
            pixel[3] = ToByte(value.A);
        }
    }

    /// <summary>Fills the whole picture; the function gets each pixel's place, 0..1 from the top left.</summary>
    public static Texture Paint(int width, int height, Func<float, float, Color> colorAt, string name = "", bool fadesMipMaps = true)
    {
        var texture = new Texture(width, height, name) { FadesMipMaps = fadesMipMaps };
        for (int y = 0; y < height; y++)
        {
            for (int x = 0; x < width; x++)
            {
                texture[x, y] = colorAt((x + 0.5f) / width, (y + 0.5f) / height);
            }
        }
        return texture;
    }

    /// <summary>Has it painted now, for whoever looks at it later.</summary>
    public void Prepare()
    {
        if (reader is null) { _ = pixels.Value; }
    }

    /// <summary>For whoever looks at them once: from then on <see cref="Pixels"/> would take memory.</summary>
    public byte[] CopyPixels()
    {
        byte[] all = new byte[Width * Height * 4];
        CopyPixels(all);
        return all;
    }

    /// <param name="target">May have room for more.</param>
    public void CopyPixels(Span<byte> target)
    {
        if (reader is not null && !pixels.IsValueCreated) { reader(target[..(Width * Height * 4)]); }
        else if (IsPacked) { BrotliDecoder.TryDecompress(pixels.Value, target, out _); }
        else { pixels.Value.CopyTo(target); }
    }

    public void Release() => IsReleased = true;

    /// <summary>They take no memory until somebody asks for <see cref="Pixels"/>, which could be changed.</summary>
    internal void TakePixelsFrom(PixelReader reader)
    {
        this.reader = reader;
        pixels = new Lazy<byte[]>(() =>
        {
            byte[] all = new byte[Width * Height * 4];
            reader(all);
            return all;
        });
    }

    private static unsafe byte[] Pack(ReadOnlySpan<byte> pixels)
    {
        int most = BrotliEncoder.GetMaxCompressedLength(pixels.Length);
        void* room = NativeMemory.Alloc((nuint)most);
        BrotliEncoder.TryCompress(pixels, new Span<byte>(room, most), out int length, quality: 1, window: 18);
        byte[] packed = new Span<byte>(room, length).ToArray();
        NativeMemory.Free(room);
        return packed;
    }

    private static byte ToByte(float part) => (byte)((Math.Clamp(part, 0, 1) * 255) + 0.5f);
}
