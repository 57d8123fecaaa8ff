/*
 * Lays out the triangles that GroundIndices yields for a square of 17 by 17 corners and adds up
 * their area and the edges along each border. A case gives the spacing within and then that of the
 * left, right, near and far side, which may be coarser, since neighbours have to meet in the same
 * corners.
 */
using Shoalkin.Desktop.Drawing;

namespace Shoalkin.Desktop.Tests;

public class GroundIndicesTests
{
    private const int Corners = 17;

    /// <summary>A gap between two pieces of ground shows the water behind it, and an overlap flickers.</summary>
    [Theory]
    [InlineData(1, 1, 1, 1, 1)]
    [InlineData(2, 2, 2, 2, 2)]
    [InlineData(1, 4, 1, 2, 1)]
    [InlineData(1, 4, 4, 4, 4)]
    [InlineData(2, 2, 4, 4, 2)]
    [InlineData(1, 2, 4, 2, 4)]
    public void Covers_its_square_once_and_ends_where_the_neighbours_do(int step, int left, int right, int near, int far)
    {
        var net = new GroundIndices(Corners, Corners, step, left, right, near, far);
        int area = 0;
        int[] borders = new int[4];
        var triangles = net.FindTriangles();
        for (int i = 0; i < triangles.Length; i += 3)
        {
            var (a, b, c) = (PlaceOf(triangles[i]), PlaceOf(triangles[i + 1]), PlaceOf(triangles[i + 2]));
            // Twice the signed area: corners 0, 17 and 1 give 1 * 1 - 0 * 0 = 1, and the opposite
            // order gives -1.
            int own = ((b.Row - a.Row) * (c.Column - a.Column)) - ((b.Column - a.Column) * (c.Row - a.Row));
            Assert.True(own > 0, "A triangle shows its back.");
            area += own;
            foreach (var (from, to) in new[] { (a, b), (b, c), (c, a) })
            {
                if (from.Column == to.Column && from.Column == 0) { borders[0]++; }
                if (from.Column == to.Column && from.Column == Corners - 1) { borders[1]++; }
                if (from.Row == to.Row && from.Row == 0) { borders[2]++; }
                if (from.Row == to.Row && from.Row == Corners - 1) { borders[3]++; }
            }
        }

        Assert.Equal(2 * (Corners - 1) * (Corners - 1), area);
        // With sides of 4, 1, 2 and 1 the borders need 4, 16, 8 and 16 edges.
        Assert.Equal([16 / left, 16 / right, 16 / near, 16 / far], borders);
    }

    private static (int Column, int Row) PlaceOf(int corner) => (corner % Corners, corner / Corners);
}
