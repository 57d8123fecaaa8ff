using System.Formats.Nrbf;
using System.IO;

/// <summary>
/// The bytes of a saved game: by name what each manager keeps, by member name, in .NET's binary format, and after it the
/// SHA-256 digest of all before.
/// </summary>
public static class BinarySave
{
    /// <summary>Bytes. A full game takes some ten thousand; nothing larger is even looked at.</summary>
    public const int MaxSize = 1 << 20;

    /// <summary>More than there are managers, or members of one: a small file can refer to the same thousands of entries thousands of times.</summary>
    private const int mostEntries = 1000;

    public static byte[] Write(Dictionary<string, object?> data)
    {
        byte[] payload = NrbfWriter.Write(data);
        return [.. payload, .. HashUtils.Compute(payload)];
    }

    /// <summary>
    /// Plain values come as they are, what a manager keeps as a dictionary of its own, and everything in it that is not
    /// plain as a record for <see cref="SavedValue"/>.
    /// </summary>
    /// <exception cref="InvalidDataException">The bytes are damaged.</exception>
    public static Dictionary<string, object?> Read(byte[] bytes)
    {
        int length = bytes.Length - HashUtils.HashSizeByte();
        if (length < 0 || length > MaxSize || !HashUtils.Compare(HashUtils.Compute(bytes[..length]), bytes[length..]))
        {
            throw new InvalidDataException("ConvertData failed. Reason: Not valid hash");
        }
        var data = ReadDictionary(NrbfDecoder.DecodeClassRecord(new MemoryStream(bytes, 0, length)));
        foreach (var (name, value) in data)
        {
            if (value is ClassRecord manager) { data[name] = ReadDictionary(manager); }
        }
        return data;
    }

    private static Dictionary<string, object?> ReadDictionary(ClassRecord record)
    {
        if (!record.TypeNameMatches(typeof(Dictionary<string, object>))) { throw new InvalidDataException($"{record.TypeName.Name} in place of a dictionary"); }
        var entries = new Dictionary<string, object?>();
        foreach (var pair in SavedValue.ReadPairs(record))
        {
            if (entries.Count == mostEntries) { throw new InvalidDataException("More entries than there can be"); }
            entries[pair.GetString("key") ?? throw new InvalidDataException("An entry without a name")] = pair.GetRawValue("value");
        }
        return entries;
    }
}
