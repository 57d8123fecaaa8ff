using System.Buffers.Binary;
using System.Numerics;

namespace Tovik;

/// <summary>
/// SHA-256 digests: they show whether a file is still what was written. The runtime would load a library of six megabytes for
/// them, at every start.
/// </summary>
public static class HashUtils
{
    private const int blockSize = 64;

    /// <summary>The number of bits stands at the end of the last block.</summary>
    private const int lengthSize = sizeof(ulong);

    /// <summary>From the cube roots of the first 64 primes.</summary>
    private static readonly uint[] rounds = FirstBits(64, Math.Cbrt);

    /// <summary>From the square roots of the first eight.</summary>
    private static readonly uint[] beginning = FirstBits(8, Math.Sqrt);

    public static int HashSizeByte() => 32;

    public static byte[] Compute(byte[] inputData)
    {
        uint[] state = [.. beginning];
        int whole = inputData.Length / blockSize * blockSize;
        for (int i = 0; i < whole; i += blockSize) { Mix(state, inputData.AsSpan(i, blockSize)); }

        var rest = inputData.AsSpan(whole);
        Span<byte> end = stackalloc byte[rest.Length + 1 + lengthSize > blockSize ? blockSize * 2 : blockSize];
        end.Clear();
        rest.CopyTo(end);
        end[rest.Length] = 0x80;
        BinaryPrimitives.WriteUInt64BigEndian(end[^lengthSize..], (ulong)inputData.Length * 8);
        for (int i = 0; i < end.Length; i += blockSize) { Mix(state, end.Slice(i, blockSize)); }

        byte[] digest = new byte[HashSizeByte()];
        for (int i = 0; i < state.Length; i++) { BinaryPrimitives.WriteUInt32BigEndian(digest.AsSpan(i * sizeof(uint)), state[i]); }
        return digest;
    }

    /// <summary>Of the number's four bytes, the lowest first.</summary>
    public static byte[] Compute(int inputData)
    {
        byte[] bytes = new byte[sizeof(int)];
        BinaryPrimitives.WriteInt32LittleEndian(bytes, inputData);
        return Compute(bytes);
    }

    public static bool Compare(byte[]? hash1, byte[]? hash2) =>
        hash1 is not null && hash2 is not null && hash1.AsSpan().SequenceEqual(hash2);

    private static void Mix(uint[] state, ReadOnlySpan<byte> block)
    {
        Span<uint> words = stackalloc uint[rounds.Length];
        for (int i = 0; i < words.Length; i++)
        {
            words[i] = i < 16
                ? BinaryPrimitives.ReadUInt32BigEndian(block[(i * sizeof(uint))..])
                : words[i - 16] + words[i - 7] + Spread(words[i - 15], 7, 18, words[i - 15] >> 3) + Spread(words[i - 2], 17, 19, words[i - 2] >> 10);
        }

        var (a, b, c, d, e, f, g, h) = (state[0], state[1], state[2], state[3], state[4], state[5], state[6], state[7]);
        for (int i = 0; i < words.Length; i++)
        {
            uint chosen = h + Spread(e, 6, 11, BitOperations.RotateRight(e, 25)) + ((e & f) ^ (~e & g)) + rounds[i] + words[i];
            uint most = Spread(a, 2, 13, BitOperations.RotateRight(a, 22)) + ((a & b) ^ (a & c) ^ (b & c));
            (a, b, c, d, e, f, g, h) = (chosen + most, a, b, c, d + chosen, e, f, g);
        }
        ReadOnlySpan<uint> mixed = [a, b, c, d, e, f, g, h];
        for (int i = 0; i < mixed.Length; i++) { state[i] += mixed[i]; }
    }

    private static uint Spread(uint word, int first, int second, uint third) =>
        BitOperations.RotateRight(word, first) ^ BitOperations.RotateRight(word, second) ^ third;

    /// <summary>The first 32 bits behind the point of a root of each of the first primes.</summary>
    private static uint[] FirstBits(int count, Func<double, double> root)
    {
        uint[] bits = new uint[count];
        int found = 0;
        for (int number = 2; found < count; number++)
        {
            bool isPrime = true;
            for (int i = 2; i * i <= number; i++) { isPrime &= number % i != 0; }
            if (isPrime) { bits[found++] = (uint)(root(number) % 1 * 4294967296.0); }
        }
        return bits;
    }
}
