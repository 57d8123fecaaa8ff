namespace Shoalkin.Content.Synthesis;

/// <summary>
/// Files lose a little of every sound, and not the same at both ends, so that a loop would tick. A recorded ring therefore
/// goes on into its own beginning for a moment, and reading it blends the one into the other.
/// </summary>
public static class Seam
{
    /// <summary>In samples for each ear.</summary>
    public const int Overlap = 2048;

    /// <param name="ring">Samples for the left and right ear in turn.</param>
    public static short[] Open(short[] ring) => [.. ring, .. ring.AsSpan(0, 2 * Overlap)];

    /// <param name="frames">Length of the ring.</param>
    public static short[] Close(short[] recording, int frames)
    {
        short[] ring = recording[..(2 * frames)];
        for (int i = 0; i < 2 * Overlap; i++)
        {
            ring[i] = (short)float.Lerp(recording[2 * frames + i], ring[i], i / (2f * Overlap));
        }
        return ring;
    }
}
