using System.Buffers.Binary;
using System.Security.Cryptography;

namespace Tovik;

/// <summary>SHA-256 digests: they show whether a file is still what was written.</summary>
public static class HashUtils
{
    public static int HashSizeByte() => SHA256.HashSizeInBytes;

    public static byte[] Compute(byte[] inputData) => SHA256.HashData(inputData);

    /// <summary>Of the number's four bytes, the lowest first.</summary>
    public static byte[] Compute(int inputData)
    {
        byte[] bytes = new byte[sizeof(int)];
        BinaryPrimitives.WriteInt32LittleEndian(bytes, inputData);
        return Compute(bytes);
    }

    public static bool Compare(byte[]? hash1, byte[]? hash2) =>
        hash1 is not null && hash2 is not null && hash1.AsSpan().SequenceEqual(hash2);
}
