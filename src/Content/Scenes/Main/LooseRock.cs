using System.Buffers;

namespace Shoalkin.Content;

/// <summary>Takes away what the weather has left of the rock without a hold: pieces that hover, hang on a point or stand on their tip.</summary>
/// <param name="net">Holds the distances from the rock's surface.</param>
/// <param name="grounds">For each column of samples, along x first, how many of them are in the ground.</param>
internal sealed class LooseRock(SurfaceNet net, int[] grounds)
{
    /// <summary>Metres from the surface of the rock to its core: thinner necks part one piece from another.</summary>
    private const float Crust = 0.5f;

    /// <summary>A piece that touches others with more sides of its samples than this is an arch or a ledge.</summary>
    private const int MostContacts = 2;

    /// <summary>Samples along each side that the neighbouring block has, too: where the two differed, one would see through the rock.</summary>
    private const int Seam = 4;

    private readonly int count = net.SizeX * net.SizeY * net.SizeZ;
    private readonly int layer = net.SizeX * net.SizeY;
    private Hold[] holds = [];
    private int[] queue = [];
    private int queued;

    private enum Hold : byte
    {
        Unknown,
        Firm,
        Loose,
        Judged,
    }

    public void Clear()
    {
        holds = ArrayPool<Hold>.Shared.Rent(count);
        queue = ArrayPool<int>.Shared.Rent(count);
        Array.Clear(holds, 0, count);
        // First the core that grows out of the ground, and all other cores. Then each gets the crust around it.
        HoldGround(-Crust);
        Spread(-Crust);
        for (int i = 0; i < count; i++)
        {
            if (net[i] < -Crust) { Add(i, Hold.Loose); }
        }
        HoldGround(0);
        Spread(0);
        for (int i = 0; i < count; i++)
        {
            if (net[i] < 0 && holds[i] is Hold.Unknown or Hold.Loose) { Judge(i); }
        }
        ArrayPool<Hold>.Shared.Return(holds);
        ArrayPool<int>.Shared.Return(queue);
    }

    /// <summary>Begins with all that is solid in the ground, and on the seams.</summary>
    private void HoldGround(float surface)
    {
        for (int column = 0; column < grounds.Length; column++)
        {
            int x = column % net.SizeX, z = column / net.SizeX;
            bool isSeam = x < Seam || z < Seam || x >= net.SizeX - Seam || z >= net.SizeZ - Seam;
            int top = isSeam ? net.SizeY : grounds[column];
            for (int y = 0; y < top; y++)
            {
                int sample = (z * layer) + (y * net.SizeX) + x;
                if (net[sample] < surface) { Add(sample, Hold.Firm); }
            }
        }
    }

    private void Spread(float surface)
    {
        Span<int> neighbours = stackalloc int[6];
        for (int i = 0; i < queued; i++)
        {
            foreach (int next in FindNeighbours(queue[i], neighbours))
            {
                if (net[next] < surface) { Add(next, holds[queue[i]]); }
            }
        }
    }

    /// <summary>Looks at a whole piece that is not firm.</summary>
    private void Judge(int first)
    {
        Span<int> neighbours = stackalloc int[6];
        int contacts = queued = 0;
        Take(first);
        for (int i = 0; i < queued; i++)
        {
            foreach (int next in FindNeighbours(queue[i], neighbours))
            {
                if (net[next] >= 0) { continue; }
                if (holds[next] == Hold.Firm) { contacts++; }
                else if (holds[next] != Hold.Judged) { Take(next); }
            }
        }
        if (contacts > MostContacts) { return; }
        foreach (int sample in queue.AsSpan(0, queued)) { net[sample] = -net[sample]; }
    }

    private ReadOnlySpan<int> FindNeighbours(int sample, Span<int> neighbours)
    {
        int x = sample % net.SizeX, y = sample / net.SizeX % net.SizeY, z = sample / layer;
        int found = 0;
        if (x > 0) { neighbours[found++] = sample - 1; }
        if (x < net.SizeX - 1) { neighbours[found++] = sample + 1; }
        if (y > 0) { neighbours[found++] = sample - net.SizeX; }
        if (y < net.SizeY - 1) { neighbours[found++] = sample + net.SizeX; }
        if (z > 0) { neighbours[found++] = sample - layer; }
        if (z < net.SizeZ - 1) { neighbours[found++] = sample + layer; }
        return neighbours[..found];
    }

    private void Add(int sample, Hold hold)
    {
        if (holds[sample] != Hold.Unknown) { return; }
        holds[sample] = hold;
        queue[queued++] = sample;
    }

    private void Take(int sample)
    {
        holds[sample] = Hold.Judged;
        queue[queued++] = sample;
    }
}
