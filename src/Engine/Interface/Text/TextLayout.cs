namespace Shoalkin.Engine.Interface;

/// <summary>A letter in its place: the start of its base line, from the upper left of the text, y up.</summary>
public readonly record struct PlacedGlyph(int Glyph, Vector2 Position);

/// <summary>Breaks a text into lines and gives each letter its place. Lengths come out in the unit of the font size.</summary>
public sealed class TextLayout
{
    private PlacedGlyph[] glyphs = [];
    private int count;

    public ReadOnlySpan<PlacedGlyph> Glyphs => glyphs.AsSpan(0, count);

    public Font Font { get; private set; } = null!;

    public float FontSize { get; private set; }

    /// <summary>Width of the longest line, and the height of all.</summary>
    public Vector2 Size { get; private set; }

    public int Lines { get; private set; }

    /// <summary>A word was too long for a line of its own.</summary>
    public bool BreaksWords { get; private set; }

    /// <param name="width">Lines are no longer than this; a single word that is longer is broken.</param>
    /// <param name="alignment">Where lines stand in the width: 0 left, 0.5 centred, 1 right.</param>
    public void Arrange(string text, Font font, float fontSize, float width = float.PositiveInfinity, float alignment = 0)
    {
        if (glyphs.Length < text.Length) { glyphs = new PlacedGlyph[Math.Max(text.Length, glyphs.Length * 2)]; }
        (Font, FontSize, count, Lines, BreaksWords) = (font, fontSize, 0, 0, false);

        float lineHeight = (font.Ascent + font.Descent) * fontSize;
        float baseLine = -font.Ascent * fontSize;
        float longest = 0;
        int start = 0;
        while (start <= text.Length)
        {
            var (end, next, length) = FindLine(text, start, width);
            float indent = float.IsFinite(width) ? (width - length) * alignment : 0;
            PlaceLine(text, start, end, new Vector2(indent, baseLine - (Lines * lineHeight)));
            longest = MathF.Max(longest, length);
            Lines++;
            start = next;
        }
        Size = new Vector2(longest, Lines * lineHeight);
    }

    /// <summary>Where a line ends, where the next one begins, and how long the line is without the blanks at its end.</summary>
    private (int End, int Next, float Length) FindLine(string text, int start, float width)
    {
        float x = 0;
        int previous = 0;
        var lastBreak = (End: -1, Next: -1, Length: 0f);
        var breakBefore = lastBreak;
        for (int i = start; i < text.Length; i++)
        {
            char character = text[i];
            if (character == '\n') { return (i, i + 1, x); }
            if (character == ' ' && (lastBreak.End < 0 || MayBreakAt(text, i))) { (breakBefore, lastBreak) = (lastBreak, (i, i + 1, x)); }

            int glyph = Font.Glyph(character);
            float advance = (Font.Advance(glyph) + Font.Kerning(previous, glyph)) * FontSize;
            // Rounding must not break a line in a rectangle that was made to measure.
            if (x + advance > width + 0.01f && character != ' ' && i > start)
            {
                bool canSpareOne = breakBefore.End > start && text.AsSpan(start, breakBefore.End - start).Contains(' ');
                if (canSpareOne && LeavesOneWord(text, lastBreak.Next, width - lastBreak.Length + breakBefore.Length)) { return breakBefore; }
                if (lastBreak.End >= 0) { return lastBreak; }
                BreaksWords = true;
                return (i, i, x);
            }
            x += advance;
            previous = glyph;
            if (character is '-' or '–' or '—' or '/') { lastBreak = (i + 1, i + 1, x); }
        }
        return (text.Length, text.Length + 1, x);
    }

    /// <summary>A word of one letter belongs to the next one, a sign to what is before it, and a unit to its number.</summary>
    private static bool MayBreakAt(string text, int blank)
    {
        var next = text.AsSpan(blank + 1);
        bool isUnit = char.IsDigit(text[blank - 1]) && (next.Length < 2 || !char.IsLetter(next[1]));
        return !isUnit && next is not ['%' or '—' or '–' or '×', ..] && !(char.IsLetter(text[blank - 1]) && (blank == 1 || text[blank - 2] == ' '));
    }

    /// <summary>A word alone on the last line looks lost. Another one keeps it company, if there is room for both.</summary>
    private bool LeavesOneWord(string text, int start, float room)
    {
        foreach (char character in text.AsSpan(start))
        {
            if (character is ' ' or '\n') { return false; }
            room -= Font.Advance(Font.Glyph(character)) * FontSize;
        }
        return room > 0;
    }

    private void PlaceLine(string text, int start, int end, Vector2 place)
    {
        int previous = 0;
        for (int i = start; i < end; i++)
        {
            int glyph = Font.Glyph(text[i]);
            place.X += Font.Kerning(previous, glyph) * FontSize;
            glyphs[count++] = new PlacedGlyph(glyph, place);
            place.X += Font.Advance(glyph) * FontSize;
            previous = glyph;
        }
    }
}
