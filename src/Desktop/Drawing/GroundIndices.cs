namespace Shoalkin.Desktop.Drawing;

/// <summary>
/// How the corners of a piece of ground are joined into triangles at one level of detail: in squares of several cells, and along each side in as long
/// steps as the coarser of the two neighbours takes, so that no gap opens between them.
/// </summary>
internal readonly record struct GroundIndices(int Columns, int Rows, int Step, int Left, int Right, int Near, int Far)
{
    /// <summary>Each square is split from its low corner to its high one, as everywhere in the game.</summary>
    public ushort[] FindTriangles()
    {
        var triangles = new List<ushort>();
        for (int row = 0; row < Rows - 1; row += Step)
        {
            for (int column = 0; column < Columns - 1; column += Step)
            {
                ushort low = CornerAt(column, row), high = CornerAt(column + Step, row + Step);
                Add(low, CornerAt(column, row + Step), high);
                Add(low, high, CornerAt(column + Step, row));
            }
        }
        return [.. triangles];

        void Add(ushort a, ushort b, ushort c)
        {
            if (a != b && b != c && c != a) { triangles.AddRange([a, b, c]); }
        }
    }

    /// <summary>A corner that is left out along its side has moved to the one before it.</summary>
    private ushort CornerAt(int column, int row)
    {
        if (column == 0) { row -= row % Left; }
        else if (column == Columns - 1) { row -= row % Right; }
        if (row == 0) { column -= column % Near; }
        else if (row == Rows - 1) { column -= column % Far; }
        return (ushort)((row * Columns) + column);
    }
}
