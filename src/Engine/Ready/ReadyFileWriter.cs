/*
 * Turns named things into bytes as they are added, and packs their pictures in background tasks,
 * each under a number that stands for it in those bytes. Save waits for the pictures, then writes
 * them, the things and last a list of where each piece lies. Adding has to be over by then, as
 * Save takes no lock.
 */
using System.IO;
using System.IO.Compression;
using System.Linq;
using System.Runtime.InteropServices;
using System.Threading.Tasks;
using Shoalkin.Engine.Graphics;

namespace Shoalkin.Engine;

/// <summary>Collects what a <see cref="ReadyFile"/> is to hold.</summary>
internal sealed class ReadyFileWriter
{
    private readonly Dictionary<string, byte[]> things = [];
    private readonly Dictionary<Texture, int> numbers = new(ReferenceEqualityComparer.Instance);
    private readonly List<Task<byte[]>> pictures = [];

    public void Add(string name, object thing)
    {
        byte[] bytes = ReadyWriter.Write(thing, NumberOf);
        lock (things)
        {
            // The same name may come again with the same bytes.
            if (things.TryGetValue(name, out byte[]? other) && !other.AsSpan().SequenceEqual(bytes)) { throw new ArgumentException($"Two things are called \"{name}\"."); }
            things[name] = bytes;
        }
    }

    public void Save(string path, string maker)
    {
        // Whoever reads the old one meanwhile goes on with it.
        string draft = path + ".new";
        using (var file = File.Create(draft))
        {
            file.SetLength(ReadyFile.HeaderLength);
            file.Position = ReadyFile.HeaderLength;
            // Pictures stay in the order of their numbers, by which a reader finds them; things go
            // by name, whatever order they were added in.
            var contents = new ReadyFile.Contents(maker, [.. pictures.Select(picture => Write(picture.Result))], [.. things.OrderBy(static thing => thing.Key, StringComparer.Ordinal).Select(thing => (thing.Key, Write(thing.Value)))]);
            var list = Write(ReadyWriter.Write(contents, NumberOf));
            // Only now is it known where the list lies.
            file.Position = 0;
            file.Write(MemoryMarshal.AsBytes(new ReadOnlySpan<ReadyFile.Piece>(in list)));

            ReadyFile.Piece Write(byte[] bytes)
            {
                var piece = new ReadyFile.Piece(file.Position, bytes.Length, ReadyFile.SumOf(bytes));
                file.Write(bytes);
                return piece;
            }
        }
        File.Move(draft, path, overwrite: true);
    }

    private int NumberOf(Texture picture)
    {
        lock (numbers)
        {
            if (numbers.TryGetValue(picture, out int number)) { return number; }
            // The number is the place the picture is about to take: with two in the list it gets
            // 2.
            numbers.Add(picture, pictures.Count);
            pictures.Add(Task.Run(() => Write(picture)));
            return pictures.Count - 1;
        }
    }

    private static byte[] Write(Texture picture)
    {
        byte[] pixels = picture.Pixels;
        if (picture.IsPacked)
        {
            byte[] packed = new byte[BrotliEncoder.GetMaxCompressedLength(pixels.Length)];
            BrotliEncoder.TryCompress(pixels, packed, out int length, quality: 5, window: 22);
            pixels = packed[..length];
        }
        // The reader takes all that is left behind the fields as pixels, so no length is written.
        return [.. ReadyWriter.Write(picture), .. pixels];
    }
}
