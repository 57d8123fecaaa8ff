/*
 * Checks that SheetOutline encloses every visible pixel of a drawn shape without much empty room.
 * The outline is cut into strips between neighbouring heights, with a left and a right border at
 * each height. The test works out both borders for each row of pixels, compares them with the
 * outermost visible pixels and sums up the widths.
 */
using System.Linq;
using Shoalkin.Content;

namespace Shoalkin.Game.Tests;

public class SheetOutlineTests
{
    private const int Side = 64;

    [Theory]
    // Enclosed, compared with what lies between the outermost pixels of each row.
    [InlineData("tree", 4, 1.25f)]
    [InlineData("leaning", 4, 1.25f)]
    [InlineData("blades", 1, 1.35f)]
    public void An_outline_holds_all_of_the_picture_and_little_else(string shape, int strips, float most)
    {
        var outline = new SheetOutline(strips, Side, Side, (column, row) => IsSeen(shape, column, row));

        float enclosed = 0, seen = 0;
        for (int row = 0; row < Side; row++)
        {
            // The strip is the last one that begins at or below the middle of the row; Max catches
            // the -1 for a row below the first height.
            int strip = Math.Max(Array.FindLastIndex(outline.Heights, height => height <= (row + 0.5f) / Side), 0);
            var columns = Enumerable.Range(0, Side).Where(column => IsSeen(shape, column, row)).ToArray();
            if (columns.Length == 0) { continue; }
            float share = (((row + 0.5f) / Side) - outline.Heights[strip]) / (outline.Heights[strip + 1] - outline.Heights[strip]);
            // Borders are counted outwards from the middle in half widths: 1 gives column 0, 0.5
            // gives column 16.
            float left = Side / 2 * (1 - float.Lerp(outline.Lefts[strip], outline.Lefts[strip + 1], share));
            float right = Side / 2 * (1 + float.Lerp(outline.Rights[strip], outline.Rights[strip + 1], share));
            // A pixel reaches from its column to the next, so the right border has to lie one
            // beyond the last column.
            Assert.True(left <= columns[0] + 0.01f && right >= columns[^1] + 0.99f, $"row {row} is cut off: {columns[0]}..{columns[^1]} in {left}..{right}");
            enclosed += right - left;
            seen += columns[^1] - columns[0] + 1;
        }
        // Below 1 the outline would cut something off; 1.25 allows a quarter more than the picture
        // needs.
        Assert.InRange(enclosed / seen, 1, most);
    }

    private static bool IsSeen(string shape, int column, int row)
    {
        // Taken at the middle of the pixel: x runs from -1 to 1 across the sheet, y from 0 to 1
        // with the rows.
        float x = ((column + 0.5f) / Side * 2) - 1, y = (row + 0.5f) / Side;
        return shape switch
        {
            "tree" => MathF.Abs(x) < 0.08f || new Vector2(x, (y - 0.7f) * 3).Length() < 0.85f,
            "leaning" => MathF.Abs(x - (0.8f * y)) < 0.1f,
            // Empty at its foot and towards its corners.
            _ => y > 0.2f && y < 0.95f - (0.6f * x * x) && MathF.Abs(x) < 0.8f,
        };
    }
}
