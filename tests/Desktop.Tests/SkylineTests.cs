using Shoalkin.Desktop.Drawing;

namespace Shoalkin.Desktop.Tests;

public class SkylineTests
{
    /// <summary>A wall ten metres high crosses the plain, with a gap in it.</summary>
    [Theory]
    [InlineData(5, 20, true)]
    [InlineData(30, 20, false)] // looks over the wall
    [InlineData(5, 60, false)] // stands behind the gap
    [InlineData(5, 56, false)] // shows one end in the gap
    public void A_wall_hides_what_is_wholly_behind_it(float height, float along, bool isHidden)
    {
        var field = new HeightField(101, 101, 1);
        for (int row = 0; row < field.Rows; row++)
        {
            if (row is >= 54 and <= 70) { continue; }
            for (int column = 40; column <= 52; column++) { field[column, row] = 10; }
        }
        var box = Bounds.Between(new Vector3(70, 0, along - 4), new Vector3(78, height, along + 4));

        Assert.Equal(isHidden, new Skyline(field).Hides(new Vector3(20, 2, along), box));
    }
}
