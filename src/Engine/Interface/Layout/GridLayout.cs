/*
 * Gives each child an equal cell, row by row, without asking what its content needs.
 * PreferredHeight and Arrange both take the columns from ColumnsIn and the rows from Rows, so for
 * one width they agree. Children that InLayout turns down use no cell.
 */
namespace Shoalkin.Engine.Interface;

/// <summary>Children of one size in rows, from the upper left on.</summary>
public sealed class GridLayout : LayoutGroup
{
    public Vector2 CellSize { get; set; } = new(100);

    /// <summary>0 puts as many in a row as there is room for.</summary>
    public int Columns { get; set; }

    internal override float PreferredWidth => Padding.Size.X + Length(Columns > 0 ? Columns : Count, CellSize.X);

    internal override float PreferredHeight(float width) => Padding.Size.Y + Length(Rows(ColumnsIn(width - Padding.Size.X)), CellSize.Y);

    internal override void Arrange()
    {
        var room = Rectangle.Rect.Without(Padding);
        int columns = ColumnsIn(room.Width);
        float left = room.X + ((room.Width - Length(Math.Min(columns, Count), CellSize.X)) * Alignment.X);
        float top = room.Top - ((room.Height - Length(Rows(columns), CellSize.Y)) * (1 - Alignment.Y));
        int index = 0;
        foreach (var child in Transform.ChildList)
        {
            if (InLayout(child) is not { } rectangle) { continue; }
            // The upper left corner of the cell. Y grows upwards, so later rows need a negative
            // step.
            var place = new Vector2(left, top) + (new Vector2(index % columns, -(index / columns)) * (CellSize + new Vector2(Spacing)));
            rectangle.Cover(new Rect(place.X, place.Y - CellSize.Y, CellSize.X, CellSize.Y));
            index++;
        }
    }

    private int Count
    {
        get
        {
            int count = 0;
            foreach (var child in Transform.ChildList)
            {
                if (InLayout(child) is not null) { count++; }
            }
            return count;
        }
    }

    /// <summary>
    /// One Spacing is added because the last cell has none after it: a width of 320 with cells of
    /// 100 and Spacing 10 gives 330.01 / 110, so 3 columns. The 0.01 absorbs rounding, and the
    /// minimum of 1 keeps Rows and Arrange from dividing by zero.
    /// </summary>
    private int ColumnsIn(float width) => Columns > 0 ? Columns : Math.Max(1, (int)((width + Spacing + 0.01f) / (CellSize.X + Spacing)));

    private int Rows(int columns) => (Count + columns - 1) / columns;

    private float Length(int cells, float size) => (cells * (size + Spacing)) - (cells > 0 ? Spacing : 0);
}
