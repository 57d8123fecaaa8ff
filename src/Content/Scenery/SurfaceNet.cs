using System.Buffers;

namespace Shoalkin.Content;

/// <summary>
/// Stretches a skin between what is solid and what is not: one corner in each cell that the surface passes through.
/// </summary>
/// <param name="sizeX">Number of samples along x; the others likewise.</param>
internal sealed class SurfaceNet(int sizeX, int sizeY, int sizeZ) : IDisposable
{
    // Large, and there are hundreds of nets one after the other. What an earlier one left is written over.
    private readonly float[] distances = ArrayPool<float>.Shared.Rent(sizeX * sizeY * sizeZ);
    private readonly int[] corners = ArrayPool<int>.Shared.Rent(sizeX * sizeY * sizeZ);

    public int SizeX => sizeX;

    public int SizeY => sizeY;

    public int SizeZ => sizeZ;

    /// <summary>In cells from the low corner.</summary>
    public List<Vector3> Vertices { get; } = [];

    /// <summary>The way out of the solid at each vertex.</summary>
    public List<Vector3> Normals { get; } = [];

    /// <summary>Four vertices for each, clockwise as seen from outside.</summary>
    public List<(int A, int B, int C, int D)> Quads { get; } = [];

    /// <summary>Distance from the surface at a sample, less than 0 inside.</summary>
    public ref float this[int x, int y, int z] => ref distances[Index(x, y, z)];

    /// <summary>The same by a number: those along x follow each other, then the rows along y, then the layers along z.</summary>
    public ref float this[int sample] => ref distances[sample];

    public void Stretch()
    {
        for (int z = 0; z < sizeZ - 1; z++)
        {
            for (int y = 0; y < sizeY - 1; y++)
            {
                // Each cell shares four samples with the one before it.
                int solid = CountSolid(Index(0, y, z));
                for (int x = 0; x < sizeX - 1; x++)
                {
                    int next = CountSolid(Index(x + 1, y, z));
                    if (solid + next is not (0 or 8)) { PlaceCorner(x, y, z); }
                    solid = next;
                }
            }
        }
        for (int z = 1; z < sizeZ - 1; z++)
        {
            for (int y = 1; y < sizeY - 1; y++)
            {
                for (int x = 1; x < sizeX - 1; x++)
                {
                    Join(x, y, z);
                }
            }
        }
    }

    public void Dispose()
    {
        ArrayPool<float>.Shared.Return(distances);
        ArrayPool<int>.Shared.Return(corners);
    }

    private int Index(int x, int y, int z) => (((z * sizeY) + y) * sizeX) + x;

    /// <summary>Of a sample and its neighbours above, behind, and both.</summary>
    private int CountSolid(int sample)
    {
        int behind = sample + (sizeX * sizeY);
        return (distances[sample] < 0 ? 1 : 0) + (distances[sample + sizeX] < 0 ? 1 : 0) + (distances[behind] < 0 ? 1 : 0) + (distances[behind + sizeX] < 0 ? 1 : 0);
    }

    /// <summary>In the middle of where the surface cuts the cell's edges.</summary>
    private void PlaceCorner(int x, int y, int z)
    {
        int first = Index(x, y, z);
        ReadOnlySpan<int> offsets = [0, 1, sizeX, sizeX + 1, sizeX * sizeY, (sizeX * sizeY) + 1, (sizeX * sizeY) + sizeX, (sizeX * sizeY) + sizeX + 1];
        var sum = Vector3.Zero;
        int cuts = 0;
        for (int corner = 0; corner < 8; corner++)
        {
            for (int axis = 1; axis < 8; axis *= 2)
            {
                if ((corner & axis) != 0) { continue; }
                float from = distances[first + offsets[corner]], to = distances[first + offsets[corner | axis]];
                if (from < 0 == to < 0) { continue; }
                var place = new Vector3(corner & 1, (corner >> 1) & 1, corner >> 2);
                place[axis >> 1] += from / (from - to);
                sum += place;
                cuts++;
            }
        }
        corners[first] = Vertices.Count;
        Vertices.Add(new Vector3(x, y, z) + (sum / cuts));
        Normals.Add(FindNormal(first, offsets));
    }

    private Vector3 FindNormal(int first, ReadOnlySpan<int> offsets)
    {
        var rise = Vector3.Zero;
        for (int corner = 0; corner < 8; corner++)
        {
            var side = new Vector3(corner & 1, (corner >> 1) & 1, corner >> 2) - new Vector3(0.5f);
            rise += side * distances[first + offsets[corner]];
        }
        return rise == Vector3.Zero ? Vector3.UnitY : Vector3.Normalize(rise);
    }

    /// <summary>Each edge that the surface cuts has a corner in the four cells around it.</summary>
    private void Join(int x, int y, int z)
    {
        bool isSolid = distances[Index(x, y, z)] < 0;
        if (isSolid != distances[Index(x + 1, y, z)] < 0) { Add(isSolid, Index(x, y, z), sizeX, sizeX * sizeY); }
        if (isSolid != distances[Index(x, y + 1, z)] < 0) { Add(isSolid, Index(x, y, z), sizeX * sizeY, 1); }
        if (isSolid != distances[Index(x, y, z + 1)] < 0) { Add(isSolid, Index(x, y, z), 1, sizeX); }
    }

    private void Add(bool isSolid, int cell, int left, int down)
    {
        var (a, b, c, d) = (corners[cell], corners[cell - left], corners[cell - left - down], corners[cell - down]);
        Quads.Add(isSolid ? (a, b, c, d) : (d, c, b, a));
    }
}
