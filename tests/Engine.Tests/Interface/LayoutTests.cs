/*
 * Checks how columns, rows and grids place and size their children. Each test builds a small tree
 * of widgets, lets a frame or RebuildLayout arrange it, and compares the rectangles. Rect is in
 * canvas units while ScreenRect is in pixels, two to a unit on this canvas.
 */
using Shoalkin.Engine.Interface;

namespace Shoalkin.Engine.Tests.Interface;

public class LayoutTests : CanvasTest
{
    [Fact]
    public void A_column_grows_with_its_texts_and_closes_the_gap_of_a_hidden_child()
    {
        var column = Add<VerticalLayout>("column", new Rect(0, 0, 300, 10));
        (column.Padding, column.Spacing) = (new Edges(10), 5);
        column.SceneObject.Add<SizeFitter>();
        var icon = Add<Image>("icon", new Rect(0, 0, 40, 40), column);
        var label = Add<Label>("label", new Rect(0, 0, 1, 1), column);
        (label.FontSize, label.Text) = (20, "короткий");
        Frames(1);
        float line = label.Rectangle.Rect.Height;
        // The column is 300 wide and has a padding of 10 on both sides.
        Assert.Equal(280, label.Rectangle.Rect.Width);
        // Padding 10, icon 40, spacing 5 and padding 10 make 65, to which the label's one line is
        // added.
        Assert.Equal(65 + line, column.Rectangle.Rect.Height, 3);

        label.Text = "Этот текст гораздо длиннее прежнего и в одну строку никак не помещается";
        icon.SceneObject.SetActive(false);
        // Arranges the column at once, with no frame in between.
        column.Rectangle.RebuildLayout();
        Assert.Equal(3, label.Layout.Lines);
        // Only the padding is left besides the text: the hidden icon takes its spacing with it.
        Assert.Equal(20 + (3 * line), column.Rectangle.Rect.Height, 3);
        Assert.Equal(column.Rectangle.ScreenRect.Top - 20, label.Rectangle.ScreenRect.Top, 3);
    }

    [Fact]
    public void A_row_gives_what_is_left_to_the_child_that_stretches()
    {
        var row = Add<HorizontalLayout>("row", new Rect(0, 0, 300, 50));
        row.Spacing = 10;
        Add<Image>("icon", new Rect(0, 0, 40, 40), row);
        var middle = Add<Label>("middle", new Rect(0, 0, 1, 1), row);
        middle.SceneObject.Add(new LayoutElement { Stretch = 1 });
        var end = Add<Image>("end", new Rect(0, 0, 60, 40), row);
        Frames(2);
        // The icon, the end and two gaps take 40 + 60 + 20 of 300 units. The middle gets 180,
        // which is 360 pixels, and starts at 50 units.
        Assert.Equal(new Rect(100, 0, 360, 100), middle.Rectangle.ScreenRect);
        row.Rectangle.SizeDelta = new Vector2(200, 50);
        Frames(1);
        // At a width of 200 only 80 units are left, and the end still closes the row at 200 units.
        Assert.Equal(new Rect(100, 0, 160, 100), middle.Rectangle.ScreenRect);
        Assert.Equal(400, end.Rectangle.ScreenRect.Right);
    }

    [Fact]
    public void A_grid_fills_rows_from_the_upper_left()
    {
        var grid = Add<GridLayout>("grid", new Rect(0, 0, 100, 100));
        (grid.CellSize, grid.Spacing) = (new Vector2(45, 20), 10);
        Image last = null!;
        for (int i = 0; i < 4; i++)
        {
            last = Add<Image>($"{i}", default, grid);
        }
        Frames(1);
        // Two cells and a gap fill the width exactly: 45 + 10 + 45 = 100. The fourth cell is thus
        // second in the second row, at 55 from the left and 100 - 20 - 10 - 20 = 50 from below.
        Assert.Equal(new Rect(110, 100, 90, 40), last.Rectangle.ScreenRect);
    }
}
