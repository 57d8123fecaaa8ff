/// <summary>A value for each cell of a grid that lies over a part of the world, seen from above. Rows go by x, columns by z.</summary>
public sealed class WorldSpaceGrid<T>(int rows, int columns, Bounds gridWorldSpaceBounds)
{
    public T[,] Grid { get; } = new T[rows, columns];

    public int Columns => columns;

    public T this[int i, int j]
    {
        get => Grid[i, j];
        set => Grid[i, j] = value;
    }

    /// <summary>The cell of a position. From the upper edges on it is one past the last: clamp it before use.</summary>
    public Vector2Int WorldToLocal(Vector3 worldPosition)
    {
        var (min, size) = (gridWorldSpaceBounds.Min, gridWorldSpaceBounds.Size);
        return new Vector2Int(CellOf(worldPosition.X - min.X, size.X, rows), CellOf(worldPosition.Z - min.Z, size.Z, columns));
    }

    public Vector2Int ClampLocalPosition(Vector2Int localPosition) =>
        new(Math.Clamp(localPosition.X, 0, rows - 1), Math.Clamp(localPosition.Y, 0, columns - 1));

    /// <summary>The cell of a position. What lies outside belongs to the cells at the edge.</summary>
    public Vector2Int NearestCell(Vector3 worldPosition) => ClampLocalPosition(WorldToLocal(worldPosition));

    /// <summary>Gives every cell a value of its own.</summary>
    public void Fill(Func<T> makeValue)
    {
        for (int i = 0; i < rows; i++)
        {
            for (int j = 0; j < columns; j++)
            {
                Grid[i, j] = makeValue();
            }
        }
    }

    private static int CellOf(float distance, float length, int cells) =>
        length == 0 ? 0 : (int)(Math.Clamp(distance / length, 0, 1) * cells);
}
