using System.Linq;
using Shoalkin.Engine.Graphics;

namespace Shoalkin.Desktop.Drawing;

/// <summary>A picture that stands for a mesh in the distance, on an upright sheet, and how much it hides, part by part.</summary>
internal sealed class Impostor
{
    /// <summary>Parts along each side.</summary>
    private const int Parts = 8;

    /// <summary>Looks at the picture along each side of a part.</summary>
    private const int Looks = 6;

    private readonly float[] shares = new float[Parts * Parts];

    /// <param name="pixels">Of the material's picture.</param>
    public Impostor(Mesh mesh, Material material, ReadOnlySpan<byte> pixels)
    {
        (Mesh, Material) = (mesh, material);
        var (places, onPicture) = (mesh.Vertices, mesh.TextureCoordinates);
        var corners = Enumerable.Range(0, places.Length);
        int left = corners.MinBy(i => places[i].X), right = corners.MaxBy(i => places[i].X), low = corners.MinBy(i => places[i].Y), high = corners.MaxBy(i => places[i].Y);
        Low = new Vector3(places[left].X, places[low].Y, 0);
        High = new Vector3(places[right].X, places[high].Y, 0);

        var picture = material.Texture!;
        var from = new Vector2(onPicture[left].X, onPicture[low].Y);
        var to = new Vector2(onPicture[right].X, onPicture[high].Y);
        for (int y = 0; y < Parts * Looks; y++)
        {
            for (int x = 0; x < Parts * Looks; x++)
            {
                var at = from + ((to - from) * new Vector2(x + 0.5f, y + 0.5f) / (Parts * Looks));
                int pixel = ((int)(at.Y * picture.Height) * picture.Width) + (int)(at.X * picture.Width);
                if (pixels[(pixel * 4) + 3] >= material.Cutoff * 255) { shares[(y / Looks * Parts) + (x / Looks)] += 1f / (Looks * Looks); }
            }
        }
    }

    public Mesh Mesh { get; }

    public Material Material { get; }

    /// <summary>The lower left corner, in the mesh's space.</summary>
    public Vector3 Low { get; }

    public Vector3 High { get; }

    /// <param name="x">0..1 from the left.</param>
    /// <param name="y">0..1 from below.</param>
    public float ShareAt(float x, float y) => shares[((int)(Math.Clamp(y, 0, 0.99f) * Parts) * Parts) + (int)(Math.Clamp(x, 0, 0.99f) * Parts)];
}
