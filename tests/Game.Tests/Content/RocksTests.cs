/*
 * Checks that Rocks.ClearThorns empties a barely solid sample that meets a block of rock only
 * diagonally, and leaves the block itself alone.
 */
using Shoalkin.Content;

namespace Shoalkin.Game.Tests;

public class RocksTests
{
    [Fact]
    public void A_sample_that_touches_the_rock_with_an_edge_alone_becomes_no_splinter()
    {
        const int Side = 12;
        using var net = new SurfaceNet(Side, Side, Side);
        for (int i = 0; i < Side * Side * Side; i++) { net[i] = i / Side % Side < 5 && i % Side < 6 ? -0.5f : 0.5f; }
        // The block ends at 5 in the first direction and 4 in the second, so this sample is one
        // step beyond it in both.
        net[6, 5, 5] = -0.03f;
        Rocks.ClearThorns(net);
        Assert.True(net[6, 5, 5] > 0);
        Assert.True(net[5, 4, 5] < 0);
    }
}
