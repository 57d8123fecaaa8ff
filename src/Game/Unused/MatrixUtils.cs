using System.Linq;

/// <summary>A grid whose rows may differ in length.</summary>
public static class MatrixUtils
{
    public sealed class Row<T>
    {
        public List<T> cells = [];

        public T this[int index]
        {
            get => cells[index];
            set => cells[index] = value;
        }
    }

    public sealed class Matrix<T>
    {
        public List<Row<T>> rows = [];

        /// <param name="x">The row.</param>
        /// <param name="y">The place in it.</param>
        public T this[int x, int y]
        {
            get => rows[x][y];
            set => rows[x][y] = value;
        }
    }

    /// <summary>Walks the cells row by row.</summary>
    public sealed class MatrixIterator<T>(Matrix<T> matrix) : MultipleIterator<T>(matrix.rows.Select(row => row?.cells));
}
