/*
 * Reads glyph numbers, widths and outlines from the bytes of a font, which are big-endian. The
 * constructor lists the tables by name first, because every later step finds its data through that
 * list; then it reads the measures, fills the map from characters to glyphs and hands the GPOS
 * table, if there is one, to a KerningTable. Outlines are read only on request: ReadOutline finds
 * the glyph's bytes, ReadCurves decodes a simple glyph and ReadParts goes back to ReadOutline for
 * each part of a composed one. Flatten turns the decoded points into lines. After construction the
 * fields are only read.
 */
using System.Buffers.Binary;
using System.Text;

namespace Shoalkin.Engine.Interface;

/// <summary>What a TrueType font file says about its letters, in units of which there are <see cref="UnitsPerEm"/> to the font size.</summary>
public sealed class FontFile
{
    /// <summary>
    /// The caller's own array, not a copy, and KerningTable gets it too. It must not change while
    /// either is in use.
    /// </summary>
    private readonly byte[] data;
    /// <summary>
    /// Where each table starts, counted from the beginning of the data.
    /// </summary>
    private readonly Dictionary<string, int> tables = [];
    private readonly Dictionary<int, int> glyphs = [];
    private readonly int advances;
    /// <summary>
    /// How many glyphs have a width of their own in the file.
    /// </summary>
    private readonly int advanceCount;
    private readonly bool hasLongOffsets;

    public FontFile(byte[] data)
    {
        // Must come first: the number readers below work on the field.
        this.data = data;
        int count = UInt16(4);
        // Records of 16 bytes follow a header of 12. The third one starts at 44, with its name
        // there and its offset at 52.
        for (int i = 0; i < count; i++)
        {
            int record = 12 + (i * 16);
            tables[Encoding.ASCII.GetString(data, record, 4)] = Int32(record + 8);
        }
        UnitsPerEm = UInt16(Table("head") + 18);
        hasLongOffsets = Int16(Table("head") + 50) != 0;
        Ascent = Int16(Table("hhea") + 4);
        // The file counts downwards as negative, so -350 becomes a room of 350.
        Descent = -Int16(Table("hhea") + 6);
        advances = Table("hmtx");
        advanceCount = UInt16(Table("hhea") + 34);
        ReadCharacters(FindCharacterMap());
        // Kerning stays null without this table, whereas a table fetched through Table must exist
        // or the constructor throws.
        if (tables.TryGetValue("GPOS", out int positioning)) { Kerning = new KerningTable(data, positioning); }
    }

    public int UnitsPerEm { get; }

    /// <summary>Room above the base line.</summary>
    public int Ascent { get; }

    /// <summary>Room below the base line.</summary>
    public int Descent { get; }

    public KerningTable? Kerning { get; }

    /// <summary>The number of a character's glyph; 0 is the box for characters that the font lacks.</summary>
    public int Glyph(int character) => glyphs.GetValueOrDefault(character);

    /// <summary>
    /// Entries take 4 bytes and begin with the width. Glyphs past the last entry share its width:
    /// with 3 entries, glyph 10 reads the one at advances + 8.
    /// </summary>
    public int Advance(int glyph) => UInt16(advances + (Math.Min(glyph, advanceCount - 1) * 4));

    /// <summary>Adds the closed curves of a glyph as chains of short straight lines.</summary>
    public void ReadOutline(int glyph, List<Vector2[]> contours) => ReadOutline(glyph, Matrix3x2.Identity, contours, 0);

    private int Table(string name) =>
        tables.TryGetValue(name, out int start) ? start : throw new FormatException($"The font has no table \"{name}\".");

    private int FindCharacterMap()
    {
        int start = Table("cmap");
        int best = 0;
        for (int i = 0; i < UInt16(start + 2); i++)
        {
            int record = start + 4 + (i * 8);
            int subtable = start + Int32(record + 4);
            bool isUnicode = UInt16(record) is 0 or 3;
            // The first map of format 4 is kept until one of format 12 replaces it, since that one
            // can also hold characters above 0xFFFF. 0 means that none is found yet.
            if (isUnicode && UInt16(subtable) is 4 or 12 && (best == 0 || UInt16(subtable) == 12)) { best = subtable; }
        }
        return best > 0 ? best : throw new FormatException("The font has no Unicode characters.");
    }

    private void ReadCharacters(int map)
    {
        if (UInt16(map) == 12)
        {
            for (int group = 0; group < Int32(map + 12); group++)
            {
                // A group holds its first character, its last and the glyph of the first. For 65
                // to 90 from glyph 36, character 67 gets glyph 38.
                int record = map + 16 + (group * 12);
                int first = Int32(record);
                for (int character = first; character <= Int32(record + 4); character++)
                {
                    glyphs[character] = Int32(record + 8) + character - first;
                }
            }
            return;
        }

        // Format 4 stores twice the number of segments, then four lists side by side, with 2
        // unused bytes after the first. With 3 segments they start at 14, 22, 28 and 34 from the
        // map.
        int segments = UInt16(map + 6) / 2;
        int lasts = map + 14;
        int firsts = lasts + (segments * 2) + 2;
        int deltas = firsts + (segments * 2);
        int offsets = deltas + (segments * 2);
        for (int i = 0; i < segments; i++)
        {
            int first = UInt16(firsts + (i * 2));
            int offset = UInt16(offsets + (i * 2));
            for (int character = first; character <= UInt16(lasts + (i * 2)) && character < 0xFFFF; character++)
            {
                // An offset counts from the place where it is written.
                int glyph = offset == 0 ? character : UInt16(offsets + (i * 2) + offset + ((character - first) * 2));
                // The sum wraps at 65536: character 65 with a delta of 65507 gives glyph 36. A 0
                // means a missing glyph and must not be shifted into a real one.
                if (glyph != 0) { glyphs[character] = (glyph + UInt16(deltas + (i * 2))) & 0xFFFF; }
            }
        }
    }

    /// <summary>
    /// The matrix carries the glyph's points into the space of the outermost glyph; depth counts
    /// how far parts are nested.
    /// </summary>
    private void ReadOutline(int glyph, Matrix3x2 place, List<Vector2[]> contours, int depth)
    {
        int table = Table("loca");
        // A glyph ends where the next one starts. Short entries hold half the offset, so 150
        // stands for byte 300.
        int start = hasLongOffsets ? Int32(table + (glyph * 4)) : UInt16(table + (glyph * 2)) * 2;
        int end = hasLongOffsets ? Int32(table + (glyph * 4) + 4) : UInt16(table + (glyph * 2) + 2) * 2;
        // A blank has no bytes, and reading on would take the next glyph's. The depth limit ends
        // parts that contain each other in a circle.
        if (start == end || depth > 8) { return; }

        int at = Table("glyf") + start;
        int count = Int16(at);
        // A negative count marks a glyph made of parts. The count and the four bounds after it
        // fill the 10 bytes skipped here.
        if (count < 0) { ReadParts(at + 10, place, contours, depth); }
        else { ReadCurves(at + 10, count, place, contours); }
    }

    /// <summary>A glyph made of others, such as a letter with its accent.</summary>
    private void ReadParts(int at, Matrix3x2 place, List<Vector2[]> contours, int depth)
    {
        const int WideNumbers = 1, IsOffset = 2, HasScale = 8, More = 32, HasTwoScales = 64, HasMatrix = 128;
        int flags;
        do
        {
            flags = UInt16(at);
            int glyph = UInt16(at + 2);
            at += 4;
            var part = Matrix3x2.Identity;
            if ((flags & WideNumbers) != 0)
            {
                // Without IsOffset the part stays unshifted, but the two numbers must still be
                // stepped over to reach the scale.
                if ((flags & IsOffset) != 0) { (part.M31, part.M32) = (Int16(at), Int16(at + 2)); }
                at += 4;
            }
            else
            {
                if ((flags & IsOffset) != 0) { (part.M31, part.M32) = ((sbyte)data[at], (sbyte)data[at + 1]); }
                at += 2;
            }
            if ((flags & HasScale) != 0)
            {
                part.M11 = part.M22 = Fraction(at);
                at += 2;
            }
            else if ((flags & HasTwoScales) != 0)
            {
                (part.M11, part.M22) = (Fraction(at), Fraction(at + 2));
                at += 4;
            }
            else if ((flags & HasMatrix) != 0)
            {
                (part.M11, part.M12, part.M21, part.M22) = (Fraction(at), Fraction(at + 2), Fraction(at + 4), Fraction(at + 6));
                at += 8;
            }
            // The part's own matrix applies first, then the outer one: a shift of 100 inside a
            // place scaled by 0.5 moves the part by 50.
            ReadOutline(glyph, part * place, contours, depth + 1);
        }
        while ((flags & More) != 0);
    }

    private void ReadCurves(int at, int count, Matrix3x2 place, List<Vector2[]> contours)
    {
        // The list at the start names the last point of each contour, so ends of 3 and 7 mean 8
        // points.
        int pointCount = UInt16(at + (count * 2) - 2) + 1;
        // Skips the glyph's instructions, whose length stands right after the list of ends.
        int flagsAt = at + (count * 2) + 2 + UInt16(at + (count * 2));
        byte[] flags = new byte[pointCount];
        for (int i = 0; i < pointCount; i++)
        {
            flags[i] = data[flagsAt++];
            if ((flags[i] & 8) == 0) { continue; }
            // Bit 8 announces a byte with the number of further points that share the flags. With
            // 3 repeats at point 2, points 3 to 5 are filled and the outer loop goes on at 6.
            for (int repeats = data[flagsAt++]; repeats > 0; repeats--)
            {
                flags[i + 1] = flags[i];
                i++;
            }
        }

        var points = new Vector2[pointCount];
        // Coordinates are stored as steps from the point before, all x ahead of all y. Hence two
        // loops in this order, with flagsAt running on through both.
        int x = 0;
        for (int i = 0; i < pointCount; i++)
        {
            x += Step(flags[i], 2, 16, ref flagsAt);
            points[i].X = x;
        }
        int y = 0;
        for (int i = 0; i < pointCount; i++)
        {
            y += Step(flags[i], 4, 32, ref flagsAt);
            points[i].Y = y;
        }

        int first = 0;
        for (int i = 0; i < count; i++)
        {
            int last = UInt16(at + (i * 2));
            // A contour of a single point encloses nothing and is left out, yet the next one still
            // starts after it.
            if (last > first) { contours.Add(Flatten(points.AsSpan(first, last - first + 1), flags.AsSpan(first, last - first + 1), place)); }
            first = last + 1;
        }
    }

    /// <summary>
    /// A step is one byte with its sign in the flags, nothing at all, or a signed number of two
    /// bytes. The second bit means "positive" for the short form and "no change" otherwise.
    /// </summary>
    private int Step(byte flags, int isShort, int isSameOrPositive, ref int at)
    {
        if ((flags & isShort) != 0)
        {
            int step = data[at++];
            return (flags & isSameOrPositive) != 0 ? step : -step;
        }
        if ((flags & isSameOrPositive) != 0) { return 0; }
        at += 2;
        return Int16(at - 2);
    }

    /// <summary>
    /// Points on the curve take turns with points that pull it; between two pulling ones the curve passes through
    /// their middle.
    /// </summary>
    private static Vector2[] Flatten(ReadOnlySpan<Vector2> points, ReadOnlySpan<byte> flags, Matrix3x2 place)
    {
        const int Steps = 6;
        var line = new List<Vector2>();
        int count = points.Length;
        for (int i = 0; i < count; i++)
        {
            var point = points[i];
            if ((flags[i] & 1) != 0)
            {
                line.Add(Vector2.Transform(point, place));
                continue;
            }
            // Adding count keeps the index from going negative: of 4 points, the one before 0 is
            // 3.
            int before = (i + count - 1) % count;
            int after = (i + 1) % count;
            var from = (flags[before] & 1) != 0 ? points[before] : (points[before] + point) / 2;
            var to = (flags[after] & 1) != 0 ? points[after] : (point + points[after]) / 2;
            // The end is left to the next point unless that one pulls too.
            int last = (flags[after] & 1) != 0 ? Steps - 1 : Steps;
            // Step 0 is left out because the point before has already added that place; for the
            // first point, the last one adds it and so closes the curve.
            for (int step = 1; step <= last; step++)
            {
                float t = step / (float)Steps;
                // From (0, 0) to (20, 0), pulled by (10, 20), the middle of the curve is (10, 10).
                var curve = Vector2.Lerp(Vector2.Lerp(from, point, t), Vector2.Lerp(point, to, t), t);
                line.Add(Vector2.Transform(curve, place));
            }
        }
        return [.. line];
    }

    /// <summary>
    /// A signed number with 14 binary places: 8192 is 0.5.
    /// </summary>
    private float Fraction(int at) => Int16(at) / 16384f;

    private int UInt16(int at) => BinaryPrimitives.ReadUInt16BigEndian(data.AsSpan(at));

    private int Int16(int at) => BinaryPrimitives.ReadInt16BigEndian(data.AsSpan(at));

    private int Int32(int at) => BinaryPrimitives.ReadInt32BigEndian(data.AsSpan(at));
}
