/*
 * Looks up in a font's GPOS table how far to shift a pair of glyphs. The constructor follows the
 * features named "kern" to their lookups and keeps only the starts of the pair tables it can read.
 * Between then asks these tables in order, and Find answers from either a list of single pairs or
 * a grid of glyph classes. Nothing is unpacked beforehand, so each question reads the font's bytes
 * again.
 */
using System.Buffers.Binary;

namespace Shoalkin.Engine.Interface;

/// <summary>Which pairs of glyphs stand closer together or further apart than their widths say.</summary>
public sealed class KerningTable
{
    private readonly byte[] data;
    /// <summary>
    /// Counted from the beginning of the data and kept in lookup order, because the first table
    /// with an answer wins.
    /// </summary>
    private readonly List<int> pairTables = [];

    internal KerningTable(byte[] data, int positioning)
    {
        this.data = data;
        int features = positioning + UInt16(positioning + 6);
        int lookups = positioning + UInt16(positioning + 8);
        // Several features may name the same lookup. The set takes each once and sorts them into
        // the order of the lookup list.
        var wanted = new SortedSet<int>();
        for (int i = 0; i < UInt16(features); i++)
        {
            int record = features + 2 + (i * 6);
            if (!data.AsSpan(record, 4).SequenceEqual("kern"u8)) { continue; }
            int feature = features + UInt16(record + 4);
            for (int j = 0; j < UInt16(feature + 2); j++)
            {
                wanted.Add(UInt16(feature + 4 + (j * 2)));
            }
        }
        foreach (int index in wanted)
        {
            AddPairTables(lookups + UInt16(lookups + 2 + (index * 2)));
        }
    }

    /// <summary>What to add to the first glyph's width, in the font's units.</summary>
    public int Between(int first, int second)
    {
        foreach (int table in pairTables)
        {
            // An adjustment of 0 is an answer too and ends the search; only null passes the
            // question on.
            if (Find(table, first, second) is { } adjustment) { return adjustment; }
        }
        return 0;
    }

    private void AddPairTables(int lookup)
    {
        const int Pairs = 2, Extension = 9;
        for (int i = 0; i < UInt16(lookup + 4); i++)
        {
            int table = lookup + UInt16(lookup + 6 + (i * 2));
            int kind = UInt16(lookup);
            // An extension only points elsewhere: it holds the real kind and a 32-bit offset
            // counted from itself.
            if (kind == Extension)
            {
                kind = UInt16(table + 2);
                table += (int)BinaryPrimitives.ReadUInt32BigEndian(data.AsSpan(table + 4));
            }
            // Only the plain and usual form: one width, that of the first glyph, is changed.
            if (kind == Pairs && UInt16(table + 4) == 4 && UInt16(table + 6) == 0) { pairTables.Add(table); }
        }
    }

    /// <summary>Null if the table says nothing of the first glyph or, where it lists single pairs, of this pair.</summary>
    private int? Find(int table, int first, int second)
    {
        // The place of the first glyph among the covered ones, which also picks its list of pairs
        // below.
        int covered = FindCovered(table + UInt16(table + 2), first);
        if (covered < 0) { return null; }

        if (UInt16(table) == 1)
        {
            int set = table + UInt16(table + 10 + (covered * 2));
            for (int i = 0; i < UInt16(set); i++)
            {
                // Each pair takes 4 bytes: the second glyph, then the adjustment.
                if (UInt16(set + 2 + (i * 4)) == second) { return Int16(set + 4 + (i * 4)); }
            }
            return null;
        }
        int firstClass = FindClass(table + UInt16(table + 8), first);
        int secondClass = FindClass(table + UInt16(table + 10), second);
        // The grid has a row for each first class. With 5 second classes, classes 2 and 3 lead to
        // value 13, which is 42 bytes into the table.
        return Int16(table + 16 + (((firstClass * UInt16(table + 14)) + secondClass) * 2));
    }

    private int FindCovered(int coverage, int glyph)
    {
        int count = UInt16(coverage + 2);
        bool hasRanges = UInt16(coverage) == 2;
        for (int i = 0; i < count; i++)
        {
            if (!hasRanges)
            {
                if (UInt16(coverage + 4 + (i * 2)) == glyph) { return i; }
                continue;
            }
            int range = coverage + 4 + (i * 6);
            // A range stores the index of its first glyph: if 40 to 49 start at index 12, glyph 43
            // has 15.
            if (glyph >= UInt16(range) && glyph <= UInt16(range + 2)) { return UInt16(range + 4) + glyph - UInt16(range); }
        }
        return -1;
    }

    /// <summary>
    /// Glyphs come either as one run with a class for each or as ranges that share a class. A glyph
    /// in neither belongs to class 0, which has its own row and column in the grid.
    /// </summary>
    private int FindClass(int classes, int glyph)
    {
        if (UInt16(classes) == 1)
        {
            int index = glyph - UInt16(classes + 2);
            return index >= 0 && index < UInt16(classes + 4) ? UInt16(classes + 6 + (index * 2)) : 0;
        }
        for (int i = 0; i < UInt16(classes + 2); i++)
        {
            int range = classes + 4 + (i * 6);
            if (glyph >= UInt16(range) && glyph <= UInt16(range + 2)) { return UInt16(range + 4); }
        }
        return 0;
    }

    private int UInt16(int at) => BinaryPrimitives.ReadUInt16BigEndian(data.AsSpan(at));

    private int Int16(int at) => BinaryPrimitives.ReadInt16BigEndian(data.AsSpan(at));
}
