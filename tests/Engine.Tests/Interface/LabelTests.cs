/*
 * Checks how text is broken into lines, which characters and kerning the fonts have, and how a
 * label shrinks its letters. The line tests call TextLayout directly with a font, a size and a
 * width, then read its lines, size and glyphs. The last test goes through a Label on the canvas,
 * whose Layout reflects changed properties without a frame being run.
 */
using System.Linq;
using Shoalkin.Engine.Interface;

namespace Shoalkin.Engine.Tests.Interface;

public class LabelTests : CanvasTest
{
    /// <summary>
    /// An empty line counts, a word of 16 letters is cut to fit, and a leading dash or leading
    /// spaces stay with the next word: at 75 the break in "- one two" comes after "one".
    /// </summary>
    [Theory]
    [InlineData("one two three", 1000, 1)]
    [InlineData("one two three", 130, 2)]
    [InlineData("one two three", 75, 3)]
    [InlineData("one\n\nthree", 1000, 3)]
    [InlineData("бесконечнословие", 75, 4)]
    [InlineData("- one two", 75, 2)]
    [InlineData("  one two", 75, 2)]
    public void Lines_break_between_words_and_within_a_word_only_if_it_is_too_long(string text, float width, int lines)
    {
        var layout = new TextLayout();
        layout.Arrange(text, Fonts.Default, 30, width);
        Assert.Equal(lines, layout.Lines);
        Assert.InRange(layout.Size.X, 1, width);
    }

    [Fact]
    public void No_word_stands_alone_on_the_last_line_if_there_is_room_for_two()
    {
        var layout = new TextLayout();
        layout.Arrange("one two three", Fonts.Default, 30, 1000);
        // Just wide enough for "one two three", so that a longer text must break.
        float width = layout.Size.X + 1;
        layout.Arrange("one two three four", Fonts.Default, 30, width);
        // Glyphs lower than the first one are those of the second line. Nine without spaces means
        // that "three" went down to join "four".
        Assert.Equal("threefour".Length, layout.Glyphs.ToArray().Count(glyph => glyph.Position.Y < layout.Glyphs[0].Position.Y && glyph.Glyph != Fonts.Default.Glyph(' ')));
        // The short word goes down with the two after it instead of ending the first line.
        layout.Arrange("one two a four nine", Fonts.Default, 30, width);
        Assert.Equal("afournine".Length, layout.Glyphs.ToArray().Count(glyph => glyph.Position.Y < layout.Glyphs[0].Position.Y && glyph.Glyph != Fonts.Default.Glyph(' ')));
        layout.Arrange("one two 22 m farther", Fonts.Default, 30, width);
        Assert.Equal("22mfarther".Length, layout.Glyphs.ToArray().Count(glyph => glyph.Position.Y < layout.Glyphs[0].Position.Y && glyph.Glyph != Fonts.Default.Glyph(' ')));
        // Nor is one left alone on the line before.
        layout.Arrange("one two unbelievable", Fonts.Default, 30, width);
        Assert.Equal("unbelievable".Length, layout.Glyphs.ToArray().Count(glyph => glyph.Position.Y < layout.Glyphs[0].Position.Y));
    }

    [Fact]
    public void Both_alphabets_are_there_and_pairs_are_kerned()
    {
        foreach (var font in new[] { Fonts.Default, Fonts.Bold })
        {
            // Ё and ё are listed because they lie outside the run from А to я in Unicode.
            Assert.All("AZaz09АЯЁаяё№«»—…×%·", character => Assert.True(font.Has(character), $"{font} lacks {character}"));
            Assert.True(font.Kerning(font.Glyph('T'), font.Glyph('o')) < 0);
            // These are Cyrillic letters, with glyph pairs of their own beside the Latin ones
            // above.
            Assert.True(font.Kerning(font.Glyph('Г'), font.Glyph('о')) < 0);
            Assert.Equal(0, font.Kerning(font.Glyph('н'), font.Glyph('н')));
        }
    }

    [Fact]
    public void Letters_shrink_until_the_text_fits_but_no_further_than_allowed()
    {
        var label = Add<Label>("label", new Rect(0, 0, 200, 50));
        (label.FontSize, label.SmallestFontSize, label.Text) = (40, 10, "Чувствительность");
        Assert.InRange(label.Layout.FontSize, 10, 30);
        Assert.Equal(1, label.Layout.Lines);
        // The text needs a size of 30 or less to fit, so the lower limit wins here and the text
        // may overflow.
        label.SmallestFontSize = 35;
        Assert.Equal(35, label.Layout.FontSize);
    }
}
