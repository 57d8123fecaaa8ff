using System.IO;
using System.IO.Compression;
using System.Runtime.InteropServices;
using System.Threading;
using Microsoft.Win32.SafeHandles;
using Shoalkin.Engine.Graphics;

namespace Shoalkin.Engine;

/// <summary>
/// The file that <see cref="ReadyMade"/> reads. It ends with a list of all pieces, and begins with where that is. Each piece is
/// looked at as a whole before anything is taken from it, so that a damaged one is as good as none.
/// </summary>
internal sealed unsafe class ReadyFile
{
    public const int HeaderLength = 16;

    private readonly SafeFileHandle handle;
    private readonly Dictionary<string, Piece> things = [];
    private readonly Piece[] pictures;

    /// <summary>Those that somebody has asked for: whoever shows the same picture shares it.</summary>
    private readonly Texture?[] known;

    private ReadyFile(SafeFileHandle handle, Piece[] pictures, (string Name, Piece Piece)[] things)
    {
        (this.handle, this.pictures) = (handle, pictures);
        known = new Texture?[pictures.Length];
        foreach (var (name, piece) in things) { this.things.Add(name, piece); }
    }

    /// <param name="Sum">Of its bytes.</param>
    public readonly record struct Piece(long At, int Length, uint Sum);

    public sealed record Contents(string Maker, Piece[] Pictures, (string Name, Piece Piece)[] Things);

    /// <returns>Null if there is none that this maker wrote, and wrote to its end.</returns>
    public static ReadyFile? Open(string path, string maker)
    {
        if (!File.Exists(path)) { return null; }
        SafeFileHandle handle;
        try
        {
            handle = File.OpenHandle(path);
        }
        catch (Exception exception) when (exception is IOException or UnauthorizedAccessException)
        {
            // Another user's, or another program writes it.
            return null;
        }
        Piece list = default;
        int length = RandomAccess.Read(handle, new Span<byte>(&list, sizeof(Piece)), 0);
        if (length == sizeof(Piece) && list.At > 0 && list.Length > 0 && list.At + list.Length == RandomAccess.GetLength(handle)
            && Read(handle, list, static bytes => new ReadyReader(bytes, static _ => null!).ReadObject()) is Contents contents && contents.Maker == maker)
        {
            return new ReadyFile(handle, contents.Pictures, contents.Things);
        }
        handle.Dispose();
        return null;
    }

    /// <returns>Null if it is not there, or damaged.</returns>
    public object? Read(string name)
    {
        if (!things.TryGetValue(name, out var piece)) { return null; }
        bool isWhole = true;
        object? thing = Read(handle, piece, bytes => new ReadyReader(bytes, number =>
        {
            var picture = PictureOf(number);
            isWhole &= picture is not null;
            return picture!;
        }).ReadObject());
        return isWhole ? thing : null;
    }

    public static uint SumOf(ReadOnlySpan<byte> bytes)
    {
        uint sum = 0;
        var words = MemoryMarshal.Cast<byte, ulong>(bytes);
        foreach (ulong word in words) { sum = BitOperations.Crc32C(sum, word); }
        foreach (byte last in bytes[(words.Length * sizeof(ulong))..]) { sum = BitOperations.Crc32C(sum, last); }
        return sum;
    }

    private Texture? PictureOf(int number)
    {
        var before = known[number];
        if (before is { IsReleased: false }) { return before; }
        var piece = pictures[number];
        var picture = Read(handle, piece, bytes =>
        {
            var reader = new ReadyReader(bytes, static _ => null!);
            var picture = (Texture)System.Runtime.CompilerServices.RuntimeHelpers.GetUninitializedObject(typeof(Texture));
            reader.ReadFields(picture);
            long at = piece.At + bytes.Length - reader.Rest.Length;
            picture.TakePixelsFrom(target => ReadPixels(at, (int)(piece.At + piece.Length - at), target));
            return picture;
        });
        return Interlocked.CompareExchange(ref known[number], picture, before) is { IsReleased: false } other ? other : picture;
    }

    private void ReadPixels(long at, int length, Span<byte> target)
    {
        if (length == target.Length)
        {
            RandomAccess.Read(handle, target, at);
            return;
        }
        byte* packed = (byte*)NativeMemory.Alloc((nuint)length);
        var bytes = new Span<byte>(packed, length);
        RandomAccess.Read(handle, bytes, at);
        BrotliDecoder.TryDecompress(bytes, target, out _);
        NativeMemory.Free(packed);
    }

    private static T? Read<T>(SafeFileHandle handle, in Piece piece, Parse<T> parse)
        where T : class
    {
        // Not the runtime's memory, which would keep it until it next looks for what is free.
        byte* room = (byte*)NativeMemory.Alloc((nuint)piece.Length);
        try
        {
            var bytes = new Span<byte>(room, piece.Length);
            return RandomAccess.Read(handle, bytes, piece.At) == piece.Length && SumOf(bytes) == piece.Sum ? parse(bytes) : null;
        }
        finally
        {
            NativeMemory.Free(room);
        }
    }

    private delegate T? Parse<T>(ReadOnlySpan<byte> bytes);
}
