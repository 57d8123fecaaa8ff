using System.Threading.Tasks;
using Raylib_cs;
using Shoalkin.Engine.Graphics;

namespace Shoalkin.Desktop.Drawing;

/// <summary>
/// The pictures of up to four kinds of ground, mixed into one: each gives its light and dark to one part of the
/// mixture and its colour as a whole. One look at a texture then serves for all of them.
/// </summary>
internal sealed class GroundDetailTexture : IDisposable
{
    private readonly Vector3[] colors = new Vector3[4];

    public uint Texture { get; private set; }

    /// <summary>Width of the mixture on the ground, in metres.</summary>
    public float TileSize { get; private set; } = 1;

    public ReadOnlySpan<Vector3> Colors => colors;

    public void Mix(IReadOnlyList<GroundLayer> layers)
    {
        Dispose();
        TileSize = 1;
        foreach (var layer in layers)
        {
            TileSize = MathF.Max(TileSize, layer.TileSize);
        }
        // As fine as the finest of them.
        int size = 1;
        foreach (var layer in layers) { size = Math.Max(size, layer.Texture.Width); }
        byte[] pixels = new byte[size * size * 4];
        Array.Fill(pixels, (byte)128);
        Array.Fill(colors, new Vector3(0.5f, 0.45f, 0.35f));
        // It holds up the first picture of the land.
        Parallel.For(0, Math.Min(layers.Count, 4), i => Add(layers[i], i, pixels, size));

        Texture = TextureUpload.Load(new Texture(size, size, "Grain", () => pixels));
        Rlgl.TextureParameters(Texture, Rlgl.TEXTURE_MAG_FILTER, Rlgl.TEXTURE_FILTER_LINEAR);
        Rlgl.TextureParameters(Texture, Rlgl.TEXTURE_MIN_FILTER, Rlgl.TEXTURE_FILTER_LINEAR_MIP_NEAREST);
    }

    public void Dispose()
    {
        if (Texture != 0) { Rlgl.UnloadTexture(Texture); }
        Texture = 0;
    }

    private void Add(GroundLayer layer, int part, byte[] pixels, int size)
    {
        var picture = layer.Texture;
        byte[] source = picture.CopyPixels();
        var sum = Vector3.Zero;
        for (int i = 0; i < source.Length; i += 4)
        {
            sum += new Vector3(source[i], source[i + 1], source[i + 2]);
        }
        var average = sum / (picture.Width * picture.Height * 255f);
        colors[part] = average * new Vector3(layer.Tint.R, layer.Tint.G, layer.Tint.B);
        colors[part] *= colors[part];

        float brightness = MathF.Max(Brightness(average), 0.01f);
        int repeats = Math.Max(1, (int)MathF.Round(TileSize / layer.TileSize));
        for (int y = 0; y < size; y++)
        {
            int row = y * repeats * picture.Height / size % picture.Height * picture.Width;
            for (int x = 0; x < size; x++)
            {
                int at = (row + (x * repeats * picture.Width / size % picture.Width)) * 4;
                float light = Brightness(new Vector3(source[at], source[at + 1], source[at + 2])) / brightness / 2;
                pixels[(((y * size) + x) * 4) + part] = (byte)Math.Min(light, 255);
            }
        }
    }

    private static float Brightness(Vector3 color) => Vector3.Dot(color, new Vector3(0.3f, 0.6f, 0.1f));
}
