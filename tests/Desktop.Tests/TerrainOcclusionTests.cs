using Shoalkin.Desktop.Drawing;

namespace Shoalkin.Desktop.Tests;

public class TerrainOcclusionTests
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

        Assert.Equal(isHidden, new TerrainOcclusion(field).Hides(new Vector3(20, 2, along), box));
    }

    /// <summary>A plateau ten metres high has a hollow in its middle.</summary>
    [Theory]
    [InlineData(50, 2, 30)] // stands in it
    [InlineData(5, 20, 40)] // looks into it from the plateau
    public void What_lies_in_a_hollow_is_seen_though_the_ground_around_covers_the_rim_of_its_box(float from, float height, float reach)
    {
        var field = new HeightField(101, 101, 1);
        for (int i = 0; i < field.Heights.Length; i++) { field.Heights[i] = i % 101 is >= 30 and <= 70 && i / 101 is >= 30 and <= 70 ? 0 : 10; }
        var box = Bounds.Between(new Vector3(50 - reach, 0, 50 - reach), new Vector3(50 + reach, 5, 50 + reach));

        Assert.False(new TerrainOcclusion(field).Hides(new Vector3(from, height, 50), box));
    }
}
