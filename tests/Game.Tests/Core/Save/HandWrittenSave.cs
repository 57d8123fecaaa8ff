/*
 * Builds the bytes of a save in which an outer dictionary has one entry, the manager, whose value
 * is a dictionary of the added members. Add only collects names and writers; ToBytes sets up the
 * output and then runs them, so WriteNothing, WriteText and WriteListThatClaimsMillions belong
 * inside a writer passed to Add. Objects refer to each other by ids from one shared counter, and
 * the arrays they refer to are put off in a queue until the object in hand is finished.
 */
using System.IO;
using System.Security.Cryptography;

namespace Shoalkin.Game.Tests;

/// <summary>A save file of one manager, byte by byte from the published description of the format (MS-NRBF).</summary>
public sealed class HandWrittenSave(string manager)
{
    private const string Dictionary = "System.Collections.Generic.Dictionary`2[[System.String, mscorlib],[System.Object, mscorlib]]";
    private const string Pair = "System.Collections.Generic.KeyValuePair`2[[System.String, mscorlib],[System.Object, mscorlib]]";

    /// <summary>
    /// Still below int.MaxValue (2,147,483,647), so it is a valid positive count and not an
    /// overflowed one.
    /// </summary>
    private const int Millions = 2_000_000_000;

    private readonly MemoryStream stream = new();
    private readonly List<(string Name, Action Write)> members = [];
    private readonly List<Action> waiting = [];
    private BinaryWriter output = null!;
    /// <summary>
    /// Starts at 1 because the outer dictionary takes that id itself; ++lastId then gives 2 to the
    /// next object.
    /// </summary>
    private int lastId = 1;

    public void Add(string member, Action write) => members.Add((member, write));

    public byte[] ToBytes()
    {
        output = new BinaryWriter(stream);
        output.Write([0, 1, 0, 0, 0, 255, 255, 255, 255, 1, 0, 0, 0, 0, 0, 0, 0]);
        WriteDictionary(1, [(manager, () => WriteDictionary(++lastId, members))]);
        // Counted by index because a queued writer may queue more: the outer array, with id 2,
        // writes the manager's dictionary, which queues its own array. A foreach would throw when
        // the list grows.
        for (int i = 0; i < waiting.Count; i++)
        {
            waiting[i]();
        }
        output.Write((byte)11);
        byte[] payload = stream.ToArray();
        // The hash covers the payload with its closing byte and follows it as the last 32 bytes.
        return [.. payload, .. SHA256.HashData(payload)];
    }

    public void WriteNothing() => output.Write((byte)10);

    public void WriteText(string text)
    {
        output.Write((byte)6);
        output.Write(++lastId);
        output.Write(text);
    }

    /// <summary>A list of texts with two thousand million places, all of them empty, in a few bytes.</summary>
    public void WriteListThatClaimsMillions()
    {
        Begin(++lastId, "System.Collections.Generic.List`1[[System.String, mscorlib]]", "_items", "_size");
        output.Write([6, 0, 8]);
        Refer(id =>
        {
            output.Write((byte)17);
            output.Write(id);
            output.Write(Millions);
            output.Write((byte)14);
            output.Write(Millions);
        });
        // This is the value of _size. It lands in the stream before the array above, whose writer
        // is only queued by Refer, so the order of the code is not the order of the bytes.
        output.Write(Millions);
    }

    private void WriteDictionary(int id, List<(string Name, Action Write)> entries)
    {
        Begin(id, Dictionary, "KeyValuePairs");
        output.Write((byte)3);
        output.Write(Pair + "[]");
        Refer(array =>
        {
            output.Write((byte)7);
            output.Write(array);
            output.Write((byte)0);
            output.Write(1);
            output.Write(entries.Count);
            output.Write((byte)3);
            output.Write(Pair);
            foreach (var (name, write) in entries)
            {
                Begin(++lastId, Pair, "key", "value");
                output.Write([1, 2]);
                WriteText(name);
                write();
            }
        });
    }

    private void Begin(int id, string type, params string[] names)
    {
        output.Write((byte)4);
        output.Write(id);
        output.Write(type);
        output.Write(names.Length);
        foreach (string name in names)
        {
            output.Write(name);
        }
    }

    private void Refer(Action<int> write)
    {
        // The id is fixed now and captured, so that the reference written here and the array
        // written later agree, however many ids are given out in between.
        int id = ++lastId;
        output.Write((byte)9);
        output.Write(id);
        waiting.Add(() => write(id));
    }
}
