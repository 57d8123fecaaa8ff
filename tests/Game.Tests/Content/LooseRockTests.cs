/*
 * Checks LooseRock.Clear on a small field of distances, negative inside rock, with a floor, a
 * pillar on it and a ball at a varying height over the pillar.
 */
using Shoalkin.Content;

namespace Shoalkin.Game.Tests;

public class LooseRockTests
{
    /// <param name="height">Of the middle of a ball over a pillar that is 8 high.</param>
    [Theory]
    [InlineData(9.5f, true)]
    // It touches the pillar with its lowest point alone.
    [InlineData(11.3f, false)]
    [InlineData(13, false)]
    public void Only_what_has_a_hold_stays(float height, bool stays)
    {
        const int Side = 17, Middle = 8, Ground = 3;
        using var net = new SurfaceNet(Side, Side, Side);
        for (int i = 0; i < Side * Side * Side; i++)
        {
            var place = new Vector3(i % Side, i / Side % Side, i / (Side * Side));
            float aside = new Vector2(place.X - Middle, place.Z - Middle).Length();
            float pillar = MathF.Max(aside - 2, place.Y - 8.5f);
            float ball = Vector3.Distance(place, new Vector3(Middle, height, Middle)) - 2.4f;
            // The smallest distance joins the three shapes. At 11.3 the ball holds only the grid
            // point at height 9 over the pillar's top one at 8, as its sideways neighbours are
            // 2.51 from the middle, beyond the radius of 2.4.
            net[i] = MathF.Min(place.Y - (Ground - 0.5f), MathF.Min(pillar, ball));
        }
        int[] grounds = new int[Side * Side];
        Array.Fill(grounds, Ground);
        new LooseRock(net, grounds).Clear();
        Assert.Equal(stays, net[Middle, (int)height, Middle] < 0);
        Assert.True(net[Middle, 7, Middle] < 0);
    }
}
